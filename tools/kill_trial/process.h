#pragma once

#include <string>
#include <vector>

#include "engine/base/files.h"

namespace Tools {

// A program that is killed when this goes, whatever it is doing.
class Process {
public:
    // What it says goes into the file.
    Process(const std::vector<std::string>& command, const Engine::Path& log);
    Process(const Process&) = delete;
    ~Process();

    bool Over();
    void Signal(int signal) const;

private:
    int id_ = 0;
    bool over_ = false;
};

}  // namespace Tools
