#pragma once

#include "editor/level/level_editor_data_manager.h"
#include "editor/level/match_utils.h"
#include "engine/ui/dropdown.h"

namespace LevelEditor {

// Tells nobody. What the options don't offer is shown as it is, and stays until the designer picks one.
template <class T>
void ShowValue(Engine::Dropdown& dropdown, const std::vector<T>& values, const T& value) {
    if (std::ranges::find(values, value) == values.end())
        dropdown.ShowOther(Engine::Format("{0}", value));
    else
        dropdown.SetValueSilently(MatchUtils::GetListIndex(value, values));
}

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

    // Tells nobody. An id that the catalogue hasn't stays until the designer picks another.
    void Show(int id) { ShowValue(*dropdown_, ids_, id); }
    // For records that must hold what is shown: an id that the catalogue hasn't becomes its first one.
    int ShowKnown(int id) {
        dropdown_->SetValueSilently(MatchUtils::GetListIndex(id, ids_));
        return ids_.empty() ? id : Id();
    }
    int Id() const { return ids_.at(static_cast<std::size_t>(dropdown_->Value())); }

private:
    Engine::Ref<Engine::Dropdown> dropdown_;
    std::vector<int> ids_;
};

}  // namespace LevelEditor
