/*
 * Cuts the game off from its server and checks that it logs in again and stays so for 40 further
 * steps.
 */
#include "tests/support/account_stage.h"

TEST(Connection, ComesBackAfterAnOutageAndStays) {
    AccountStage player("ChineseSimplified");
    player.WaitFor("已登录");
    player.Order("outage 2");
    player.WaitFor("无法连接游戏服务器");
    player.WaitFor("已登录");
    for (int second = 0; second < 40; ++second) {
        player.host->Step(1);
        ASSERT_TRUE(player.Text("已登录")) << "something of an earlier attempt goes on, " << second;
    }
}
