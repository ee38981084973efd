/*
 * Opens the profile straight on one of its settings pages, works the controls and compares the
 * labels with the stored settings, the audio and the messages sent. The language cases change the
 * language while windows are open, so those windows have to renew their texts by themselves.
 * Sound, quality, language and beat offset belong to the client as a whole, which is why the cases
 * either set them first or compare with the value found.
 */
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/player/settings/LanguageSettingCtrl.h"
#include "client/player/settings/UISettingCtrl.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/ClientQuality.h"
#include "client/settings/ClientSetting.h"
#include "client/settings/LanguageSetting.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/sound/AudioManager.h"
#include "client/ui/widgets/UICheckBox.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "engine/io/Files.h"
#include "engine/io/Http.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UITweens.h"
#include "tests/InGame.h"
#include "world/areas/social/chat/Talk.h"

namespace {

using SettingsTag = Modules::UI::UISettingCtrl::TagType;

// Skips the way through the tabs by naming the page in the window's content. The three frames let
// the page build itself before its controls are used.
void ShowSettingsPage(InGame& game, SettingsTag tag = SettingsTag::BaseSetting)
{
    using Profile = Modules::UI::UI_PersonalInfoNewWnd;
    game.Open(UIFlag::ui_personal_info_new, {.data = Profile::Content{Profile::TagType::Setting, tag}});
    game.Frames(3);
}

} // namespace

TEST_CASE("The basic settings show what is stored and store each change at once")
{
    InGame game("rich");
    // Stored before the page opens, which has to show them as percentages: 0.03 as 3 and 0.8 as
    // 80.
    AudioManager::SetAudioVol(eAudioChannel::BGM, 0.03f);
    AudioManager::SetAudioVol(eAudioChannel::Sound_Effect, 0.8f);
    ShowSettingsPage(game);
    game.Picture("settings");
    CHECK(game.TextOf("m_UISettingCtrl/m_Label_1") == "3");
    CHECK(game.TextOf("m_UISettingCtrl/m_Label_3") == "80");

    // One step is 5. From 3 it stops at 0 instead of going below, and from 80 it leads to 85.
    game.Touch("m_UISettingCtrl/m_Button_Reduce_1");
    game.Touch("m_UISettingCtrl/m_Button_Add_3");
    CHECK(AudioManager::GetAudioVolume(eAudioChannel::BGM) == 0);
    CHECK(game.TextOf("m_UISettingCtrl/m_Label_3") == "85");
    game.Touch("m_UISettingCtrl/toggle0");
    CHECK(ClientQuality::Singleton().GetQuality() == 0);
    // The former value is read first, so the case holds whichever way the setting stood.
    const bool isAutoReady = ClientSetting::Singleton().GetAutoPrepare();
    game.Touch("m_UISettingCtrl/toggleO2");
    CHECK(ClientSetting::Singleton().GetAutoPrepare() != isAutoReady);

    game.Touch("m_UISettingCtrl/m_BtnQuitGame");
    game.ReadKey("是否返回到登录页面");
}

TEST_CASE("The VIP badge can be switched once in five seconds, and a refusal puts its box back")
{
    InGame game("rich");
    ShowSettingsPage(game);
    const auto isChecked = [&] { return game.Seek("m_UISettingCtrl/toggleO4")->Get<UICheckBox>()->value(); };
    game.Touch("m_UISettingCtrl/toggleO4");
    // The second touch falls within the five seconds: it gets the tip, sends nothing and leaves
    // the box as the first one set it.
    game.Touch("m_UISettingCtrl/toggleO4");
    game.ReadKey("您的操作太频繁了，请稍后再试！");
    CHECK(game.Sent<GameMsg_C2S_SetHideVIP>().size() == 1);
    CHECK(ClientVIP::Singleton().IsHideVIP());
    CHECK(isChecked());

    game.Wait(5);
    // The pause is over, so this request does go out. Its refusal has to put the box back to
    // checked.
    game.RefuseNext<GameMsg_C2S_SetHideVIP>(1);
    game.Touch("m_UISettingCtrl/toggleO4");
    game.Frames(2);
    CHECK(game.Sent<GameMsg_C2S_SetHideVIP>().size() == 2);
    CHECK(isChecked());
}

