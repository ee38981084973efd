/*
 * Checks what moves the shapes of a face: the ramps of a clip, the avatar's own blinking, and the
 * track of a song. The first test samples the ramps into a recorder, and the others read the
 * weights from face renderers. An avatar's own emotions and a song's track exclude each other, by
 * the flag that SetIsUseCharacterEmotion sets.
 */
#include "client/app/unused/DanceEmotionController.h"
#include "client/figures/emotion/DanceEmotionController.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/sound/Sound.h"
#include "tests/client/dance/round/OnStage.h"
#include "tests/client/figures/preview/PreviewRig.h"

namespace {

// Only shapes that were written have an entry, so comparing the whole map also shows which were
// left alone.
struct RecordedFace : NewPlayer::ICharacterEmotion {
    std::map<int, float> m_weights;
    void SetEmotionState(int index, float value) override { m_weights[index] = value; }
    void CleaAllEmotionState() override { m_weights.clear(); }
};

} // namespace

TEST_CASE("the ramps of a clip's face blend, hold their end, and give way to later ones")
{
    Game game;
    RecordedFace face;
    CharacterEmotionCtrl ctrl(face);
    // Shape 0 rises from 0 to 100 over frames 10 to 20 and jumps to 40 at frame 30. Shape 3 has no
    // ramps and holds 25.
    const CharacterEmotions keys = {{0, false, false, 0, {{10, 20, 0, 100}, {30, 30, 0, 40}}}, {3, false, true, 25, {}}};
    ctrl.SetAnimatorEmotionData(&keys);
    ctrl.UpdateFaceEmotionByTime(0.1f);
    CHECK(face.m_weights == std::map<int, float>{{3, 25}});
    // At thirty frames a second these are frames 15, 27 and 30: halfway up the first ramp, past
    // its end where 100 is held, and on the second ramp, which has no length and gives 40 at once.
    for (const auto& [seconds, weight] : {std::pair(0.5f, 50), {0.9f, 100}, {1.0f, 40}}) {
        ctrl.UpdateFaceEmotionByTime(seconds);
        CHECK(face.m_weights.at(0) == doctest::Approx(weight));
    }
}

TEST_CASE("an avatar blinks and makes the faces of its clip, until a song's track takes over")
{
    PreviewRig game;
    NewPlayer::Player& avatar = game.Stand(PreviewRig::Look::Dummy(Sex_Type::Girl));
    const MeshRenderer& face = *avatar.FaceRenderer();
    game.Until("a blink", [&] { return face.BlendShapeWeight(8) == 100; });
    game.Until(
        "open eyes", [&] { return face.BlendShapeWeight(8) == 0; }, 0.3);
    const CharacterEmotions* winning = ClientEmotion::Singleton().GetEmotion(1, "guanjun");
    REQUIRE(winning);
    avatar.PlayOnceAnim("guanjun");
    // The shape is taken from the clip's own data, so the test does not depend on its number.
    game.Until(
        "the winner's face", [&] { return face.BlendShapeWeight(winning->at(0).EmotionIndex) > 0; }, 5);

    const auto track = New<Dance::MusicEmotionAssetItem>("Sugar_Static");
    track->Load();
    game.Until("the track", [&] { return track->IsDone(); });
    const Dance::DanceEmotionData& key = track->AssetData()->ListData.at(0);
    const auto play = [&](float time) {
        // Each call starts with a fresh controller, so no state carries over from the time played
        // before.
        Dance::DanceEmotionController song;
        song.Init(avatar, nullptr);
        song.BeginEmotion(track->AssetData());
        song.UpdateAt(time);
        // The track counts the shapes from one, the renderer from zero.
        return face.BlendShapeWeight(key.BlendShapes - 1);
    };
    avatar.CleaAllEmotionState();
    // While the avatar uses its own emotions, the track writes nothing. The same moment gives the
    // end value once the flag is off.
    CHECK(play(key.ListData.at(0).EndFrame) == 0);
    avatar.SetIsUseCharacterEmotion(false);
    CHECK(play(key.ListData.at(0).EndFrame) == key.ListData.at(0).EndValue);
    CHECK(play(key.EndTime) == 0);

    SceneObject& model = SceneObject::Create("bare model");
    SceneObject& part = Instantiate(face.Object(), &model);
    part.SetName("face_girl");
    AudioSource& music = model.Add<AudioSource>();
    music.SetClip(Assets::Builtin<SoundClip>("Music/login"));
    music.Play();
    Dance::DanceAnim::DanceEmotionController bare;
    // Without an avatar, the controller gets the model and the sound. Update takes no time, so the
    // song has to be playing.
    bare.Init(model, music);
    bare.BeginEmotion(track->AssetData());
    game.Until("the song's face on the bare model", [&] {
        bare.Update();
        return part.Get<MeshRenderer>()->BlendShapeWeight(key.BlendShapes - 1) > 0;
    });
}

TEST_CASE("in a round the dancers' faces follow the song")
{
    OnStage game(1);
    game.m_param.MusicID = OnStage::kLongSong;
    game.Play();
    const NewPlayer::Player& dancer = *game.Dancer(1).player;
    CHECK_FALSE(dancer.IsUseCharacterEmotion());
    game.Until(
        "the song's smile", [&] { return dancer.FaceRenderer()->BlendShapeWeight(0) == 45; }, 20);
}
