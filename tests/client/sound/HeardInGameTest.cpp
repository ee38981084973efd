/*
 * Plays through the running game as a user would and checks which sounds its taps and movements
 * cause. The tests of taps count PlayUIButtonSound broadcasts, so they judge the request for a
 * click and not the audio itself. The test of the mount looks at the scene's audio sources
 * instead, because there loudness matters too. Listeners are added after the steps that lead up to
 * the tap in question, so that those steps are not counted.
 */
#include "client/core/UIFlag.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/sound/AudioManager.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "tests/InGame.h"
#include "world/tour/dance/Lessons.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

TEST_CASE("whatever answers a tap clicks, and nothing else does")
{
    InGame game("rich");
    Lifetime life;
    int clicks = 0;
    Messenger::AddListener(MessengerEventDef::PlayUIButtonSound, life([&](eUISoundType) { ++clicks; }));
    game.Open(UIFlag::ui_personal_info_new,
        {.data = Modules::UI::UI_PersonalInfoNewWnd::Content{Modules::UI::UI_PersonalInfoNewWnd::TagType::Setting}});
    game.Frames(3);
    for (const char* widget : {"m_UISettingCtrl/toggle0", "m_UISettingCtrl/toggleO4", "m_UISettingCtrl/m_Button_Add_1",
             "m_UISettingCtrl/m_btnDropDown", "m_UISettingCtrl/m_grid/#1", "m_UISettingCtrl/TabAdjust/#1"}) {
        INFO(widget);
        // Compared for each widget, so that a widget that clicks twice fails as well as a silent
        // one, and the message names it.
        const int before = clicks;
        game.Touch(widget);
        game.Frames(2);
        CHECK(clicks == before + 1);
    }
    const int before = clicks;
    // A plain label, touched by its place on the screen. It answers no tap, so the count must stay
    // as it is.
    game.Touch(InGame::PlaceOf(*InGame::Seek("m_UISettingCtrl/m_SettingAdjust/lblValue")));
    CHECK(clicks == before);
}

TEST_CASE("the notes of a lesson have only their own sound, as in a round")
{
    InGame game("rich");
    World::StartLesson(game, eDanceGameMode::BubbleGuide);
    World::TapDialog(game);
    World::TapDialog(game);
    Lifetime life;
    int clicks = 0;
    // Added after the two dialog taps, so that just the tap on the note is listened to.
    Messenger::AddListener(MessengerEventDef::PlayUIButtonSound, life([&](eUISoundType) { ++clicks; }));
    World::FollowHint(game, "m_noteSingle/m_button");
    CHECK(clicks == 0);
}

TEST_CASE("a tap that closes its own window clicks")
{
    InGame game("rich");
    game.Open(UIFlag::ui_level_up);
    game.Frames(3);
    Lifetime life;
    int clicks = 0;
    Messenger::AddListener(MessengerEventDef::PlayUIButtonSound, life([&](eUISoundType) { ++clicks; }));
    game.Touch("ui_level_up/m_fullScreenClick");
    // The window goes away in answer to the tap, and the click must be sent all the same, once.
    game.UntilGone("ui_level_up");
    CHECK(clicks == 1);
}

TEST_CASE("a mount sounds from the first tap to the goal, as loud as the effects are at that moment")
{
    constexpr u32 kScooter = 22001;
    InGame game("rich", [](World::Player& me) { me.Give(kScooter, 1); });
    World::EnterOnlineCity(game);
    World::Stroll(game);
    Room::RoomBase& town = World::UntilInRoom(game);
    NewPlayer::Player& self = *town.LocalPlayer()->player;
    const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByItemID(kScooter);
    auto& outfits = ClientClothGroups::Singleton();
    // Puts the scooter on through the outfit, as a garment at its own position. The mount appears
    // some time later, hence the wait.
    outfits.UpdateClothGroup(outfits.GetChangedClothGroupData(stack->SingleID(), stack->GetClothPos()));
    game.Until("the mount", [&] { return self.IsRideVehicle(); });

    // Heard means playing, at a volume above zero, with the scooter's moving sound. A muted source
    // counts as unheard even while it plays on.
    const auto isHeard = [] {
        return std::ranges::any_of(Single<Scene>().FindComponents<AudioSource>(), [](const AudioSource* source) {
            return source->IsPlaying() && source->m_volume > 0 && source->Clip()->Name().ends_with("scooter_move");
        });
    };
    // Sitting on the mount without moving must be silent, so the sound belongs to the ride and not
    // to the mount.
    game.Wait(1);
    CHECK_FALSE(isHeard());
    town.WalkTo(town.RoomRoot().ToWorld({12, 0, 2}));
    game.Until("the motor", isHeard, 2);
    // No frame passes between setting the volume and the check, so the change must reach a sound
    // that is already playing. Raising it to 0.5 makes the motor heard again without a new walk.
    AudioManager::SetAudioVol(eAudioChannel::Sound_Effect, 0);
    CHECK_FALSE(isHeard());
    AudioManager::SetAudioVol(eAudioChannel::Sound_Effect, 0.5f);
    CHECK(isHeard());
    // RideIdle is the state on arrival, and the motor must have stopped by the time it is seen.
    game.Until("the goal", [&] { return self.IsIn({eCharState::RideIdle}); });
    CHECK_FALSE(isHeard());
}
