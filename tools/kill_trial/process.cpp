/*
 * Starts a program with its output and errors in one file, tells whether it has ended, and kills
 * it at the latest when the object goes.
 */
#include "tools/kill_trial/process.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/error.h"

namespace Tools {

Process::Process(const std::vector<std::string>& command, const Engine::Path& log) {
    std::vector<char*> arguments;
    for (const auto& part : command) arguments.push_back(const_cast<char*>(part.c_str()));
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, log.c_str(), O_WRONLY | O_CREAT | O_TRUNC,
                                     0644);
    // Comes after the open, so both streams share one file and one position in it.
    posix_spawn_file_actions_adddup2(&actions, STDOUT_FILENO, STDERR_FILENO);
    int error = posix_spawn(&id_, arguments[0], &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (error) throw Engine::Error("can't start " + command[0]);
}

Process::~Process() {
    if (over_) return;
    Signal(SIGKILL);
    waitpid(id_, nullptr, 0);
}

// A program can be reaped only once. over_ remembers it, since its number may then belong to
// another process that the destructor must not kill.
bool Process::Over() { return over_ = over_ || waitpid(id_, nullptr, WNOHANG) == id_; }
void Process::Signal(int signal) const { kill(id_, signal); }

}  // namespace Tools
