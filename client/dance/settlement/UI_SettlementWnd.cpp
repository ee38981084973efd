/*
 * Shows how a round has ended: the avatars with their clip and sound, the grade, the gains against
 * their daily caps and the rows of players. OnShowWnd first settles the record and its win flag,
 * then calls ShowInfo and ShowModels, which rely on both. OnReadShow adds the effects of a
 * splendid win, and OnHideWnd takes down what showing has put up. A set m_content marks the
 * starlight theatre and switches the gains and rows to its own rules. Facts about the round itself
 * are not stored but read anew through SettledRound.
 */
#include "client/dance/settlement/UI_SettlementWnd.h"

#include <ranges>

#include "client/assets/AssetHelp.h"
#include "client/assets/EffectNameDefine.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/dance/StarlightTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/songs/BGMModule.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/figures/preview/Framing.h"
#include "client/figures/preview/ParticipantLook.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/player/profile/cards/UI_QVActionsCards.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/views/share/UI_CommonShareWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

// Pairs the id of a dropped item with its sprite. ShowRewards leaves the icon's sprite as it was
// for an id that is not listed.
constexpr std::pair<u32, std::string_view> kDropSprites[] = {{11, "staryellow"}, {12, "starblue"}, {111, "points"}};

/// What the window needs to know of the round behind it.
struct SettledRound {
    eDanceGameType m_type = eDanceGameType::Common;
    bool m_isIdol = false, m_isAudience = false;
    bool m_isChild = false; // The player has danced as her child, or watches as it.

    // Without dance logic the defaults stand, which means a Common round that is neither idol nor
    // watched. For a watcher the room data decides m_isChild; for a dancer, a local dancer with a
    // baby model does.
    SettledRound()
    {
        if (const Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic()) {
            m_type = dance->Type();
            m_isIdol = dance->IsIdolDance();
            m_isAudience = dance->IsAudience();
            m_isChild = m_isAudience ? ClientRoom::Singleton().GetSelfRoomData()->IsBabyView()
                                     : std::ranges::any_of(dance->DancersCtrl(), [](const Own<Dance::DancerController>& dancer) {
                                           return dancer->IsLocal() && dancer->IsBabyModel;
                                       });
        }
    }
};

/// Shows the day's value against its cap, and returns whether it is reached. A setting that is no number sets no cap.
std::optional<bool> ShowDailyValue(UILabel& label, u32 value, u32 capSetting)
{
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(capSetting);
    // With a cap of 500, a value of 320 reads "320/500" and returns false, while 500 reads
    // "500/500" in red and returns true. Without a cap only "320" is shown and the result is
    // empty, which ShowRewards counts neither as reached nor as open.
    const std::optional<u32> cap = row ? Parse<u32>(row->f_value) : std::nullopt;
    label.SetText(cap ? Format("{0}/{1}", value, *cap) : ToText(value));
    label.SetColor(cap && value >= *cap ? Color{1, 0, 0, 1} : Color());
    return cap ? std::optional(value >= *cap) : std::nullopt;
}

/// Returns who is left of the first couple.
std::vector<Shared<RoomPlayerData>> FirstCouple(const SettlementInfo& info)
{
    std::vector<Shared<RoomPlayerData>> couple;
    // The couple flag is tested first, so playerData is dereferenced only in a couple dance, where
    // each row must have it. The result is empty in other dances and holds a single entry when the
    // partner has no row, and ShowModels then shows no couple.
    for (const SettlementPlayer& row : info.listPlayer)
        if (info.isCoupleDance && row.playerData->TeamColor == info.listPlayer.front().playerData->TeamColor)
            couple.push_back(row.playerData);
    return couple;
}

// The side follows from the place among the dancers: indices 0 and 2 stand left, 1 and 3 right.
// Without dance logic the player counts as standing left.
bool StandsLeftInCouple(u32 roleId)
{
    const Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic();
    if (!dance)
        return true;
    const Dance::Dancers& dancers = dance->DancersCtrl();
    return (std::ranges::find(dancers, roleId, &Dance::DancerController::RoleId) - dancers.begin()) % 2 == 0;
}

