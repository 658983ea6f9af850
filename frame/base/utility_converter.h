#pragma once

#include <bit>
#include <cstring>

#include "engine/base/error.h"
#include "frame/base/utility.h"

namespace DAvevorizi {

// Between pixels and lengths on the screen, and between values and their bytes in the machine's order.
class Utility::Converter {
public:
    static constexpr float InchesToCentimeters = 2.54f;
    static constexpr float CentimetersToInches = 0.39370078f;
    static constexpr bool IsLittleEndian = std::endian::native == std::endian::little;

    static float ScreenDpi() { return dpi_; }
    static void SetScreenDpi(float dpi) { dpi_ = dpi; }

    static float GetCentimetersFromPixels(float pixels) { return pixels * InchesToCentimeters / Dpi(); }
    static float GetPixelsFromCentimeters(float centimeters) {
        return centimeters * CentimetersToInches * Dpi();
    }
    static float GetInchesFromPixels(float pixels) { return pixels / Dpi(); }
    static float GetPixelsFromInches(float inches) { return Dpi() * inches; }

    template <class T>
        requires std::is_arithmetic_v<T>
    static std::string GetBytes(T value) {
        return std::string(reinterpret_cast<const char*>(&value), sizeof value);
    }
    static std::string GetBytes(std::string_view text) { return std::string(text); }
    static std::string GetString(std::string_view bytes) { return std::string(bytes); }

    // Each throws an ArgumentError when too few bytes are left.
    static bool GetBoolean(std::string_view bytes, int startIndex = 0) {
        return Read<char>(bytes, startIndex) != 0;
    }
    static char16_t GetChar(std::string_view bytes, int startIndex = 0) {
        return Read<char16_t>(bytes, startIndex);
    }
    static std::int16_t GetInt16(std::string_view bytes, int startIndex = 0) {
        return Read<std::int16_t>(bytes, startIndex);
    }
    static std::uint16_t GetUInt16(std::string_view bytes, int startIndex = 0) {
        return Read<std::uint16_t>(bytes, startIndex);
    }
    static std::int32_t GetInt32(std::string_view bytes, int startIndex = 0) {
        return Read<std::int32_t>(bytes, startIndex);
    }
    static std::uint32_t GetUInt32(std::string_view bytes, int startIndex = 0) {
        return Read<std::uint32_t>(bytes, startIndex);
    }
    static std::int64_t GetInt64(std::string_view bytes, int startIndex = 0) {
        return Read<std::int64_t>(bytes, startIndex);
    }
    static std::uint64_t GetUInt64(std::string_view bytes, int startIndex = 0) {
        return Read<std::uint64_t>(bytes, startIndex);
    }
    static float GetSingle(std::string_view bytes, int startIndex = 0) {
        return Read<float>(bytes, startIndex);
    }
    static double GetDouble(std::string_view bytes, int startIndex = 0) {
        return Read<double>(bytes, startIndex);
    }

private:
    template <class T>
    static T Read(std::string_view bytes, int startIndex) {
        auto start = static_cast<std::size_t>(startIndex);
        if (startIndex < 0 || start > bytes.size() || bytes.size() - start < sizeof(T))
            throw Engine::ArgumentError("too few bytes for this value");
        T value;
        std::memcpy(&value, bytes.data() + start, sizeof value);
        return value;
    }
    static float Dpi() {
        if (dpi_ <= 0) LogError("You must set screen DPI first.");
        return dpi_;
    }

    static inline float dpi_ = 0;
};

}  // namespace DAvevorizi
