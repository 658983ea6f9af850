#include "kit/foundation/files/ini_file.h"

#include "frame/update/update_ini.h"
#include "tests/fuzz/target.h"

// What was read once is written and read again without a change.
static const FuzzTarget target(__FILE__,
                               {"content/version.ini", "[A]\nb = \"c d\" \n; note\nb\n[]\n=x\n",
                                "[MD5]\na=00FF\n\n[SIZE]\na=12\n"},
                               [](std::string_view bytes) {
                                   BKPublic::IniFile file, again;
                                   file.LoadText(bytes);
                                   again.LoadText(file.ToText());
                                   if (again.ToText() != file.ToText()) std::abort();
                                   DAvevorizi::BKUpdateIni update;
                                   update.LoadText(bytes);
                                   update.GetResVersion();
                                   for (const auto& [name, digest] : update.GetFiles())
                                       update.GetFileSize(name);
                               });
