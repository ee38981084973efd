/*
 * Draws one step of the novice guide over the game, either as a dialog or as a finger and frame
 * around something to tap. StartStep clears the last step, stores the new one and, after a pause,
 * leads to ShowDialog or ShowFinger. The pointing methods find the target and give PointAt a frame
 * size, and Update then moves the marks along with the target. A tap on a target ends in
 * GoToNextStep, which clears the overlay and asks NoviceGuide to go on. Delayed callbacks and undo
 * work hang on m_step, which ClearAll ends.
 */
#include "client/guide/novice/UI_NoviceGuideWnd.h"

#include "client/app/statistics/UserDataAnalyze.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/Occupied.h"
#include "client/guide/novice/GuideTargets.h"
#include "client/guide/novice/GuiderPicture.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/pets/city/SpiritCityGuideRoom.h"
#include "client/room/map/WorldMapView.h"
#include "client/sound/AudioManager.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/widgets/UICheckBox.h"
#include "client/ui/widgets/UIContinuousClick.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UISprite.h"

namespace {

namespace overlay {
using enum NoviceGuideConfig::GuideType;

// The pause, in seconds, is used twice: before a step shows and before a dialog accepts taps. The
// padding is a total for both sides, so a frame stands out by 20 on each side of a widget.
constexpr float kPause = 0.4f, WorldBuildingSize = 250, kStageObjectSize = 200, kFramePadding = 40;
// Only steps that lock the screen get this depth. A hint takes the depth of its target's panel in
// FollowFreely.
constexpr int kDepth = 3000;

/// For each ContentPos: the bubble's arrow, and the bubble's offset in halves of the frame's size and of its own.
struct BubblePlace {
    // An index into m_triangles.
    int m_arrow;
    Vec2 m_byFrame, m_byBubble;
};
// The rows stand in the order of ContentPos, since ResetText uses the enumerator as the index.
// With a 140 by 90 frame and a 200 by 60 bubble, Top moves the bubble's middle up by (90 + 60) / 2
// = 75, so that the edges touch. TopLeft moves it left by (140 + 200) / 2 = 170 and up by 45,
// level with the frame's top edge.
constexpr std::array<BubblePlace, 8> kBubblePlaces{{{1, {0, 1}, {0, 1}}, {0, {0, -1}, {0, -1}}, {3, {-1, 0}, {-1, 0}},
    {2, {1, 0}, {1, 0}}, {6, {-1, 1}, {-1, 0}}, {7, {1, 1}, {1, 0}}, {5, {-1, -1}, {-1, 0}}, {4, {1, -1}, {1, 0}}}};

/// The tables name either a building or its collider.
const WorldMapView::Building* BuildingOf(const WorldMapView& map, const SceneObject& target)
{
    return map.GetBuildingByCollider(target.GetBelow<BoxCollider>());
}

// Changes only the copy, and only when the original's parent is a tag cell. Labels turn white, and
// a sprite name that ends in "_1" gets "_2" instead, as in "tab_1" to "tab_2".
void StrengthHighlight(const SceneObject& copy, const SceneObject& original)
{
    if (!original.Parent()->Get<UI_Tag_Cell>())
        return;
    for (UILabel* label : copy.AllBelow<UILabel>())
        label->SetColor({1, 1, 1, 1});
    for (UISprite* sprite : copy.AllBelow<UISprite>())
        if (sprite->m_spriteName.ends_with("_1"))
            sprite->SetSprite(sprite->m_spriteName.substr(0, sprite->m_spriteName.size() - 1) + "2");
}
} // namespace overlay

// The room's own camera comes first and the main camera stands in for it. Callers test the result
// for null.
const Camera* StageCamera()
{
    const Camera* ofRoom = AppInterface::GetRoomModule().RoomCamera();
    return ofRoom ? ofRoom : Camera::Main();
}

} // namespace

