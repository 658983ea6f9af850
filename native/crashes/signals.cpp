/*
 * Keeps an open file and a text at hand, so that a signal that ends the program can still leave
 * its name, that text and a stack trace behind. CatchSignals opens the file and installs
 * HandleSignal, TellAbout fills in the text, and StopCatching undoes the installation. They share
 * `ready`, where a negative descriptor means that nothing is being caught.
 */
#include "native/crashes/signals.h"

#include <execinfo.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>
#include <csignal>
#include <cstring>

namespace Crashes {
namespace {

// All that the handler touches is ready before: it may neither take memory nor open a file.
struct Ready {
    int file = -1;
    std::array<char, 2048> about{};
    alignas(16) std::array<char, 65536> stack{};  // Of its own: the usual one may be what overflowed.
};
Ready ready;
Engine::Path openFile;

constexpr std::pair<int, const char*> caught[] = {
    {SIGSEGV, "SIGSEGV"}, {SIGBUS, "SIGBUS"}, {SIGFPE, "SIGFPE"}, {SIGILL, "SIGILL"}, {SIGABRT, "SIGABRT"}};

void Write(const char* text) {
    if (write(ready.file, text, std::strlen(text)) < 0) return;  // Nobody is left to hear of it.
}

void HandleSignal(int number) {
    for (auto [signal, name] : caught)
        if (signal == number) Write(name);
    Write("\n");
    Write(ready.about.data());
    Write("\n");
    void* places[64];
    backtrace_symbols_fd(places, backtrace(places, std::size(places)), ready.file);
    // The signal is blocked while its handler runs, so the raised one waits until the return and
    // then meets the default action, which ends the program.
    std::signal(number, SIG_DFL);
    std::raise(number);
}

}  // namespace

void CatchSignals(const Engine::Path& file) {
    // A second call thus closes the earlier file and frees the signals, which would otherwise fail
    // the SIG_DFL check below.
    StopCatching();
    create_directories(file.parent_path());
    ready.file = open(file.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    if (ready.file < 0) Engine::ThrowSystemError("can't keep a record of crashes in " + file.string());
    openFile = file;

    void* place;
    backtrace(&place, 1);  // The first call loads a library.
    stack_t stack{.ss_sp = ready.stack.data(), .ss_flags = 0, .ss_size = ready.stack.size()};
    sigaltstack(&stack, nullptr);
    for (auto [signal, name] : caught) {
        struct sigaction now{};
        sigaction(signal, nullptr, &now);
        // An ignored signal is passed over too, as SIG_IGN isn't SIG_DFL either.
        if (now.sa_handler != SIG_DFL) continue;
        struct sigaction action{};
        action.sa_handler = &HandleSignal;
        action.sa_flags = SA_ONSTACK;
        sigaction(signal, &action, nullptr);
    }
}

void TellAbout(const std::string& about) {
    // One byte stays for the end mark: of 3000 bytes the first 2047 are kept.
    std::size_t length = std::min(about.size(), ready.about.size() - 1);
    std::memcpy(ready.about.data(), about.data(), length);
    ready.about[length] = '\0';
}

void StopCatching() {
    if (ready.file < 0) return;
    // The handlers go before the file is closed, or a signal in between would write to a closed
    // descriptor.
    for (auto [signal, name] : caught) {
        struct sigaction now{};
        sigaction(signal, nullptr, &now);
        if (now.sa_handler == &HandleSignal) std::signal(signal, SIG_DFL);
    }
    struct stat facts{};
    bool empty = fstat(ready.file, &facts) == 0 && facts.st_size == 0;
    close(std::exchange(ready.file, -1));
    std::error_code ignored;
    if (empty) std::filesystem::remove(openFile, ignored);
}

}  // namespace Crashes