TEST_CASE("The beat offset stays in its range, moves the note away from every fourth beat, and follows taps to that beat")
{
    InGame game("rich");
    ClientSetting& setting = ClientSetting::Singleton();
    // Just below the upper end: a step up must stop at 1000. The touch on the slider then lands in
    // its middle, which is about 0.
    setting.SetBubbleOffsetTime(995);
    ShowSettingsPage(game, SettingsTag::AdjustSetting);
    game.Touch("m_UISettingCtrl/btnAdd");
    CHECK(setting.BubbleOffsetTime() == 1000);
    game.Touch("m_UISettingCtrl/sliderBar");
    CHECK(std::abs(setting.BubbleOffsetTime()) < 5);

    setting.SetBubbleOffsetTime(300);
    game.Touch("m_UISettingCtrl/TabBase");
    CHECK(!game.Sees("m_UISettingCtrl/ui_single_note_adjust"));
    game.Touch("m_UISettingCtrl/TabAdjust");
    game.Until("the note", [&] { return game.Sees("m_UISettingCtrl/tweenScale_circle"); });
    const AudioSource& metronome = game.Seek("m_UISettingCtrl/audioSource")->Need<AudioSource>();
    std::vector<double> hits;
    Lifetime listening;
    // The circle finishes shrinking at the moment the note is to be hit, so the metronome's
    // position is noted there.
    game.Seek("m_UISettingCtrl/tweenScale_circle")->Need<TweenScale>().m_onFinished.Add(listening([&] {
        hits.push_back(metronome.Position());
    }));
    game.Until("five hits", [&] { return hits.size() == 5; });
    for (const double hit : hits) { // The first frame after the moment shows it.
        // The accented beat returns every 2 seconds, and an offset of 300 ms puts each hit at 0.3
        // within that span. The lower bound leaves room for rounding, the upper one for a single
        // frame.
        CHECK(std::fmod(hit, 2) > 0.299);
        CHECK(std::fmod(hit, 2) < 0.301 + InGame::kFrameSeconds);
    }
    game.Wait(1.1);
    game.Picture("settings_beat");

    const Vec2 note = InGame::PlaceOf(*game.Seek("m_UISettingCtrl/m_tapArea"));
    // A plain mean of 150, 150, 900 and 150 ms would be 337.5, so the result between 150 and 200
    // requires that the slip is left out.
    for (const double late : {0.15, 0.15, 0.9, 0.15}) { // One of the taps is a slip.
        // Waits for a new round first. Otherwise the position would still be past the delay, and
        // the next tap would follow immediately.
        game.Until("the accented beat", [&] { return std::fmod(metronome.Position(), 2) < 0.1; });
        game.Until("the tap", [&] { return std::fmod(metronome.Position(), 2) >= late; });
        InGame::Press(note);
        InGame::Release(note);
    }
    game.Frames(1);
    CHECK(setting.BubbleOffsetTime() >= 150);
    CHECK(setting.BubbleOffsetTime() <= 200);
}

TEST_CASE("A language that is chosen in the settings applies at once and is stored")
{
    InGame game("rich");
    ShowSettingsPage(game);
    game.Touch("m_UISettingCtrl/m_btnDropDown");
    game.Picture("settings_language");
    game.Touch("m_UISettingCtrl/m_dropList/m_grid/0");
    // Choosing the current language again must not store anything.
    CHECK(!Preferences::Has(LanguageSetting::LanguageKey)); // English was current already.
    game.UntilGone("m_UISettingCtrl/m_dropList");
    game.Touch("m_UISettingCtrl/m_btnDropDown");
    game.Wait(0.5);
    CHECK(game.Seek("m_choices")->LocalScale().y == 1); // It unfolds again after it has folded.
    game.TouchText("中文简体");
    game.Read("画面质量");
    CHECK(Preferences::GetString(LanguageSetting::LanguageKey) == "Chinese");
    CHECK(game.TextOf("m_UISettingCtrl/m_labelLanguage") == "中文简体");
}