namespace Modules::UI {

COMPONENT(UI_NoviceGuideWnd)

void UI_NoviceGuideWnd::Awake()
{
    OnClick(*m_buttonFullScreen, {this, &UI_NoviceGuideWnd::GoToNextStep});
    OnClick(*BtnSkip, {this, &UI_NoviceGuideWnd::OnClickSkip});
    // The object is switched off by this callback and not at once, so that ClearAll can let the
    // hide animation play.
    m_objDialog->SetOnHide(m_life([this] { m_objDialog->Object().SetActive(false); }));
}

// Ending the step also runs its undo work, so a widget that PointAtWidget has hidden comes back
// even when the overlay goes in the middle of a step.
void UI_NoviceGuideWnd::OnDestroy() { m_step.End(); }

void UI_NoviceGuideWnd::SetShow(bool isShown)
{
    Object().SetActive(isShown);
    if (!isShown)
        ClearAll();
}

// A hint runs with all three parts off, so the game beneath stays usable and there is no skip
// button.
void UI_NoviceGuideWnd::SetLock(bool isLocked)
{
    for (SceneObject* part : {&*m_objFullScreenCollider, &m_textureBackground->Object(), &*BtnSkip})
        part->SetActive(isLocked);
    if (isLocked)
        QVWnd::SetUIDepth(Object(), overlay::kDepth);
}

// Works with or without a current step. Afterwards m_currentStep is null, so a handler must read
// what it needs from the step before it calls this.
void UI_NoviceGuideWnd::ClearAll()
{
    // This comes first: it drops the waiting callbacks, which use m_currentStep without a test,
    // and shows a hidden target again.
    m_step.End();
    m_currentStep = nullptr;
    m_targetUIObj = nullptr;
    // A zero size also stops Update from following.
    m_frameSize = Vec2(0);
    for (SceneObject* part : {&m_buttonWorldMapBuilding->Object(), &*m_fingerLeftClick, &*m_fingerRightClick,
             &m_frameOfTarget->Object(), &m_spriteNearButton->Object(), &*m_buttonFullScreen})
        part->SetActive(false);
    if (m_objDialog->Object().IsActive())
        m_objDialog->Hide();
    else
        m_objDialog->Object().SetActive(false);
    if (m_cloneUIObj)
        Destroy(m_cloneUIObj.Get());
    HighlightBackground(*m_textureBackground, Vec2(0), Vec2(0));
}

// The lock is set while data is still whole, and m_currentStep is filled only after ClearAll,
// which would otherwise empty it again.
void UI_NoviceGuideWnd::StartStep(NoviceGuideConfig::StepRef data)
{
    SetLock(data->Type != overlay::FreeFinger);
    ClearAll();
    Messenger::Broadcast(MessengerEventDef::HideMsgTips); // An old tip would lie over the bubble. What comes from now on stays.
    m_currentStep = std::move(data);
    if (m_currentStep->Type != overlay::FreeFinger)
        Occupied::During(m_step, Occupied::Popups::Come);
    // Bound to m_step, so another StartStep or a ClearAll within the pause cancels it.
    // StartStepDelay relies on this and does not test m_currentStep.
    After(overlay::kPause, m_step([this] { StartStepDelay(); }));
    if (m_currentStep->SystemID == 1 && m_currentStep->ModuleID == 1 && m_currentStep->StepID == 1)
        Quovella::UserDataAnalyze::TryMark(Quovella::UserDataAnalyze::ActionType::StartNoviceGuide);
}

// The two finger types count only once a finger is active. That is not so during the pause, while
// the map still moves to a building, or when ShowFinger found no target. For other types a current
// step is enough.
bool UI_NoviceGuideWnd::TriggeredSucceed() const
{
    if (m_currentStep && (m_currentStep->Type == overlay::OnlyFinger || m_currentStep->Type == overlay::TextAndFinger))
        return m_fingerLeftClick->ActiveSelf() || m_fingerRightClick->ActiveSelf();
    return static_cast<bool>(m_currentStep);
}

// The prefix is a colour tag for the label: black and opaque.
std::string UI_NoviceGuideWnd::StepContent() const { return "[000000FF]" + Localization::Get(m_currentStep->Content); }

void UI_NoviceGuideWnd::StartStepDelay()
{
    SetShow(true);
    if (!m_currentStep->GuideAudio.empty())
        AudioManager::PlayAudio(m_currentStep->GuideAudio, eAudioChannel::Sound_Effect);
    // Nothing is started here for a hint, because Update drives it through FollowFreely.
    if (m_currentStep->Type == overlay::OnlyText || m_currentStep->Type == overlay::TextAndRewards)
        ShowDialog();
    else if (m_currentStep->Type != overlay::FreeFinger)
        ShowFinger();
}

// Exactly one of the two labels is active: the plain one when there are no goods to show, the
// other when the text shares the dialog with them.
void UI_NoviceGuideWnd::ShowDialog()
{
    const std::vector<TableText::RewardItem> goods = TableText::ParseRewards(m_currentStep->ToShowRewards());
    m_objDialog->Object().SetActive(true);
    m_objDialog->Object().SetLocalScale({0.1f, 0.1f, 1});
    // An earlier hide may have left the sheet shrunk, so its scale is put back before the dialog
    // opens.
    m_dialogSheet->SetLocalScale(Vec3(1));
    m_objDialog->Show();
    m_guider.Show(*m_textureGuider, GuiderPicture("guide", m_currentStep->GuiderAction));
    m_labelContent->Object().SetActive(goods.empty());
    m_labelDialogAndGoods->Object().SetActive(!goods.empty());
    (goods.empty() ? *m_labelContent : *m_labelDialogAndGoods).SetText(StepContent());
    m_gridGoods->Show(goods);
    // Until this has run, the full-screen button is off and a tap does not pass the text.
    After(overlay::kPause, m_step([this] { PlayGuiderAction(); }));
}

void UI_NoviceGuideWnd::PlayGuiderAction() { m_buttonFullScreen->SetActive(true); }

// ---- Pointing

void UI_NoviceGuideWnd::ShowFinger()
{
    // Without a finger type the step is passed over at once. An unknown or absent target is only
    // logged, and the step stays current without a finger.
    if (m_currentStep->Finger == NoviceGuideConfig::FingerType::None) {
        Log::Error("m_stepData.GuideType is only finger, but FingerType is none");
        return GoToNextStep();
    }
    const GuideTargetKind kind = KindOfGuideTarget(m_currentStep->TargetUI);
    if (kind == GuideTargetKind::Unknown)
        return Log::Error("Unknown target ui: {0}", m_currentStep->TargetUI);
    m_targetUIObj = FindGuideTarget(m_currentStep->TargetUI);
    if (!m_targetUIObj)
        return Log::Error(
            "{0}{1}", kind == GuideTargetKind::Widget ? "!targetUIObj： " : "!targetObj： ", m_currentStep->ToString());
    if (kind == GuideTargetKind::Widget) {
        PointAtWidget(*m_targetUIObj);
    } else if (kind == GuideTargetKind::Building) {
        PointAtBuilding(*m_targetUIObj);
    } else if (StageCamera()) {
        PointAtSceneObject(overlay::kStageObjectSize, {this, &UI_NoviceGuideWnd::OnClickSpirit});
    }
}

// Shows a copy of the widget above the background in place of the original. The copy is taken
// while the original is still shown, and only then is the original hidden.
void UI_NoviceGuideWnd::PointAtWidget(SceneObject& target)
{
    SceneObject& copy = CloneTargetUI(target);
    if (m_currentStep->StrengthenHightlight)
        overlay::StrengthHighlight(copy, target);
    target.SetActive(false);
    // The callback holds its own reference and tests it, since the target may be gone by the time
    // the step ends.
    m_step.AtEnd([hidden = m_targetUIObj] {
        if (hidden)
            hidden->SetActive(true);
    });
    // A size from the table wins over the collider's. A collider of 101.6 by 60 is cut to 101 by
    // 60 and gives a frame of 141 by 100.
    const Vec2 size(copy.Need<BoxCollider>().m_size);
    PointAt(glm::trunc(m_currentStep->FrameSize.value_or(size)) + overlay::kFramePadding);
}

SceneObject& UI_NoviceGuideWnd::CloneTargetUI(SceneObject& target)
{
    SceneObject& copy = Instantiate(target, &*m_copyHolder);
    m_cloneUIObj = &copy;
    copy.SetLocalAngles(Vec3(0));
    copy.SetLocalScale(Vec3(1));
    // A copy has the settings of the layout, but not the pictures that its window loaded later.
    const auto originals = target.AllBelow<UITexture>(Inactive::Include);
    const auto copies = copy.AllBelow<UITexture>(Inactive::Include);
    // Pictures are paired by their order in the tree, and the smaller count bounds the loop should
    // the two trees differ.
    for (size_t i = 0; i < std::min(originals.size(), copies.size()); ++i)
        copies[i]->SetTexture(originals[i]->MainTexture());
    // The copy is there for a single tap, so dragging and repeated clicking are taken off it.
    if (UIDragScrollView* drag = copy.Get<UIDragScrollView>())
        Destroy(drag);
    if (UIContinuousClick* repeat = copy.Get<UIContinuousClick>())
        repeat->SetEnabled(false);
    // Only the collider on the copy's own object stays on, so that a nested one cannot catch the
    // tap.
    for (BoxCollider* collider : copy.AllBelow<BoxCollider>(Inactive::Include))
        collider->SetEnabled(&collider->Object() == &copy);
    if (UIWidget* face = copy.Get<UIWidget>()) {
        face->SetAlpha(1);
        // Without this the anchor could pull the copy away from where Place puts it.
        face->SetAnchor(nullptr);
    }

    // With 3 the copy is clicked after 3 seconds and a tap does nothing. With 0 a tap clicks the
    // target, and with -1 a tap goes on without touching it.
    const float autoTime = m_currentStep->AutoExecuteTime;
    if (autoTime > 0)
        After(autoTime, m_step([this] { ClickCloneUI(); }));
    OnClick(copy, m_step([this, autoTime] {
        if (autoTime == 0)
            ClickCloneUI();
        else if (autoTime < 0)
            GoToNextStep();
    }));
    return copy;
}

void UI_NoviceGuideWnd::PointAtBuilding(SceneObject& target)
{
    const Ref<WorldMapView> map = ShowingWorldMap();
    const WorldMapView::Building* building = overlay::BuildingOf(*map, target);
    if (!building)
        return Log::Error("!targetObj： {0}", m_currentStep->ToString());
    // The finger appears only when the map has brought the building to the centre. Bound to
    // m_step, the callback is dropped if the step ends during the move.
    map->MoveBuildingToCenter(building->Type, m_step([this, map] {
        PointAtSceneObject(overlay::WorldBuildingSize, {this, &UI_NoviceGuideWnd::OnClickWorldMapBuilding});
    }));
}

// A scene object is not copied like a widget. A square button is laid over it, and its handler is
// set each time because buildings and stage objects share the button.
void UI_NoviceGuideWnd::PointAtSceneObject(float side, Callback<SceneObject*> onTap)
{
    m_buttonWorldMapBuilding->Object().SetActive(true);
    m_buttonWorldMapBuilding->SetSize(static_cast<int>(side), static_cast<int>(side));
    OnClick(m_buttonWorldMapBuilding->Object(), std::move(onTap));
    PointAt(Vec2(side));
}

void UI_NoviceGuideWnd::PointAt(const Vec2& frameSize)
{
    SceneObject& finger =
        m_currentStep->Finger == NoviceGuideConfig::FingerType::LeftClick ? *m_fingerLeftClick : *m_fingerRightClick;
    // FollowFreely may have left the right-click finger mirrored.
    finger.SetLocalScale(Vec3(1));
    finger.SetActive(true);
    m_frameOfTarget->Object().SetActive(true);
    m_frameOfTarget->SetSize(static_cast<int>(frameSize.x), static_cast<int>(frameSize.y));
    // Must be set before Place, which uses it for the highlight and the bubble. From here on
    // Update follows the target.
    m_frameSize = frameSize;
    Place(PlaceOfTarget());
}

// Turns the target's position into the overlay's coordinates by way of its window, the map's
// camera or the stage camera. Without the map or camera it returns the last place, so the marks
// stay where they are.
Vec2 UI_NoviceGuideWnd::PlaceOfTarget() const
{
    const GuideTargetKind kind = KindOfGuideTarget(m_currentStep->TargetUI);
    if (kind == GuideTargetKind::Widget) {
        if (UIWidget* widget = m_targetUIObj->Get<UIWidget>(); widget && !widget->IsActive())
            widget->UpdateAnchors(); // The layout passes over what is hidden.
        return Object().ToLocal(m_targetUIObj->Position());
    }
    const WorldMapView* map = kind == GuideTargetKind::Building ? ShowingWorldMap() : nullptr;
    if (map)
        return GameHelper::TransformScreenPosToWidgetPos(map->GetCamera().WorldToScreen(m_targetUIObj->Position()));
    const Camera* camera = kind == GuideTargetKind::StageObject ? StageCamera() : nullptr;
    if (!camera)
        return m_place;
    // The viewport runs from 0 to 1. On a width of 1280, 0.75 becomes 320 right of the middle, and
    // 1.2 is clamped to 1 and becomes 640, the screen's edge.
    const Vec2 seen(camera->WorldToViewport(m_targetUIObj->Position()));
    return (glm::clamp(seen, 0.0f, 1.0f) - 0.5f) * GameHelper::GetWidgetSize();
}

void UI_NoviceGuideWnd::Place(const Vec2& target)
{
    m_place = target;
    Vec2 middle = target;
    // A copy stands out by itself above the background, so only a scene object needs the
    // highlight. The marks go to the middle of the collider, which may lie off the widget's
    // origin; the copy has scale 1 and no rotation, so the offset is added as it is.
    if (m_cloneUIObj) {
        m_cloneUIObj->SetLocalPosition(Vec3(target, 0));
        middle += Vec2(m_cloneUIObj->Need<BoxCollider>().m_center);
    } else {
        m_buttonWorldMapBuilding->Object().SetLocalPosition(Vec3(target, 0));
        HighlightBackground(*m_textureBackground, target, m_frameSize);
    }
    for (SceneObject* mark : {&*m_fingerLeftClick, &*m_fingerRightClick, &m_frameOfTarget->Object()})
        mark->SetLocalPosition(Vec3(middle, 0));
    if (m_currentStep->Type == overlay::TextAndFinger)
        ResetText(middle);
}

// Puts the bubble beside the frame and leaves on just the arrow for that side. A ContentSide
// outside the table throws.
void UI_NoviceGuideWnd::ResetText(const Vec2& place)
{
    const overlay::BubblePlace& side = overlay::kBubblePlaces.at(static_cast<std::size_t>(m_currentStep->ContentSide));
    const Vec2 bubbleSize(m_spriteNearButton->m_width, m_spriteNearButton->m_height);
    m_spriteNearButton->Object().SetActive(true);
    m_spriteNearButton->Object().SetLocalPosition(
        Vec3(place + (side.m_byFrame * m_frameSize + side.m_byBubble * bubbleSize) / 2.0f, 0));
    m_labelNearButton->SetText(StepContent());
    for (int arrow = 0; arrow < m_triangles.size(); ++arrow)
        m_triangles[arrow].SetActive(arrow == side.m_arrow);
}

/// What the guide points at may move: the window may be resized.
void UI_NoviceGuideWnd::Update()
{
    if (!m_currentStep)
        return;
    if (m_currentStep->Type == overlay::FreeFinger)
        return FollowFreely();
    // The size is zero during the pause, in a dialog and while the map still moves.
    if (m_frameSize == Vec2(0) || !m_targetUIObj)
        return;
    if (const Vec2 place = PlaceOfTarget(); place != m_place)
        Place(place);
}

// Looks for the target in each frame until it is found, as it may appear late. Centring the map or
// taking over the panel's depth happens only in the frame that finds it.
void UI_NoviceGuideWnd::FollowFreely()
{
    WorldMapView* map = KindOfGuideTarget(m_currentStep->TargetUI) == GuideTargetKind::Building ? ShowingWorldMap() : nullptr;
    if (!m_targetUIObj && (m_targetUIObj = FindGuideTarget(m_currentStep->TargetUI))) {
        if (const WorldMapView::Building* building = map ? overlay::BuildingOf(*map, *m_targetUIObj) : nullptr)
            map->MoveBuildingToCenter(building->Type);
        else if (const UIPanel* panel = m_targetUIObj->GetAbove<UIPanel>())
            QVWnd::SetUIDepth(Object(), panel->m_depth);
    }
    // The finger hides while the target is inactive and returns with it. A hint uses this finger
    // whatever its Finger field says.
    m_fingerRightClick->SetActive(m_targetUIObj && m_targetUIObj->IsActive());
    if (!m_fingerRightClick->ActiveSelf())
        return;
    constexpr float kHandReach = 90; // The hand is mirrored where it would leave the screen on the right.
    const Vec2 place = PlaceOfTarget();
    m_fingerRightClick->SetLocalPosition(Vec3(place, 0));
    // On a width of 1280 the limit is 640: a target at 560 reaches 650 and mirrors the hand, one
    // at 540 reaches 630 and does not.
    m_fingerRightClick->SetLocalScale({place.x + kHandReach > GameHelper::GetWidgetSize().x / 2 ? -1 : 1, 1, 1});
}

// ---- Taps

void UI_NoviceGuideWnd::GoToNextStep()
{
    // Clearing comes first. If the guide starts the next step at once, clearing afterwards would
    // wipe it out.
    ClearAll();
    if (NoviceGuide* guide = NoviceGuide::Instance())
        guide->TryTriggerNextStep();
}

void UI_NoviceGuideWnd::OnClickSkip()
{
    if (NoviceGuide* guide = NoviceGuide::Instance()) {
        ClearAll();
        guide->OnSkipClickHandler();
    }
}

void UI_NoviceGuideWnd::ClickCloneUI()
{
    // Taken before ClearAll empties both the step and the target. With SkipBtnEvent 1 it stays
    // null and the tap only goes on.
    const Ref<SceneObject> target = m_currentStep->SkipBtnEvent == 1 ? nullptr : m_targetUIObj.Get();
    // Ends the step before the click, so the original is active again when it receives it.
    ClearAll();
    // The first control found wins. A check box or toggle is set to on, not flipped, and the plain
    // listener is called only when there is neither.
    if (UICheckBox* box = target ? target->Get<UICheckBox>() : nullptr)
        box->Set(true, true);
    else if (UIToggle* toggle = target ? target->Get<UIToggle>() : nullptr)
        toggle->Set(true);
    else if (UIEventListener* listener = target ? target->Get<UIEventListener>() : nullptr)
        listener->m_onClick(target.Get());
    GoToNextStep();
}

// The step is read before GoToNextStep clears it. Without a map or target the tap still goes on.
void UI_NoviceGuideWnd::OnClickWorldMapBuilding()
{
    if (WorldMapView* map = ShowingWorldMap(); map && m_targetUIObj && m_currentStep->SkipBtnEvent != 1)
        map->ClickMap(m_targetUIObj->GetBelow<BoxCollider>());
    GoToNextStep();
}

void UI_NoviceGuideWnd::OnClickSpirit()
{
    // In another kind of room the cast gives null, and the tap only goes on.
    if (auto* city = dynamic_cast<Room::SpiritCityGuideRoom*>(AppInterface::GetRoomModule().GetRoom()))
        city->ClickSpirit();
    GoToNextStep();
}

} // namespace Modules::UI
