/*
 * Shows how far the group has come with the rite for its present god, and from here the player
 * opens the window that starts a dance. The numbers come from the record behind Rite(), shared
 * with the rest of the client. OnShowWnd draws what is known at once and then asks the server; the
 * answer comes back as a message to GetSacrificeInfoRes, which draws again through ShowProgress.
 * ShowProgress checks that there is a rite and a row for its god before it lets RefreshModelList
 * run.
 */
#include "client/social/groups/god/rite/UI_FetaWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/TableText.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/god/GuardianTabs.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(BossItemCtrl)
COMPONENT(FetaModelItemCtrl)
COMPONENT(FetaRewardItemCtrl)
WINDOW(UI_FetaWnd, ui_feta, ui_guardian_angle)

namespace {

constexpr Color kBright{1, 1, 1, 1}, kDark{0.35f, 0.35f, 0.45f, 1};

/// How far the group is on the god's whole way, from 0 to 1.
double ProgressOf(const GodSacrificeInfo& info)
{
    const Config_t_god& gods = Config_t_god::Singleton();
    const u32 stages = gods.GetStageCountByGodId(info.m_nGodID);
    // Stages before the present one count as whole, the present one by its share. With 4 stages,
    // index 2 and half of that stage done, this is (0.5 + 2) / 4 = 0.625. A god without stages
    // gives 0 instead of a division by zero.
    return stages == 0 ? 0 : (ShareOfStage(info) + gods.GetStageIndex(info.m_nGodID, info.m_nStageID)) / stages;
}

// Rounds to the nearest whole number, halves upward: 0.625 becomes "63%".
std::string Percent(double share) { return Format("{0}%", std::llround(share * 100)); }

// May be null as long as no rite is known, so test it before reading.
const Shared<GodSacrificeInfo>& Rite() { return GuardianGod::Singleton().CurrGodSacrificeInfo; }

} // namespace

// ---- The gods

void BossItemCtrl::Init(Row<Item_t_god> cfg, SceneObject& view)
{
    m_currCfg = cfg;
    m_view = &view;
    nameLbl->SetText(cfg->f_GodName);
    m_assetItem.Show(*iconTex, New<ImageAssetItem>(UIManager::Str_ItemIconFolderName, cfg->f_HeadResource));
    RefreshVal();
}

void BossItemCtrl::RefreshVal()
{
    // A head whose god is not the present one reads 0% and is dark, whatever was done for that god
    // before. Without a rite this holds for the whole list.
    const bool isPresent = Rite() && m_currCfg && Rite()->m_nGodID == m_currCfg->f_GodID;
    valLbl->SetText(Percent(isPresent ? ProgressOf(*Rite()) : 0));
    frameSpr->SetActive(isPresent);
    iconTex->SetColor(isPresent ? kBright : kDark);
}

void BossItemCtrl::Update()
{
    constexpr float r = 550; // The arc's radius. Its rightmost point is on the view's middle line.
    if (!m_view)
        return;
    // Measured in the view's space, so the value changes while the list scrolls and the head has
    // to be placed again in each update.
    const float y = m_view->ToLocal(Object().Position()).y;
    // The circle's equation, moved left by r so that x is 0 on the middle line. At y = 330 the
    // root is 440 and x is -110. Beyond r the root would have no real value, so the head stays
    // where it was last put.
    if (std::abs(y) <= r)
        rootTrans->SetLocalPosition({std::sqrt(r * r - y * y) - r, rootTrans->LocalPosition().y, 0});
}

// ---- The stages

void FetaModelItemCtrl::ShowInfo(u32 stageId)
{
    m_currStageId = stageId;
    const Row<Item_t_god_sacrifice> stage = Config_t_god_sacrifice::Singleton().GetConfig(stageId);
    // A stage without a row falls back to mode 0, so the cell still gets an icon and a name.
    const std::string_view mode = NameOf(static_cast<eDanceGameMode>(stage ? stage->f_Pattern : 0));
    m_mode.Show(*modelTex, New<ImageAssetItem>(UIManager::Str_ModeIconFolderName, mode));
    modelNameLbl->SetKey(std::string(mode));
}

