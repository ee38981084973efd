/*
 * Keeps a row of name plates lined up with the buildings of the 3D map. One number serves as the
 * index into m_names, the index into kPlates and the building type, so the three orders must
 * agree. WorldMapInput turns touches into calls on the controller and the view, while the view
 * calls Reset to move the plates as the city scrolls. Window and map also end together: hiding the
 * window destroys the map, and destroying the map hides the window.
 */
#include "client/room/map/UI_WorldMapWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/core/scene/Named.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/map/WorldMapController.h"
#include "client/room/map/WorldMapView.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"

namespace {

WorldMapController& TheMap() { return AppInterface::GetGUIModule().WorldMapCtrl(); }

namespace plates {
using enum eFuncOpenKey;

// The loops run over m_names and index the table with the same number, so it needs a row for each
// of the 16 plates. Without m_dot a plate gets no red dot, and m_dotKey is not read.
struct Plate {
    std::string_view m_text;
    eFuncOpenKey m_dotKey = None;
    std::optional<RedDotTopic> m_dot = {};
};

// These follow the order of the building types.
constexpr Plate kPlates[] = {
    {"教堂"},
    {"舞团", DanceGroup, RedDotTopic::DanceGroup},
    {"娱乐星天地"},
    {"竞技场", StarlightThreatre, RedDotTopic::StarlightTheatre},
    {"商城"},
    {"排行榜"},
    {"WorldMap_WishingWell", WishingWell, RedDotTopic::WishingWell},
    {"天文馆"},
    {"精灵城", Spirit, RedDotTopic::Spirit},
    {"荣誉", Honor, RedDotTopic::Honor},
    {"星光公演", StarlightThreatre, RedDotTopic::StarlightTheatre},
    {"社交", Society, RedDotTopic::Social},
    {"偶像练习生", Idol, RedDotTopic::Idol},
    {"宝宝"},
    {"环球之旅"},
    {"家园"},
};
} // namespace plates

} // namespace

/// Passes the drags and taps on its widget to the map. A tap on a building's plate means the building.
class WorldMapInput : public Component, public UITouchHandler {
public:
    std::optional<WorldMapView::BuildingType> m_building; // None where the map lies bare.

    void OnPress(bool isDown) override
    {
        if (isDown) // The map may still glide, and a tap means the building that lay under the finger.
            TheMap().DragMap(0);
    }
    void OnDrag(const Vec2& pixels) override
    {
        if (UITouch* touch = UITouches::Current()) // A drag that ends over a building must not open it.
            touch->m_clicks = ClickNotification::BasedOnDelta;
        TheMap().DragMap(pixels.x);
    }
    void OnClick() override
    {
        WorldMapView* view = TheMap().View();
        // A plate whose building the view doesn't hold is treated like bare map, and the tap goes
        // to the view's own search under the finger. Without a view the tap does nothing.
        const WorldMapView::Building* building = view && m_building ? view->GetBuilding(*m_building) : nullptr;
        if (building)
            view->ClickMap(building->Collider.Get());
        else if (view)
            view->ClickMap();
    }
};
COMPONENT(WorldMapInput)

