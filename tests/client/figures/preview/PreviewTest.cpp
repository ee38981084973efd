/*
 * Drives preview holders and texture controls through real loads, then checks worn items, cameras
 * and the number of living players. A request returns before its avatar exists, so the cases run
 * frames until the previews are ready and then read the result. The later cases work on the
 * controls themselves: finger input, backgrounds, spirits and plain models.
 */
#include "client/config/items/CostumeTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/preview/Framing.h"
#include "client/figures/preview/UIPlayerManager.h"
#include "client/figures/preview/controls/ModelCtrl.h"
#include "client/figures/preview/controls/UI_CharacterRenderer.h"
#include "client/figures/preview/models/UIModelTextureCtrl.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/windows/GUIModule.h"
#include "tests/client/figures/preview/PreviewRig.h"
#include "tests/client/room/activity/Actors.h"

namespace {

NewPlayer::UIPlayerManager& Previews() { return *AppInterface::GetGUIModule().PlayerManager(); }
bool IsAt(const SceneObject& object, const Vec3& place) { return glm::distance(object.LocalPosition(), place) < 1e-3f; }

} // namespace

TEST_CASE("previews show the player, a rider and a couple, and take changes that were asked for while they loaded")
{
    PreviewRig game;
    // The holders are 420 wide and 430 apart, which leaves a gap of 10 between neighbours in the
    // picture.
    PreviewHolder &self = game.AddHolder(-430), &rider = game.AddHolder(0), &couple = game.AddHolder(430);
    self.ShowSelf();
    // Asked for before the avatar has loaded, so the request has to be kept and applied when it
    // arrives.
    self.TryOn(58003);
    rider.Show(PreviewRig::Look::Dummy(Sex_Type::Boy, {22001}));
    couple.ShowCouple(PreviewRig::Look::Self(), PreviewRig::Look::Dummy(Sex_Type::Boy, {18001, 21001}));
    game.UntilPreviews();
    CHECK(self.Avatar()->IsPuton(ClientItemData::CreateItem(58003)->GetClothPos(), 58003));
    CHECK(self.Ctrl().CameraObj()->m_fieldOfView == 15);
    CHECK(rider.Avatar()->IsRideVehicle());
    CHECK(rider.Ctrl().CameraObj()->m_fieldOfView == 22);
    // The partner wears wings but stays on the ground, as the two are shown side by side in one
    // view.
    CHECK_FALSE(couple.Partner()->model->IsFly());
    CHECK(couple.Partner()->model->IsPuton(ItemCloth_3rdType::Wing, 21001));
    CHECK(couple.Ctrl().CameraObj()->m_fieldOfView == 15);
    // One player for the first holder, one for the rider and two for the couple.
    CHECK(Previews().PlayerCount() == 4);
    game.Picture("previews");

    rider.TakeOff(22001);
    rider.TryOn(21001);
    self.FrameFace();
    game.UntilPreviews();
    // The load may be over before the camera has reached its new place, so it gets a moment more.
    game.Wait(0.2);
    CHECK(rider.Avatar()->IsFly());
    // The view of the whole body has its camera at height 1, so a height above 1.2 means that it
    // went up to the face.
    CHECK(self.Ctrl().CameraObj()->Object().LocalPosition().y > 1.2f);
    game.Picture("previews_changed");
    rider.TakeOff(21001);
    // Nothing runs between the take-off and this check: the field of view must follow in the same
    // call.
    CHECK(rider.Ctrl().CameraObj()->m_fieldOfView == 15);
    Destroy(&couple.Object());
    game.Frames(1);
    // The couple takes both of its players along, which leaves 4 - 2 = 2.
    CHECK(Previews().PlayerCount() == 2);
}

TEST_CASE("a view goes to the face for make-up and back for clothes, and sets a winged avatar down")
{
    PreviewRig game;
    PreviewHolder& holder = game.AddHolder();
    holder.Show(PreviewRig::Look::Dummy(Sex_Type::Girl, {21001}));
    game.UntilPreviews();
    CHECK(holder.Avatar()->IsFly());
    SetDown(holder);
    CHECK_FALSE(holder.Avatar()->IsFly());
    CHECK(holder.Ctrl().CameraObj()->m_fieldOfView == 15);

    // Dresses the same holder again and gives the z of its camera once that has settled. A smaller
    // z is a closer view.
    const auto distanceFor = [&](const std::vector<u32>& items) {
        ViewWorn(holder, PreviewRig::Look::Items(items));
        game.Wait(0.2);
        return holder.Ctrl().CameraObj()->Object().LocalPosition().z;
    };
    const float whole = distanceFor({52001});
    CHECK(distanceFor({23003, 23021}) < whole - 3);
    // One garment among the make-up is enough to show the whole body again. The exact comparison
    // holds because the camera must end on the same place, not just near it.
    CHECK(distanceFor({23003, 52001}) == whole);
}

