#pragma once

#include <string>
#include <vector>

#include "engine/draw/texture.h"

struct FT_FaceRec_;

namespace Engine {

enum class FontStyle { Normal, Bold, Italic, BoldItalic };

// The characters of one font file.
class Typeface {
public:
    Typeface(std::string fileBytes, int index);  // A file may hold several. Throws when it is damaged.
    Typeface(const Typeface&) = delete;
    ~Typeface();
    // One of this machine's that has the character; none when there is none.
    static Typeface* OfMachine(char32_t character);

    std::size_t FileSize() const { return bytes_.size(); }
    bool Has(char32_t character) const;
    bool HasOutlines() const;  // Otherwise it has ready pictures of one size, which look well in no other.

    // All in pixels.
    float Advance(char32_t character, int size, FontStyle style);
    float LineHeight(int size);
    float Ascent(int size);

    struct Drawing {
        int width = 0, height = 0;  // 0 when there is nothing to see.
        int left = 0, top = 0;      // Of its upper left corner, from the pen on the base line.
        bool hasColors = false;     // Or it is white.
        std::vector<Pixel> pixels;  // The highest row first.
    };
    Drawing Draw(char32_t character, int size, FontStyle style);

private:
    void SetSize(int size);
    bool Load(char32_t character, int size, FontStyle style);
    Drawing Shrink() const;

    std::string bytes_;
    FT_FaceRec_* face_ = nullptr;
    int size_ = 0;
    float scale_ = 1;  // Of ready pictures.
};

}  // namespace Engine