TEST_CASE("What residents have written for a player follows the language that he chooses")
{
    InGame game("rich");
    const auto texts = [] {
        const CCoupleInfo& couple = *ClientCouple::Singleton().CoupleInfo();
        const std::string& notice = ClientDanceRegiment::Singleton().CurrDanceGroupInfo()->BaseInfo.m_strAnno;
        return std::vector{couple.m_strFemaleDeclaration, couple.m_strMaleDeclaration, notice};
    };
    // In UTF-8 a Chinese character starts with a byte of 0x80 or more, and an English letter lies
    // below that. An empty text makes at() throw.
    const auto isChinese = [](const std::string& text) { return static_cast<u8>(text.at(0)) >= 0x80; };
    const std::vector<std::string> english = texts();
    REQUIRE(std::ranges::none_of(english, isChinese));
    World::Player& other = game.GetWorld().Prepare("newboy", "secret1");
    game.GetWorld().MoveToLine(other, 1);
    other.State<World::Tongue>().m_isChinese = true; // She is not the only one who reads Chinese.
    GameMsg_C2S_GetPlayerInfo visit;
    visit.m_nRoleID = game.Me().Id();
    REQUIRE(other.Ask(visit));
    Http::SetLanguage("zh"); // As the visitor's client does.
    // This request goes out marked as Chinese although the player's own choice is still English.
    // His texts must not change through it.
    PhotoLoadHelp::instance().LoadAlbum(ClientPlayer::Singleton().RoleInfo(), {});
    game.Wait(1);
    CHECK(texts() == english);
    other.State<World::Tongue>().m_isChinese = false; // Nor does it matter that somebody reads English.
    LanguageSettingCtrl::SwtichLanguage(Language::Chinese);
    game.Until(
        "their Chinese words", [&] { return std::ranges::all_of(texts(), isChinese); }, 2);
    LanguageSettingCtrl::SwtichLanguage(Language::English);
    game.Until(
        "their English words", [&] { return texts() == english; }, 2);
}

TEST_CASE("Large amounts in the currency bar take the unit of a new language")
{
    InGame game("rich");
    game.Open(UIFlag::ui_vip);
    const auto gold = [] { return InGame::TextOf("ui_vip/m_Label_Gold"); };
    CHECK(gold() == "1M");
    LanguageSetting::SetCurrentLanguage(Language::Chinese);
    // The label is read right after the switch, without reopening the window. One 万 is 10,000, so
    // 100 of them are the same million.
    CHECK(gold() == "100万");
}

TEST_CASE("The names of note skins and chat bubbles follow the language while the profile is open")
{
    InGame game("rich");
    ShowSettingsPage(game);
    game.Touch("m_UISettingCtrl/TabNotes");
    game.Read("Glass Beads");
    // The skins are on screen during this switch. The bubbles are opened under Chinese and then
    // have to follow the way back to English.
    LanguageSetting::SetCurrentLanguage(Language::Chinese);
    game.Read("玻璃珠");
    game.Touch("m_btnBeautify");
    game.Touch("TabBubbles/#1");
    game.Read("霓虹");
    LanguageSetting::SetCurrentLanguage(Language::English);
    game.Read("Neon");
}

TEST_CASE("A card of the teaching page starts its lesson, with the player alone on the configured song")
{
    InGame game("rich");
    ShowSettingsPage(game, SettingsTag::DanceTeaching);
    game.Picture("settings_teaching");
    game.Touch("m_UISettingCtrl/m_btnDynamic");
    game.Find("ui_dance_dynamic_guide/m_buttonDialog");
    // The round is read after the guide's dialog has been found, when the lesson is running.
    const Dance::ICoreGame& round = *AppInterface::GetDanceModule().DanceLogic();
    CHECK(round.DanceCount() == 1);
    CHECK(round.DanceMusicID() == 10008);
}
