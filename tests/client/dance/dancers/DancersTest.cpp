/*
 * Watches the avatars of a round and measures from their poses and clips whether they stay with
 * the song. OnStage sets up the stage, and the helpers below turn a clip's own time into song
 * beats and compare it with the cues of the chart. Around this stand cases for stalls, the closing
 * pose, singing, couples, effects and love values. The last ones try dancing in the waiting room,
 * the preview component, the judge words and the grading of devices, which need no round.
 */
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/dancers/CoupleDanceModeCtrl.h"
#include "client/dance/dancers/DanceMusic.h"
#include "client/dance/dancers/DeviceGradeJudge.h"
#include "client/dance/dancers/RoomDancerController.h"
#include "client/dance/dancers/UI_Judge_Rank.h"
#include "client/dance/round/RoundEvents.h"
#include "client/room/scene/RoomBase.h"
#include "client/sound/AudioManager.h"
#include "engine/assets/AssetCatalog.h"
#include "engine/assets/Assets.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/scene/Loop.h"
#include "tests/client/dance/round/OnStage.h"

namespace {

/// Returns the beat of the song at which a clip of 15 frames a beat has begun, as far as its pose tells.
float BeginOf(const AnimationState& clip, const Dance::MusicTool::MusicData& chart)
{
    // Beats count from zero here. One second of the clip is two beats whatever the song's tempo,
    // since the clip is played faster or slower to fit. Ten beats into the song, a clip at 1.5
    // seconds began on beat 10 - 3 = 7.
    return (AudioManager::GetAudioTime(eAudioChannel::BGM) - chart.TimeOf(1, 0)) / chart.BeatSeconds() - clip.m_time * 2;
}

/// Returns by how many beats a clip is off its cue.
float BeatsOff(const NewPlayer::Player& avatar, const Dance::MusicTool::MusicData& chart)
{
    // A clip must be playing. If the chart has no cue for it, as with an idle clip, the result
    // stays at 99 and fails any sensible limit. A clip may have several cues, so the nearest one
    // counts. DanceBeat counts from one, hence the 1 taken off.
    const AnimationState& clip = *avatar.CurrentAnimState();
    float best = 99;
    for (const Dance::MusicTool::DanceBeatAnim& cue : chart.DanceAnimList)
        if (cue.DanceAnim == clip.Name())
            best = std::min(best, std::abs(static_cast<float>(cue.DanceBeat - 1) - BeginOf(clip, chart)));
    return best;
}

// Joins the names in the order of the children, in small letters and with a space after each, so a
// test can append a name to an earlier result and compare.
std::string ActiveChildren(const SceneObject& parent)
{
    std::string names;
    for (const SceneObject* child : parent.Children())
        names += child->ActiveSelf() ? ToLower(child->Name()) + " " : "";
    return names;
}

} // namespace

