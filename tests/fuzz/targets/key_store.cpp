#include "kit/foundation/files/keychain_file.h"
#include "tests/fuzz/target.h"
#include "tests/support/temp_folder.h"

// The file with the player's accounts.
static const FuzzTarget target(__FILE__, {"[7E0C]\n1F=22\n"}, [](std::string_view bytes) {
    static TempFolder folder;
    BKPublic::Keychain::KeychainFile store(folder.Path(), "fuzz", "Rw5p#a2c");
    if (std::filesystem::is_empty(folder.Path())) store.Save("name", "cat");
    Engine::ReplaceFile(std::filesystem::directory_iterator(folder.Path())->path(), bytes);
    store.Load("name");
});
