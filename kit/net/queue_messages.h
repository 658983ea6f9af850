/*
 * Lays out the messages about the queue; Wire gives the order of the fields. The paths of each
 * direction are numbered apart: {92, 1} is LeaveQueue from the client, but QueuePlace from the
 * server.
 */
#pragma once

#include "kit/net/public_message.h"

// Waiting before a full server.
namespace BKPublic::XB {

namespace C2GS {

struct LeaveQueue {
    static constexpr int path[] = {92, 1};
    void Wire(auto&) {}
};

struct QueuePong {
    static constexpr int path[] = {92, 2};
    void Wire(auto&) {}
};

}  // namespace C2GS

namespace GS2C {

struct QueuePlace {
    static constexpr int path[] = {92, 1};
    int type = 0, place = 0, seconds = 0;
    std::string server;
    // One byte limits seconds to 255, two limit place to 65535.
    void Wire(auto& io) {
        io.U8(type);
        io.U16(place);
        io.U8(seconds);
        io.Text8(server);
    }
};

struct QueueLeft {
    static constexpr int path[] = {92, 2};
    int error = 0;
    void Wire(auto& io) { io.U8(error); }
};

struct QueuePing {
    static constexpr int path[] = {92, 4};
    void Wire(auto&) {}
};

}  // namespace GS2C

}  // namespace BKPublic::XB