TEST_CASE("the dancers hit the beat all through a song, find it again after a miss, and load nothing meanwhile")
{
    OnStage game(1);
    // The song has to be chosen before Play, which loads it.
    game.m_param.MusicID = 10003;
    game.Play();
    game.UntilSongTime(1);
    const Dance::MusicTool::MusicData& chart = *game.Round().musicData();
    Dance::DancerController& dancer = game.Dancer(0);
    // Set after the first second of the song, so what was loaded before does not count. FAIL_CHECK
    // notes the failure and goes on, and the address is handed back unchanged so that the load
    // still works.
    Assets::SetLocationHook([](const std::string& url, const AssetInfo& info) {
        FAIL_CHECK("loaded during the song: ", info.m_address);
        return url;
    });
    float worst = 0, moved[2] = {}; // in the first and in the second half of the beats
    const SceneObject& wrist = *dancer.player->GetBone("Bip001 L Hand");
    Vec3 hand = wrist.Position();
    std::set<std::string> clips;
    while (game.Module().DanceMusicTime() < 60) {
        game.Frames(1);
        worst = std::max(worst, BeatsOff(*dancer.player, chart));
        clips.insert(game.ClipOf(dancer));
        const Vec3 before = std::exchange(hand, wrist.Position());
        // Four times the clip's time counts half beats, so an even number is the first half of a
        // beat and an odd one the second. At 1.3 seconds that is 5, the second half of the third
        // beat.
        moved[static_cast<int>(dancer.player->CurrentAnimState()->m_time * 4) % 2] += glm::distance(before, hand);
    }
    CHECK(worst * chart.BeatSeconds() < 0.04f);
    CHECK(moved[1] > 1.5f * moved[0]); // A hand arrives with the beat and rests after it.
    CHECK(clips.size() >= 4);

    dancer.SuspendToDanceMiss();
    game.Wait(0.6);
    // The second call comes 0.6 seconds into the miss. Had it started the clip again, the dancer
    // would not be back on the beat 1.4 seconds after the first call, as is checked below.
    dancer.SuspendToDanceMiss(); // It does not begin anew.
    CHECK(game.ClipOf(dancer) == "xiuxian_02");
    game.Wait(0.8);
    CHECK(BeatsOff(*dancer.player, chart) < 0.1f);
    game.Wait(30);
    CHECK(game.ClipOf(dancer) == "daiji");
    // The hook outlasts this block unless it is taken away, and would then fail loads that are
    // quite in order.
    Assets::SetLocationHook({});
}

TEST_CASE("after a stall the dancers and the camera's shots are with the song again, or stand still if it is over")
{
    OnStage game(1);
    game.Play();
    game.UntilSongTime(1);
    const SceneObject& stage = *game.Round().DanceCamera().Object().Parent();
    const TimelinePlayer& shots = stage.FindBelow("CameraTimeline")->Need<TimelinePlayer>();
    // The camera's timeline and the song need not start together. So their distance is taken
    // before the stalls, and the stalls may not change it.
    const auto lead = [&] { return shots.Time() - game.Module().DanceMusicTime(); };
    const double before = lead();
    // The wait of 0 puts two stalls right after one another, with no normal frames in between to
    // catch up.
    for (const double wait : {3.0, 3.0, 0.0, 3.0}) {
        game.Wait(wait);
        Single<Loop>().Step(2.5);
        CHECK(BeatsOff(*game.Dancer(0).player, *game.Round().musicData()) < 0.1f);
        CHECK(std::abs(lead() - before) < 0.05);
    }
    game.UntilSongTime(28);
    // One step of 15 seconds leaps over the end of the song, so the dancers must come to rest
    // without ever seeing its last beats.
    Single<Loop>().Step(15);
    game.Frames(2);
    CHECK(game.ClipOf(game.Dancer(0)) == "daiji");
}

TEST_CASE("with the last chord the dancers strike a pose, which they hold")
{
    for (const bool isForCouples : {false, true}) {
        OnStage game(1);
        if (isForCouples)
            game.FormCouples();
        game.Play();
        const Dance::MusicTool::MusicData& chart = *game.Round().musicData();
        // The last chord is two beats before LastBeatTime, so the look at 1.75 beats after it
        // still falls within the song.
        const float beat = chart.BeatSeconds(), lastChord = static_cast<float>(chart.LastBeatTime) / 1000 - 2 * beat;
        const SceneObject& head = *game.Dancer(1).BoneHead();
        const auto place = [&](float beats) {
            game.UntilSongTime(lastChord + beats * beat);
            return head.Position();
        };
        // The three are worked out from left to right, which matters because each call lets the
        // song run on. The head must move between the first two and keep nearly still from the
        // second to the third.
        const Vec3 before = place(-0.5f), struck = place(0.25f), later = place(1.75f);
        CHECK(glm::distance(before, struck) > 0.15f);
        CHECK(glm::distance(struck, later) < 0.08f);
    }
}

