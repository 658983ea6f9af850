#pragma once

namespace DAvevorizi {

// After a save that could not be written: the game leaves its server, so that nothing more is won that would
// be lost, and a dialog that can't be closed tells the player why.
void ShowSaveFailedTip();

}  // namespace DAvevorizi
