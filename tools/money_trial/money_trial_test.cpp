#include "tools/money_trial/money_trial.h"

#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "tests/support/temp_folder.h"

using Tools::MoneyTrial;

TEST(MoneyTrial, WhatWasPaidComesOnceWhateverIsKilled) {
    Engine::Settings::Load("settings/host");
    TempFolder folder;
    MoneyTrial trial(folder.Path());
    for (int later : {20, 60, 200})
        for (auto victim :
             {MoneyTrial::Victim::Connection, MoneyTrial::Victim::Server, MoneyTrial::Victim::Host})
            trial.Kill(victim, std::chrono::milliseconds(later));
    EXPECT_THAT(trial.Settle(), testing::IsEmpty());
    Engine::Settings::Clear();
}