/// Returns the clip of the card that the player has chosen for a win or a loss, or else the usual one.
std::string OutcomeClip(bool isWin)
{
    const EBeautifySetting setting = isWin ? EBeautifySetting::DanceWinAnim : EBeautifySetting::DanceLoseAnim;
    const u16 card = ClientBeautify::Singleton().GetUsedDecorateId(setting);
    const Sex_Type sex = ClientRoom::Singleton().GetSelfRoomData()->sextype;
    // Card 0 means that none is chosen. An empty name, whether from that case or from the card
    // itself, falls back to the champion or defeated clip.
    const std::string clip = card ? UI_QVActionsCards::GetAnimOfCard(setting, card, sex) : "";
    return !clip.empty() ? clip : std::string(isWin ? AnimationDefine::champion : AnimationDefine::defeated);
}

} // namespace

WINDOW(UI_SettlementWnd, ui_settlement)

void UI_SettlementWnd::InitWndOnAwake()
{
    OnClick(*m_GoBackBtn, {this, &UI_SettlementWnd::OnClickGoBackBtn});
    m_Toggle->m_onChange.Set({this, &UI_SettlementWnd::OnToggleChange});
}

void UI_SettlementWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Every row joins, also those that ShowRows leaves hidden. OnHideWnd holds the matching
    // RemoveListener calls.
    for (const Ref<UI_SettlementCellInfo>& row : m_DancersArray)
        row->AddListener();

    const auto* content = wndData.Get<Shared<StarlightSettlement>>();
    const auto* info = wndData.Get<Shared<SettlementInfo>>();
    // A starlight payload takes precedence and brings its own Info. If no record comes out of
    // either payload, an empty one takes its place, so the methods below may dereference
    // m_SettlementInfo without a check.
    m_content = content ? *content : nullptr;
    m_SettlementInfo = m_content ? m_content->Info : info ? *info : nullptr;
    if (!m_SettlementInfo)
        m_SettlementInfo = MakeShared<SettlementInfo>();

    // The record is shared with whoever passed it in, so the sorting and the win flag set here
    // change it for them too.
    SettlementInfo& outcome = *m_SettlementInfo;
    if (m_content) {
        // A level that comes before D in the enum is a win; D, a later level or an empty list is a
        // loss. This must be settled before ShowInfo, because ShowStarlightGains gives nothing for
        // a loss.
        outcome.isWin = !outcome.listPlayer.empty() && outcome.listPlayer.front().level < eSettlementLevel::D;
    } else {
        outcome.SortPlayerList();
        // The flag is only ever raised here: during the novice guide a StarBoss round counts as
        // won whatever its result, and otherwise the record's own flag stands.
        outcome.isWin |= NoviceGuide::IsRunning() && SettledRound().m_type == eDanceGameType::StarBoss;
    }
    // The numbers do not wait for the avatar, which may fail to load.
    ShowInfo();
    ShowModels();
}

void UI_SettlementWnd::OnReadShow()
{
    m_actionRunner->Run();
    const eDanceGameType type = SettledRound().m_type;
    // The entry actions above run for any outcome. All that follows needs a win with the player's
    // own grade S in a Common or StarBoss round.
    const bool isSplendid = m_SettlementInfo->isWin && m_SettlementInfo->selfLv == eSettlementLevel::S;
    if (!isSplendid || (type != eDanceGameType::Common && type != eDanceGameType::StarBoss))
        return;
    UI_CommonShareWnd::CreateUI(m_shown, UIFlag::ui_settlement);
    // The plain badge makes way only once the effect is there. A null effect switches the badge
    // on, so the grade can still be read.
    const Callback<SceneObject*> replaceBadge =
        m_shown([this](SceneObject* effect) { m_SelfLevelSp->Object().SetActive(!effect); });
    const std::string_view folder = EffectAssetHelp::Subfolder_UI_Pingjia;
    m_lowerEffect.Show(folder, EffectNameDefine::UI_SettlementEffect_LowerBG, *m_EffectLower);
    m_effectObjS.Show(folder, EffectNameDefine::UI_SettlementEffect_S, *m_EffectLevelRoot, {.m_onShown = replaceBadge});
}

void UI_SettlementWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    characterTexCtrl->Clear();
    for (const Ref<UI_SettlementCellInfo>& row : m_DancersArray)
        row->RemoveListener();
    // These calls also run after a round that showed no effects and no share window, so they must
    // cope with having nothing to take down.
    m_effectObjS.Clear();
    m_lowerEffect.Clear();
    UI_CommonShareWnd::HideUI();
    UIMessageMgr::HideMessageBoxImmediate();
}

