/*
 * Runs a whole duel round on the client: it draws a song and a stage, loads both dancers and their
 * effects, plays the witch's entrance, and starts the song. From then on the arrows controller
 * leads, and this class reacts to its events by showing the action effects and, at the result, the
 * final poses. The result is sent to the server, and a loser with tries left may pay for another
 * round. Long steps are coroutines under m_life. The member m_isWin decides at the end whether the
 * catch is kept.
 */
#include "client/pets/catching/witch/SpriteChallengeWitchDance.h"

#include "client/config/dance/MusicTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/dancers/DanceAnimController.h"
#include "client/dance/dancers/DanceSong.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DancerPlaces.h"
#include "client/dance/show/DanceCameraControl.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/pets/catching/CatchingEvents.h"
#include "client/pets/catching/DanceAgain.h"
#include "client/pets/catching/PaidTry.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/catching/witch/AuditionWitchController.h"
#include "client/pets/catching/witch/UI_SpiritChallengeWitchWnd.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/GameLogic.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Dance {

using Modules::UI::PayForTry, Modules::UI::TryPrice, Modules::UI::UI_SpiritChallengeWitchWnd;
using Modules::UI::UIManager, Modules::UI::UIMessageMgr, Modules::UI::UIWndBase;

DANCE_ROUND(SpriteChallengeWitchDance, SpiritChallengeWith)

namespace {

constexpr u32 kDanceStageType = 2, kWitchRole = 0xFFFFFFFF;
constexpr i32 kSelfSeat = 1, kWitchSeat = 2;
// These are indices into the dancers and into m_actionEffects, whereas the seats above are the
// numbers that getDancerPos takes.
constexpr std::size_t kSelf = 0, kWitch = 1;

// The usual arrows play with its own window, in which the duel's controller takes the place of the
// ordinary one.
class WitchDuelPlay : public ArrowsPlay {
public:
    WitchDuelPlay() : ArrowsPlay(eDanceGameMode::SpiritChallengeWith, UIFlag::ui_dance_audition_witch) {}

private:
    Own<ArrowsController> MakeController(BaseDance& round) const override { return New<AuditionWitchController>(round); }
};

/// Picks one at random. Of an empty list it gives nothing, and the round ends with a message when it loads that.
template <class T>
T OneOf(const std::vector<T>& list)
{
    return list.empty() ? T{} : list[static_cast<std::size_t>(Random::Range(0, static_cast<i32>(list.size())))];
}

// A window that is not open is passed over, so callers need not check.
void ShowWnd(UIFlag window, bool isShown)
{
    if (UIWndBase* shown = UIManager::GetUIWnd(window))
        shown->SetActiveByRoot(isShown);
}

/// Puts something back, also when the round ends meanwhile.
struct PutBack {
    std::function<void()> m_how;
    ~PutBack() { m_how(); }
};

} // namespace

// The round takes its own share of the current catch here, so the catch outlives the round's
// loading and dancing whatever happens to the other owners.
SpriteChallengeWitchDance::SpriteChallengeWitchDance()
    : ModeDance(eDanceGameMode::SpiritChallengeWith, New<WitchDuelPlay>()), m_catch(SpiritCatch::Current())
{
    isServerWaiting = false; // It waits for the end of the catch.
}
SpriteChallengeWitchDance::~SpriteChallengeWitchDance() = default;

// ---- Loading

void SpriteChallengeWitchDance::Start(const DanceParameter&) { ModeDance::Start(InitDanceData()); }

/* static */ DanceParameter SpriteChallengeWitchDance::InitDanceData()
{
    std::vector<u32> songs;
    for (const Item_t_music& song : Config_t_music::Singleton().Array)
        if (song.f_Hide != 1 && song.f_Death != 1)
            songs.push_back(song.f_MusicId);
    std::vector<Cell> stages;
    for (const Item_t_scene& scene : Config_t_scene::Singleton().Array)
        if (scene.f_SceneType == kDanceStageType && scene.f_CameraEffects != 1)
            stages.push_back(scene.f_Resources);

    // The witch has no account, so her data is made up here with an id set apart for her. It only
    // has to carry what the dancer and the name plates need.
    const Shared<RoomPlayerData> witch = MakeShared<RoomPlayerData>();
    witch->roleId = kWitchRole;
    witch->roleName = Localization::Get("魔女");
    witch->sextype = Sex_Type::Girl;

    DanceParameter param;
    param.MusicID = OneOf(songs);
    // The upper bound is left out, as OneOf also relies on, so the draw is 1 to 9. Six of the nine
    // values give difficulty 1 and three give 2.
    param.difficulty = Random::Range(1, 10) < 7 ? 1 : 2;
    param.StageName = OneOf(stages);
    // The player comes first and the witch second, which is the order that kSelf and kWitch index.
    // The player's data is cloned, so the round works on a copy and not on the room's own record.
    param.DancePlayerDataList = {ClientRoom::Singleton().GetSelfRoomData()->Clone(), witch};
    return param;
}

