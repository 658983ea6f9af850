/*
 * Builds a widget for each property whose kind the list supports, filled with the object's own
 * value or else the default. Show() destroys the old widgets, then offers each property to Add()
 * for one kind after another until the config's type fits. The listener is attached once the
 * widget is filled, so filling reports nothing.
 */
#include "editor/panels/shared/property_list.h"

#include "engine/assets/resources.h"

namespace LevelEditor {

void PropertyList::Show(const UIInfoConfig* entry, const Properties& values, const PropertyChanged& changed) {
    Clear();
    if (!entry) return;
    const bool all = kinds_ == PropertyKinds::All;
    const auto count = entry->properties.Count();
    area_->SetPosition({});
    // Each line takes 40, and 10 are added once. Six properties in two columns make (6 + 1) / 2 =
    // 3 lines, so the height is 130.
    area_->SetSize({area_->Size().x, 40 * static_cast<float>(all ? (count + 1) / 2 : count) + 10});
    for (const auto& [name, property] : entry->properties) {
        const std::string* value = values.Find(name);
        const std::string& shown = value ? *value : property->defaultValue;
        if (Add<PropertyItem_Enum, PropertyConfig_Enum>(*property, shown) ||
            Add<PropertyItem_Int, PropertyConfig_Int>(*property, shown) ||
            Add<PropertyItem_Float, PropertyConfig_Float>(*property, shown) ||
            (all && (Add<PropertyItem_Array_Bool, PropertyConfig_Array_Bool>(*property, shown) ||
                     Add<PropertyItem_Lib, PropertyConfig_Lib>(*property, shown))))
            items.back()->OnValueChanged = changed;
    }
}

template <class Item, class Config>
bool PropertyList::Add(const PropertyConfig& property, const std::string& value) {
    auto fitting = dynamic_cast<const Config*>(&property);
    if (!fitting) return false;
    const std::string name(Engine::TypeName<Item>());
    auto& object =
        Engine::Resources::Load<Engine::Template>("LevelEditor/" + name)->Root().Clone(&area_->Owner());
    object.SetName(name + ' ' + property.name);
    // Place() takes the size of `items` as this widget's number, so it must run before the widget
    // is added there.
    Place(object.Need<Engine::LayoutRect>(""));
    auto& item = object.Need<Item>("");
    Config config = *fitting;
    config.value = value;
    item.SetConfig(config);
    items.emplace_back(item);
    return true;
}

void PropertyList::Place(Engine::LayoutRect& item) const {
    const auto number = static_cast<int>(items.size());
    const int columns = kinds_ == PropertyKinds::All ? 2 : 1;
    item.SetPosition(
        {5 + 181 * static_cast<float>(number % columns), -5 - 40 * static_cast<float>(number / columns)});
}

void PropertyList::Clear() {
    // `items` is emptied first, and widgets that are already gone are skipped.
    for (const auto& item : std::exchange(items, {}))
        if (item) item->Owner().DestroyNow();
}

}  // namespace LevelEditor
