/*
 * Keeps the pictures of one cell in step with its terrain record. SetIsActive and ResetConfig put
 * a record into one of the level's three terrain lists or take it out, setters write into the
 * record and refresh what they touch, and ShowContent redraws everything from it. OnChipUpdate
 * looks the chip up by id and keeps it in m_ChipConfig, which the drawing of its children and
 * containers reads, so it has to run before them. Children, containers, blocks and surfaces all go
 * through DrawLayer, which clears a container and builds it again.
 */
#include "editor/panels/board/terrain_item.h"

#include <limits>

#include "editor/level/match_utils.h"
#include "editor/panels/shared/picture.h"

namespace LevelEditor {

using Engine::SceneObject;
using Manager = LevelEditorDataManager;

namespace {

constexpr const char* stepCountKey = "step_count";

void Switch(const Engine::Component& part, bool on) { part.Owner().SetActive(on); }

// The children are counted again after each one, so they must be gone at once; one that lingered
// would keep the loop running.
void Empty(SceneObject& container) {
    while (container.ChildCount()) container.Child(container.ChildCount() - 1).DestroyNow();
}

// "_lv_2"; nothing when the catalogue names no such property.
std::string KeyPart(const CustomDataConfig& object, const std::string& property) {
    return property.empty() ? "" : '_' + property + '_' + object.GetProperty(property);
}

std::string KeyOfChip(const CustomDataConfig& chip) {
    const UIInfoConfig* info = Manager::GetUIInfoConfigByName(Manager::CHIP_INFO_CONFIG, chip.type);
    // Without an entry or a main property the bare type is the key, and the child property isn't
    // looked at. With "color" as main and "lv" as child property, a chip of type "x" gives
    // "x_color_red_lv_2".
    if (!info || info->mainProperty.empty()) return chip.type;
    return chip.type + KeyPart(chip, info->mainProperty) + KeyPart(chip, info->childProperty);
}

// The child property comes before the main one here, the reverse of a chip's key. A diglett_hole
// whose child property is "empty" leaves the main one out, so its main property makes no
// difference to the picture.
std::string KeyOfBlock(const UIInfoConfig& info, const CustomDataConfig& block) {
    const std::string key = info.name + KeyPart(block, info.childProperty);
    const bool emptyHole = info.name == "diglett_hole" && block.GetProperty(info.childProperty) == "empty";
    return emptyHole ? key : key + KeyPart(block, info.mainProperty);
}

std::string KeyOfPart(const UIInfoConfig& info, const CustomDataConfig& part) {
    return info.name + KeyPart(part, info.mainProperty);
}

// The list and the caller share the new record, so what the cell writes later shows in the level.
// The common base type lets ResetConfig choose between three kinds of list in one expression.
template <class T>
std::shared_ptr<TerrainConfig> AddTo(Records<T>& list) {
    return list.emplace_back(std::make_shared<T>());
}

}  // namespace

// What tells apart the layers of pictures on a cell.
struct TerrainItem::LayerKind {
    const char* catalogue;
    // Only a reference, so a LayerKind is made for a single DrawLayer call and the map must
    // outlive that.
    const Manager::Priorities& priorities;
    const char* prefix;
    std::string (*key)(const UIInfoConfig&, const CustomDataConfig&) = &KeyOfPart;
};

// The marks and the selection lie above the content.
void TerrainItem::OnStart() { view->content->SetSiblingIndex(0); }

void TerrainItem::SetIsActive(bool active) {
    if (active == m_IsActive) return;
    // Set before ShowContent, because OnChipUpdate does nothing while the cell is inactive.
    m_IsActive = active;
    if (active) {
        // A record given earlier through SetConfig is kept; only a cell without one gets new
        // ground.
        if (!m_Config) {
            m_Config = AddTo(Manager::currentLevel->gts);
            m_Config->type = "ground";
            m_Config->c = coord;
        }
        return ShowContent();
    }
    if (m_ActivityChessItem) m_ActivityChessItem->Owner().DestroyNow();
    HideContent();
    LeaveLevel();
}

void TerrainItem::LeaveLevel() {
    LevelConfig& level = *Manager::currentLevel;
    // The cell doesn't remember which list holds its record, so it tries all three. Pointers are
    // compared, not contents, so the records of other cells stay even when they look the same.
    std::erase(level.gts, m_Config);
    std::erase(level.rts, m_Config);
    std::erase(level.wts, m_Config);
    m_Config = nullptr;
    // The chip was looked up for the record that is leaving, so it must not outlast it.
    m_ChipConfig = nullptr;
}

void TerrainItem::ResetConfig(const std::string& type) {
    LevelConfig& level = *Manager::currentLevel;
    // Checked before LeaveLevel, so an unknown type leaves the cell with the record it had.
    if (type != "ground" && type != "railway" && type != "walkway") return;
    LeaveLevel();
    m_Config = type == "ground" ? AddTo(level.gts) : type == "railway" ? AddTo(level.rts) : AddTo(level.wts);
    m_ActivityChessItem = nullptr;
    m_Config->type = type;
    m_Config->c = coord;
    ShowContent();
}

int TerrainItem::chipId() const { return m_Config && m_Config->p ? m_Config->p->chip : 0; }

// The id must belong to a chip of the level when the cell is active, since OnChipUpdate goes
// straight on to the config of what it finds.
void TerrainItem::SetChip(int id) {
    if (!m_Config || !m_Config->p) return;
    m_Config->p->chip = id;
    OnChipUpdate();
}

// More than a read: it looks up the chip if none is cached and calls Add on the cell's own
// properties with the chip's const_step_count before it reads the count there. Without a record,
// or when the value isn't a number, the count is 1.
int TerrainItem::stepCount() {
    if (!m_Config || !m_Config->p) return 1;
    if (!m_ChipConfig) m_ChipConfig = Manager::GetChipObjectConfigById(m_Config->p->chip)->config;
    m_Config->p->ps.Add(stepCountKey, m_ChipConfig->GetProperty("const_step_count"));
    return Engine::ParseNumber<int>(m_Config->p->GetProperty(stepCountKey)).value_or(1);
}

// The kind of chip isn't checked here. For another kind than "step_number_can" the next
// OnChipUpdate removes the value and hides the number again.
void TerrainItem::SetStepCount(int count) {
    if (!m_Config || !m_Config->p) return;
    m_Config->p->SetProperty(stepCountKey, std::to_string(count));
    Switch(*view->StepNumberText, true);
    view->StepNumberText->SetText(std::to_string(count));
}

// Only one kind of chip has a count of its own on each cell.
void TerrainItem::KeepStepCount() {
    // Reached only once OnChipUpdate has found a chip, which means that both the record and its p
    // exist.
    Properties& own = m_Config->p->ps;
    const bool counts = m_ChipConfig->type == "step_number_can";
    Switch(*view->StepNumberText, counts);
    if (!counts) {
        // Otherwise the count of an earlier chip would stay in the record after the chip was
        // replaced.
        own.Remove(stepCountKey);
        return;
    }
    own.Add(stepCountKey, m_ChipConfig->GetProperty("const_step_count"));
    view->StepNumberText->SetText(*own.Find(stepCountKey));
}

std::string TerrainItem::gravityDirection() const { return m_Config ? std::to_string(m_Config->g) : ""; }

void TerrainItem::SetGravityDirection(const std::string& direction) {
    auto side = Engine::ParseNumber<int>(direction);
    if (!side || !m_Config) return;
    m_Config->g = *side;
    constexpr const char* pictures[] = {"GravityTop", "GravityBottom", "GravityRight", "GravityLeft"};
    // 3 shows pictures[2], "GravityRight". A number outside 1 to 4 is stored all the same, but the
    // icon keeps its last picture.
    if (*side >= 1 && *side <= 4) ShowPicture(*view->GravityIcon, pictures[*side - 1]);
}

void TerrainItem::SetTeleportEnd(Coord end) {
    // Compared with the cell's own copy, not with the record. So ShowContent can pass in the
    // record's value, and copy and icon follow only when it differs.
    if (end == m_TeleportEnd) return;
    m_Config->t = m_TeleportEnd = end;
    CheckAndShowTeleportIcon();
}

void TerrainItem::SetTeleportStart(Coord start) {
    if (start == m_TeleportStart) return;
    m_Config->ts = m_TeleportStart = start;
    CheckAndShowTeleportIcon();
}

void TerrainItem::CheckAndShowTeleportIcon() {
    // One icon stands for both ends, so clearing the start keeps it as long as there is an end.
    Switch(*view->TeleportIcon,
           m_TeleportStart.GreaterEqualsThanZero() || m_TeleportEnd.GreaterEqualsThanZero());
}

// A flag is on when its key is present; HasFlag never reads the value. The cell must have a
// record.
void TerrainItem::SetFlag(const std::string& key, bool on, const Image& icon) {
    if (on)
        m_Config->ps.Add(key, "");
    else
        m_Config->ps.Remove(key);
    Switch(*icon, on);
}

void TerrainItem::Selected() {
    // Later siblings are drawn on top, so the selection isn't covered by neighbouring cells.
    // CancelSelected doesn't move the cell back.
    Owner().SetSiblingIndex(Owner().Parent()->ChildCount() - 1);
    view->selectedIcon->SetActive(true);
}
void TerrainItem::CancelSelected() { view->selectedIcon->SetActive(false); }

void TerrainItem::HideContent() { view->content->SetActive(false); }

void TerrainItem::ShowContent() {
    view->content->SetActive(true);
    // From here to the last flag the setters get back what the record already holds. The record
    // keeps its values, while the icons and the copies of the teleport ends catch up with it.
    SetTeleportEnd(m_Config->t);
    SetTeleportStart(m_Config->ts);
    SetGravityDirection(gravityDirection());
    SetIsPuddingReceivingPoint(isPuddingReceivingPoint());
    SetIsLadybirdReceivingPoint(isLadybirdReceivingPoint());
    SetIsBanSkillSpawn(isBanSkillSpawn());
    SetIsSetGlassWindow(isSetGlassWindow());
    SetIsBanPropGeneOnLeveStart(isBanPropGeneOnLeveStart());
    OnChipUpdate();
    OnGenerateLibUpdate();
    OnBlockUpdate();
    OnSurfaceUpdate();
    OnCoverTipUpdate();
}

void TerrainItem::OnChipUpdate() {
    if (!m_IsActive) return;
    // Looked up anew each time, since the record may name another chip by now. Without p the null
    // config clears the icon, the children and the containers.
    m_ChipConfig = m_Config->p ? Manager::GetChipObjectConfigById(m_Config->p->chip)->config : nullptr;
    if (m_ChipConfig)
        KeepStepCount();
    else
        Switch(*view->StepNumberText, false);
    // A chip of type "Empty" has no picture of its own, but its children and containers are still
    // drawn.
    const bool shown = m_ChipConfig && m_ChipConfig->type != "Empty";
    Switch(*view->ChipIcon, shown);
    if (shown) ShowPicture(*view->ChipIcon, "tex_chip_" + KeyOfChip(*m_ChipConfig));
    OnChipChildUpdate();
    OnChipContainerUpdate();
}

void TerrainItem::OnChipChildUpdate() {
    DrawLayer(*view->chipChildContainer, m_ChipConfig ? &m_ChipConfig->attachs : nullptr,
              {Manager::CHIP_CHILD_INFO_CONFIG, Manager::chipChildDisplayPriority, "tex_buff_"});
}

void TerrainItem::OnChipContainerUpdate() {
    DrawLayer(*view->containerContainer, m_ChipConfig ? &m_ChipConfig->containers : nullptr,
              {Manager::CHIP_CONTAINER_INFO_CONFIG, Manager::chipContainerDisplayPriority, "tex_container_"});
}

void TerrainItem::OnBlockUpdate() {
    // The numbers lie in a container of their own, which DrawLayer doesn't clear, so those of
    // removed blocks would stay.
    Empty(*view->blockNumberContainer);
    DrawLayer(*view->blockContainer, m_Config && m_Config->p ? &m_Config->p->uppers : nullptr,
              {Manager::BLOCK_INFO_CONFIG, Manager::blockDisplayPriority, "tex_block_", &KeyOfBlock});
}

void TerrainItem::OnSurfaceUpdate() {
    DrawLayer(*view->surfaceContainer, m_Config && m_Config->p ? &m_Config->p->lowers : nullptr,
              {Manager::SURFACE_INFO_CONFIG, Manager::surfaceDisplayPriority, "tex_surface_"});
}

void TerrainItem::DrawLayer(SceneObject& container, Records<CustomDataConfig>* parts, const LayerKind& kind) {
    Empty(container);
    if (!parts) return;
    // This sorts the record's own list, so the order of drawing becomes the order in the level.
    // Types without a priority go last, and equal ones keep their order: with a = 2 and b = 1, the
    // list a, x, b becomes b, a, x.
    std::ranges::stable_sort(*parts, {}, [&](const auto& part) {
        auto known = kind.priorities.find(part->type);
        return known == kind.priorities.end() ? std::numeric_limits<int>::max() : known->second;
    });
    for (const auto& part : *parts) {
        auto& picture = SceneObject::Create(part->type, &container).Add<Engine::Image>();
        picture.SetIgnoresPointer(true);
        // Off until there is something to show. A type that the catalogue doesn't know leaves only
        // this switched-off image behind.
        picture.SetEnabled(false);
        picture.Frame().FillParent();
        const UIInfoConfig* info = Manager::GetUIInfoConfigByName(kind.catalogue, part->type);
        if (!info) continue;
        // Only blocks have numbers and a direction; the container tells whether this is their
        // layer.
        if (&container == view->blockContainer.Get()) DrawBlockExtras(*info, *part, picture.Owner());
        const std::string key = kind.key(*info, *part);
        ShowPicture(picture, kind.prefix + key);
        picture.Owner().SetName(key);
    }
}

void TerrainItem::DrawBlockExtras(const UIInfoConfig& info, const CustomDataConfig& block,
                                  SceneObject& picture) {
    if (!info.numberProperties.empty())
        for (const std::string& name : Engine::Split(info.numberProperties, ",")) {
            auto& number = view->BlockNumberTextGo->Clone(view->blockNumberContainer.Get());
            number.SetActive(true);
            // With the display name "HP" and the value 3 the label reads "HP3". A name that isn't
            // among the properties shows the value alone.
            const auto* property = info.properties.Find(name);
            number.Need<Engine::Label>("").SetText((property ? (*property)->displayName : "") +
                                                   block.GetProperty(name));
        }
    static const std::map<std::string, float> turns{{"up", 0}, {"bottom", 180}, {"left", 90}, {"right", 270}};
    // Numbers and direction are independent, so this test comes only after the labels. A value
    // other than the four above leaves the picture unturned.
    if (info.dirProperty.empty()) return;
    if (auto turn = turns.find(block.GetProperty(info.dirProperty)); turn != turns.end())
        picture.transform.SetLocalAngles({0, 0, turn->second});
}

void TerrainItem::OnGenerateLibUpdate() { Switch(*view->GeneratorIcon, m_Config && !m_Config->gls.empty()); }

void TerrainItem::OnCoverTipUpdate() {
    const auto& covers = Manager::currentLevel->covers;
    // Where covers overlap, the first in the list gives the color. The color goes by position, so
    // removing a cover changes that of the later ones at their next redraw.
    auto cover = std::ranges::find_if(
        covers, [&](const auto& one) { return std::ranges::find(one->coords, coord) != one->coords.end(); });
    Switch(*view->coverColorTip, cover != covers.end());
    if (cover != covers.end())
        view->coverColorTip->SetColor(MatchUtils::GetColorByIndex(static_cast<int>(cover - covers.begin())));
}

}  // namespace LevelEditor