/// None of the room's events reaches this round.
void SpriteChallengeWitchDance::RegisterMessenger()
{
    using Self = SpriteChallengeWitchDance;
    Messenger::AddListener(ClientSpirit::Str_OnChallengeWitchRes, {this, &Self::OnChallengeWitchRes});
    Messenger::AddListener(MessengerEventDef::OnChallengeWitchResult, {this, &Self::OnChallengeWitchResult});
    Messenger::AddListener(MessengerEventDef::OnShowChallengeWitchAttackType, {this, &Self::OnShowAttackEffect});
}

// Progress only moves the local loading window, as no other player waits for it.
void SpriteChallengeWitchDance::SendPreparingProgress(float rate, bool autoClose)
{
    UIMessageMgr::ShowLoadingWnd(rate, autoClose);
}

// There is nobody to wait for, so the round goes straight from loading into the dancing scene.
void SpriteChallengeWitchDance::SendMsgWaitToStart()
{
    OnLoadOpeningShowFinish();
    OnEnterDancingScene(false);
}

void SpriteChallengeWitchDance::CreateDancers()
{
    ModeDance::CreateDancers();
    // The base class has made an ordinary dancer for her. It is replaced by one with a fixed
    // model, built from the same player data, so this has to come after the base call.
    m_dancers[kWitch] = New<DancerController>(m_dancers[kWitch]->playerData, "g_Cloth_50098");
}

void SpriteChallengeWitchDance::LoadCharacterFinish()
{
    PutOnStage(*m_dancers[kSelf], getDancerPos(kSelfSeat), false);
    PutOnStage(*m_dancers[kWitch], getDancerPos(kWitchSeat), false);
}

// Loads the entrance effect and three action effects for each side, seven in all, before the duel,
// so that none has to load in the middle of an exchange. The task ends when each of them has
// reported that it is shown.
Task<> SpriteChallengeWitchDance::LoadBossEffect()
{
    static constexpr std::string_view kEffects[] = {"SpiritFX_Attack", "SpiritFX_Defense", "SpiritFX_Remedy"};
    int pending = 0;
    // Declared after the counter, it is destroyed before it, so no late callback can write to a
    // counter that is gone.
    Lifetime waiting; // It ends with this task, also when an error ends that.
    const Callback<SceneObject*> onShown = waiting([&pending] { --pending; });
    const auto load = [&](EffectSlot& slot, std::string_view name) {
        // Counted before the call, since an effect that is ready at once may report from inside
        // Show.
        ++pending;
        slot.Show(EffectAssetHelp::Subfolder_Scene_Spirit, name, DanceRoot(), {.m_onShown = onShown});
        slot.Hide();
    };
    load(m_enterEffObj, "FX_Witch");
    for (std::array<EffectSlot, 3>& side : m_actionEffects)
        for (std::size_t action = 0; action < side.size(); ++action)
            load(side[action], kEffects[action]);
    co_await Until([&] { return pending == 0; });
}

Task<bool> SpriteChallengeWitchDance::LoadUI()
{
    // The base class opens the play window. If that fails, the windows of the duel are not opened
    // either.
    const bool hasPlay = co_await ModeDance::LoadUI();
    if (!hasPlay)
        co_return false;
    co_await UIManager::OpenAsync(UIFlag::ui_spirit_challenge_witch);
    co_await UIManager::OpenAsync(UIFlag::ui_dress_select);
    // Both windows are loaded now but stay hidden: the first until the witch's entrance, the
    // second until the dancing starts.
    ShowWnd(UIFlag::ui_spirit_challenge_witch, false);
    ShowWnd(UIFlag::ui_dance_audition_witch, false);
    co_return true;
}

// ---- The opening

void SpriteChallengeWitchDance::BeginGame()
{
    SetIsUseDanceEmotion(true);
    m_cameraCtrl->EnableCameraMove(false);
    m_life.Run(AsyncBeginGame());
}

