#pragma once

#include "editor/panels/shared/property_item.h"
#include "engine/ui/layout_rect.h"

namespace LevelEditor {

using PropertyChanged = Engine::Delegate<void(PropertyItem&)>;

// Which properties a list has widgets for, and how they stand: all kinds in two columns, or choices and
// numbers in one.
enum class PropertyKinds { All, ChoicesAndNumbers };

// The properties of one object, with a widget for each.
class PropertyList {
public:
    PropertyList(Engine::LayoutRect& area, PropertyKinds kinds) : area_(area), kinds_(kinds) {}

    // Without an entry it is empty. `values` is what the object has; its others are the entry's defaults.
    void Show(const UIInfoConfig* entry, const Properties& values, const PropertyChanged& changed);
    void Clear();

    std::vector<Engine::Ref<PropertyItem>> items;

private:
    template <class Item, class Config>
    bool Add(const PropertyConfig& property, const std::string& value);
    void Place(Engine::LayoutRect& item) const;

    Engine::Ref<Engine::LayoutRect> area_;
    PropertyKinds kinds_;
};

}  // namespace LevelEditor
