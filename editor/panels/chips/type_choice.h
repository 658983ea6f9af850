#pragma once

#include "editor/level/level_editor_data_manager.h"
#include "editor/level/match_utils.h"
#include "engine/ui/dropdown.h"

namespace LevelEditor {

// A dropdown that offers what a catalogue lists, and stands for the ids of these entries.
class TypeChoice {
public:
    TypeChoice(Engine::Ref<Engine::Dropdown> where, const LevelEditorDataManager::TypeList& types)
        : dropdown_(std::move(where)) {
        std::vector<std::string> displayNames;
        for (const auto& [id, displayName] : types) {
            ids_.push_back(id);
            displayNames.push_back(displayName);
        }
        dropdown_->SetOptions(displayNames);
    }
    Engine::Dropdown* operator->() const { return dropdown_.Get(); }

    // The first entry stands for an id that the catalogue hasn't.
    int PlaceOf(int id) const { return MatchUtils::GetListIndex(id, ids_); }
    // Tells nobody. Returns the id that it shows, for records that must hold the same.
    int Show(int id) {
        dropdown_->SetValueSilently(PlaceOf(id));
        return ids_.empty() ? id : Id();
    }
    int Id() const { return ids_.at(static_cast<std::size_t>(dropdown_->Value())); }

private:
    Engine::Ref<Engine::Dropdown> dropdown_;
    std::vector<int> ids_;
};

}  // namespace LevelEditor
