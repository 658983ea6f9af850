/*
 * Creates a level, turns it into JSON text and back, and finds edits by comparing such texts.
 */
#include "editor/level/level_config.h"

#include <cmath>

namespace LevelEditor {

LevelConfig::LevelConfig(LevelType type, int levelId, int width, int height)
    : t(type), id(levelId), w(width), h(height), chips{ChipObjectConfig::Empty()} {}

std::shared_ptr<LevelConfig> LevelConfig::Read(std::string_view json) {
    auto level = Engine::ReadJson<std::shared_ptr<LevelConfig>>(json);
    if (!level) throw Engine::ArgumentError("文件是空的");
    for (int size : {level->w, level->h})
        if (size < 0 || size > largestSize)
            throw Engine::ArgumentError(Engine::Format("没有 {0} x {1} 的棋盘", level->w, level->h));
    // JSON has no way to write infinity, so such a value could not be saved again.
    if (!std::isfinite(level->chargeCoe)) throw Engine::ArgumentError("chargeCoe 太大");
    return level;
}

std::string LevelConfig::Write() {
    return Engine::FieldValue<std::shared_ptr<LevelConfig>>::Write(*this).WriteIndented(2);
}

bool LevelConfig::IsEdited() { return !unedited_ || (!unedited_->empty() && *unedited_ != Write()); }

// Replaces only the empty mark, so showing a level again keeps the edits made since the first time
// countable.
void LevelConfig::MarkShown() {
    if (unedited_ && unedited_->empty()) unedited_ = Write();
}

}  // namespace LevelEditor
