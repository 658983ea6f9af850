#include "script/lua/extensions.h"
#include "script/lua/state.h"
#include "tests/fuzz/target.h"

using namespace std::string_literals;

// A record behind its format, with a zero byte between them.
static const FuzzTarget target(
    __FILE__,
    {"<I2>i3!4bic3sd\0\1\2\3\4\5\6\7\10\11\12\13\14\15\16\17meow\0\1\2\3\4\5\6\7\10"s, "c9999999999\0abc"s},
    [](std::string_view bytes) {
        static Lua::State state{nullptr};
        [[maybe_unused]] static const bool ready = (Lua::OpenExtensions(state), true);
        std::string format(bytes.substr(0, bytes.find('\0')));
        std::string record(bytes.substr(std::min(bytes.size(), format.size() + 1)));
        state.FindFunction("struct.unpack")(format, record);
    });
