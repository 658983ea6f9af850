/*
 * Turns the text of a chip property into rows that can be edited, and writes each change straight
 * back as text. Show() parses the widget's value into m_LeftItemDatas, the working copy that the
 * row buttons, the count fields and the offered chips then change. UpdateData() joins that copy
 * and hands it to the widget's SetValue(). A row knows its entry by index only, so whatever adds,
 * moves or removes entries must make the rows anew through ShowEntries().
 */
#include "editor/panels/shared/edit_property_generate_chip_panel.h"

#include <ranges>

#include "editor/panels/shared/tips_manager.h"

namespace LevelEditor {
namespace {

// Nothing when any entry can't be read. A chip that was removed shows its id.
std::optional<std::vector<LeftItemData>> ReadEntries(const std::string& value, const TypeDic& chips) {
    std::vector<LeftItemData> entries;
    if (value.empty()) return entries;
    for (const std::string& entry : Engine::Split(value, "|")) {
        const auto fields = Engine::Split(entry, "_");
        const auto id = Engine::ParseNumber<int>(fields[0]);
        const auto num = Engine::ParseNumber<int>(fields.size() > 1 ? fields[1] : "");
        // `{}` is an empty optional here, not an empty list. One bad entry so rejects the whole
        // value, rather than being dropped from it at the next change.
        if (!id || !num) return {};
        const std::string* name = chips.Find(std::to_string(*id));
        entries.push_back({*id, name ? *name : std::to_string(*id), *num});
    }
    return entries;
}

}  // namespace

void EditPropertyGenerateChipPanel::OnCreated() {
    view->closeButton->onClick.Add({this, &EditPropertyGenerateChipPanel::Hide});
    Popup::OnCreated();
}

void EditPropertyGenerateChipPanel::Show(const TypeDic& chips, PropertyItem_Lib& item) {
    auto entries = ReadEntries(item.GetValue(), chips);
    // This comes before Open(), so a value that can't be read leaves the popup as it was and the
    // property untouched.
    if (!entries) {
        const std::string problem = "无法读取 " + item.GetKey() + ": " + item.GetValue();
        Engine::Log::Error(problem);
        return TipsManager::instance->ShowTips(problem, true);
    }
    Open();
    chips_ = chips;
    m_PropertyItem = item;
    m_LeftItemDatas = std::move(*entries);
    ShowEntries();

    TypeDic offered;
    // "0" is tested first, so no config is looked up for it. What is left out here can't be added,
    // but an entry that already has such an id still shows its name.
    for (const auto& [id, name] : chips)
        if (id != "0" &&
            LevelEditorDataManager::GetChipObjectConfigById(std::stoi(id))->config->type != "simple")
            offered.Add(id, name);
    view->m_Types.Show(offered, [this](Engine::Button& button, const TypeDic::Entry& chip) {
        button.Owner().Need<Engine::Label>("Text").SetText(chip.second);
        button.onClick.Add([this, id = chip.first] { OnTypeSelectedHandle(id); });
    });
}

void EditPropertyGenerateChipPanel::Hide() {
    Close();
    view->m_Types.Clear();
    view->m_LeftItems.Clear();
}

void EditPropertyGenerateChipPanel::OnTypeSelectedHandle(const std::string& id) {
    // The offered ids come from the same dictionary as chips_, so the name is found. Choosing a
    // chip twice makes two entries, "201_1|201_1".
    m_LeftItemDatas.push_back({std::stoi(id), *chips_.Find(id), 1});
    UpdateData();
    ShowEntries();
}

void EditPropertyGenerateChipPanel::ShowEntries() {
    view->m_LeftItems.Show(
        std::views::iota(std::size_t{0}, m_LeftItemDatas.size()),
        [this](Engine::LayoutRect& row, std::size_t entry) { SetData(row.Owner(), entry); });
}

void EditPropertyGenerateChipPanel::SetData(Engine::SceneObject& row, std::size_t entry) {
    const LeftItemData& data = m_LeftItemDatas[entry];
    row.Need<Engine::Label>("Name/Text").SetText(data.name);
    auto& count = row.Need<Engine::InputField>("Num");
    count.SetTextSilently(std::to_string(data.num));
    count.onValueChanged.Add([this, entry](const std::string& text) { SetCount(entry, text); });
    // Text that is no number is ignored while typing, and the last good count returns at the end.
    count.onEndEdit.Add([this, entry, &count](const std::string&) {
        count.SetTextSilently(std::to_string(m_LeftItemDatas[entry].num));
    });
    auto changes = [&](const char* button, auto change) {
        row.Need<Engine::Button>(button).onClick.Add([this, change] {
            change(m_LeftItemDatas);
            // The value is written first, because ShowEntries() destroys the row that holds this
            // very button.
            UpdateData();
            ShowEntries();
        });
    };
    changes("UpMove", [entry](auto& all) {
        if (entry > 0) std::swap(all[entry], all[entry - 1]);
    });
    changes("DownMove", [entry](auto& all) {
        if (entry + 1 < all.size()) std::swap(all[entry], all[entry + 1]);
    });
    changes("Delete", [entry](auto& all) { all.erase(all.begin() + static_cast<std::ptrdiff_t>(entry)); });
}

// The rows stay as they are: making them anew would destroy the field that is being typed into.
void EditPropertyGenerateChipPanel::SetCount(std::size_t entry, const std::string& text) {
    auto num = Engine::ParseNumber<int>(text);
    if (!num) return;
    m_LeftItemDatas[entry].num = *num;
    UpdateData();
}

void EditPropertyGenerateChipPanel::UpdateData() {
    std::vector<std::string> entries;
    for (const LeftItemData& entry : m_LeftItemDatas)
        entries.push_back(Engine::Format("{0}_{1}", entry.id, entry.num));
    m_PropertyItem->SetValue(Engine::Join(entries, "|"));
}

}  // namespace LevelEditor