TEST_CASE("the dancers sing along until the results come")
{
    OnStage game(0);
    game.Play();
    const MeshRenderer& face = *game.Dancer(1).player->FaceRenderer();
    int openings = 0;
    for (bool wasOpen = false; game.Module().DanceMusicTime() < 18; game.Frames(1)) {
        const bool isOpen = face.BlendShapeWeight(1) > 25;
        // Counts the moments when the mouth goes from shut to open, not the frames in which it is
        // open. Weights of 0, 40, 60, 10 and 30 would be two openings.
        openings += isOpen && !wasOpen;
        wasOpen = isOpen;
    }
    CHECK(openings >= 5);
    // While the face follows the song, the avatar's own emotions are off. The results have to turn
    // them on again, or the face would stay as the song left it.
    CHECK(!game.Dancer(1).player->IsUseCharacterEmotion());
    game.EndWith({game.Me().Id()});
    CHECK(game.Dancer(1).player->IsUseCharacterEmotion());
}

TEST_CASE("in an arrow mode a couple dances together for show time and then returns to the song's own steps")
{
    OnStage game(1);
    game.FormCouples();
    game.m_param.MusicID = OnStage::kLongSong;
    game.Play(eDanceGameMode::Audition);
    // At most five clips are drawn, so the last show time needs a copy. A bar takes two seconds.
    game.Round().SetShowTimeAnimBeginTimes({6, 20, 22, 24, 26, 45});
    game.UntilSongTime(5);
    CHECK(game.ClipOf(game.Dancer(1)) == game.ClipOf(game.Dancer(0)));
    game.UntilSongTime(13);
    CHECK(game.ClipOf(game.Dancer(0)).starts_with("dance_pair"));
    // The two halves of a pair dance are separate clips, and the partner's has the same name with
    // _02 behind it.
    CHECK(game.ClipOf(game.Dancer(1)) == game.ClipOf(game.Dancer(0)) + "_02");
    // The pair dance must begin on a bar of four beats. std::remainder gives the signed distance
    // to the nearest multiple, so a start at 15.95 is -0.05 off, where fmod would say 3.95.
    CHECK(std::abs(std::remainder(BeginOf(*game.Dancer(1).player->CurrentAnimState(), *game.Round().musicData()), 4.0f)) < 0.1f);
    game.UntilSongTime(15);
    CHECK(BeatsOff(*game.Dancer(1).player, *game.Round().musicData()) < 0.1f);
    game.UntilSongTime(44);
    CHECK_FALSE(game.ClipOf(game.Dancer(0)).starts_with("dance_pair"));
    game.UntilSongTime(46);
    CHECK(game.ClipOf(game.Dancer(0)).starts_with("dance_pair"));
}

TEST_CASE("foot effects follow the combo level, and relayed grades show over the other dancers")
{
    OnStage game(1);
    game.Play();
    SceneObject& foot = *game.Dancer(0).BoneFoot();
    const std::string bare = ActiveChildren(foot);
    // A new level replaces the effect of the one before. Level 0 leaves the last effect standing,
    // and 9 is held down to the highest, lv4.
    for (const auto& [level, shown] : {std::pair<u8, std::string>{1, "lv1"}, {2, "lv2"}, {0, "lv2"}, {9, "lv4"}}) {
        Messenger::Broadcast(MessengerEventDef::ShowCharacterFootEff, game.Me().Id(), level, &foot);
        CHECK(Replace(ActiveChildren(foot), "(clone)", "") == Replace(bare, "(clone)", "") + shown + " ");
    }
    game.UntilSongTime(10);
    Messenger::Broadcast(MessengerEventDef::ShowOtherPlayerGrade, game.Me().Id(), 4);
    Messenger::Broadcast(MessengerEventDef::ShowOtherPlayerGrade, game.Resident(0).Id(), 4);
    // The player's own grade is not put over her avatar. For another dancer the grade hangs under
    // a child of the model that is named after the dancer's id.
    CHECK(!game.Dancer(0).ModelTrans()->Child(std::to_string(game.Me().Id())));
    CHECK(ActiveChildren(*game.Dancer(1).ModelTrans()->Child(std::to_string(game.Resident(0).Id())))
              .starts_with("scene_note_perfect"));
    game.Frames(8);
    game.SavePicture("out/tests/dance_effects.png");
    Messenger::Broadcast(MessengerEventDef::HideCharacterFootEff, game.Me().Id());
    CHECK(ActiveChildren(foot) == bare);
}