bool UI_SettlementWnd::Receive(std::string_view operation, std::string_view argument)
{
    // The names must match those that the entry animation sends. Anything else goes to the base
    // class, whose result says whether it was handled.
    if (operation == "PlaySliderSound")
        PlaySliderSound();
    else if (operation == "PlayGameGradeSound")
        PlayGameGradeSound();
    else
        return QVNormalWnd::Receive(operation, argument);
    return true;
}

void UI_SettlementWnd::PlaySliderSound()
{
    // This silences the effect channel only. The slider sound plays on the UI channel, so the stop
    // does not cut it.
    AudioManager::Stop(eAudioChannel::Sound_Effect);
    AudioManager::PlayAudio(AudioDefine::Effect_Slider, eAudioChannel::Sound_UI);
}

void UI_SettlementWnd::PlayGameGradeSound() { AudioManager::PlayAudio(AudioDefine::Effect_GameGrade, eAudioChannel::Sound_UI); }

// The window does not touch its rows here. Each row listens for the event and turns itself: true
// shows the score, false the counts.
void UI_SettlementWnd::OnToggleChange() { Messenger::Broadcast(MessengerEventDef::OnSettlementToggle, m_Toggle->Value()); }

void UI_SettlementWnd::OnClickGoBackBtn()
{
    // While the window is shown, its methods keep asking the dance logic through SettledRound, so
    // the dance is finished only after the close.
    Close();
    AppInterface::GetDanceModule().FinishDance();
}

// ---- The avatars

void UI_SettlementWnd::ShowModels()
{
    const Callback<> onReady{m_shown, this, &UI_SettlementWnd::PlayChaAnim};
    const Shared<RoomPlayerData> self = ClientRoom::Singleton().GetSelfRoomData();
    if (const std::vector<Shared<RoomPlayerData>> couple = FirstCouple(*m_SettlementInfo); couple.size() == 2) {
        // ShowCouple is given the left dancer first. If couple[0] stands at an odd place,
        // couple[1] is passed first instead.
        const bool isFirstLeft = StandsLeftInCouple(couple[0]->roleId);
        characterTexCtrl->ShowCouple(LookOf(*couple[isFirstLeft ? 0 : 1]), LookOf(*couple[isFirstLeft ? 1 : 0]), onReady);
    } else if (self && self->roomBaby && SettledRound().m_isChild) {
        m_shown.Run(ShowBaby(*self->roomBaby), TaskHost::UI);
    } else {
        characterTexCtrl->Show(WithoutMount(PreviewHolder::Look::SelfAsSeen()), onReady);
    }
}

// The baby is taken by value because the coroutine outlives the call that starts it, and a
// reference into the room data could dangle while the model loads. This path does not go through
// PlayChaAnim, so it calls PlayOutcomeSound itself.
Task<> UI_SettlementWnd::ShowBaby(RoomBaby carried)
{
    UI_BabyTexture& picture = characterTexCtrl->Object().Need<UI_BabyTexture>();
    picture.CreateBabyRenderer(); // The window is not seen yet, so the picture has not done so itself.
    const Ref<Baby> baby = picture.BabyRenderer()->CreateModel(carried.m_nModelID, carried.m_listCothType);
    // The wait ends at once if there is no model, and also when loading is done without success.
    // In both cases isSeen is false and the clips are skipped, but the sound still follows.
    co_await Until([&] { return !baby || baby->IsDone(); });
    const bool isSeen = baby && baby->IsLoadComplete();
    if (isSeen)
        baby->ChangeRideState(false);
    if (isSeen && !SettledRound().m_isAudience)
        baby->PlayOnceAnim(m_SettlementInfo->isWin ? AnimationDefine::Child_shengli : AnimationDefine::Child_shibai);
    PlayOutcomeSound();
}

void UI_SettlementWnd::PlayOutcomeSound()
{
    constexpr float kLasts = 12; // seconds; whoever reads on then hears songs
    if (!SettledRound().m_isAudience)
        AudioManager::PlayAudio(
            m_SettlementInfo->isWin ? AudioDefine::Effect_DanceWin : AudioDefine::Effect_DanceLose, eAudioChannel::Sound_UI);
    // The timer also runs for a watcher, who merely goes without the sound of the win or loss.
    After(kLasts, m_shown([] { AppInterface::GetBGMModule().GetBGM().SetActive(true); }));
}

