#pragma once

#include <mutex>
#include <set>
#include <string>

#include "engine/base/error.h"

// What is wrong with the content. All of it is told at once, so that nobody has to pack again for each
// mistake. Several threads may find some.
class Mistakes {
public:
    void Add(const std::string& mistake) {
        const std::lock_guard guard(adding_);
        all_.insert(mistake);
    }

    // Does a piece of the work, whose error is one of the mistakes.
    void Gather(const auto& work) {
        try {
            work();
        } catch (const Engine::Error& error) {
            Add(error.what());
        }
    }

    // Throws them, a line each, when there are some.
    void Tell() const {
        std::string lines;
        for (const std::string& mistake : all_) lines += '\n' + mistake;
        if (!lines.empty()) throw Engine::Error("the content has mistakes:" + lines);
    }

private:
    std::mutex adding_;
    std::set<std::string> all_;  // By file, because each begins with its own.
};
