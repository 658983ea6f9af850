#include "kit/foundation/files/ini_file.h"

#include "frame/update/update_ini.h"
#include "tests/fuzz/target.h"

namespace {

std::string WrittenAgain(const std::string& text) {
    BKPublic::IniFile file;
    file.LoadText(text);
    return file.ToText();
}

// What was written is read again without a change. Only names of nothing but blanks are lost on the way.
const FuzzTarget target(__FILE__,
                        {"[Setting]\nAppVersion=1.0.0\n", "[A]\nb = \"c d\" \n; note\nb\n[]\n=x\n",
                         "[MD5]\na=00FF\n\n[SIZE]\na=12\n"},
                        [](std::string_view bytes) {
                            std::string written = WrittenAgain(WrittenAgain(std::string(bytes)));
                            if (WrittenAgain(written) != written) std::abort();
                            DAvevorizi::BKUpdateIni update;
                            update.LoadText(bytes);
                            update.GetResVersion();
                            for (const auto& [name, digest] : update.GetFiles()) update.GetFileSize(name);
                        });

}  // namespace