void UI_SettlementWnd::PlayChaAnim()
{
    SetDown(*characterTexCtrl);
    // A couple strikes its paired poses, L for the main avatar and R for the partner, whatever the
    // outcome and also before a watcher. A single avatar plays the outcome clip, unless the player
    // has only watched.
    if (const NewPlayer::UIPlayer* right = characterTexCtrl->Partner()) {
        characterTexCtrl->Play("qinglv_pose_L_01", true);
        right->model->PlayLoopAnim("qinglv_pose_R_01");
    } else if (!SettledRound().m_isAudience) {
        characterTexCtrl->Play(OutcomeClip(m_SettlementInfo->isWin));
    }
    PlayOutcomeSound();
}

// ---- The numbers

void UI_SettlementWnd::ShowInfo()
{
    const bool isIdol = SettledRound().m_isIdol;
    commonRewardNode->SetActive(!isIdol);
    idolCallLbl->Object().SetActive(isIdol);
    m_DailyLabel->SetActive(!m_content);
    // This has to follow the switches above, because in a DanceGroupRoom it hides commonRewardNode
    // and idolCallLbl again.
    ShowRite();
    ShowGrade();
    if (m_content)
        ShowStarlightGains();
    else
        ShowGains(m_SettlementInfo->gold, m_SettlementInfo->exp, m_SettlementInfo->pt);
    ShowRewards();
    ShowRows();
}

void UI_SettlementWnd::ShowGrade()
{
    const SettledRound round;
    const bool isContest = round.m_type == eDanceGameType::IdolCompete || round.m_type == eDanceGameType::IdolPlayoff;
    m_WinLoseSp->Object().SetActive(!round.m_isAudience && !isContest);
    m_WinLoseSp->SetSprite(m_SettlementInfo->isWin ? "win" : "lose");
    m_WinLoseSp->MakePixelPerfect();
    SceneObject& sign = *m_SelfLevelSp->Object().Parent(); // It is the glow behind the grade.
    sign.SetActive(!round.m_isAudience);
    // An idol round hides the grade but keeps the glow behind it, which receives its own sprite at
    // the end of this method.
    m_SelfLevelSp->Object().SetActive(!round.m_isIdol);
    m_SelfLevelSp->SetSprite(NameOf(m_SettlementInfo->selfLv));
    if (round.m_isAudience || !round.m_isIdol)
        return;

    i64 calls = 0;
    for (const SettlementPlayer& row : m_SettlementInfo->listPlayer)
        calls += row.score;
    const bool isAverage = round.m_type == eDanceGameType::IdolNotice;
    // Scores of 900, 600 and 301 add up to 1801 calls. An IdolNotice round shows 1801 / 3 = 600
    // instead, as the division drops the remainder. The lower bound of 1 keeps an empty list from
    // dividing by zero.
    if (isAverage)
        calls /= std::max<i64>(std::ssize(m_SettlementInfo->listPlayer), 1);
    idolCallLbl->SetText(Format(Localization::Get(isAverage ? "IdolAverageCallCount" : "IdolCallCount"), calls));
    sign.Need<UISprite>().SetSprite("signIdol");
}

void UI_SettlementWnd::ShowGains(u32 gold, u32 exp, u32 pt)
{
    m_GoldLbl->SetText(Format("x{0}", gold));
    m_ExpLbl->SetText(Format("x{0}", exp));
    m_PtLbl->SetText(Format("x{0}", pt));
}

void UI_SettlementWnd::ShowStarlightGains()
{
    constexpr u32 kGoldItem = 1, kPtItem = 2, kExpItem = 4;
    // Looking up an absent id yields 0, so a loss, a missing Config or a reward without that item
    // shows "x0".
    std::map<u32, u32> counts;
    if (m_SettlementInfo->isWin && m_content->Config) {
        // With a pass score of 10000, an earlier best of 8000 selects f_FirstAward and one of
        // 10000 selects f_Award. This needs m_nMaxScore to be the best from before this round,
        // since a passing score already counted in would select f_Award.
        const bool isFirstClear = m_content->m_nMaxScore < m_content->m_passScore;
        for (const auto& reward :
            TableText::ParseRewards(isFirstClear ? m_content->Config->f_FirstAward : m_content->Config->f_Award))
            counts[reward.ItemID] = static_cast<u32>(reward.ItemCount);
    }
    ShowGains(counts[kGoldItem], counts[kExpItem], counts[kPtItem]);
}