TEST_CASE("love grows during a love combo and by the server's word, and a team's level never falls")
{
    using enum eNoteJudgeLevel;
    OnStage game(3);
    game.FormCouples();
    std::vector<i32> levels;
    Lifetime life;
    Messenger::AddListener(MessengerEventDef::ChangeCoupleLoveLevel, life([&](ERoomTeamColor team, i32 level) {
        // The sign tells the teams apart: red levels are noted as positive numbers, the other
        // team's as negative ones.
        levels.push_back(team == ERoomTeamColor::ERoomTeamColor_Red ? level : -level);
    }));
    const Own<Dance::CoupleDanceModeCtrl> love = New<Dance::CoupleDanceModeCtrl>(eDanceGameMode::Bubble);
    Dance::Dancers dancers;
    for (const Shared<RoomPlayerData>& dancer : game.RoomInfo().GetListDancer())
        dancers.push_back(New<Dance::DancerController>(dancer));
    love->InitData(dancers); // A love combo begins above 20, a Perfect brings 4, and the levels lie at 20, 50 and 80 per cent.
    love->CalculateTotalLoveValue(std::vector<u8>{100, 60, 24});
    CHECK(love->MaxLoveValue == 12);
    love->CalculateTotalLoveValue(45);
    // Of 45 marks, 25 lie above combo 20. At 4 points for each of two partners they make 200. The
    // new total replaces the 12 and is not added to it.
    CHECK(love->MaxLoveValue == 200);

    // UpdateLoveCombo returns whether the love combo has just begun or ended. At 20 it has not
    // begun, so the Perfect brings nothing; 21 begins it and 0 ends it.
    CHECK(!love->UpdateLoveCombo(20));
    CHECK(love->CalculateSelfLoveValue(Perfect, 1) == 0);
    CHECK(love->UpdateLoveCombo(21));
    // The call returns the value of one mark but adds all eleven, which gives 44. That is 22 per
    // cent of 200 and lifts the red team to level 1.
    CHECK(love->CalculateSelfLoveValue(Perfect, 11) == 4);
    CHECK(love->SelfLoveValue() == 44);
    CHECK(love->UpdateLoveCombo(0));

    const auto push = [&](std::size_t resident, u16 value) {
        Messenger::Broadcast(MessengerEventDef::SyncPlayerLoveValue, game.Resident(resident).Id(), value);
    };
    // With the player's own 44 this makes 110, or 55 per cent, and so level 2. The 1 that follows
    // replaces the 66 and lowers the sum, but no lower level is announced.
    push(0, 66);
    push(0, 1);
    // 170 is 85 per cent, so the other team goes straight to level 3 in one message. Resident 7 is
    // not among the dancers, so the next value changes nothing.
    push(1, 170);
    push(7, 200);
    love->Destroy();
    // 244 would be enough for level 3, so the missing entry shows that Destroy has ended the
    // listening.
    push(0, 200);
    CHECK(levels == std::vector{1, 2, -3});
}