TEST_CASE("an avatar without wings does not hover, whatever it has tried on")
{
    constexpr u32 kWings = 21001, kCoat = 52003;
    PreviewRig game;
    PreviewHolder& holder = game.AddHolder();
    holder.Show(PreviewRig::Look::Dummy(Sex_Type::Girl, {kWings}));
    game.UntilPreviews();
    // Writes into the shared table row, so each reader of this item sees the change. It comes
    // before the coat is tried on, so that the avatar meets the new value when it dresses.
    const_cast<Item_t_equip&>(*Config_t_equip::Singleton().GetConfig(kCoat)).f_StandbyAction = 1;
    holder.TryOn(kCoat);
    game.UntilPreviews();
    CHECK(holder.Avatar()->IsFly());
    // The coat with the standby action stays on. If that action alone could keep her in the air,
    // the last check would fail.
    holder.TakeOff(kWings);
    game.UntilPreviews();
    CHECK_FALSE(holder.Avatar()->IsFly());
}

TEST_CASE("an avatar that comes too late is destroyed, and no two previews share a place")
{
    PreviewRig game;
    PreviewHolder &first = game.AddHolder(), &second = game.AddHolder(), &closed = game.AddHolder();
    first.Show(PreviewRig::Look::Dummy(Sex_Type::Girl));
    second.Show(PreviewRig::Look::Dummy(Sex_Type::Girl));
    // Replaces a request that is still loading. The girl may arrive first or last, but the boy
    // must be the one that stays.
    second.Show(PreviewRig::Look::Dummy(Sex_Type::Boy));
    closed.ShowSelf();
    // Closes the holder while its avatar is on the way, so the avatar has no owner left when it
    // comes.
    Destroy(&closed.Object());
    game.UntilPreviews();
    // Four avatars were asked for. The replaced girl and the one of the closed holder must not be
    // counted.
    CHECK(Previews().PlayerCount() == 2);
    CHECK_FALSE(second.Avatar()->IsGirl());
    // Loads again while the second preview stands, so the new avatar must be given a place that is
    // not taken.
    first.Show(PreviewRig::Look::Dummy(Sex_Type::Boy));
    game.UntilPreviews();
    CHECK(first.Preview()->parent->LocalPosition() != second.Preview()->parent->LocalPosition());

    bool isReady = false;
    first.Show(PreviewRig::Look::Of(9999, std::vector<u32>()), first.GetLife()([&] { isReady = true; }));
    game.Wait(1);
    // A model that does not exist ends the request quietly: the callback is not run, no preview is
    // left and the holder is free again. The wait mask must go too, or it would stay over the
    // game.
    CHECK((!isReady && !first.Preview() && !first.IsBusy()));
    CHECK_FALSE(game.Sees(game.kWaitMask));
}

TEST_CASE("the finger turns a preview and moves its camera within a box")
{
    PreviewRig game;
    PreviewHolder& holder = game.AddHolder();
    holder.ShowSelf();
    game.UntilPreviews();
    // The cast to a reference throws if the holder made another kind of control, so the test stops
    // here and does not go on with a wrong type.
    auto& ctrl = dynamic_cast<UICharacterTextureCtrl&>(holder.Ctrl());
    NewPlayer::UIPlayer& preview = *holder.Preview();
    CHECK(IsAt(ctrl.CameraObj()->Object(), {0, 1, 9.15f}));
    ctrl.OnDrag({10, 2});
    ctrl.OnDrag({1, 30});
    ctrl.OnScroll(0.1f);
    // The first drag is mostly sideways, and its 10 units turn the avatar to -5 degrees. The
    // second is mostly upright, so its 1 unit sideways must not count, or the angle would be -5.5.
    CHECK(preview.allRoot->Forward().x == doctest::Approx(std::sin(glm::radians(-5.0f))));
    // The sideways weight is still 0.5, since a sideways drag turns the avatar and leaves the
    // camera where it is.
    CHECK(glm::distance(ctrl.Weight(), Vec3(0.5f, 0.45f, 0.45f)) < 1e-5f);
    // Weights of 2 and -1 lie beyond the box, so the camera stops at its edges, x 0.6 and y -0.15.
    ctrl.ForceReset({2, -1, 0.5f});
    CHECK(IsAt(ctrl.CameraObj()->Object(), {0.6f, -0.15f, 8.5f}));

    // Asking again gives the same camera but counts as a second use. It therefore takes two calls
    // of DestroyRoleCamera to remove it: the first leaves it in place.
    CHECK(&preview.CreateRoleCamera(true) == ctrl.CameraObj());
    preview.DestroyRoleCamera();
    CHECK(ctrl.CameraObj());
    preview.DestroyRoleCamera();
    CHECK_FALSE(ctrl.CameraObj());
}