void FetaModelItemCtrl::RefreshItemInfo(const GodSacrificeInfo& info)
{
    const Config_t_god& gods = Config_t_god::Singleton();
    // Needs the stage id stored by ShowInfo, which therefore comes first. Stages are compared by
    // their place in the god's order and not by id: with the present one at index 2, indexes 0 and
    // 1 are finished at 100%, 2 shows its own share, and 3 is locked at 0%.
    const u32 own = gods.GetStageIndex(info.m_nGodID, m_currStageId),
              present = gods.GetStageIndex(info.m_nGodID, info.m_nStageID);
    m_isFinished = own < present;
    m_isLock = own > present;
    const double share = m_isFinished ? 1 : m_isLock ? 0 : ShareOfStage(info);
    valLbl->SetText(StagePercent(share));
    modelTex->SetColor(m_isLock ? kDark : kBright);
    frameSpr->SetActive(own == present);
    m_lock->SetActive(m_isLock);
    m_done->SetActive(m_isFinished);
}

// ---- Rewards by rank

void FetaRewardItemCtrl::ShowInfo(const Item_t_god_rank_reward& row, const Item_t_god_rank_reward* previous)
{
    constexpr u32 kAllOthers = 500; // So many ranks in one row stand for everybody who is left.
    // Rows must come with rising ranks, because the unsigned difference below would wrap round
    // otherwise. Rows that end at 1, 3, 10 and 1000 read "1", "2 - 3", "4 - 10" and "10 +". A
    // first row is shown as the single rank it names.
    const u32 last = row.f_SacrificeRank, before = previous ? previous->f_SacrificeRank : last - 1;
    const u32 ranks = last - before;
    rankLbl->SetText(ranks > kAllOthers ? Format("{0} +", before)
                     : ranks > 1        ? Format("{0} - {1}", before + 1, last)
                                        : std::to_string(last));
    m_rewards->Show(row.f_RankRewards);
}

// ---- The window

void UI_FetaWnd::InitWndOnAwake()
{
    UI_GuardianAngleParentWnd::InitWndOnAwake();
    m_itemList.Make(*grid, *bossPattern);
    m_modelItemList.Make(*modelGrid, *modelPattern);
    m_fetaRewardList.Make(*rewardGrid, *rewardPattern);
    rankBtn->OnClick({this, &UI_FetaWnd::OnClickRankBtn});
    rewardBtn->OnClick({this, &UI_FetaWnd::OnClickRewardBtn});
    rewardCloseBtn->OnClick(m_life([this] { rewardPreview->SetActive(false); }));
}

void UI_FetaWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    // A new god makes the shown numbers stale, so this asks the server again instead of just
    // redrawing.
    Messenger::AddListener(Events::Str_PushNotifySyncNewGod, {m_shown, this, &UI_FetaWnd::GetSacrificeInfo});
    Messenger::AddListener(Events::Str_GetSacrificeInfoRes, {m_shown, this, &UI_FetaWnd::GetSacrificeInfoRes});
    // The message's content is not used. ShowProgress reads the shared record, which must already
    // hold the new values when this is broadcast.
    Messenger::AddListener(
        Events::Str_God_SyncSacrificeInfo, m_shown([this](const GameMsg_S2C_God_SyncSacrificeInfo&) { ShowProgress(); }));
}

void UI_FetaWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_GuardianAngleParentWnd::OnShowWnd(wndData);
    m_heading->SetActive(!IsBelowGuardianTabs());
    rewardPreview->SetActive(false);
    // Both nodes stay hidden until the answer tells which of them applies.
    noOneFetaNode->SetActive(false);
    firstPlayerNode->SetActive(false);
    const auto& gods = Config_t_god::Singleton().Array;
    m_itemList.Show(gods.size(), [&](BossItemCtrl& head, int i) { head.Init(&gods[static_cast<std::size_t>(i)], *m_bossView); });
    timesCtrl->RefreshLeftTimes();
    // Draws from the record at hand first, so the window is not blank while the request below is
    // on its way.
    ShowProgress();
    GetSacrificeInfo();
    // DanceGroupRoom::OpenWindowsAfterRite acts only while this data exists. Clearing it here
    // keeps a later entry into the hall from being taken for the return from a rite dance.
    GuardianGod::Singleton().ClearFeteStartTmpData();
    OpenFetaStartWnd();
}

void UI_FetaWnd::OnHideWnd()
{
    UI_GuardianAngleParentWnd::OnHideWnd();
    // The companion window was opened by this one and must not outlive it on screen.
    UIManager::HideUIWnd(UIFlag::ui_start_feta);
}

void UI_FetaWnd::GetSacrificeInfo()
{
    // Held until GetSacrificeInfoRes resets it.
    m_mask = Hold<WaitMask>(m_shown);
    GuardianGod::Singleton().SendMsgGetSacrificeInfo();
}

