#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/fields.h"
#include "engine/base/files.h"

namespace Engine {

// Keys, salts, tokens, server addresses and choices of this installation. They come from JSON files that are
// never packed into content. None is logged.
//
// A feature states what it needs as a record, and finds there what the files say:
//
//     struct LogFiles {
//         std::string mainlandCredential, overseasCredential;
//         void Fields(auto& io) {
//             io("mainlandCredential", mainlandCredential);
//             io("overseasCredential", overseasCredential);
//         }
//     };
//     const Engine::SettingsGroup<LogFiles> logFiles("logFiles");
//
//     Send(archive, logFiles->mainlandCredential);
class Settings {
public:
    // Of a file, or of all files in a folder. Their values go over those read before, member by member.
    // Throws an error that names the file when it can't be read, and the setting too when a value is of the
    // wrong kind.
    static void Load(const Path& path);
    static void Set(std::string_view name, const Json& value);  // "device.language"
    static void Clear();

    // Throws an error that names each setting that is missing, or that nobody knows, with its file.
    static void Check();
};

// Whether the files may leave out settings of a group, which then keep the value that the record gives them.
// In any group they may leave out an std::optional.
enum class Gaps { Refused, Allowed };

namespace Detail {

struct Setting {
    bool mayMiss;
    std::function<void(const Json&)> read;
};
void AddSetting(const std::string& name, Setting setting);

// Visits a record's fields, and those of the records in it, under their dotted names.
class SettingsList {
public:
    SettingsList(std::string group, Gaps gaps) : group_(std::move(group)), gaps_(gaps) {}

    template <class T>
    void operator()(std::string_view name, T& field) {
        std::string full = group_ + '.' + std::string(name);
        if constexpr (HasFields<T, SettingsList>) {
            SettingsList inner(full, gaps_);
            field.Fields(inner);
        } else {
            auto read = [&field, initial = field](const Json& told) {
                T value = initial;
                if (!told.IsNull()) ReadValue(told, value, {.unknown = UnknownFields::Refuse});
                field = std::move(value);
            };
            AddSetting(full, {gaps_ == Gaps::Allowed || IsOptional<T>::value, read});
        }
    }

private:
    std::string group_;
    Gaps gaps_;
};

}  // namespace Detail

// One group of the settings, a global object. Several may share a group's name, each with what it needs of
// it.
template <class Record>
class SettingsGroup {
public:
    explicit SettingsGroup(std::string_view name, Gaps gaps = Gaps::Refused) {
        Detail::SettingsList list(std::string(name), gaps);
        record_.Fields(list);
    }
    SettingsGroup(const SettingsGroup&) = delete;

    const Record* operator->() const { return &record_; }
    const Record& operator*() const { return record_; }

private:
    mutable Record record_;  // The files fill it after it was made.
};

}  // namespace Engine
