/*
 * Checks the keys and raw values under which settings are stored. Setting fills the role and the
 * subject into its key, and some ClientSetting switches keep an inverted number in Preferences.
 */
#include <doctest/doctest.h>

#include "client/role/record/ClientPlayer.h"
#include "client/settings/ClientSetting.h"
#include "client/settings/Setting.h"
#include "tests/InGame.h"

TEST_CASE("each role and subject has its own value of a setting, under a key that stays")
{
    InGame game;
    constexpr Setting<bool> kShown("shown_{2}_{0}", true, SettingScope::Role);
    ClientPlayer& player = ClientPlayer::Singleton();
    // For subject 7 the {2} becomes 7 and the {0} becomes the role id. Subject 8 and the other
    // role find no entry and read the default, true.
    const std::string key = Format("shown_7_{0}", player.RoleID());
    kShown.For(7).Set(false);
    CHECK(Preferences::GetInt(key, -1) == 0);
    CHECK_FALSE(kShown.For(7).Get());
    CHECK(kShown.For(8).Get());
    ++player.m_RoleInfo->m_RoleID;
    CHECK(kShown.For(7).Get());
    --player.m_RoleInfo->m_RoleID;
    kShown.For(7).Clear();
    CHECK(kShown.For(7).Get());
}

TEST_CASE("switches that are stored the other way round keep that form")
{
    Game game;
    ClientSetting& settings = ClientSetting::Singleton();
    CHECK(settings.GetTopUIOnoff());
    settings.SetTopUIOnoff(false);
    // Off is stored as 1, so the getter has to turn the number round.
    CHECK(Preferences::GetInt("TopUIOnoff") == 1);
    settings.SetIsDropStarGoods(false);
    CHECK(Preferences::GetInt("DropStarGoods_0") == 1);
    CHECK_FALSE(settings.IsDropStarGoods());
}
