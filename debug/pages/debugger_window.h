#pragma once

namespace DAvevorizi {

// A page of the debug overlay.
class IDebuggerWindow {
public:
    virtual ~IDebuggerWindow() = default;

    virtual void Initialize() {}  // Once, when it has its place.
    virtual void Shutdown() {}
    virtual void OnEnter() {}  // It becomes the chosen page of its group,
    virtual void OnLeave() {}  // or another one does.
    // In each frame while it is chosen, whether it is seen or not. Seconds of the game's clock and of the
    // player's.
    virtual void OnUpdate(float /*elapseSeconds*/, float /*realElapseSeconds*/) {}
    virtual void OnDraw() {}
};

}  // namespace DAvevorizi