TEST_CASE("participants of a room dance to its song, also those who join late, until the music has played out")
{
    OnStage game(1);
    Room::RoomBase& scene = World::UntilInRoom(game);
    Room::RoomPlayer &self = *scene.LocalPlayer(), &guest = *scene.GetRoomPlayer(game.Resident(0).Id());
    const Own<Dance::RoomDancerController> floor = New<Dance::RoomDancerController>();
    // Nothing else here drives this controller, so it is updated after each frame of the game.
    game.m_afterFrame = [&] { floor->Update(); };
    Lifetime life;
    int loaded = 0, completed = 0;
    const auto begin = [&](u32 song) { floor->BeginDance(song, life([&] { ++completed; }), life([&] { ++loaded; })); };

    begin(OnStage::kLongSong);
    floor->AddDancer(self.roleId, self);
    game.Frames(2);
    // Starting a second song drops the first load, and its callbacks stay silent. The dancer who
    // was added before it stays on the floor.
    begin(OnStage::kShortSong); // The first load ends without a word.
    game.Wait(2);
    CHECK(loaded == 1);
    floor->PlayDancingMusic();
    game.Wait(22);
    floor->AddDancer(guest.roleId, guest);
    game.Frames(8);
    const std::string clip = self.player->CurrentAnimState()->Name();
    CHECK(clip.starts_with("dance_"));
    // The guest comes in 22 seconds later and must join the running clip where the others are, not
    // start it from the beginning.
    CHECK(guest.player->CurrentAnimState()->m_time == doctest::Approx(self.player->CurrentAnimState()->m_time).epsilon(0.02));

    floor->RemoveOneDancer(guest.roleId);
    // Taking a dancer off the floor also takes the song's clips off the avatar.
    CHECK(!guest.player->CharacterAim()->State(clip));
    game.Wait(30);
    CHECK(completed == 1);

    begin(7);
    game.ReadKey("DanceLoadFailed");
    CHECK(loaded == 1);
    // A song that cannot be loaded counts as completed but not as loaded, so whoever waits for the
    // end of the dance is not left waiting.
    CHECK(completed == 2);
    // The callback refers to floor, which is destroyed before game. It has to be cleared while
    // both still exist.
    game.m_afterFrame = {};
}

TEST_CASE("the preview component lets an avatar dance to a song")
{
    InGame game;
    const auto avatar = New<NewPlayer::Player>(3, std::vector<std::string>{"daiji"});
    avatar->BeginLoad({}, {}, {}, false, nullptr);
    DanceMusic& preview = SceneObject::Create("Preview").Add<DanceMusic>();
    preview.Initial(OnStage::kShortSong, 1);
    game.Wait(1);
    // The avatar is handed over a second after the song was asked for, so the preview has to cope
    // with a song that is there before its dancer. The component gets a plain pointer, and avatar
    // remains the owner.
    preview.selfChar = avatar.get();
    game.Wait(4);
    CHECK(avatar->CurrentAnimState()->Name().starts_with("dance_"));
}

TEST_CASE("a judge word reports once after its time, and again when it is shown anew")
{
    InGame game;
    Lifetime life;
    int reports = 0;
    auto& word = SceneObject::Create("Perfect").Add<Modules::UI::UI_Judge_Rank>();
    word.finishCallback = life([&] { ++reports; });
    for (const int before : {0, 1}) {
        // Switching the object off and on starts the word anew. After 8 frames it may not have
        // reported yet, and 20 frames later it must have done so exactly once more.
        word.Object().SetActive(false);
        word.Object().SetActive(true);
        game.Frames(8);
        CHECK(reports == before);
        game.Frames(20);
        CHECK(reports == before + 1);
    }
}

TEST_CASE("a device is graded by its processor's name, or else by its figures")
{
    using enum DeviceGrade;
    const Game game;
    // A known name outweighs the figures: the first chip is High with poor ones, and mt6735 is Low
    // with good ones. Case and surrounding text do not matter, but MT6797T may not be taken for
    // MT6797. For unknown names, few cores or little memory lower the grade, yet a third figure of
    // 0 gives High even with 512 megabytes and one core.
    const std::pair<DeviceGradeJudge::Device, DeviceGrade> devices[] = {{{"Chip msm8996 Pro", 512, 100, 1}, High},
        {{"MT6797T", 512, 100, 1}, High}, {{"MT6797", 8192, 3000, 8}, Middle}, {{"mt6735", 8192, 3000, 8}, Low},
        {{"?", 4096, 2000, 8}, High}, {{"?", 4096, 2000, 3}, Middle}, {{"?", 1024, 2000, 8}, Low}, {{"?", 512, 0, 1}, High}};
    for (const auto& [device, grade] : devices)
        CHECK_MESSAGE(
            DeviceGradeJudge::GradeOf(device) == grade, device.m_processor, " ", device.m_megabytes, " ", device.m_cores);
}
