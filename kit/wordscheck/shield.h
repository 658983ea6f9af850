#pragma once

#include <memory>

#include "kit/foundation/time/timer_manager.h"
#include "kit/wordscheck/chat_check.h"
#include "kit/wordscheck/name_check.h"

namespace BKPublic::WordsCheck {

// The scripts' way to the words check. First they call InitShield, which makes both checks ready, and then
// InitShieldExtraData, which adds what the server sent at earlier starts and asks it for more.
class Shield : public Singleton<Shield>, public std::enable_shared_from_this<Shield> {
public:
    using FinishAction = Engine::Delegate<void()>;

    // The callback hears when all is ready, after the second call. The files are lists of the package
    // "com.brasko.shield" with what is allowed in names, in words and in sentences.
    void InitShield(const FinishAction& initFinishAction, const std::string& nameWhiteProtectFile,
                    const std::string& wordsWhiteProtectFile, const std::string& sentencesWhiteProtectFile);
    void InitShieldExtraData();
    void Clear();

    std::shared_ptr<NameCheck> nameCheck;
    std::shared_ptr<ChatCheck> chatCheck;

private:
    FinishAction Then(void (Shield::*step)());  // Nothing more happens once this object is gone.
    void InitBase();
    void NameAction();
    void ChatAction();
    void UpdateAction();
    void ReInitShield();
    void StopRetryTimer();

    FinishAction initFinishAction_;
    std::string nameWhiteProtectFile_, wordsWhiteProtectFile_, sentencesWhiteProtectFile_;
    bool isInit = false;
    std::shared_ptr<PubTimer> pbzTimer;
};

}  // namespace BKPublic::WordsCheck
