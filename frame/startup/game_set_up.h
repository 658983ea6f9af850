#pragma once

namespace DAvevorizi {

// Tells the root object what to set up with it: the game's answers to the kit, the modules that listen to the
// server, and what the device's makers ask for.
void PrepareGameSetUp();

}  // namespace DAvevorizi
