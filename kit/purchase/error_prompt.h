#pragma once

#include <map>
#include <string>
#include <typeindex>

#include "kit/foundation/singleton.h"
#include "kit/purchase/bk_store.h"
#include "kit/purchase/log_util.h"

namespace BKPublic::Purchasing {

// What to tell the player for a code. Each store has an enum of its own for its codes.
class ErrorPrompt : public Singleton<ErrorPrompt> {
public:
    void Init() override {
        Register(OrderError::Maintenance,
                 "充值系统正在维护中，请稍后再试，给您造成不便敬请谅解，祝您游戏愉快！");
        Register(OrderError::AccountNotBind, "账号未绑定");
        Register(OrderError::Authentication, "请先进行实名认证");
    }

    // The first text of a code stays, unless it is modified.
    template <class Code>
    void Register(Code code, const std::string& prompt) {
        if (!prompts_.emplace(Key(code), prompt).second) logger_.Log("Register method not support modify");
    }
    template <class Code>
    void Modify(Code code, const std::string& prompt) {
        prompts_[Key(code)] = prompt;
    }
    template <class Code>
    std::string Get(Code code) const {  // Empty when there is none.
        auto found = prompts_.find(Key(code));
        return found == prompts_.end() ? "" : found->second;
    }

private:
    template <class Code>
    static std::pair<std::type_index, int> Key(Code code) {
        return {typeid(Code), static_cast<int>(code)};
    }

    LogUtil logger_{"ErrorPrompt Obj"};
    std::map<std::pair<std::type_index, int>, std::string> prompts_;
};

}  // namespace BKPublic::Purchasing
