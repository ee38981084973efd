/*
 * Measures the processor time that dancing avatars take on the calling thread, and that of a
 * change of clothes. DanceFloor's constructor dresses the avatars and starts their looping clip;
 * Dance then shows the first few of them, runs one frame and gathers the camera's surfaces, and
 * SecondsAFrame times ten such frames. Both test cases sort their turns and report the middle one,
 * so a single disturbed turn does not decide the result.
 */
#include "bench/Bench.h"
#include "tests/client/figures/costume/FittingRoom.h"

#include "engine/draw/SeenSurfaces.h"
#include "engine/motion/Animation.h"

namespace {

/// All that the main thread does for dancers before the graphics driver takes over.
struct DanceFloor : FittingRoom {
    Camera& m_camera = SceneObject::Create("camera").Add<Camera>();
    int m_frame = 0;

    explicit DanceFloor(int count)
    {
        m_camera.Object().SetPosition({0, 1, -30});
        for (int i = 0; i < count; ++i) {
            NewPlayer::Player& dancer = i % 2 ? Avatar(kBoy, {12002, 13002, 20013}, {"dance_pop"})
                                              : Avatar(kGirl, {50002, 58001, 58002, 23003, 21003}, {"dance_pop"});
            // With 24 dancers the places run from -12 to 11, around the camera's x of 0.
            dancer.gameObject->SetPosition({static_cast<float>(i - count / 2), 0, 0});
            dancer.CharacterAim()->State("dance_pop")->SetWrapMode(WrapMode::Loop);
            dancer.CharacterAim()->Play("dance_pop");
            for (int pinch = 16; pinch < 59; pinch += 3)
                MeshOf(dancer, "face").SetBlendShapeWeight(pinch, 40);
        }
    }

    /// Every face changes in every frame, which is the worst case.
    void Dance(std::size_t count)
    {
        for (std::size_t i = 0; i < m_avatars.size(); ++i) {
            m_avatars[i]->gameObject->SetActive(i < count);
            m_avatars[i]->CharacterAim()->Play("dance_pop");
            // m_frame counts avatars, not frames. With 24 of them each one's value moves on by 24
            // from frame to frame, modulo 101, so it stays between 0 and 100 and differs from the
            // last one.
            m_avatars[i]->SetEmotionState(1, static_cast<float>(++m_frame % 101));
        }
        Frames(1);
        REQUIRE(CameraView(m_camera).Surfaces().size() > count * 6);
    }

    double SecondsAFrame(std::size_t count)
    {
        // The dancers that this count adds or removes change over in this frame, outside the
        // measured ten.
        Dance(count);
        return SecondsOf([&] {
            for (int frame = 0; frame < 10; ++frame)
                Dance(count);
        }) / 10;
    }
};

} // namespace

TEST_CASE("dancing avatars")
{
    DanceFloor floor(24);
    std::vector<Times> turns(21);
    for (Times& turn : turns)
        turn = {floor.SecondsAFrame(12), floor.SecondsAFrame(24)};
    std::ranges::sort(turns, {}, [](const Times& turn) { return turn.m_measured / turn.m_plain; });
    const Times middle = turns[turns.size() / 2];
    Report("a frame of 12 dancers", 0.4, BesidePlainWork(middle.m_plain));
    Report("a frame of 24 dancers, against 12", 2.2, middle);
}

TEST_CASE("a change of clothes")
{
    DanceFloor floor(1);
    NewPlayer::Player& girl = *floor.m_avatars.front();
    const std::vector<u32> outfits[] = {
        {50008, 52007, 53003, 54004, 56002, 57002, 21001, 23021}, {50010, 58005, 54006, 56003, 20011, 20002}};
    std::vector<double> longest;
    for (int change = 0; change < 11; ++change) {
        // The call itself counts as the first frame; the frames until the girl is settled can only
        // raise the value.
        longest.push_back(SecondsOf([&] { girl.ChangeAllCostume(outfits[change % 2]); }));
        while (!floor.IsSettled(girl))
            longest.back() = std::max(longest.back(), SecondsOf([&] { floor.Dance(1); }));
    }
    std::ranges::sort(longest);
    Report("the longest frame of a new outfit", 4, BesidePlainWork(longest[longest.size() / 2]));
}
