#pragma once

#include "engine/scene/world.h"
#include "kit/net/common_interaction.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/wordscheck/name_check_info.h"
#include "kit/wordscheck/net_shield.h"
#include "kit/wordscheck/save_shield_tmp_data_mgr.h"
#include "kit/wordscheck/server_pbz_task_mgr.h"
#include "kit/wordscheck/shield.h"
#include "kit/wordscheck/update_tool.h"
#include "tests/support/fake_game.h"
#include "tests/support/game_content.h"
#include "tests/support/log_capture.h"

// The words check with the shipped dictionaries, as it is after a start of the game.
struct WordsStage {
    WordsStage() { Forget(); }
    ~WordsStage() { Forget(); }

    // What the end of the program would do; the files stay.
    static void Forget() {
        using namespace BKPublic;
        using namespace WordsCheck;
        CServerPbzTaskMgr::DestroyInstance();
        Shield::DestroyInstance();
        ShieldInfo::DestroyInstance();
        NameCheckInfo::DestroyInstance();
        NetShield::DestroyInstance();
        XBPublicProtocol::DestroyInstance();
        XB::CommonInteraction::CommonInteraction::DestroyInstance();
    }

    // Frames that are short enough for a task every other time.
    static void Step(int frames = 60) {
        for (int i = 0; i < frames; ++i) Engine::World::Current().Step(1 / 150.0f);
    }

    GameContent content;
    LogCapture log;
    FakeGame game;
};
