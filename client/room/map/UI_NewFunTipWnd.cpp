/*
 * Plays the announcement of one newly opened function as a timed sequence. OnReadShow starts
 * AsyncShowInfo, which takes a row from NewFunManager's list, has CopyBuilding put a model or an
 * icon in the middle, shrinks it, and flies an effect to the spot that PlaceOf works out. The four
 * effects go through the single slot m_effect, and LoadEffect holds the sequence until each has
 * reported back. The title's side pieces run beside this, started by the end of the background's
 * tween.
 */
#include "client/room/map/UI_NewFunTipWnd.h"

#include "client/assets/AssetHelp.h"
#include "client/config/player/LevelTables.h"
#include "client/core/app/AppInterface.h"
#include "client/room/map/WorldMapController.h"
#include "client/room/map/WorldMapView.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/widgets/effects/UIRenderQueueSorter.h"
#include "client/ui/windows/GUIModule.h"
#include "client/unlock/NewFunManager.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"

namespace {

/// How the copy of a building is shown. The building's type is one less than the table's number.
struct ExhibitLook {
    // This is matched against f_BuildingType as the table holds it, before one is taken off. A row
    // with 4 therefore describes the map's building type 3.
    u32 m_buildingType;
    float m_scale;
    std::string_view m_bare = {}; // The children of this object are switched off.
    float m_height = 10;
};
constexpr ExhibitLook kExhibitLooks[] = {{2, 7}, {4, 6, "Tween/jingjichang"}, {5, 6, "Tween/shangcheng"},
    {6, 6, "Tween/paihangbang"}, {7, 5, "Tween/xuyuanchi"}, {9, 5.6f, {}, 30}, {10, 7}, {13, 7}};
constexpr ExhibitLook kPlainExhibit{0, 11};
constexpr float kNamedObjectScale = 2, kExhibitTilt = 20;
// Both the shrinking and the flight use these steps, so each is meant to take about 50 * 0.01 =
// 0.5 seconds.
constexpr int kAnimationSteps = 50;
constexpr float kAnimationStepSeconds = 0.01f;

WorldMapView* ShownMap() { return AppInterface::GetGUIModule().WorldMapCtrl().View(); }

} // namespace

