#include "client/player/record/ClientPlayer.h"
#include "client/ui/UIFlag.h"
#include "tests/InGame.h"

TEST_CASE("the level rewards open on the function that was asked for, however far down it lies")
{
    InGame game("rich");
    ClientPlayer::Singleton().SendMsgGetGrowthLineInfo();
    game.Until("the growth line", [] { return ClientPlayer::Singleton().HasAllRedPointGrowthLine(); });
    game.Open(UIFlag::ui_lock_level, u32(7));
    CHECK(InGame::Reaches("ui_lock_level/m_Grid/6"));
    game.Touch("ui_lock_level/m_Grid/5"); // A tap leaves the list where it is.
    CHECK(InGame::Reaches("ui_lock_level/m_Grid/6"));
}
