#pragma once

#include "engine/ui/label.h"
#include "kit/foundation/texts/translator_manager.h"

namespace BKPublic::UI {

// A text that each player reads in his language. Its key is the Chinese text, which may have parameters like
// "{0}".
class PubText : public Engine::Label, public ITranslatorUIControl {
public:
    std::string LanKey;
    bool isCancelTranslated = false;  // Show the key as it is.

    void SetKey(const std::string& key) override { SetKey(key, {}); }
    virtual void SetKey(const std::string& key, const TextMap& values);
    void UpdateByKey() override;  // Without a key the text stays as it is.

    void DebugWarn() const;  // Logs where in the tree it stands.

    void OnCreated() override;
    void OnDestroyed() override;
    void Fields(auto& io) {
        Label::Fields(io);
        io("LanKey", LanKey);
        io("isCancelTranslated", isCancelTranslated);
    }

private:
    TextMap values_;
};

}  // namespace BKPublic::UI