void UI_SettlementWnd::ShowRewards()
{
    const SettlementInfo& info = *m_SettlementInfo;
    for (std::size_t index = 0; UISprite * icon : {&*m_Reward01Sp, &*m_Reward02Sp}) {
        // With a single drop the first icon shows it and the second gets a default element. Drops
        // beyond the two icons are not shown.
        const RewardItemElem drop = index < info.rewardList.size() ? info.rewardList[index++] : RewardItemElem();
        icon->Object().SetActive(drop.m_nCount != 0);
        for (const auto& [item, sprite] : kDropSprites)
            if (item == drop.m_nItemID)
                icon->SetSprite(sprite);
        if (SceneObject* label = icon->Object().Child("_@Label"))
            label->Need<UILabel>().SetText(Format("X{0}", drop.m_nCount));
    }

    const std::optional<bool> reached[] = {ShowDailyValue(*m_LblGoldUpperLimit, info.dailyGold, SystemSetting::kDailyGold),
        ShowDailyValue(*m_LblExpUpperLimit, info.dailyExp, SystemSetting::kDailyExp),
        ShowDailyValue(*m_LblCoupleUpperLimit, info.dailyCouple, SystemSetting::kDailyIntimacy),
        ShowDailyValue(*m_LblPtUpperLimit, info.dailyPt, SystemSetting::kDailyPoints)};
    // The tip replaces the rewards when nothing has dropped, at least one cap is reached and none
    // is still open. Reached, uncapped, reached, reached qualifies; one open cap spoils it, and so
    // does having no caps at all.
    const bool isCapped =
        info.rewardList.empty() && std::ranges::count(reached, true) > 0 && std::ranges::count(reached, false) == 0;
    m_RewardRoot->SetActive(!isCapped);
    m_LblUpperLimitTips->Object().SetActive(isCapped);
}

void UI_SettlementWnd::ShowRite()
{
    // Hiding the node first covers both early returns. In a DanceGroupRoom the usual rewards stay
    // hidden even when the record has no rite.
    fetaNode->SetActive(false);
    if (!ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::DanceGroupRoom))
        return;
    commonRewardNode->SetActive(false);
    idolCallLbl->Object().SetActive(false);
    const Shared<const GodFetaSettlement>& rite = m_SettlementInfo->rite;
    if (!rite)
        return;
    // A value of 45 against a target of 60 gives 0.75, hence "45/60", "75%" and a bar three
    // quarters full. A target of 0 gives 0 instead of a division by zero.
    const float ratio = rite->targetVal ? static_cast<float>(rite->currVal) / static_cast<float>(rite->targetVal) : 0;
    fetaDegreeLbl->SetText(Format("{0}/{1}", rite->currVal, rite->targetVal));
    fetaPercentLbl->SetText(Format("{0}%", std::llround(ratio * 100)));
    fetaDegreeSpr->SetFillAmount(ratio);
    fetaNode->SetActive(true);
}

void UI_SettlementWnd::ShowRows()
{
    // InitInfo switches on the rows it fills, so clearing all of them first keeps rows of an
    // earlier result from lingering.
    for (const Ref<UI_SettlementCellInfo>& row : m_DancersArray)
        row->Object().SetActive(false);
    if (std::ssize(m_SettlementInfo->listPlayer) > m_DancersArray.size())
        Log::Warning("The settlement has {0} rows, so it leaves out the results below them", m_DancersArray.size());
    i32 next = 0;
    // In the starlight theatre only the first listed player gets a result row, and the rows after
    // it are left for the assisting players.
    for (const SettlementPlayer& player : m_SettlementInfo->listPlayer | std::views::take(m_content ? 1 : m_DancersArray.size()))
        m_DancersArray[next++].InitInfo(player, !m_content && m_SettlementInfo->isCoupleDance);
    if (!m_content)
        return;
    next = 1;
    // Null entries and the player herself take up no row. Given herself, A, null and B, A lands in
    // row 1, B in row 2, and row 3 stays hidden.
    for (const Shared<RoomPlayerData>& player : m_content->Players)
        if (player && player->roleId != ClientPlayer::Singleton().RoleID() && next < m_DancersArray.size())
            m_DancersArray[next++].InitInfo(player.get());
}

} // namespace Modules::UI
