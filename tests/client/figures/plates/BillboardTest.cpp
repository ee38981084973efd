/*
 * Checks the plates and bubbles that float over figures: how they are lent out and given back,
 * where they stand, how they make way for each other, and what hides them. PlateGame supplies a
 * target and a camera, and the manager lends plates that follow such a target. Places and fading
 * are worked out as frames pass, so a test that moves something runs frames before it looks. Those
 * that need the final look call WaitForTemplates first.
 */
#include <doctest/doctest.h>

#include "client/core/app/AppInterface.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/figures/plates/UI_Billboard_ModelName.h"
#include "client/figures/plates/UI_Billboard_PlatformTop.h"
#include "client/figures/plates/UI_Billboard_SpiritBubble.h"
#include "client/figures/plates/UI_Billboard_SpiritTopUI.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/plates/PlateSpacing.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "tests/client/ui/DemoInterface.h"
#include "tests/engine/assets/Content.h"

using namespace Modules::UI;

namespace {

// An interface with one figure and one camera. The camera stays at the origin and looks along z,
// which the distances in the tests rely on.
struct PlateGame : DemoInterface {
    SceneObject& m_npc = SceneObject::Create("npc");
    Camera& m_camera = SceneObject::Create("camera").Add<Camera>();

    static BillboardUIManager& Manager() { return AppInterface::GetGUIModule().BillboardUI(); }
    void WaitForTemplates()
    {
        Manager();
        Frames(2);
        const auto haveCome = [] {
            const BillboardUIManager& plates = Manager();
            return plates.PrefabWeddingTop() && plates.PrefabSpiritBubble() && plates.PrefabSpiritTop() &&
                   plates.PrefabCharacterTop() && plates.PrefabBabyTop() && plates.PrefabModelTop();
        };
        REQUIRE(Until(haveCome));
        Frames(2);
    }
    UI_Billboard_ModelName& Plate(const std::string& name)
    {
        // The 0.5 lifts the plate above its target. A target at a height of -0.5 therefore has its
        // plate level with the camera.
        UI_Billboard_ModelName& plate = Manager().GetModelTopUI(&m_npc, &m_camera, 0.5f);
        plate.Show(name, "");
        return plate;
    }
    static UILabel& Label(UI_Billboard_ModelName& plate) { return *plate.Object().FindBelow("lbl_Name")->Get<UILabel>(); }
    static SceneObject& Root() { return *Quovella::QVUIRoot::Singleton().Billboard()->Child("Root"); }
};

} // namespace

TEST_CASE("plates given back come out again in their order, with their next user")
{
    PlateGame game;
    game.WaitForTemplates();
    std::vector<Ref<UI_Billboard_ModelName>> plates;
    for (const char* name : {"one", "two", "three"})
        plates.emplace_back(&game.Plate(name));
    for (const Ref<UI_Billboard_ModelName>& plate : plates)
        game.Manager().RecycleModelUI(plate);
    game.Manager().RecycleModelUI(plates[0]); // once more: it serves one user all the same
    CHECK_FALSE(plates[0]->Object().ActiveSelf());
    // Each plate drawn here stays in use, so the loop empties the store from its oldest entry on.
    for (const Ref<UI_Billboard_ModelName>& plate : plates)
        CHECK(&game.Plate("next") == plate.Get());
    // Had the second return been counted, the first plate would come out again here, with two
    // users at once.
    CHECK(&game.Plate("new") != plates[0].Get());
}

