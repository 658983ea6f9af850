#pragma once

#include <string>
#include <vector>

// What a game master can choose, from the resource "Command/CommandConfig".
struct CommandInfo {
    std::string moduleName;      // The group that lists it.
    std::string orderDes;        // What its button says.
    std::string defaultCommand;  // A line to run, or the panel that it opens.
    bool testServerOnly = false;

    void Fields(auto& io) {
        io("moduleName", moduleName);
        io("orderDes", orderDes);
        io("defaultCommand", defaultCommand);
        io("testServerOnly", testServerOnly);
    }
};

struct CommandConfig {
    std::vector<CommandInfo> commandInfos;
    void Fields(auto& io) { io("commandInfos", commandInfos); }
};