namespace Modules::UI {

WINDOW(UI_WorldMapWnd, ui_world_map, ui_world)

/* static */ void UI_WorldMapWnd::Create() { UIManager::Open(UIFlag::ui_world_map); }
/* static */ void UI_WorldMapWnd::Destroy() { UIManager::HideUIWnd(UIFlag::ui_world_map); }

void UI_WorldMapWnd::InitWndOnAwake()
{
    m_btnBack->OnClick({this, &UI_WorldMapWnd::Close});
    for (int type = 0; type < m_names.size(); ++type) {
        Named<UILabel>(m_names[type], "_@Label").SetKey(std::string(plates::kPlates[type].m_text));
        // The index becomes the type, so a tap on plate 3 asks the view for building type 3.
        m_names[type].Need<WorldMapInput>().m_building = static_cast<WorldMapView::BuildingType>(type);
    }
}

void UI_WorldMapWnd::OnShowWnd(const UIWndData& wndData)
{
    UIWndBase::OnShowWnd(wndData);
    RefreshMapLockStatus();
    // The view can be missing here, since it opens this window from its own Awake. The plates are
    // then placed by the view's Update.
    if (const WorldMapView* view = TheMap().View())
        Reset(*view);
}

void UI_WorldMapWnd::RegisterMessage()
{
    Messenger::AddListener(ClientPlayer::Str_OnRefreshNewFuncHandle, {m_shown, this, &UI_WorldMapWnd::RefreshMapLockStatus});
    Messenger::AddListener(ClientPlayer::Str_OnRefreshLevelHandle, {m_shown, this, &UI_WorldMapWnd::RefreshMapLockStatus});
}

void UI_WorldMapWnd::OnHideWnd()
{
    UIWndBase::OnHideWnd();
    // The model goes with the window, so the map has to be loaded again before it can be shown
    // once more.
    TheMap().Destroy();
}

void UI_WorldMapWnd::RefreshMapLockStatus()
{
    for (int type = 0; type < m_names.size(); ++type) {
        eFuncOpenKey key{};
        // BuildingUnlocked also fills in the key, which the caption below needs, so it has to run
        // first.
        const bool isOpen = WorldMapView::BuildingUnlocked(static_cast<WorldMapView::BuildingType>(type), key);
        SceneObject& lock = Named(m_names[type], "Lock");
        lock.SetActive(!isOpen);
        // The lock may just have been switched off, so the search must include inactive objects to
        // find its label.
        lock.GetBelow<UILabel>(Inactive::Include)->SetText(FuncOpenManager::LockCaption(key, "MapFunUnlockLevel"));
        // GetLittleRedPoint gives this same object to the red dots as their widget, so it is more
        // than the open plate's picture.
        Named(m_names[type], "Sprite").SetActive(isOpen);
    }
}

void UI_WorldMapWnd::Reset(const WorldMapView& map)
{
    const Vec2 canvas = GameHelper::GetWidgetSize();
    for (int type = 0; type < m_names.size(); ++type) {
        const WorldMapView::Building* building = map.GetBuilding(static_cast<WorldMapView::BuildingType>(type));
        // A building that InitBuildings left out has no entry, and its plate disappears instead of
        // keeping an old position.
        m_names[type].SetActive(building && building->Collider);
        if (!m_names[type].ActiveSelf())
            continue;
        // The plate sits half the box's height above the collider's position: a box 4 high on a
        // building scaled by 2 raises it by 4. The size is still read when TakeTapsOnWalls has
        // disabled the box.
        const Vec3 roof = building->Collider->Object().Position() +
                          Vec3(0, building->Collider->m_size.y / 2 * building->Obj->LocalScale().y, 0);
        // The viewport runs from 0 to 1, while widgets count from the middle. On a canvas of 1280
        // by 720, the point (0.75, 0.5) becomes (320, 0).
        m_names[type].SetLocalPosition(Vec3((Vec2(map.GetCamera().WorldToViewport(roof)) - 0.5f) * canvas, 0));
    }
}

std::vector<ILittleRedPoint*> UI_WorldMapWnd::GetLittleRedPoint()
{
    std::vector<ILittleRedPoint*> dots;
    for (int type = 0; type < m_names.size(); ++type)
        if (const plates::Plate& plate = plates::kPlates[type]; plate.m_dot)
            dots.push_back(LittleRedPoint::Create(plate.m_dotKey, Named<UIWidget>(m_names[type], "Sprite"),
                [topic = *plate.m_dot] { return LittleRedPointHelper::Holds(topic); }, LittleRedPoint::Location::RightTop,
                {-10.5f, -3.5f, 0}));
    return dots;
}

} // namespace Modules::UI
