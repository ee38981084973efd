/*
 * Checks how the player's own choices are stored and read back. A test sets a value through
 * ClientSetting or ClientQuality, then compares what the getter returns with the raw entry in
 * Preferences. The role id, the server's time and the list of owned skins are changed in between,
 * because the answers depend on them.
 */
#include <doctest/doctest.h>

#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientNoteSkins.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/ClientQuality.h"
#include "client/settings/ClientSetting.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "tests/InGame.h"

TEST_CASE("a daily marker is silent for one day and one role")
{
    InGame game;
    ClientSetting& settings = ClientSetting::Singleton();
    ClientPlayer& player = ClientPlayer::Singleton();
    settings.SetOpenNewFlashStatus(false);
    CHECK_FALSE(settings.IsOpenNewFlash());
    CHECK(Preferences::GetInt(player.newFlashStatusKey) == 26);
    // Only the role id changes here, so the stored mark has to be tied to the role as well as to
    // the day.
    ++player.m_RoleInfo->m_RoleID;
    CHECK(settings.IsOpenNewFlash());
    --player.m_RoleInfo->m_RoleID;
    ServerClock::SetSavedServerTime(ServerClock::SavedServerTime() + 86'400);
    CHECK(settings.IsOpenNewFlash());
}

TEST_CASE("the chosen note skin is dropped only once the server has said that it is not owned")
{
    InGame game;
    ClientSetting& settings = ClientSetting::Singleton();
    settings.SetVOSNoteSkin(2);
    // Reading falls back to skin 1 and also overwrites the stored 2, as the next line shows.
    CHECK(settings.VOSNoteSkin() == 1);
    CHECK(Preferences::GetInt("VOSNoteSkinNum") == 1);

    settings.SetVOSNoteSkin(2);
    // Without a list of owned skins the getter answers 1 but leaves the stored 2 alone, so it
    // returns once the list holds {1, 2}.
    ClientNoteSkins::Singleton().ClearData();
    CHECK(settings.VOSNoteSkin() == 1);
    ClientNoteSkins::ActivedNoteList() = {1, 2};
    CHECK(settings.VOSNoteSkin() == 2);
}

TEST_CASE("stored settings keep their forms and survive bad values")
{
    Game game;
    ClientSetting& settings = ClientSetting::Singleton();
    // Text that cannot be parsed counts as the defaults, all true, and only the changed switch is
    // written as false.
    Preferences::SetString("danceBtnSetting", "{broken");
    settings.SetIsOpenAudioEffect(false);
    CHECK(Preferences::GetString("danceBtnSetting") ==
          R"({"IsOpenScene":true,"IsOpenAudioEffect":false,"IsOpenCameraMove":true,"IsOpenNpc":true})");

    settings.SetBubbleOffsetTime(1500);
    CHECK(settings.BubbleOffsetTime() == 1000);

    // The unreadable entry x is dropped, 3 is not added twice, and 12 goes to the end.
    Preferences::SetString("achievementKey_0", "3#x#5#");
    settings.SaveAchievementStatus(3);
    settings.SaveAchievementStatus(12);
    CHECK(Preferences::GetString("achievementKey_0") == "3#5#12#");
}

TEST_CASE("a software renderer lowers the quality only while the player has chosen none")
{
    InGame game;
    ClientQuality& quality = ClientQuality::Singleton();
    quality.SuitRenderer(true);
    CHECK(Screen::Quality() == 0);
    quality.SuitRenderer(false); // The lower level was not stored.
    CHECK(Screen::Quality() == 2);
    quality.SetQuality(2);
    quality.SuitRenderer(true);
    CHECK(Screen::Quality() == 2);
}
