#pragma once

#include <string>
#include <string_view>

#include "engine/base/json.h"
#include "frame/base/lua_writer.h"

namespace DAvevorizi {

// Turns JSON text into the script text of the same table: "return {id=3,list={1,2}}". With `numberAsKey` the
// outermost names that are whole numbers become numbers, and values of other names stand without one. Damaged
// text and a null that isn't a member throw an ArgumentError.
class Json2Lua {
public:
    std::string Convert(std::string_view jsonString, bool prettyPrint, bool numberAsKey);
    std::string ConvertRaw(std::string_view jsonString, bool prettyPrint,
                           bool numberAsKey);  // Without "return ".

private:
    std::string Write(std::string_view start, std::string_view jsonString, bool prettyPrint,
                      bool numberAsKey);
    void WriteValue(const Engine::Json& value, bool numberAsKey = false);

    LuaWriter m_LuaWriter;
};

}  // namespace DAvevorizi
