#pragma once

#include <sys/resource.h>

#include <csignal>

// While it lives, files can be read, but none can grow beyond that size.
class FullDisk {
public:
    explicit FullDisk(rlim_t mostBytes = 0) {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &former_);
        const rlimit least{mostBytes, former_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &least);
    }
    FullDisk(const FullDisk&) = delete;
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &former_); }

private:
    rlimit former_{};
};
