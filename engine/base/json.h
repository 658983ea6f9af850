#pragma once

#include <cstdint>
#include <expected>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Engine {

// A JSON value. Members keep the order of the text, and whole numbers stay apart from fractions.
class Json {
public:
    using Array = std::vector<Json>;
    using Member = std::pair<std::string, Json>;
    using Object = std::vector<Member>;

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : value_(value) {}
    template <class T>
        requires(std::integral<T> && !std::same_as<T, bool>)
    Json(T value) : value_(static_cast<std::int64_t>(value)) {}
    Json(double value) : value_(value) {}
    Json(float value);  // The shortest decimal that reads back as the same float.
    Json(std::string value) : value_(std::move(value)) {}
    Json(std::string_view value) : value_(std::string(value)) {}
    Json(const char* value) : value_(std::string(value)) {}
    Json(Array value) : value_(std::move(value)) {}
    Json(Object value) : value_(std::move(value)) {}
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();

    // The error tells what is wrong and in which line.
    static std::expected<Json, std::string> Parse(std::string_view text);
    std::string Write() const;
    std::string WriteIndented(int spaces = 4) const;

    bool IsNull() const { return Is<std::monostate>(); }
    bool IsBool() const { return Is<bool>(); }
    bool IsInteger() const { return Is<std::int64_t>(); }
    bool IsNumber() const { return Is<std::int64_t>() || Is<double>(); }
    bool IsText() const { return Is<std::string>(); }
    bool IsArray() const { return Is<Array>(); }
    bool IsObject() const { return Is<Object>(); }

    // Each gives the fallback when the value is of another kind.
    bool ToBool(bool fallback = false) const;
    std::int64_t ToInteger(std::int64_t fallback = 0) const;
    double ToNumber(double fallback = 0) const;
    const std::string& ToText() const;
    std::string ToText(std::string_view fallback) const;

    // Empty for another kind.
    const Array& Items() const;
    const Object& Members() const;

    // A member, or null when there is none or this is no object.
    const Json& operator[](std::string_view name) const;
    const Json* Find(std::string_view name) const;

    // These turn a null into an object or an array. Set replaces a member of that name.
    Json& Set(std::string_view name, Json value);
    Json& Add(Json value);
    bool Remove(std::string_view name);

    bool operator==(const Json&) const = default;

private:
    template <class T>
    bool Is() const {
        return std::holds_alternative<T>(value_);
    }

    std::variant<std::monostate, bool, std::int64_t, double, std::string, Array, Object> value_;
};

}  // namespace Engine
