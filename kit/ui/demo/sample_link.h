#pragma once

#include "engine/base/log.h"
#include "kit/ui/rich_text/rich_text.h"

namespace Pemba::Sample {

// Logs each link that is clicked in the rich text beside it.
class SampleLink : public Engine::Component {
public:
    void OnStart() override {
        Owner().Need<UI::RichText>("").onLink.Add([](std::string link) { Engine::Log::Info(link); });
    }
};

}  // namespace Pemba::Sample
