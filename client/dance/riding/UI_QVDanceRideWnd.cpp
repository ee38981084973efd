/*
 * Turns the race window's buttons and slider into messages, and turns messages about the race into
 * effects, a show time bar and a bomb gas button. The window judges no hit itself: it sends each
 * press and release with its time and place. Effects are kept in one list of copies for each type,
 * which starts with a hidden copy when the asset has loaded and grows when a new one is needed
 * while the others are showing. Update counts the show time down from a stored end.
 */
#include "client/dance/riding/UI_QVDanceRideWnd.h"

#include "client/assets/AssetHelp.h"
#include "client/assets/EffectNameDefine.h"
#include "client/dance/notes/PressTime.h"
#include "client/dance/riding/riders/RidingPlayerKinds.h"
#include "client/ui/widgets/effects/EffectClip.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

using Quovella::RidingClickType;
using Quovella::RidingPlayer_Local;

namespace {

// A type without a row here gets no asset and no copy, and ShowEffect then passes over it.
constexpr std::pair<RideEffectType, std::string_view> kRideEffects[] = {
    {RideEffectType::Judge_Miss, EffectNameDefine::UI_BubbleNote_Miss},
    {RideEffectType::Judge_Bad, EffectNameDefine::UI_BubbleNote_Bad},
    {RideEffectType::Judge_Cool, EffectNameDefine::UI_BubbleNote_Cool},
    {RideEffectType::Judge_Great, EffectNameDefine::UI_BubbleNote_Great},
    {RideEffectType::Judge_Perfect, EffectNameDefine::UI_BubbleNote_Perfect},
    {RideEffectType::Boom_Left, "UIFX_boon_201_qv"},
    {RideEffectType::Boom_Right, "UIFX_boon_202_qv"},
    {RideEffectType::Boom_Double, "UIFX_boon_204_qv"},
    {RideEffectType::Boom_Long, "UIFX_boon_203_qv"},
};

} // namespace

WINDOW(UI_QVDanceRideWnd, ui_qv_dance_ride)

void UI_QVDanceRideWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    BindHitButton(*m_btnLeft, *m_litLeft, RidingClickType::LeftButtonDown, RidingClickType::LeftButtonUp);
    BindHitButton(*m_btnRight, *m_litRight, RidingClickType::RightButtonDown, RidingClickType::RightButtonUp);
    OnClick(*m_btnCamera, [] { Messenger::Broadcast(QVGameEvent::Event_OnRideDanceSwitchCamera); });
    OnClick(*m_btnBombGas, [] { Messenger::Broadcast(QVGameEvent::Event_LocalRidingPlayer_UseBombGas); });
    // Each change is sent out while the slider moves, but the value is saved only once, when the
    // drag has finished.
    m_sliderCircleOffset->m_onChange.Set(
        [](UISlider* slider) { Messenger::Broadcast(QVGameEvent::Event_OnRideDanceCircleOffsetChange, slider->Value()); });
    m_sliderCircleOffset->m_onDragFinished.Set([](UISlider* slider) { RidingPlayer_Local::SaveCircleOffset(slider->Value()); });

    for (const auto& [type, name] : kRideEffects) {
        // The test relies on the order of the enum: Judge_Great comes before Judge_Perfect and is
        // loaded from the dance folder, Boom_Left comes after it and is loaded from the other. A
        // new type must be put on the right side.
        const bool isWord = type <= EffectType::Judge_Perfect;
        m_dicAssetEffect[type] =
            New<EffectAssetItem>(isWord ? EffectAssetHelp::Subfolder_UI_Dance : EffectAssetHelp::Subfolder_UI_QV, name);
        // The load can end after the loop has gone on, so the callback keeps its own copy of the
        // type.
        m_dicAssetEffect[type]->Load(m_life([this, kind = type] { AddEffect(kind); }));
    }
    // Both stay hidden until a message brings a show time or a count above zero.
    m_barShowTime->Object().SetActive(false);
    m_btnBombGas->SetActive(false);
}

void UI_QVDanceRideWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_sliderCircleOffset->Set(RidingPlayer_Local::GetCircleOffset());
}