TEST_CASE("a background picture fills the preview behind the avatar until it is removed")
{
    PreviewRig game;
    PreviewHolder& holder = game.AddHolder(0, 64);
    holder.ShowSelf();
    game.UntilPreviews();
    // Renders at once and copies the four bytes of the first pixel, which lies in a corner that
    // the avatar does not cover. The copy keeps the result apart from later renders into the same
    // target.
    const auto corner = [&] {
        holder.Ctrl().CameraObj()->Render();
        const Bytes& pixels = holder.Ctrl().CameraObj()->Target()->Pixels();
        return Bytes(pixels.begin(), pixels.begin() + 4);
    };
    game.Picture("preview_background"); // The first picture starts the renderer.
    const Bytes green{0, 255, 0, 255};
    // A single pixel is enough as a picture: if the corner turns green, it was stretched over the
    // view.
    holder.Ctrl().AddPostEffect_CameraBg(MakeShared<Texture>(1, 1, green));
    CHECK(corner() == green);
    holder.Ctrl().AddPostEffect_CameraBg(nullptr);
    // Without a picture the corner goes back to four zero bytes, which is fully transparent.
    CHECK(corner() == Bytes(4, 0));
}

TEST_CASE("a spirit becomes the mount after a second, and the change ends with its preview")
{
    constexpr int kMount = 2;
    PreviewRig game;
    PreviewHolder& holder = game.AddHolder();
    holder.ShowSelf();
    game.UntilPreviews();
    holder.Avatar()->LoadSpirit(103);
    game.Wait(1);
    // Held here so that its object can still be checked while the mount stands in for it.
    const Shared<Dance::CharacterSpirit> spirit = holder.Avatar()->CurrSpirit;
    REQUIRE(spirit);
    // Goes through the change in both directions. At 0.8 seconds the old state must still hold,
    // and at 1.8 the new one. While she rides, the spirit's own object is hidden, and it is shown
    // again when she gets down.
    for (const bool isUse : {true, false}) {
        holder.GetLife().Run(holder.Preview()->AsyncUseSpiritSkill(kMount, isUse));
        game.Wait(0.8);
        CHECK(holder.Avatar()->IsRideVehicle() != isUse);
        game.Wait(1);
        CHECK(holder.Avatar()->IsRideVehicle() == isUse);
        CHECK(spirit->gameObject->ActiveSelf() != isUse);
    }
    const TaskHandle change = holder.GetLife().Run(holder.Preview()->AsyncUseSpiritSkill(kMount, true));
    // The holder lives on after this, so the running change must end because its preview is gone,
    // not because its owner is.
    holder.Clear();
    game.Frames(2);
    CHECK_FALSE(change.IsRunning());
}

TEST_CASE("the clothes that a spirit lends her are seen, and do not hide her own where she tries something on")
{
    constexpr u32 kBunny = 303; // It lends all skills.
    PreviewRig game;
    LeadSpirit(game, kBunny);
    ClientData::ClientSpirit::Singleton().SendMsgUseSpiritSkill(true, eSpiritSkillType::Zoarium);
    game.Wait(1);
    // The last garment of the spirit stands for the whole set in the checks below.
    const u32 lent = Config_t_spirit::Singleton().GetConfig(kBunny)->ClothArrayF().back();
    const auto wearsLent = [lent](const NewPlayer::Player& avatar) {
        return avatar.IsPuton(ClientItemData::CreateItem(lent)->GetClothPos(), lent);
    };
    CHECK(wearsLent(game.Stand(PreviewRig::Look::SelfAsSeen())));
    CHECK(wearsLent(game.Stand(WithoutMount(PreviewRig::Look::SelfAsSeen()))));
    // The plain look of the player leaves out what the spirit lends, so her own clothes stay
    // visible for trying on. The spirit still stands beside her.
    const NewPlayer::Player& model = game.Stand(PreviewRig::Look::Self());
    CHECK_FALSE(wearsLent(model));
    CHECK(model.CurrSpirit->gameObject->ActiveSelf());

    ClientData::ClientSpirit::Singleton().SendMsgUseSpiritSkill(true, eSpiritSkillType::SpiritMount);
    game.Wait(1);
    CHECK(game.Stand(PreviewRig::Look::SelfAsSeen()).IsRideVehicle());
    // Taking the mount out of the look must bring the spirit back as a figure, or it would be seen
    // neither as mount nor as companion.
    const NewPlayer::Player& onFoot = game.Stand(WithoutMount(PreviewRig::Look::SelfAsSeen()));
    CHECK_FALSE(onFoot.IsRideVehicle());
    CHECK(onFoot.CurrSpirit->gameObject->ActiveSelf());
}

