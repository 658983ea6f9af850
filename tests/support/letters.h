#pragma once

#include <map>
#include <mutex>
#include <string>

// What came to each phone and mailbox last, like a map. The account centre fills it from a thread of its own:
//
//     Letters letters;
//     Tools::KitService service(folder / "lead.json", std::ref(letters));
class Letters {
public:
    void operator()(const std::string& to, const std::string& text) {
        std::lock_guard guard(lock_);
        letters_[to] = text;
    }
    std::string operator[](const std::string& to) const {
        std::lock_guard guard(lock_);
        auto letter = letters_.find(to);
        return letter == letters_.end() ? "" : letter->second;
    }
    bool contains(const std::string& to) const { return !(*this)[to].empty(); }
    bool empty() const {
        std::lock_guard guard(lock_);
        return letters_.empty();
    }
    void erase(const std::string& to) {
        std::lock_guard guard(lock_);
        letters_.erase(to);
    }
    void clear() {
        std::lock_guard guard(lock_);
        letters_.clear();
    }

private:
    mutable std::mutex lock_;
    std::map<std::string, std::string> letters_;
};