void UI_QVDanceRideWnd::RegisterMessage()
{
    namespace Bus = QVGameEvent;
    Messenger::AddListener(Bus::Event_OnRideDanceJudge, {m_shown, this, &UI_QVDanceRideWnd::ShowEffect});
    Messenger::AddListener(Bus::Event_OnRideDanceShowTimeBegin, {m_shown, this, &UI_QVDanceRideWnd::OnShowTimeBegin});
    Messenger::AddListener(Bus::Event_LocalRidingPlayer_ResetBombGas, {m_shown, this, &UI_QVDanceRideWnd::OnPlayerResetBombGas});
}

void UI_QVDanceRideWnd::BindHitButton(SceneObject& button, SceneObject& light, RidingClickType down, RidingClickType up)
{
    UIEventListener::Get(button).m_onPress.Set(m_life([lit = Ref<SceneObject>(&light), down, up](SceneObject*, bool isDown) {
        lit->SetActive(isDown);
        const UITouch* touch = UITouches::Current();
        // When there is no current touch, the event carries the point (0, 0).
        const Quovella::RidingClickEvent click{
            isDown ? down : up, static_cast<float>(Dance::PressTime()), touch ? touch->m_position : Vec2(0)};
        Messenger::Broadcast(QVGameEvent::Event_LocalRidingPlayerAI_OnHit, click);
    }));
}

// The first copy of each effect is made before the song, because a copy loads the pictures that it shows.
void UI_QVDanceRideWnd::AddEffect(EffectType type)
{
    const Shared<const Template>& original = m_dicAssetEffect.at(type)->Prefab();
    // After a failed load the list stays empty, and ShowEffect takes that as nothing to show.
    if (!original)
        return;
    SceneObject& copy = Instantiate(*original, &*m_panel);
    copy.SetLayerOfTree(m_panel->Layer());
    copy.SetLocalScale(Vec3(1));
    m_dicEffectObjs[type].emplace_back(&copy.Add<AutoHideEffect>());
    // The copy must start hidden, so that the search in ShowEffect finds it free.
    copy.SetActive(false);
}

void UI_QVDanceRideWnd::ShowEffect(EffectType type, Vec3 screenPos, float duration, bool createNew)
{
    std::vector<Ref<AutoHideEffect>>& effects = m_dicEffectObjs[type];
    if (effects.empty() || screenPos.z < 0) // The start of a long hold lies behind the camera at its end.
        return;
    // Without createNew the first copy is taken even while it shows, so it starts again. With it
    // only a hidden copy will do: if two copies are both showing, a third is made.
    auto effect = std::ranges::find_if(effects, [&](const Ref<AutoHideEffect>& made) { return !createNew || !made->IsShow(); });
    if (effect == effects.end()) {
        AddEffect(type);
        // AddEffect appends to this same list and may move its elements, so the iterator has to be
        // taken again.
        effect = effects.end() - 1;
    }
    (*effect)->ShowEffectInUI(duration, screenPos);
}

void UI_QVDanceRideWnd::OnShowTimeBegin(float duration)
{
    m_showTimeDuration = duration;
    // The end is a fixed point in time, so a second show time that begins during the first
    // replaces it and does not add to it.
    m_showTimeEnd = Clock::SinceStart() + duration;
}

void UI_QVDanceRideWnd::Update()
{
    // A duration of 0 means that no show time runs, and the check also keeps the division below
    // from a zero divisor.
    if (m_showTimeDuration <= 0)
        return;
    const auto left = static_cast<float>(m_showTimeEnd - Clock::SinceStart());
    m_barShowTime->Object().SetActive(left > 0);
    if (left <= 0) {
        // The bar has just been hidden, and the zero lets later frames return at the top.
        m_showTimeDuration = 0;
        return;
    }
    // With 2 of 8 seconds left the share is 0.25, and the label shows 25%.
    const float share = left / m_showTimeDuration;
    m_barShowTime->Set(share);
    m_labelShowTime->SetText(Format("{0}%", static_cast<i32>(std::lround(share * 100))));
}

void UI_QVDanceRideWnd::OnPlayerResetBombGas(i32 count)
{
    m_btnBombGas->SetActive(count > 0);
    // At zero the button is hidden, so its label may keep the old text.
    if (count > 0)
        m_labelBombGas->SetText(Format(Localization::Get("弹气 X{0}"), count));
}

} // namespace Modules::UI