TEST_CASE("on a 3D ground the finger moves the avatar instead of the camera")
{
    PreviewRig game;
    PreviewHolder& holder = game.AddHolder();
    ModelCtrl& ctrl = holder.Object().Add<ModelCtrl>();
    // Set before the avatar is asked for, so that the preview is built for the ground from the
    // start.
    ctrl.is3DGround = true;
    holder.ShowSelf();
    game.UntilPreviews();
    const SceneObject& root = *holder.Preview()->allRoot;
    // The camera has no texture of its own to draw into here, unlike in the flat previews.
    CHECK_FALSE(ctrl.CameraObj()->Target());
    CHECK(IsAt(root, {-1.5f, 1, 0}));
    ctrl.OnScroll(0.1f);
    CHECK(root.LocalScale().y == doctest::Approx(1.6f));
    // Far more than the range allows, so the avatar stops at height 5. Its x does not change.
    ctrl.OnDrag({0, 5000});
    CHECK(IsAt(root, {-1.5f, 5, 0}));
}

TEST_CASE("the character renderer keeps an avatar of each sex, and the helper shows and hides the player")
{
    PreviewRig game;
    SceneObject& widget = game.AddHolder().Object();
    auto& renderer = widget.Add<Modules::UI::UI_CharacterRenderer>();
    const auto show = [&](u32 sex) {
        renderer.Show(sex, {});
        // The avatar may still be loading after Show, so the control's target is read when the
        // renderer has one.
        game.Until("the avatar", [&] { return renderer.TargetUIPLayer() != nullptr; });
        return widget.Get<UICharacterTextureCtrl>()->TargetPlayer();
    };
    const NewPlayer::UIPlayer* boy = show(0);
    CHECK(show(1)->model->IsGirl());
    // The same pointer as before: the boy was kept while the girl was shown, and was not loaded
    // anew.
    CHECK(show(0) == boy);
    // The message is compared letter by letter, spelling included.
    CHECK_THROWS_WITH(renderer.Show(2, {}), "Cann't find model id to sex: Both");
    Destroy(&widget);
    game.Frames(1);
    CHECK(Previews().PlayerCount() == 0);

    NewPlayer::UIPlayerCtrl& ctrl = game.AddHolder().Ctrl();
    GameHelper::ShowSelfCharacter(ctrl);
    game.Until("the player", [&] { return ctrl.CameraObj() != nullptr; });
    GameHelper::HideSelfCharacter(ctrl);
    // No frame is run in between, so hiding must remove the player within the call.
    CHECK(Previews().PlayerCount() == 0);

    bool isFinished = false;
    // Gives the player a model index that cannot be loaded. The callback must then stay silent,
    // and the wait mask must not be left behind.
    ClientPlayer::Singleton().m_RoleInfo->m_nModelIndex = 99;
    GameHelper::ShowSelfCharacter(ctrl, ctrl.GetLife()([&] { isFinished = true; }));
    game.Wait(1);
    CHECK_FALSE(isFinished);
    CHECK_FALSE(game.Sees(game.kWaitMask));
}

TEST_CASE("a second plain model replaces the first, and the preview goes with its control")
{
    PreviewRig game;
    auto& ctrl = game.AddHolder().Object().Add<UIModelTextureCtrl>();
    const auto load = [&](const std::string& name) {
        // An empty optional means no answer yet, while a null pointer inside it is the answer for
        // a model that could not be loaded.
        std::optional<NewPlayer::UIModel*> answer;
        AppInterface::GetGUIModule().ShowUIModel(name, ctrl.GetLife()([&](NewPlayer::UIModel* model) { answer = model; }));
        game.Until("the model", [&] { return answer.has_value(); });
        return *answer;
    };
    CHECK(load("nothing") == nullptr);
    // A Ref does not keep the model alive but turns empty when it is destroyed, which the last
    // check relies on.
    const Ref<NewPlayer::UIModel> model = load("npc_yufu");
    REQUIRE(model);
    CHECK(load("npc_yufu") == model.Get());
    // The second load reuses the same UIModel and swaps what hangs below it. Two children would
    // mean that the old model was left there.
    CHECK(model->ModelTrans()->ChildCount() == 1);
    ctrl.SetTargetModel(model.Get());
    CHECK(IsAt(ctrl.CameraObj()->Object(), {0, 0, -10}));
    // Even a scroll of zero brings the camera from its first place into its range, at the far end.
    // A scroll of -60 takes it to the near end.
    ctrl.OnScroll(0);
    CHECK(IsAt(ctrl.CameraObj()->Object(), ctrl.m_Far));
    ctrl.OnScroll(-60);
    CHECK(IsAt(ctrl.CameraObj()->Object(), ctrl.m_Near));
    Destroy(&ctrl.Object());
    game.Frames(1);
    CHECK_FALSE(model);
}