namespace Modules::UI {

WINDOW(UI_NewFunTipWnd, ui_new_fun_tip)

void UI_NewFunTipWnd::InitWndOnAwake()
{
    // The title pieces stay hidden until the background has finished growing, when the tween's
    // callback shows them and starts the two flags.
    SetTitleFlagStatus(false);
    bgTs->m_onFinished.Set({this, &UI_NewFunTipWnd::PlayTitleFlagAnimation});
}

void UI_NewFunTipWnd::OnReadShow() { m_shown.Run(AsyncShowInfo()); }

void UI_NewFunTipWnd::SetTitleFlagStatus(bool isShown)
{
    for (SceneObject* part : {&*sprTitle, &lTitleFlagAni->Object(), &rTitleFlagAni->Object()})
        part->SetActive(isShown);
}

void UI_NewFunTipWnd::PlayTitleFlagAnimation()
{
    SetTitleFlagStatus(true);
    lTitleFlagAni->PlayForward();
    rTitleFlagAni->PlayForward();
}

// Whatever is missing is left out, because only the end of this task gives the screen back to the player.
Task<> UI_NewFunTipWnd::AsyncShowInfo()
{
    std::vector<Row<Item_t_levellock>>& functions = NewFunManager::Singleton().configList;
    if (functions.empty()) {
        co_await NextFrame();
        Close();
        co_return;
    }
    // The row is copied and taken off the list before the sequence first waits, so the next
    // showing of the window announces the next function.
    const Row<Item_t_levellock> function = functions.front();
    functions.erase(functions.begin());
    const Vec3 middle(0), ground(0, -160, 0);

    bgTs->PlayForward();
    titleLabel->SetText(function->f_FuncName());
    co_await LoadEffect("uifx_gnkq_001", ground);
    const Exhibit exhibit = CopyBuilding(*function);
    co_await Seconds(1.5f);

    co_await LoadEffect("uifx_gnkq_002", middle);
    bgTs->Object().SetActive(false);
    // The scale falls from its full value to a fiftieth of it: 7 goes down to 0.14 at step 49, and
    // the object is then switched off. The copy is tested at each step because it may vanish
    // during the waits.
    for (int step = 0; step < kAnimationSteps && exhibit.m_copy; ++step) {
        exhibit.m_copy->SetLocalScale(Vec3(exhibit.m_scale * (1 - static_cast<float>(step) / kAnimationSteps)));
        co_await Seconds(kAnimationStepSeconds);
    }
    if (exhibit.m_copy)
        exhibit.m_copy->SetActive(false);
    titleLabel->Object().SetActive(false);
    objBG->SetActive(false);
    SetTitleFlagStatus(false);

    co_await LoadEffect("uifx_gnkq_003", middle);
    // The place is worked out only now, after the copy has shrunk, because CopyBuilding may have
    // set the map scrolling and the original moves with it. An icon has no original, so its light
    // stays in the middle.
    const Vec3 target = exhibit.m_original ? PlaceOf(*function, *exhibit.m_original) : middle;
    // Step 25 puts the effect halfway to the target and step 49 at 98 percent; the last effect
    // then appears on the target itself. The flight ends at once when the slot shows nothing.
    for (int step = 1; step < kAnimationSteps && m_effect.Shown(); ++step) {
        m_effect.Shown()->SetLocalPosition(target * (static_cast<float>(step) / kAnimationSteps));
        co_await Seconds(kAnimationStepSeconds);
    }
    co_await LoadEffect("uifx_gnkq_004", target);
    co_await Seconds(0.9f);
    Close();
}

// Type 0 means an object found in the scene by name, and other types mean a building on the map.
// If neither yields an original, the icon cell is returned as the copy with scale 1, so the caller
// can shrink it in the same way.
UI_NewFunTipWnd::Exhibit UI_NewFunTipWnd::CopyBuilding(const Item_t_levellock& function)
{
    const auto found = std::ranges::find(kExhibitLooks, function.f_BuildingType, &ExhibitLook::m_buildingType);
    const ExhibitLook& look = found == std::end(kExhibitLooks) ? kPlainExhibit : *found;
    Exhibit exhibit;
    Vec3 position(0, look.m_height, -6);
    exhibit.m_scale = look.m_scale;
    if (function.f_BuildingType == 0) {
        exhibit.m_original = function.f_BuildingName.empty() ? nullptr : Single<Scene>().Find(function.f_BuildingName);
        exhibit.m_scale = kNamedObjectScale;
        position = {12, 0, 0};
    } else if (WorldMapView* map = ShownMap()) {
        const auto type = static_cast<WorldMapView::BuildingType>(function.f_BuildingType - 1);
        map->MoveBuildingToCenter(type);
        if (const WorldMapView::Building* building = map->GetBuilding(type))
            exhibit.m_original = building->Obj;
    }
    if (!exhibit.m_original) {
        // InitInfo comes first because it clears the alphas and sets the callback on which the
        // fade depends.
        m_iconCell->InitInfo(function);
        m_iconCell->PlayAnimation();
        return {nullptr, &m_iconCell->Object(), 1};
    }

    SceneObject& copy = Instantiate(*exhibit.m_original, &*itemGridCenter);
    copy.SetLocalPosition(position);
    copy.SetLocalScale(Vec3(exhibit.m_scale));
    copy.SetLocalAngles({-kExhibitTilt, 0, 0});
    copy.SetLayerOfTree(Object().Layer());
    copy.Add<UISelfParticalEffectAutoSort>();
    // Only the copy is stripped, so the building on the map keeps its parts. A path that isn't
    // found leaves the copy whole.
    if (const SceneObject* bare = look.m_bare.empty() ? nullptr : copy.Child(look.m_bare))
        for (SceneObject* child : bare->Children())
            child->SetActive(false);
    exhibit.m_copy = &copy;
    return exhibit;
}

// A building on the map is seen through the map's own camera, so its position goes through the
// screen to the widgets. A named object is converted straight into the window's space. The zero
// depth keeps the flight flat.
Vec3 UI_NewFunTipWnd::PlaceOf(const Item_t_levellock& function, const SceneObject& original) const
{
    const WorldMapView* map = function.f_BuildingType == 0 ? nullptr : ShownMap();
    const Vec3 place = map ? GameHelper::TransformScreenPosToWidgetPos(map->GetCamera().WorldToScreen(original.Position()))
                           : Object().ToLocal(original.Position());
    return {place.x, place.y, 0};
}

Task<> UI_NewFunTipWnd::LoadEffect(std::string name, Vec3 position)
{
    // The callback writes to a local of this task, so it is bound to a lifetime that ends with the
    // task.
    Lifetime loading;
    bool hasEnded = false;
    m_effect.Show(EffectAssetHelp::Subfolder_UI_Kaiqi, name, Object(),
        {.m_position = position, .m_onShown = loading([&] { hasEnded = true; })});
    co_await Until([&] { return hasEnded; });
}

} // namespace Modules::UI
