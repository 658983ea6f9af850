#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace DAvevorizi {

// Writes a table as a script spells it: values one after another, and between a table's start and end each
// behind its name or, in an array, alone.
class LuaWriter {
public:
    explicit LuaWriter(bool prettyPrint = false) : m_PrettyPrint(prettyPrint), m_ContextStack(1) {}

    void WriteRaw(std::string_view str) { m_Writer += str; }
    void PutNewlineRaw();

    void Write(std::string_view str);  // A number, true, false or nil.
    void WriteString(std::string_view str);
    void WriteObjectStart() { Start(); }
    void WriteObjectEnd() { End(); }
    void WriteArrayStart() { Start(); }
    void WriteArrayEnd() { End(); }
    void WritePropertyName(std::string_view name);  // "[5]" is the number 5.

    const std::string& ToString() const { return m_Writer; }

private:
    struct WriterContext {
        int Count = 0;
        bool ExpectingValue = false;
        std::size_t Padding = 0;  // The longest name so far.
    };
    enum class Comma { No, Yes };

    WriterContext& Current() { return m_ContextStack.back(); }
    void Start();
    void End();
    void BeginItem(Comma comma = Comma::Yes);
    void Put(std::string_view str);

    std::string m_Writer;
    bool m_PrettyPrint;
    std::vector<WriterContext> m_ContextStack;
};

}  // namespace DAvevorizi