TEST_CASE("a plate floats over its target, smaller when that is far, and out of sight when it is behind the camera")
{
    PlateGame game;
    game.WaitForTemplates();
    UI_Billboard_ModelName& plate = game.Plate("Ann");
    const SceneObject& object = plate.Object();
    // Up to a distance of 6.5 a plate has its full size, and from 40 on half of it. The distance
    // is taken to the target itself: for {0, -0.5, 20} it is 20.006, which gives about 0.8. In the
    // last case the plate is 20 above the camera's axis at a depth of 60. With half the
    // interface's height at 360 and 0.57735 as the tangent of half the field of view, it stands at
    // about 208.
    const struct {
        Vec3 m_target;
        Vec2 m_place; // in the interface
        float m_scale;
    } cases[] = {
        {{0, -0.5f, 5}, {0, 0}, 1},
        {{0, -0.5f, 20}, {0, 0}, 1 - 0.5f * (20.006f - 6.5f) / 33.5f},
        {{0, 19.5f, 60}, {0, 360 * 20 / (60 * 0.57735f)}, 0.5f},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_target.z);
        game.m_npc.SetPosition(one.m_target);
        game.Frames(1);
        const Vec3 place = Quovella::QVUIRoot::Singleton().Object().ToLocal(object.Position());
        CHECK(place.x == doctest::Approx(one.m_place.x).epsilon(0.01));
        CHECK(place.y == doctest::Approx(one.m_place.y).epsilon(0.01));
        CHECK(object.LocalScale().x == doctest::Approx(one.m_scale).epsilon(0.001));
    }
    game.m_npc.SetPosition({0, 0, -5});
    game.Frames(1);
    // Behind the camera the plate is not switched off but parked far to the side.
    CHECK(object.LocalPosition() == Vec3(3000, 0, 0));
}

TEST_CASE("where figures meet, the nearest keeps its place, and the others' names stay readable or make way")
{
    PlateGame game;
    game.WaitForTemplates();
    // Plates move and fade over several frames, so the checks wait until they have come to rest.
    const auto settle = [&game] { game.Frames(60); };
    const auto boundsOf = [](const UI_Billboard& plate) {
        return BoundsOf(*plate.Object().FindBelow("lbl_Name"), PlateGame::Root());
    };
    const auto alphaOf = [](const UI_Billboard& plate) { return plate.Object().Get<UIWidget>()->m_color.a; };
    SceneObject &other = SceneObject::Create("other"), &pet = SceneObject::Create("pet");
    game.m_npc.SetPosition({0, 0, 6});
    other.SetPosition({0.1f, 0, 8});
    pet.SetPosition({0, 0.44f, 6.5f}); // Its name would lie over the first one.
    UI_Billboard_ModelName& near = game.Plate("Annabella of the Harbour");
    UI_Billboard_ModelName& far = game.Manager().GetModelTopUI(&other, &game.m_camera, 0.5f);
    far.Show("Ben", "");
    UI_Billboard_SpiritTopUI& companion = game.Manager().GetSpiritTopUI(&pet, &game.m_camera);
    companion.Show("Twinkle", {}, false);
    settle();
    // Ben stands behind Annabella, and his name has moved up until it clears hers.
    CHECK(boundsOf(near).m_max.y < boundsOf(far).m_min.y);
    CHECK(alphaOf(far) == 1);
    // The pet's name gives way altogether, although the pet is nearer than Ben.
    CHECK(alphaOf(companion) == 0);

    pet.SetPosition({4, 0, 9});
    // Ben now stands apart from the others and fades for his distance alone.
    other.SetPosition({-2, 0, PlateSpacing::kHiddenFrom + 1});
    settle();
    CHECK(alphaOf(companion) == 1);
    CHECK(alphaOf(far) == 0);

    other.SetPosition({-2, 0, 8});
    SceneObject& panel = SceneObject::Create("panel", &PlateGame::Root());
    panel.SetLocalPosition(far.Object().LocalPosition());
    // The panel is larger than the screen, so there is no free place for the name to move to, and
    // it fades instead.
    panel.Add<UIWidget>().SetSize(4000, 4000);
    PlateSpacing::KeepClear(panel);
    settle();
    CHECK(alphaOf(far) == 0);
    // An inactive panel takes no room, even though it is still registered.
    panel.SetActive(false);
    settle();
    CHECK(alphaOf(far) == 1);

    const float place = far.Object().LocalPosition().x;
    panel.SetActive(true);
    // With a width of 200 and its centre at place + 110, the panel begins at place + 10. That is
    // where the name has to end.
    panel.Need<UIWidget>().SetSize(200, 4000);
    panel.SetLocalPosition({place + 110, 0, 0}); // It covers the end of the name, which moves aside.
    settle();
    CHECK(alphaOf(far) == 1);
    CHECK(boundsOf(far).m_max.x < place + 10);
}

