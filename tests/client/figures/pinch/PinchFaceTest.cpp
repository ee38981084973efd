/*
 * Checks the shaping of faces and bodies: the neutral values of body details, the blend shapes
 * behind face details, and the bones that a body detail scales. The last two tests work on the
 * QVPinchFace of a standing avatar, where SetDetail makes changes, SrcData supplies stored values
 * and Revert takes the changes back.
 */
#include "client/figures/pinch/QVPinchFaceHelper.h"
#include "engine/draw/MeshRenderer.h"
#include "tests/client/figures/preview/PreviewRig.h"

using Quovella::PartDetail;
using Quovella::QVPinchFace;
using Quovella::QVPinchFaceHelper;

TEST_CASE("body details have the values at which their bones keep their size")
{
    const u32 boy[] = {25, 49, 50, 49, 62, 50, 14, 28, 50, 50, 50, 100, 49, 50, 50, 50};
    // The table starts at detail 22, so its last entry belongs to detail 37.
    for (int i = 0; i < 16; ++i)
        CHECK(QVPinchFaceHelper::NaturalValue(static_cast<PartDetail>(22 + i), Sex_Type::Both) == boy[i]);
    CHECK(QVPinchFaceHelper::NaturalValue(PartDetail::Head, Sex_Type::Girl) == 28);
    CHECK(QVPinchFaceHelper::NaturalValue(PartDetail::CalfThick, Sex_Type::Girl) == 100);
    CHECK_THROWS_WITH(QVPinchFaceHelper::GetBoneData(PartDetail::EyeSize, Sex_Type::Boy), "Unknown PartDetail: EyeSize");
}

TEST_CASE("face details drive pairs of shapes and fall back to the worn face's defaults")
{
    PreviewRig game;
    NewPlayer::Player& avatar = game.Stand(PreviewRig::Look::Dummy(Sex_Type::Girl, {56001}));
    QVPinchFace& pinch = *avatar.PinchFace;
    const MeshRenderer& face = *avatar.FaceRenderer();
    CHECK_FALSE(pinch.IsChanged());
    const struct {
        u32 value;
        float small, big;
    } cases[] = {{0, 100, 0}, {49, 2, 0}, {50, 0, 0}, {51, 0, 2}, {150, 0, 100}};
    // 50 is neutral. Below it the small shape gets twice the difference, so 49 gives 2 and 0 gives
    // 100; above it the big one does, and 150 stops at 100.
    for (const auto& [value, small, big] : cases) {
        pinch.SetDetail(PartDetail::EyeSize, value);
        CHECK(std::pair(face.BlendShapeWeight(17), face.BlendShapeWeight(16)) == std::pair(small, big));
    }
    // This detail has one shape, which takes the value as it is. Clearing the emotions must not
    // wipe it.
    pinch.SetDetail(PartDetail::MalarBoneSize, 37);
    avatar.CleaAllEmotionState();
    CHECK(face.BlendShapeWeight(58) == 37);
    // EyeSize was set five times but counts as one change.
    CHECK(pinch.Changes().size() == 2);

    pinch.SrcData = {{{0, 10}}};
    CHECK(pinch.GetValue(PartDetail::EyeSize) == 10);
    CHECK(pinch.GetValue(PartDetail::EyeCorner) == 60);
    // Once there is data by face, the general 10 no longer counts. The entry for 56002 does not
    // either, as 56001 is worn, so EyeSize falls back to 50.
    pinch.SrcData.FaceData.emplace()[56002].Set(0, 90);
    CHECK(pinch.GetValue(PartDetail::EyeSize) == 50);
    (*pinch.SrcData.FaceData)[56001].Set(0, 70);
    CHECK(pinch.GetValue(PartDetail::EyeSize) == 70);
}

TEST_CASE("a body detail scales its own bones only, keeps the feet on the ground, and outlasts a change of face")
{
    PreviewRig game;
    NewPlayer::Player& avatar = game.Stand(PreviewRig::Look::Dummy(Sex_Type::Boy));
    QVPinchFace& pinch = *avatar.PinchFace;
    pinch.Default(false);
    const float height = avatar.gameObject->LocalPosition().y;
    avatar.gameObject->SetLocalScale(Vec3(2));
    // The second pass must change nothing: the scales are set anew, not multiplied onto the last
    // ones.
    for (int twice = 0; twice < 2; ++twice) {
        pinch.SetDetail(PartDetail::UpperArmThick, 100);
        pinch.SetDetail(PartDetail::ThighLen, 0);
    }
    avatar.LoadAndPutOnCostume(std::vector<u32>{16002});
    game.Wait(0.5);
    const Vec3 upperArm = avatar.GetBone("Bip001 L UpperArm")->LocalScale(),
               forearm = avatar.GetBone("Bip001 L Forearm")->LocalScale();
    CHECK(upperArm.y == doctest::Approx(1.3f).epsilon(0.01));
    // A forearm inherits the scale of its upper arm, so it has to undo it: 1.3 times about 0.77 is
    // 1.
    CHECK((upperArm * forearm).y == doctest::Approx(1).epsilon(0.01));
    // Shorter thighs would leave the feet in the air, so the whole figure is lowered.
    CHECK(avatar.gameObject->LocalPosition().y - height == doctest::Approx(-0.126f).epsilon(0.001));
    pinch.Revert(false);
    game.Frames(2);
    CHECK_FALSE(pinch.IsChanged());
}
