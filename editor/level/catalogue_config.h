#pragma once

#include "editor/level/record.h"

// What the catalogues of a project hold, which its designers write.
namespace LevelEditor {

// A property that objects of some kind have, and what its values may be.
struct PropertyConfig {
    std::string name, displayName, defaultValue;
    std::string value;  // While a widget edits it.
    virtual ~PropertyConfig() = default;
};
struct PropertyConfig_Enum : PropertyConfig {
    std::vector<std::string> valueRange, displayValueRange;  // Of the same length.
};
struct PropertyConfig_Array_Bool : PropertyConfig {  // Any number of these, joined by ",".
    std::vector<std::string> valueRange, displayValueRange;
};
struct PropertyConfig_Int : PropertyConfig {
    int minValue = 0, maxValue = 0;
};
struct PropertyConfig_Float : PropertyConfig {
    float minValue = 0, maxValue = 0;
};
struct PropertyConfig_Lib : PropertyConfig {};  // Chips with their counts: "813_2|94_1".

struct SizeConfig {
    int x = 0, y = 0;
};

// A kind of chip, block, surface or other thing that designers place.
struct UIInfoConfig {
    std::string name, displayName;
    std::string mainProperty, childProperty;  // Their values are a part of its picture's name.
    std::string colorId;
    std::string numberProperties, dirProperty;  // What cells show of it beside the picture.
    Engine::OrderedMap<std::string, std::shared_ptr<PropertyConfig>> properties;
    SizeConfig sizeConfig;

    // Makes an object a new one of this kind: its type, and each property with its default value.
    void Reset(CustomDataConfig& object) const {
        object.type = name;
        object.ps.Clear();
        for (const auto& [key, property] : properties) object.ps.Add(key, property->defaultValue);
    }
};

struct UITypeConfig {
    int id = 0;
    std::string displayName;
};

struct Extent {
    float x = 0, y = 0;
    void Fields(auto& io) {
        io("x", x);
        io("y", y);
    }
};

struct LevelTargetObjectConfig {
    int id = 0;
    Properties tags;
    std::string resource, display_name;

    void Fields(auto& io) {
        io("id", id);
        io("tags", tags);
        io("resource", resource);
        io("display_name", display_name);
    }
};

struct BossTypeObjectConfig {
    int id = 0;
    std::string type;
    Extent scale, size;
    std::string resource, display_name;

    void Fields(auto& io) {
        io("id", id);
        io("type", type);
        io("scale", scale);
        io("size", size);
        io("resource", resource);
        io("display_name", display_name);
    }
};

struct CoverObjectConfig {
    int id = 0;
    std::string type;
    int rotation = 0;
    Extent scale, size;
    std::string resource, display_name;

    void Fields(auto& io) {
        io("id", id);
        io("type", type);
        io("rotation", rotation);
        io("scale", scale);
        io("size", size);
        io("resource", resource);
        io("display_name", display_name);
    }
};

struct SeparatorObjectConfig {
    int id = 0;
    std::string type;
    int rotation = 0;
    std::string resource, display_name;

    void Fields(auto& io) {
        io("id", id);
        io("type", type);
        io("rotation", rotation);
        io("resource", resource);
        io("display_name", display_name);
    }
};

struct ChipColorConfig {
    int id = 0;
    std::string name;

    void Fields(auto& io) {
        io("id", id);
        io("name", name);
    }
};

}  // namespace LevelEditor