/// She appears alone in the dark.
Task<> SpriteChallengeWitchDance::ShowWitch()
{
    constexpr float kSecondsAlone = 6;
    Camera& camera = DanceCamera();
    // The old layers are captured before the next line overwrites them. They come back when this
    // coroutine's frame goes, whether it has finished or was cut off.
    const PutBack layers{[&camera, before = camera.m_layers] { camera.m_layers = before; }};
    camera.m_layers = LayerMask({CameraLayer::Special});
    if (auto* intro = UIManager::GetUIWnd<UI_SpiritChallengeWitchWnd>(UIFlag::ui_spirit_challenge_witch)) {
        intro->SetActiveByRoot(true);
        co_await intro->PlayAnimation();
    }
    // She and her effect move to the one layer the camera still draws, which leaves the stage and
    // the player dark. She stands at the origin for the entrance, and her layer and her seat are
    // given back below.
    SceneObject& witch = *m_dancers[kWitch]->ModelTrans();
    witch.SetLayerOfTree(static_cast<int>(CameraLayer::Special));
    m_dancers[kWitch]->SetLocalPosition(Vec3(0));
    if (SceneObject* effect = m_enterEffObj.Shown())
        effect->SetLayerOfTree(static_cast<int>(CameraLayer::Special));
    m_enterEffObj.Restart();
    AudioManager::PlayAudio(AudioDefine::Effect_BossSkill, eAudioChannel::Sound_UI);
    co_await Seconds(kSecondsAlone);
    // The entrance plays once a round, so the effect is released and not just hidden.
    m_enterEffObj.Clear();
    witch.SetLayerOfTree(static_cast<int>(CameraLayer::Character));
    m_dancers[kWitch]->SetLocalPosition(getDancerPos(kWitchSeat));
}

Task<> SpriteChallengeWitchDance::AsyncBeginGame()
{
    {
        // The block ends the hiding of the name plates as soon as the entrance is over. Without it
        // they would stay hidden until the whole opening had finished.
        Modules::UI::BillboardUIManager& billboard = AppInterface::GetGUIModule().BillboardUI();
        const PutBack plates{[&billboard] { billboard.SetParentRootActive(true); }};
        billboard.SetParentRootActive(false);
        co_await ShowWitch();
    }
    if (auto* intro = UIManager::GetUIWnd<UI_SpiritChallengeWitchWnd>(UIFlag::ui_spirit_challenge_witch))
        intro->PlayWhiteAnim();
    co_await Seconds(1);

    // The song panel belongs to this window. Without the window nobody would report the end of the
    // animation, and the wait would not end.
    if (UIManager::GetUIWnd(UIFlag::ui_dress_select)) {
        bool isPanelAnimOver = false;
        Lifetime waiting;
        // The listener has to be there before the broadcast, or an answer given at once would be
        // missed.
        Messenger::AddListener(MessengerEventDef::DanceInfoPanelAnimOver, waiting([&] { isPanelAnimOver = true; }));
        Messenger::Broadcast(MessengerEventDef::ShowSongInfoPanelByWitch, DanceMusicID(), Difficulty());
        co_await Until([&] { return isPanelAnimOver; });
    }
    ShowWnd(UIFlag::ui_dance_audition_witch, true);
    UIManager::HideUIWnd({UIFlag::ui_spirit_challenge_witch, UIFlag::ui_dress_select});
    m_isBeginDancing = true;
    for (const Own<DancerController>& dancer : m_dancers)
        dancer->BeginDance();
    m_song->Play();
    BeginPlay();
}

// ---- The duel

void SpriteChallengeWitchDance::OnShowAttackEffect(eChallengeWitchAttType self, eChallengeWitchAttType witch)
{
    constexpr float kShown = 3;
    // Drops the hiding still planned for the previous exchange, which would otherwise cut the new
    // effects short. The new timer hides the effects of both sides, so leftovers go too.
    m_effectTime.End();
    const eChallengeWitchAttType actions[] = {self, witch};
    for (std::size_t side = 0; side < m_actionEffects.size(); ++side) {
        // None is -1 and would be out of range as an index below.
        if (actions[side] == eChallengeWitchAttType::None)
            continue;
        const bool isAttack = actions[side] == eChallengeWitchAttType::Attack;
        EffectSlot& effect = m_actionEffects[side].at(static_cast<std::size_t>(actions[side]));
        // An attack shows at the feet of the one who is hit, a defence or a healing at the
        // fighter's own. If the player (0) attacks, the foot is that of dancer 1 - 0 = 1, the
        // witch.
        const SceneObject* foot = m_dancers[isAttack ? 1 - side : side]->BoneFoot();
        if (effect.Shown() && foot)
            effect.Shown()->SetPosition(foot->Position());
        effect.Restart();
    }
    After(kShown, m_effectTime([this] {
        for (std::array<EffectSlot, 3>& effects : m_actionEffects)
            for (EffectSlot& effect : effects)
                effect.Hide();
    }));
}