void UI_FetaWnd::GetSacrificeInfoRes(const GameMsg_S2C_God_GetSacrificeInfoRes& res)
{
    m_mask.reset();
    ShowProgress();
    timesCtrl->RefreshLeftTimes();
    // Nobody is found if the id belongs to no present member, and the window then shows the same
    // node as when no one has contributed.
    const Shared<DanceGroupMember> first = ClientDanceRegiment::Singleton().GetMember(res.m_nFirstRoleId);
    firstPlayerNode->SetActive(bool(first));
    noOneFetaNode->SetActive(!first);
    if (!first)
        return;
    firstPlayer->Show(*first);
    contriLbl->SetText(Format(Localization::Get("GodFetaFirt"), res.m_nFirstValue));
}

void UI_FetaWnd::ShowProgress()
{
    // Comes before the check below, so that the heads go dark even when there is no rite. The rest
    // of the window then keeps what it showed.
    m_itemList.Each([](BossItemCtrl& head, int) { head.RefreshVal(); });
    const Row<Item_t_god> god = Rite() ? Config_t_god::Singleton().GetConfig(Rite()->m_nGodID) : nullptr;
    if (!god)
        return;
    bossNameLbl->SetText(god->f_GodName);
    bossValLbl->SetText(Percent(ProgressOf(*Rite())));
    bossExp->Set(static_cast<float>(ProgressOf(*Rite())));
    RefreshModelList();
    ShowBossImage(god->f_GodID);
}

void UI_FetaWnd::RefreshModelList()
{
    // Reads the rite and its god's row unchecked; ShowProgress has tested both.
    const std::vector<u32> stages = Config_t_god::Singleton().GetConfig(Rite()->m_nGodID)->SacrificeStages();
    m_modelItemList.Show(stages.size(), [&](FetaModelItemCtrl& cell, int i) {
        cell.ShowInfo(stages[static_cast<std::size_t>(i)]);
        cell.RefreshItemInfo(*Rite());
        // The cell's state is read at the tap, not stored in the handler, so a stage finished in
        // the meantime is treated as finished.
        UIEventListener::Get(cell.Object()).m_onClick.Set(m_life([this, &cell](SceneObject*) { OnClickModel(cell); }));
    });
}

void UI_FetaWnd::OnClickModel(const FetaModelItemCtrl& stage)
{
    // A finished stage is answered with a message, a locked one with nothing. That leaves the
    // present stage, which is why the start window needs no stage id.
    if (!Refused({{stage.IsFinished(), "祭祀完成，不能继续祭祀!"}}) && !stage.IsLocked())
        OpenFetaStartWnd();
}

void UI_FetaWnd::OpenFetaStartWnd()
{
    m_shown.Run(UIManager::OpenAsync(UIFlag::ui_start_feta, {.isReturn = true}), TaskHost::UI);
}

UIWndBase* UI_FetaWnd::InvokeFunction() const { return UIManager::GetUIWnd(UIFlag::ui_start_feta); }

void UI_FetaWnd::OnClickRankBtn() { UIManager::Open(UIFlag::ui_feta_rank, {.isReturn = true}); }

void UI_FetaWnd::OnClickRewardBtn()
{
    const Row<Item_t_god> god = Rite() ? Config_t_god::Singleton().GetConfig(Rite()->m_nGodID) : nullptr;
    if (!god)
        return;
    Rows<Item_t_god_rank_reward> rows;
    // Indexes without a row are skipped. The order of the list is kept, as the ranges are worked
    // out from neighbours.
    for (const u32 index : TableText::ParseUIntArray(god->f_SacrificeRankIndex))
        if (const Row<Item_t_god_rank_reward> row = Config_t_god_rank_reward::Singleton().GetConfig(index))
            rows.push_back(row);
    rewardNameLbl->SetText(god->f_GodName);
    rewardPreview->SetActive(true);
    m_fetaRewardList.Show(rows.size(), [&](FetaRewardItemCtrl& cell, int i) {
        const std::size_t place = static_cast<std::size_t>(i);
        // The previous row is the one before it among those found. If the row ending at rank 3 is
        // missing between 1 and 10, the next cell reads "2 - 10".
        cell.ShowInfo(*rows[place], place == 0 ? nullptr : &*rows[place - 1]);
    });
}

} // namespace Modules::UI
