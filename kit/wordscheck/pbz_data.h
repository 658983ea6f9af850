#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/json.h"
#include "engine/base/ordered_map.h"

namespace BKPublic::WordsCheck {

// Increments of the dictionaries, by the dictionary's type and then by version. Each is JSON as the server
// sent it: {"word": {"add": {"2": ["a&b"]}, "del": {}}}.
class PbzData {
public:
    using Versions = std::map<int, Engine::Json>;

    PbzData() = default;
    explicit PbzData(const Engine::Json& message) { Merge(message); }  // {type: {version: increment}}

    // What is known already stays as it came first.
    void Merge(const Engine::Json& message);
    void DropVersions(const std::string& type, int newest);  // It and the older ones.

    bool Empty() const { return types_.Count() == 0; }
    void Clear() { types_.Clear(); }
    auto begin() const { return types_.begin(); }
    auto end() const { return types_.end(); }

    std::vector<Engine::Json> Increments() const;  // Of each type from the oldest on.
    std::vector<Engine::Json> Messages() const;    // One for each version.

private:
    Engine::OrderedMap<std::string, Versions> types_;
};

}  // namespace BKPublic::WordsCheck