void SpriteChallengeWitchDance::OnChallengeWitchResult(bool isWin) { m_life.Run(AsyncEndChallenge(isWin)); }

// Ends the duel in a fixed order: the result is stored and reported first, then the music and the
// arrows stop, and only after the poses does the player go back or get an offer.
Task<> SpriteChallengeWitchDance::AsyncEndChallenge(bool isWin)
{
    constexpr float kPoses = 5;
    // Stored before the first wait, so that GoBack knows of a victory even if the round is left
    // during the poses.
    m_isWin = isWin;
    SetIsUseDanceEmotion(false);
    ClientSpirit::Singleton().SendMsgChallengeWitchResult(isWin);
    AudioManager::Stop(eAudioChannel::BGM);
    if (ArrowsController* duel = static_cast<ArrowsPlay&>(Play()).ArrowsCtrl())
        duel->IsEnd = true;
    for (std::size_t side = 0; side < m_dancers.size(); ++side) {
        m_dancers[side]->playerDanceCtrl->EndDance();
        // Tells whether this side has won. After a defeat the player gets (true == false), the
        // losing clip, and the witch (false == false), the winning one.
        m_dancers[side]->PlayDanceOnceAnim(SoloResultClip((side == kSelf) == isWin));
    }
    AudioManager::PlayAudio(isWin ? AudioDefine::Effect_DanceWin : AudioDefine::Effect_DanceLose, eAudioChannel::Sound_UI);
    Messenger::Broadcast(MessengerEventDef::AuditionHideUI);
    co_await Seconds(kPoses);
    // A victory leaves nothing to repeat, and without tries left there is nothing to offer.
    if (isWin || ClientSpirit::Singleton().LeftChallengeWitchCount < 1)
        GoBackSpiritCity();
    else
        OfferAgain();
}

// ---- The end

void SpriteChallengeWitchDance::OfferAgain()
{
    const TryPrice price(SundryType::WitchPrice, 0);
    const Callback<> goBack{this, &SpriteChallengeWitchDance::GoBackSpiritCity};
    // This only sends the request. The next round starts when the server's answer reaches
    // OnChallengeWitchRes.
    const Callback<> again = m_life([] { ClientSpirit::Singleton().SendMsgChallengeWitch(); });
    GameHelper::ShowMsgBoxWithCurrency(
        Format(
            Localization::Get("很遗憾，本次挑战失败，您还有[ff517a]{0}次[-]付费挑战的机会，是否支付[ff517a]{1}[-]####再次挑战？"),
            ClientSpirit::Singleton().LeftChallengeWitchCount, price.m_amount),
        price.m_currency, m_life([price, again, goBack] { PayForTry(price, again, goBack); }), goBack);
}

// Answers the request for another try. A refusal is shown with its reason, and closing the message
// leads back to the spirit city.
void SpriteChallengeWitchDance::OnChallengeWitchRes(const GameMsg_S2C_Sprite_ChallengeWitchRes& msg)
{
    if (msg.m_nRes != ESpriteChallengeWitchRes::ESpriteChallengeWitchRes_Success)
        return UIMessageMgr::ShowMessageBoxOnlyOK(
            Modules::UI::RefusalText(TextOf(msg.m_nRes)), {this, &SpriteChallengeWitchDance::GoBackSpiritCity});
    // The restart runs under the life of ClientSpirit and not of this round, because it replaces
    // this round and would be cut off with it. The parameter can be empty, since Start ignores it
    // and draws a new song and stage.
    ClientSpirit::Singleton().GetLife().Run(Modules::UI::DanceAgain(eDanceGameMode::SpiritChallengeWith, DanceParameter()));
}

void SpriteChallengeWitchDance::Dispose()
{
    // The round may be left during the entrance, when this window is still up.
    UIManager::HideUIWnd(UIFlag::ui_spirit_challenge_witch);
    ModeDance::Dispose();
}

void SpriteChallengeWitchDance::GoBackSpiritCity() { AppInterface::GetDanceModule().FinishDance(); }

/// A round that could not be loaded counts as lost.
void SpriteChallengeWitchDance::GoBack()
{
    // Only this round's share is dropped. After a victory it is still held during the call below,
    // so the spirit city can take the catch over.
    if (!m_isWin)
        m_catch.reset();
    GameLogic::ChallengeWitchDanceBackLoadSpiritCity(m_isWin);
}

} // namespace Dance