TEST_CASE("a plate gives up its details before its name")
{
    PlateGame game;
    game.WaitForTemplates();
    std::vector<UI_Billboard_CharacterTop*> crowd;
    for (int i = 0; i < 5; ++i) { // They stand behind each other.
        SceneObject& figure = SceneObject::Create("figure");
        // The figures are only 0.01 apart, so their plates would lie almost exactly on top of each
        // other.
        figure.SetPosition({0, 0, 6 + 0.01f * i});
        crowd.push_back(&game.Manager().GetCharacterTopUI(&figure, &game.m_camera));
        // i / 4u is 0 for the first four and 1 for the last, so only the rearmost has a dance
        // group to show.
        crowd.back()->Show(
            {.roleID = 10u + i, .name = "Luna", .danceGroupID = i / 4u, .danceGroupName = i == 4 ? "Night Owls" : ""});
    }
    game.Frames(60);
    for (const UI_Billboard_CharacterTop* plate : crowd)
        CHECK(plate->Object().Get<UIWidget>()->m_color.a == 1);
    // The rearmost plate has folded its group's name away to make room, and so keeps its own name
    // visible.
    CHECK(crowd.back()->Object().FindBelow("lbl_DanceName")->LocalScale() == Vec3(0));
}

TEST_CASE("a plate asked for before its template has come works, and gets its look later")
{
    PlateGame game;
    // WaitForTemplates has not been called yet, so this plate starts with a makeshift look,
    // without the outline.
    UI_Billboard_ModelName& plate = game.Plate("Early");
    UILabel& label = game.Label(plate);
    CHECK(plate.Object().ActiveSelf());
    CHECK(label.m_effect == TextEffect::None);
    Owner owner;
    int changes = 0;
    label.m_onChange.Add(owner.GetLife()([&] { ++changes; }));
    game.WaitForTemplates();
    CHECK(&game.Label(plate) == &label); // who holds the widget still has it
    CHECK(label.Text() == "Early");
    CHECK(label.m_effect == TextEffect::Outline);
    CHECK(plate.Object().IsActive());
    // The look has been taken over into the existing plate, with no second copy beside the first.
    CHECK(plate.Object().ChildCount() == 1);
    // A plate that began early goes through the store like the others.
    game.Manager().RecycleModelUI(&plate);
    CHECK(&game.Plate("next") == &plate);
}

TEST_CASE("the player's setting hides the plates but not the podiums' labels; a screen hides them all")
{
    PlateGame game;
    // The podium's label gets a bare template here, which is enough to see whether it is active.
    UIManager::SingleUIMgr().PrefabBillboardRankPlatformTop = Template::Parse(R"({"name": "podium"})");
    ClientSetting::Singleton().SetTopUIOnoff(false);
    BillboardUIManager& manager = game.Manager();
    const Ref<UI_Billboard_PlatformTop> label(manager.GetPlatformTop(&game.m_npc, &game.m_camera));
    label->Object().SetActive(true);
    UI_Billboard_ModelName& plate = game.Plate("Ann");
    // IsActive also takes the parents into account, so this sees a plate that is hidden by the
    // root above it.
    const auto seen = [&] { return std::pair(plate.Object().IsActive(), label->Object().IsActive()); };
    CHECK(seen() == std::pair(false, true));
    manager.SetParentRootActive(false);
    CHECK(seen() == std::pair(false, false));
    manager.SetParentRootActive(true);
    // Showing the root again does not overrule the setting: only the label comes back.
    CHECK(seen() == std::pair(false, true));
    manager.SetParentRootActive(false);
    // Switching the setting on brings the plates back even now, while the label stays hidden with
    // the screen.
    ClientSetting::Singleton().SetTopUIOnoff(true);
    CHECK(seen() == std::pair(true, false));
    manager.RecyclePlatformTopUI(label);
    // The podium's label is not kept for a next user. Giving it back destroys it, and the
    // reference reads as empty.
    CHECK_FALSE(label);
}

