#pragma once

#include <cstdint>

// The gateway library: asks the gateway for a token and relay lines and measures the lines. Calls return at
// once; the answers come through the callbacks, on threads of the library's own. Texts are JSON unless told
// otherwise, and whoever needs one for longer than the call copies it.
//
// A request tells by a result above 0 that its callback will follow.
namespace ktx {

// Type 2 is the answer to a token request, result 0 a success; data is then the gateway's reply.
using AccessRequestCallback = void (*)(std::int32_t type, std::int32_t result, const char* data,
                                       std::intptr_t userData);
using AccessDelayCallback = void (*)(const char* info, std::intptr_t userData);
// A line was measured that answers sooner than the one in use. Delays are averages in milliseconds.
using SwitchDataChannelCallbackFunc = void (*)(const char* ip, std::uint16_t udpPort, std::uint16_t tcpPort,
                                               std::uint16_t minAvgDelay, std::uint16_t myAvgDelay,
                                               std::intptr_t userData);

// The parameter's "conf" is a file that names the gateways, one "host=name:port" a line. They are asked in
// that order, each for at most "timeout" milliseconds.
std::int32_t AccessRequest(const char* jsonParam, AccessRequestCallback callback, std::intptr_t userData);
// Connects to each line of the last token reply so many times and tells the fastest.
std::int32_t AccessDelay(const char* jsonParam, std::int32_t times, AccessDelayCallback callback,
                         std::intptr_t userData);
void SetSwitchDataChannelCallback(SwitchDataChannelCallbackFunc callback, std::intptr_t userData);
// What the last speed test found for a line, in milliseconds; -1 when it didn't answer or wasn't tested.
std::int32_t GetDelay(std::int32_t type, const char* ip, std::uint16_t udpPort, std::uint16_t tcpPort,
                      const char* jsonParam);

// Reports to the gateway how a connection went.
std::int32_t HttpSend(const char* data, std::int32_t len, std::int32_t type);

void SetLogInfo(const char* dir, std::int32_t level);  // Writes "ktx.log" there, unless the level is 0.
std::int32_t AccessDestroy();                          // Ends what is under way. No callback comes after it.
const char* GetKTXVersion();

}  // namespace ktx
