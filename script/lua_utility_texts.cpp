#include <span>

#include "engine/base/text.h"
#include "frame/base/log.h"
#include "script/lua_utility.h"

namespace DAvevorizi {
namespace {

using Engine::Label;
using Engine::Vector2;
using Engine::Vector3;

float Advance(const std::string& message, const Label& text, char32_t character) {
    auto font = text.Font();
    if (!font->Has(character))
        Log::Error(Engine::Format("计算字体字符错误：{0}/{1}", message,
                                  Engine::ToUtf8(std::u32string_view(&character, 1))));
    return font->Advance(character, text.FontSize(), text.FontStyle());
}

bool IsLineBreak(char32_t character) { return character == '\n' || character == '\r'; }

// The text itself decides the height, whatever the message is.
Vector2 WithHeight(const Label& text, float width, float scaleFactor) {
    Engine::TextSettings settings{.font = text.Font(),
                                  .size = text.FontSize(),
                                  .style = text.FontStyle(),
                                  .lineSpacing = text.LineSpacing(),
                                  .tags = text.ReadsTags(),
                                  .wrap = text.Wraps(),
                                  .area = {width / scaleFactor, 0},
                                  .scale = scaleFactor};
    return {width, Engine::TextLayout(text.Text(), settings).Size().y};
}

// Counted from 1. Nothing is drawn of a blank, so the room that it takes in its line counts.
Vector2 MiddleOf(Label& text, int charIndex) {
    if (charIndex < 1 || charIndex > static_cast<int>(Engine::Utf16Length(text.Text()))) return {};
    Engine::Mesh mesh;
    text.FillMesh(mesh);
    const auto index = static_cast<std::size_t>(charIndex - 1);
    if (index * 4 + 4 > mesh.vertices.size()) return {};
    const auto corners = std::span(mesh.vertices).subspan(index * 4, 4);
    const Engine::TextLayout& layout = text.Characters();
    if (corners[0].position == corners[2].position && index < layout.Characters().size()) {
        const auto& character = layout.Characters()[index];
        const auto& line = layout.Lines()[static_cast<std::size_t>(layout.LineOf(charIndex - 1))];
        return Vector2{character.left + character.width / 2, line.top - line.height / 2} /
               text.PixelsPerUnit();
    }
    Vector2 middle;
    for (const auto& corner : corners) middle += corner.position / 4;
    return middle;
}

}  // namespace

Vector2 LuaUtility::CalculateSizeOfText(const std::string& message, const Label& text, float maxWidth,
                                        float scaleFactor) {
    float width = 0, lineBefore = 0;
    bool wrapped = false;
    for (char32_t character : Engine::ToUtf32(message)) {
        if (IsLineBreak(character)) {
            lineBefore = std::exchange(width, 0);
            continue;
        }
        float advance = Advance(message, text, character);
        if (width + advance > maxWidth) {
            if (!std::exchange(wrapped, true)) maxWidth = width;
            width = 0;
        }
        width += advance;
    }
    return WithHeight(text, wrapped ? maxWidth : std::max(width, lineBefore), scaleFactor);
}

Vector2 LuaUtility::CalculateSizeOfTextEnglish(const std::string& message, const Label& text, float maxWidth,
                                               float scaleFactor) {
    float line = 0, word = 0, lineBefore = 0;
    bool wrapped = false;
    auto endWord = [&] {
        if (word == 0) return;
        if (line + word > maxWidth) {
            if (word > maxWidth)
                maxWidth = word;
            else if (!wrapped)
                maxWidth = line;
            wrapped = true;
            line = 0;
        }
        line += std::exchange(word, 0);
    };
    for (char32_t character : Engine::ToUtf32(message)) {
        if (IsLineBreak(character)) {
            endWord();
            lineBefore = std::exchange(line, 0);
        } else if (character == ' ') {
            endWord();
            line += Advance(message, text, character);
        } else {
            word += Advance(message, text, character);
        }
    }
    endWord();
    return WithHeight(text, wrapped ? maxWidth : std::max(line, lineBefore), scaleFactor);
}

Vector3 LuaUtility::GetPosAtText(const Engine::Canvas& /*canvas*/, Label& text, int charIndex) {
    const Vector2 middle = MiddleOf(text, charIndex);
    return text.Place().ToWorld({middle.x, middle.y, 0});
}

void LuaUtility::GetPosAtText(const Engine::Canvas& canvas, Label& text, int charIndex, float& x, float& y,
                              float& z) {
    Vector3 position = GetPosAtText(canvas, text, charIndex);
    x = position.x, y = position.y, z = position.z;
}

bool LuaUtility::GetPosAtText(const Engine::Canvas& canvas, Label& text, const std::string& fragment,
                              float& x, float& y, float& z) {
    std::string shown = text.Text();
    auto place = shown.find(fragment);
    if (place == shown.npos) return false;
    int before = static_cast<int>(Engine::Utf16Length(std::string_view(shown).substr(0, place)));
    int length = static_cast<int>(Engine::Utf16Length(fragment));
    Vector3 middle =
        (GetPosAtText(canvas, text, before + 1) + GetPosAtText(canvas, text, before + length)) / 2;
    x = middle.x, y = middle.y, z = middle.z;
    return true;
}

void LuaUtility::SetCurrencyPos(const Engine::Canvas& canvas, Label& text, const std::string& msg,
                                const std::vector<std::shared_ptr<SetCurrencyPosData>>& datas) {
    constexpr std::string_view marker = "<currency>";
    auto place = msg.find(marker);
    if (place == msg.npos) {
        text.SetText(msg);
        for (const auto& data : datas) data->go->SetActive(false);
        return;
    }

    // A gap for the icon, then the amount without colour, which keeps the room for the entry's own text.
    constexpr std::string_view gap = "<color=#00000000>B   B";
    constexpr int iconInGap = 19;
    std::string shown = msg.substr(0, place);
    bool first = true;
    for (const auto& data : datas) {
        data->charIndex = -1;
        if (data->count <= 0) continue;
        std::string count = std::to_string(data->count);
        data->text->SetText(count);
        if (!std::exchange(first, false)) shown += '+';
        data->charIndex = static_cast<int>(Engine::Utf16Length(shown)) + iconInGap;
        shown.append(gap).append(count).append("</color>");
    }
    text.SetText(shown + msg.substr(place + marker.size()));
    for (const auto& data : datas) {
        data->go->SetActive(data->charIndex != -1);
        if (data->charIndex != -1)
            data->go->transform.SetPosition(GetPosAtText(canvas, text, data->charIndex));
    }
}

}  // namespace DAvevorizi
