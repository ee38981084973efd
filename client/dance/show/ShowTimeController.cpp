/*
 * Answers the messages of show time with effects that were loaded beforehand. Init queues the
 * effects this kind of round needs, waits for them, places the light and only then subscribes, so
 * the handlers find the loading done. OnBeginShowTime and OnEndShowTime switch the light, the
 * hearts and the banner on and off, with m_isOn guarding against repeated starts. Love levels
 * change on their own message, independent of show time. The stage effects hang below m_root, so
 * destroying it clears them together.
 */
#include "client/dance/show/ShowTimeController.h"

#include "client/dance/dancers/DancerController.h"
#include "client/dance/dancers/PlaceEffect.h"
#include "client/dance/round/RoundEvents.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/UIManager.h"

namespace Dance {

ShowTimeController::ShowTimeController(const ICoreGame& round, SceneObject& parent)
    : m_round(round), m_root(&SceneObject::Create("ShowTime", &parent))
{}

ShowTimeController::~ShowTimeController() { Destroy(m_root.Get()); }

// Besides the hearts, this decides on the banner and on whether love levels can appear at all.
bool ShowTimeController::HasHearts() const { return m_round.IsCoupleDance() && m_round.Type() != eDanceGameType::IdolPlayoff; }

Task<> ShowTimeController::Init()
{
    const auto add = [this](std::string_view name) {
        return &m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, name));
    };
    // Otherwise m_loveEff stays null and m_loveLvlEff empty. The handlers read that as a round
    // without hearts and need no test of their own.
    if (HasHearts()) {
        m_loveEff = add(EffectNameDefine::DanceCouple_ShowTime_Light);
        m_loveLvlEff = {add("QLFX_Xin01"), add("QLFX_Xin02"), add("QLFX_Xin03")};
    }
    const EffectAssetItem* lightEff = add(m_round.Type() == eDanceGameType::IdolPlayoff ? EffectNameDefine::Dance_ShowTime_Idol
                                                                                        : EffectNameDefine::Dance_ShowTime_Light);
    const EffectAssetItem& banner = m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_UI_Dance, Banner()));
    AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, Fanfare());
    // Everything has to be added before this. The raw pointers kept above refer to items that
    // m_loads holds.
    m_loads.Start();
    co_await m_loads.Ended();

    if (banner.Prefab()) // Only a copy loads the pictures, and this hidden one keeps them.
        PlaceEffect(*banner.Prefab(), *m_root);
    if (lightEff->Prefab())
        m_lightObj = &PlaceEffect(*lightEff->Prefab(), *m_root);
    Messenger::AddListener(MessengerEventDef::DanceBeginShowTime, {this, &ShowTimeController::OnBeginShowTime});
    Messenger::AddListener(MessengerEventDef::DanceEndShowTime, {this, &ShowTimeController::OnEndShowTime});
    Messenger::AddListener(MessengerEventDef::ChangeCoupleLoveLevel, {this, &ShowTimeController::OnChangeCoupleLoveLevel});
}

void ShowTimeController::OnBeginShowTime()
{
    // With three tracks, the first call finds false and starts the effects, and the other two find
    // true and return. OnEndShowTime arms it again.
    if (std::exchange(m_isOn, true)) // In a race each rider's track announces it.
        return;
    // The banner belongs on the dance window, not on the stage. Without that window the lights,
    // hearts and fanfare still go on.
    if (Modules::UI::UIWndBase* window = Modules::UI::UIManager::GetUIWnd(UIFlag::ui_dance))
        m_banner.Show(EffectAssetHelp::Subfolder_UI_Dance, Banner(), window->Object());
    else
        Log::Error("ShowTimeCtrl not find UI_Dance!");
    RestartEffect(m_lightObj);
    if (m_loveEff && m_loveEff->Prefab())
        ShowHearts();
    AudioManager::PlayAudio(Fanfare(), eAudioChannel::Sound_UI);
}

void ShowTimeController::ShowHearts()
{
    const Dancers& dancers = m_round.DancersCtrl();
    // Dancers 0 and 1 form couple 0, dancers 2 and 3 couple 1. The division drops an odd one: five
    // dancers give two hearts.
    for (std::size_t couple = 0; couple < dancers.size() / 2; ++couple) {
        // Hearts are kept between show times and reused. As the index rises by one, adding a
        // single heart here is enough for the access below.
        if (couple == m_loveObjs.size())
            m_loveObjs.emplace_back(&PlaceEffect(*m_loveEff->Prefab(), *m_root));
        // The couples may have changed rows since the last show time.
        m_loveObjs[couple]->SetLocalPosition((dancers[2 * couple]->Place() + dancers[2 * couple + 1]->Place()) / 2.0f);
        RestartEffect(m_loveObjs[couple]);
    }
}

void ShowTimeController::OnEndShowTime()
{
    m_isOn = false;
    m_banner.Hide();
    if (m_lightObj)
        m_lightObj->SetActive(false);
    // The hearts are hidden, not destroyed, so that ShowHearts can use them again. The love levels
    // are left as they are.
    for (const Ref<SceneObject>& heart : m_loveObjs)
        heart->SetActive(false);
}

void ShowTimeController::OnChangeCoupleLoveLevel(ERoomTeamColor team, i32 level)
{
    if (team != ERoomTeamColor::ERoomTeamColor_Red && team != ERoomTeamColor::ERoomTeamColor_Blue)
        return;
    Ref<SceneObject>& shown = m_loveLevels[team];
    // The old effect goes before the new level is checked, so a level of 0 just clears the
    // display.
    Destroy(shown.Get());
    // Level 1 uses element 0 and level 3 element 2. Level 4 is out of range, as is any level in a
    // round without hearts, where the list is empty.
    if (level < 1 || level > std::ssize(m_loveLvlEff) || !m_loveLvlEff[level - 1]->Prefab())
        return;
    // The team's centre is moved by 1 in y and -1.5 in z first, then converted into the
    // coordinates of m_root, below which the effect is placed.
    shown = &PlaceEffect(
        *m_loveLvlEff[level - 1]->Prefab(), *m_root, m_root->ToLocal(m_round.GetTeamCenterPos(team) + Vec3(0, 1, -1.5f)));
    shown->SetActive(true);
}

} // namespace Dance
