/*
 * Checks how a dance clip keeps to the music, first as plain arithmetic on BeatSync and then on a
 * dancer in the yard. In the second case a small choreographer stands in for the dance round: it
 * records what the dancer asks for and sends her to idle, so that each request ends the clip it
 * came from.
 */
#include "tests/client/figures/states/AvatarYard.h"

#include "client/figures/clips/DanceAnimData.h"

using Dance::DanceAnim::DanceAnimData;

TEST_CASE("a dance clip is sought and sped so that its key frames meet their beats")
{
    // The keyed clip has 16 beats and 120 frames, with frame 40 on beat 4 and frame 100 on beat 8.
    // Clips run at 30 frames a second, and at tempo 120 a beat lasts half a second.
    const DanceAnimData keyed{"", 16, 120, {{4, 40}, {8, 100}}}, plain{"", 8, 60, {}};
    struct Case {
        const char* m_what;
        DanceAnimData m_timing;
        float m_bpm, m_elapsed, m_frame, m_speed;
    };
    // The speed is the frames to the next key, over the seconds left for them, over 30. "Late": 3
    // seconds are beat 6, halfway from beat 4 to 8, so frame 70, with 60 frames per 2 seconds. "In
    // the tail": beat 12 lies between the last key and the end, so frame 110. An early start waits
    // at frame 0 and plays slower. Without beats or tempo the clip keeps speed 1. Of two keys on
    // one beat the first counts: halfway from 40 to 120 is 80.
    for (const Case& c : std::vector<Case>{
             {"on time", keyed, 120, 0, 0, 40.0f / 2 / 30},
             {"late", keyed, 120, 3, 70, 60.0f / 2 / 30},
             {"in the tail", keyed, 120, 6, 110, 20.0f / 4 / 30},
             {"early", keyed, 120, -0.5f, 0, 40 / 2.25f / 30},
             {"early, without key beats", plain, 120, -0.5f, 0, 60 / 4.5f / 30},
             {"late, without key beats", plain, 120, 1, 15, 0.5f},
             {"no beats", {"", 0, 60, {}}, 120, 1, 30, 1},
             {"early, without beats", {"", 0, 60, {}}, 120, -0.15f, 0, 1},
             {"no tempo", keyed, 0, 1, 30, 1},
             {"early, without a tempo", keyed, 0, -0.15f, 0, 1},
             {"keys on beat 0 and twice on one beat", {"", 8, 120, {{0, 0}, {4, 40}, {4, 50}}}, 120, 3, 80, 80.0f / 2 / 30},
         }) {
        CAPTURE(std::string(c.m_what));
        AnimationState clip;
        Dance::Behavior::BeatSync sync;
        sync.Begin(c.m_timing, c.m_bpm, c.m_elapsed);
        sync.Place(clip, c.m_elapsed);
        CHECK(clip.m_time * 30 == doctest::Approx(c.m_frame));
        CHECK(clip.m_speed == doctest::Approx(c.m_speed));
    }
}

TEST_CASE("a dancer asks for the next clip near the end of each, and returns from a miss and from an interval clip")
{
    struct Choreographer : Dance::Behavior::IDanceAnimController {
        Animation* GetItemAnimation(std::string_view, bool) override { return m_prop; }
        void ChangeNextAnim() override { Note("next"); }
        void ReturnToDanceAnim() override { Note("return"); }
        bool IsPlayingShowTimeAnim() const override { return false; }
        // Calls back into the dancer from within her own request, as she must bear a change of
        // state at that point.
        void Note(const char* word)
        {
            m_asked += word;
            m_dancer->PlayDanceIdleAnim();
        }
        NewPlayer::Player* m_dancer = nullptr;
        Animation* m_prop = nullptr;
        std::string m_asked;
    };
    AvatarYard yard;
    NewPlayer::Player& dancer = yard.Spawn({5, 0, 0});
    for (const char* clip : {"zhuhe", "xiuxian_02"})
        dancer.PrepareAnim(clip);
    // The prop below borrows the dancer's loaded clip, so it has to be there first.
    REQUIRE(yard.Until([&] { return dancer.ClipState("zhuhe") && dancer.ClipState("xiuxian_02"); }));
    Choreographer round;
    round.m_dancer = &dancer;
    round.m_prop = &AvatarYard::Point(yard.m_stage, "fan", Vec3(0)).Add<Animation>();
    round.m_prop->AddClip(dancer.ClipState("zhuhe")->Clip(), "zhuhe");

    // Half of the clip takes half a second, and the other half a second and a half.
    dancer.PlayDanceAnim(MakeShared<const DanceAnimData>(DanceAnimData{"zhuhe", 4, 30, {{1, 15}}}), 0, 120, &round);
    // 40 frames are 1.33 seconds: 0.5 for the first half and 0.83 at a third of the speed, so 0.5
    // + 0.28 = 0.78. The prop must keep the dancer's time.
    yard.Frames(40);
    CHECK(round.m_asked == "");
    CHECK(round.m_prop->State("zhuhe")->m_time == doctest::Approx(0.78).epsilon(0.03));
    // At 1.63 of 2 seconds the next clip is asked for, before this one has run out. The prop is
    // hidden as soon as she leaves the clip.
    yard.Frames(9);
    CHECK(round.m_asked == "next");
    CHECK(!round.m_prop->Object().IsActive());

    dancer.PlayDanceMissAnim(&round);
    // Just over a second, the length of one clip, after which she asks to return to the dance.
    yard.Frames(32);
    CHECK(round.m_asked == "nextreturn");

    dancer.PlayIntervalAnim("zhuhe", 2);
    // The clip gives way to the idle one and then comes back without a new call.
    for (const char* clip : {"zhuhe", "daiji", "zhuhe"})
        CHECK(yard.Plays(dancer, clip));
    dancer.PlayDanceOnceAnim("xiuxian_02");
    CHECK(yard.Reaches(dancer, eCharState::DanceIdle));
}