TEST_CASE("plates put away for a window come back after it, but not those given back or destroyed meanwhile")
{
    PlateGame game;
    game.WaitForTemplates();
    const Ref<UI_Billboard_ModelName> stays(&game.Plate("stays")), leaves(&game.Plate("leaves")), dies(&game.Plate("dies"));
    Quovella::QVUIRoot& root = Quovella::QVUIRoot::Singleton();
    root.SetIsBillboardShow(false);
    // The second call finds the plates already hidden. It must not forget which ones the first
    // call put away, or none would return.
    root.SetIsBillboardShow(false);
    CHECK_FALSE(stays->Object().IsActive());
    game.Manager().RecycleModelUI(leaves);
    // The plate dies while it is put away, so showing the rest again has to step over it.
    Destroy(&dies->Object());
    root.SetIsBillboardShow(true);
    CHECK(stays->Object().IsActive());
    CHECK_FALSE(leaves->Object().IsActive());
}

TEST_CASE("cleaning all windows takes the plates along; giving an old one back puts it into nobody's hands again")
{
    PlateGame game;
    game.WaitForTemplates();
    const Ref<UI_Billboard_ModelName> old(&game.Plate("Ann"));
    UIManager::CleanAllWnd();
    CHECK_FALSE(old);
    // The reference is empty by now. If it went into the store, the next request would be served
    // with nothing.
    game.Manager().RecycleModelUI(old);
    CHECK(game.Plate("next").Object().IsActive());
    // Some frames pass before the second request, so that anything destroyed late with the windows
    // would show.
    game.Frames(2);
    CHECK(game.Plate("another").Object().IsActive());
}

namespace {

/// In place of the bubble, by a template of its own.
struct CountingBubble : UI_Billboard_SpiritBubble {
    int m_shown = 0;
    // The base class's Awake is left out, as the template below has nothing but this component.
    void Awake() override {}
    void Show() override { ++m_shown; }
};
// Registers the component by name, so that the "kind" in the template can create it.
COMPONENT(CountingBubble)

} // namespace

TEST_CASE("the spirit's bubble shows its icon once, and moves to another spirit without loading it anew")
{
    PlateGame game;
    Content content(game.Folder() + "/bubble");
    // The name is the one under which the manager looks for the bubble, so this template takes its
    // place. It has to be loaded before WaitForTemplates, which waits for the manager to have it.
    content.Add("ui_billboard@ui_spirit_skill_reward", AssetKind::Template, "bubble.json",
        R"({"name": "bubble", "active": false, "components": [{"kind": "CountingBubble"}]})");
    content.Load();
    game.WaitForTemplates();
    SceneObject& other = SceneObject::Create("other");
    BillboardUIManager& manager = game.Manager();
    manager.ShowSpiritBubble(&game.m_npc, &game.m_camera);
    CountingBubble* bubble = game.Root().GetBelow<CountingBubble>();
    REQUIRE(bubble);
    CHECK(bubble->FollowPos().offsetPos == Vec3(0, 0.4f, 0));
    // The bubble is still out, so only its target changes and Show is not called again.
    manager.ShowSpiritBubble(&other, &game.m_camera);
    CHECK(bubble->FollowPos().targetTrans == &other);
    CHECK(bubble->m_shown == 1);
    manager.HideSpiritBubble();
    CHECK_FALSE(bubble->Object().ActiveSelf());
    manager.ShowSpiritBubble(&game.m_npc, &game.m_camera);
    // After hiding, the bubble counts as new and is shown once more, by the same object.
    CHECK(bubble->m_shown == 2);
}
