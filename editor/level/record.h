#pragma once

#include <concepts>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/ordered_map.h"

namespace LevelEditor {

using Text = std::optional<std::string>;                          // A missing one stays apart from "".
using Properties = Engine::OrderedMap<std::string, std::string>;  // In the order in which files have them.

// A part of a level file: public fields with the file's names. What a newer file has besides is kept.
//
// Rows, cells and panels hold on to single records while lists are sorted and cut, so each lives on its own.
struct Record {
    static constexpr bool mayBeMissing = false;
    virtual ~Record() = default;
    Engine::Json::Object unknown;
};
template <class T>
using Records = std::vector<std::shared_ptr<T>>;

// A record with properties that designers define in the catalogues.
struct CustomDataConfig : Record {
    std::string type;  // The catalogue entry that it was made from.
    Properties ps;

    void SetProperty(const std::string& key, const std::string& value) { ps.Set(key, value); }
    std::string GetProperty(const std::string& key) const {  // "" when it has none.
        const std::string* value = ps.Find(key);
        return value ? *value : "";
    }

    void Fields(auto& io) {
        io("type", type);
        io("ps", ps);
    }
};

}  // namespace LevelEditor

template <>
struct Engine::FieldValue<LevelEditor::Properties> {
    static void Read(const Json& from, LevelEditor::Properties& to) {
        Detail::Expect(from.IsObject() || from.IsNull(), "an object");
        to.Clear();
        for (const auto& [name, value] : from.Members()) ReadValue(value, to[name]);
    }
    static Json Write(const LevelEditor::Properties& properties) {
        Json::Object members;
        for (const auto& [name, value] : properties) members.emplace_back(name, value);
        return members;
    }
};

template <std::derived_from<LevelEditor::Record> T>
struct Engine::FieldValue<std::shared_ptr<T>> {
    // Fills the record that a constructor made, or else makes one.
    static void Read(const Json& from, std::shared_ptr<T>& to) {
        if (from.IsNull() && T::mayBeMissing) return to.reset();
        if (from.IsNull() && to) return;
        if (!to) to = std::make_shared<T>();
        ReadValue(from, *to);
        Names known;
        to->Fields(known);
        for (const auto& member : from.Members())
            if (!known.names.contains(member.first)) to->unknown.push_back(member);
    }
    static Json Write(const std::shared_ptr<T>& record) { return record ? Write(*record) : Json(); }
    static Json Write(T& record) {
        FieldWriter writer;
        record.Fields(writer);
        std::ranges::copy(record.unknown, std::back_inserter(writer.members));
        return std::move(writer.members);
    }

private:
    struct Names {
        void operator()(std::string_view name, auto&) { names.insert(name); }
        std::set<std::string_view> names;
    };
};
