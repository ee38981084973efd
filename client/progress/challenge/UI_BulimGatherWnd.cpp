#include "client/progress/challenge/UI_BulimGatherWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/RowParts.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/core/app/GameApp.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/items/bag/ClientItem.h"
#include "client/items/bag/ClientItemData.h"
#include "client/items/goods/UI_ItemRewardWnd.h"
#include "client/player/preview/UIPlayerLook.h"
#include "client/player/record/ClientPlayer.h"
#include "client/progress/challenge/Director_ChallengeDance.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/room/model/ClientRoom.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/WindowKinds.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(MainItemCtrl)
COMPONENT(BulimRewardRowCellCtrl)
COMPONENT(ExchangeGoodItemCtrl)
COMPONENT(DailyTreasureItemCtrl)
WINDOW(UI_BulimGatherWnd, ui_bulim_gather)

namespace {

Own<ImageAssetItem> GradePicture(i32 grade) { return New<ImageAssetItem>("ChallengeIcon/", ClientChallenge::GradeName(grade)); }

std::string GradeTitle(i32 grade) { return Localization::Get(Format("Challenge_Grade_{0}", ClientChallenge::GradeName(grade))); }

std::string_view ForSex(std::string_view forBoys, std::string_view forGirls)
{
    return BySex(ClientPlayer::Singleton().RoleInfo()->RoleSex(), forBoys, forGirls);
}

} // namespace

// ---- Cells

void MainItemCtrl::Awake() { OnClick(Object(), {this, &MainItemCtrl::ClickBG}); }

void MainItemCtrl::ClickBG()
{
    constexpr u32 kElectionLock = 998;
    if (Refused({{!m_isOpenActivity, "Challenge_NotOpen"}}))
        return;
    if (m_currType != eChangeType::IdolCompete)
        return Messenger::Broadcast(MessengerEventDef::ShowChallengeDetailInfo, m_currType);
    const Row<Item_t_levellock> lock = Config_t_levellock::Singleton().GetConfig(kElectionLock);
    if (!lock)
        return;
    if (ClientPlayer::Singleton().RoleInfo()->Level() < lock->f_UnlockLevel)
        return UIMessageMgr::ShowMessageBoxOnlyOK(
            Format(Localization::Get("{0}级才能参加偶像大选（完成活跃任务，可快速提升等级）"), lock->f_UnlockLevel));
    m_asking = Hold<WaitMask>(ActiveLife());
    ClientIdol::Singleton().isEnterCompeteWnd = true;
    ClientIdol::Singleton().SendMsgGetCompeteMessage();
}

void MainItemCtrl::SetIdolCompeteTimeTip()
{
    m_asking.reset();
    using enum IdolCompeteType;
    constexpr std::pair<IdolCompeteType, std::string_view> kTips[] = {{SignUp, "IdolSignTimeTip"},
        {Compete, "IdolCompeteTimeTip"}, {CompeteEnd, "IdolCompeteEndTimeTip"}, {Playoff_8, "IdolPlayoffTimeTip_8"},
        {PlayoffEnd_8, "IdolPlayoffEndTimeTip_8"}, {Playoff_4, "IdolPlayoffTimeTip_4"}, {PlayoffEnd_4, "IdolPlayoffEndTimeTip_4"},
        {Playoff_2, "IdolPlayoffTimeTip_2"}, {PlayoffEnd_2, "IdolPlayoffEndTimeTip_2"}, {Playoff_1, "IdolPlayoffTimeTip_1"},
        {PlayoffEnd_1, "IdolPlayoffEndTimeTip_1"}, {PlayoffEnd, "IdolCompeteNextTimeTip"},
        {CompeteCancel, "IdolCompeteNextTimeTip"}};
    const ClientIdol& idol = ClientIdol::Singleton();
    const auto tip = std::ranges::find(kTips, idol.m_competeType, &std::pair<IdolCompeteType, std::string_view>::first);
    if (tip == std::end(kTips) || m_currType != eChangeType::IdolCompete || !m_isOpenActivity)
        m_labelTimeCountDown->Hide();
    else
        m_labelTimeCountDown->Show(Localization::Get(tip->second), static_cast<float>(idol.remainTime()), true, true);
}

void MainItemCtrl::InitInfo(eChangeType changeType, bool isOpen)
{
    m_currType = changeType;
    m_isOpenActivity = isOpen;
    m_picture.Show(*itemTex, New<ImageAssetItem>("UI_BG/", NameOf(changeType)));
    itemTex->SetColor(isOpen ? Color(1, 1, 1) : Color(0.35f, 0.35f, 0.45f));
    closedMark->SetActive(!isOpen);
    nameLbl->SetKey(NameOf(changeType));
    timeLbl->SetText(changeType == eChangeType::DanceGather ? ClientChallenge::Singleton().GetCurrShowTimeRange() : "");
    SetIdolCompeteTimeTip();
}

void BulimRewardRowCellCtrl::Init(const Item_t_challenge_grade& row)
{
    const i32 grade = static_cast<i32>(row.f_Grade), stars = ClientChallenge::kStarsOfGrade;
    m_iconAsset.Show(*iconTex, GradePicture(grade));
    diffRangeLbl->SetText(Format("{0}\n{1}-{2} ★", GradeTitle(grade), grade == 1 ? 0 : stars * (grade - 1) + 1, stars * grade));
    seasonRewards->ShowBySex(row.f_SeasonRewardM, row.f_SeasonRewardF);
    danGradeRewards->ShowBySex(row.f_GradeRewardM, row.f_GradeRewardF);
}

void ExchangeGoodItemCtrl::Awake()
{
    exchangeBtn->OnClick({this, &ExchangeGoodItemCtrl::OnClickExchange});
    OnClick(Object(), m_life([this] { m_onTryOn(m_itemData); }));
}

void ExchangeGoodItemCtrl::ShowUI(const DancePartyPointExchange& entry)
{
    m_entry = entry;
    m_row = Config_t_challenge_exchange::Singleton().GetConfig(entry.nExchangeID);
    Object().SetActive(bool(m_row));
    if (!m_row)
        return Log::Error("the exchange lacks the row {0}", entry.nExchangeID);
    const std::vector<RewardItemElem> reward = TableText::ParseRewardItems(ForSex(m_row->f_RewardM, m_row->f_RewardF));
    m_itemData =
        reward.empty() ? nullptr : ClientItemData::CreateItem(reward[0].m_nItemID, reward[0].m_nCount, reward[0].m_nMatune);
    exchangeItem->Show(m_itemData);
    exchangeNameLbl->SetText(m_itemData ? m_itemData->ConfigData()->f_Name() : "");
    costPriceLbl->SetText(std::to_string(m_row->f_Price));
    unlockPriceLbl->SetText(std::to_string(m_row->f_UnlockPrice));
    unlockNode->SetActive(entry.bIsLocked);
    exchangedFlag->SetActive(entry.bIsExchanged);
    exchangeBtn->Object().SetActive(!entry.bIsExchanged);
    exchangeLbl->SetKey(entry.bIsLocked ? "Challenge_Unlock" : "Challenge_Exchange");
}

void ExchangeGoodItemCtrl::OnClickExchange()
{
    const u32 id = m_entry.nExchangeID;
    if (!m_entry.bIsLocked)
        return ClientChallenge::Singleton().SendMsgExchanegGood(id);
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("Challenge_MakeSureUnlock"), m_row->f_Price, m_row->f_UnlockPrice),
        m_life([id] { ClientChallenge::Singleton().SendMsgUnLockGood(id); }));
}

void DailyTreasureItemCtrl::Awake()
{
    getRewardBtn->OnClick(m_life([this] { ClientChallenge::Singleton().SendMsgGetTreasure(m_treasureId); }));
}

void DailyTreasureItemCtrl::InitInfo(const DancePartyDailyTreasure& entry)
{
    m_treasureId = entry.nTreasureID;
    if (const Row<Item_t_challenge_treasure> row = Config_t_challenge_treasure::Singleton().GetConfig(entry.nTreasureID))
        boxRewards->ShowBySex(row->f_RewardM, row->f_RewardF, entry.bIsReceived);
    degreeLbl->SetText(Format(Localization::Get("Challenge_TreasureTarget"), entry.nTargetCount));
    boxSpr->SetSprite(entry.bIsReceived ? "lihedakai" : "lihe");
    receivedMark->SetActive(entry.bIsReceived);
    getRewardBtn->Object().SetActive(!entry.bIsReceived);
}

// ---- Pages

void UI_BulimGatherWnd::InitWndOnAwake()
{
    goBackBtn->OnClick({this, &UI_BulimGatherWnd::ClickBack});
    bulimRuleBtn->OnClick([] {
        UIMessageMgr::ShowScrollMessageBox(Localization::Get("Challenge_RuleTitle"), Localization::Get("Challenge_Rules"));
    });
    previewRewardBtn->OnClick({this, &UI_BulimGatherWnd::ShowRewards});
    openDailyBoxBtn->OnClick({this, &UI_BulimGatherWnd::ShowTreasures});
    integrationBtn->OnClick({this, &UI_BulimGatherWnd::ShowExchange});
    rankIntegrationBtn->OnClick([] {
        UIManager::Open(UIFlag::ui_rank, {.data = true, .hides = UIFlag::ui_bulim_gather, .previous = UIFlag::ui_bulim_gather});
    });
    matchBtn->OnClick({this, &UI_BulimGatherWnd::StartMatch});
    cancelMatchBtn->OnClick({this, &UI_BulimGatherWnd::StopMatch});
    refreshGoodListBtn->OnClick([] { ClientChallenge::Singleton().SendMsgRefreshGoodList(); });
    resetClothBtn->OnClick(m_life([this] { m_CharacterCtrlExchangeUI->ShowSelf(); }));
    m_grades.Make(*rewardGrid, *rewardPattern);
    m_treasures.Make(*treasureGrid, *treasurePattern);
    m_goods.Make(*exchangeGrid, *exchangePattern);
}

void UI_BulimGatherWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    ShowMainItem();
    const std::optional<eChangeType> page = wndData.Number<eChangeType>();
    if (page.value_or(eChangeType::None) != eChangeType::None)
        ShowChallengeDetailInfo(*page);
    else if (PreUIID() == UIFlag::ui_guide_growth)
        ShowChallengeDetailInfo(eChangeType::DanceGather);
}

void UI_BulimGatherWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    EndSearch();
}

void UI_BulimGatherWnd::RegisterMessage()
{
    using namespace MessengerEventDef;
    /// Tells a refusal. Otherwise it shows the page anew, and what was received.
    const auto tell = [this](const auto& reply, const std::vector<RewardItemElem>& received) {
        if (reply.m_nResult != 0)
            return TellKey(reply.m_strResult, Tell::Tip);
        RefreshDanPartyMainInfo();
        if (!received.empty())
            UI_ItemRewardWnd::Create(received);
    };
    Messenger::AddListener(
        MessengerEventDef::ShowChallengeDetailInfo, {m_shown, this, &UI_BulimGatherWnd::ShowChallengeDetailInfo});
    Messenger::AddListener(
        MessengerEventDef::RefreshDanPartyMainInfo, {m_shown, this, &UI_BulimGatherWnd::RefreshDanPartyMainInfo});
    Messenger::AddListener(ClientIdol::msg_idolGetCompeteMessageFinish, m_shown([this] { OnElection(true); }));
    Messenger::AddListener(ClientIdol::msg_idolGetCompeteMessageFailed, m_shown([this] { OnElection(false); }));
    Messenger::AddListener(AutoMatchDanPartyPlayerSuc, {m_shown, this, &UI_BulimGatherWnd::OnMatched});
    Messenger::AddListener(GetDailyTreasureSuc,
        m_shown([tell](const GameMsg_S2C_OpenDancePartyTreasure& reply) { tell(reply, reply.m_listRewardItem); }));
    Messenger::AddListener(MessengerEventDef::ExchangeGoodRes,
        m_shown([tell](const GameMsg_S2C_ExchangeDancePartyExchangeID& reply) { tell(reply, reply.m_listItem); }));
    Messenger::AddListener(MessengerEventDef::UnlockGoodRes,
        m_shown([tell](const GameMsg_S2C_UnlockDancePartyExchangeID& reply) { tell(reply, {}); }));
    Messenger::AddListener(
        RefreshExchangeGoodList, m_shown([tell](const GameMsg_S2C_RefreshDancePartyExchangeList& reply) { tell(reply, {}); }));
    Every(0, 1, m_shown([this] {
        countDowmTimeLbl->SetText(ClientChallenge::Singleton().GetStartTimeCountDownOrEndTimeCountDown());
        matchBtn->SetOn(ClientChallenge::Singleton().IsCanMatch());
    }));
}

std::vector<ILittleRedPoint*> UI_BulimGatherWnd::GetLittleRedPoint()
{
    constexpr i32 kDepth = 100;
    constexpr Vec3 kOnCard{162, 236, 0}, kOnButton{130, 26, 0};
    return {LittleRedPoint::Create(
                eFuncOpenKey::Arena, mainItemArray[0].Object(), [] { return ClientIdol::Singleton().IsShowCompeteRedPoint(); },
                kDepth, kOnCard),
        LittleRedPoint::Create(
            eFuncOpenKey::Arena, openDailyBoxBtn->Object(), [] { return ClientChallenge::Singleton().HasRewardToReceive(); },
            kDepth, kOnButton)};
}

void UI_BulimGatherWnd::ShowOnly(SceneObject& page)
{
    m_page = &page;
    for (SceneObject* other :
        {mainNode.Get(), bulimNode.Get(), rewardNode.Get(), dailyBoxInfoNode.Get(), integrationInfoNode.Get(), matchNode.Get()})
        other->SetActive(other == &page);
    for (SceneObject* part : {upNode.Get(), &goBackBtn->Object()})
        part->SetActive(&page != matchNode.Get()); // Only its own button ends a search.
}

void UI_BulimGatherWnd::ShowMainItem()
{
    ShowOnly(*mainNode);
    uiTitleLbl->SetKey("s_challenge");
    for (int i = 0; i < mainItemArray.size(); ++i) {
        const auto type = static_cast<eChangeType>(i + 1);
        mainItemArray[i].InitInfo(type, type != eChangeType::IdolCompete || HasWindow(UIFlag::ui_idol_compete));
    }
}

void UI_BulimGatherWnd::ShowChallengeDetailInfo(eChangeType type)
{
    if (type == eChangeType::DanceLobby)
        return UIManager::Open(UIFlag::ui_select_room, {.hides = UIID(), .previous = UIFlag::ui_world});
    if (type != eChangeType::DanceGather)
        return;
    ShowOnly(*bulimNode);
    uiTitleLbl->SetKey(NameOf(type));
    m_CharacterCtrl->ShowSelf();
    RefreshDanPartyMainInfo();
    TellNews();
}

void UI_BulimGatherWnd::RefreshDanPartyMainInfo()
{
    const ClientChallenge& challenge = ClientChallenge::Singleton();
    seasonTimeLbl->SetText(challenge.GetSeasonTime());
    gradeNameLbl->SetText(GradeTitle(challenge.CurrDanGrade()));
    m_emblem.Show(*iconTex, GradePicture(challenge.CurrDanGrade()));
    for (int i = 0; i < starSprArray.size(); ++i)
        starSprArray[i].SetSprite(i < challenge.CurrStarCount() ? "star" : "starbg");
    if (m_page == dailyBoxInfoNode.Get())
        ShowTreasures();
    if (m_page == integrationInfoNode.Get())
        ShowExchange();
}

void UI_BulimGatherWnd::OnElection(bool isKnown)
{
    using enum IdolCompeteType;
    ClientIdol& idol = ClientIdol::Singleton();
    mainItemArray[0].SetIdolCompeteTimeTip();
    if (!std::exchange(idol.isEnterCompeteWnd, false)) {
        idol.isEnterSignUpWnd |= isKnown && idol.m_competeType == SignUp;
        return;
    }
    if (Refused({{!isKnown, "IdolGetCompeteMessageFailed"}, {idol.m_competeType == CompeteCancel, "IdolCompeteCancel"}}))
        return;
    UIManager::Open(idol.m_competeType <= CompeteEnd ? UIFlag::ui_idol_compete : UIFlag::ui_idol_playoff,
        {.previous = UIFlag::ui_bulim_gather});
}

void UI_BulimGatherWnd::TellNews()
{
    ClientChallenge& challenge = ClientChallenge::Singleton();
    if (!challenge.listUpgradeDanceGradeRewarad.empty())
        UI_ItemRewardWnd::Create(std::exchange(challenge.listUpgradeDanceGradeRewarad, {}));
    if (std::exchange(challenge.isRetainDanceGrade, false))
        UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get("Challenge_IsSaveDanGrade"), "", challenge.RetainCost()),
            [] { ClientChallenge::Singleton().SendMsgRetainLastDanGrade(); });
}

void UI_BulimGatherWnd::ShowRewards()
{
    ShowOnly(*rewardNode);
    const auto& rows = Config_t_challenge_grade::Singleton().Array;
    m_grades.Show(rows.size(), [&](BulimRewardRowCellCtrl& cell, int i) { cell.Init(rows[i]); });
}

void UI_BulimGatherWnd::ShowTreasures()
{
    ShowOnly(*dailyBoxInfoNode);
    const std::vector<DancePartyDailyTreasure>& entries = ClientChallenge::Singleton().m_listDancePartyDailyTreasure;
    m_treasures.Show(entries.size(), [&](DailyTreasureItemCtrl& cell, int i) { cell.InitInfo(entries[i]); });
}

void UI_BulimGatherWnd::ShowExchange()
{
    if (m_page != integrationInfoNode.Get())
        m_CharacterCtrlExchangeUI->ShowSelf();
    ShowOnly(*integrationInfoNode);
    const ClientChallenge& challenge = ClientChallenge::Singleton();
    const u32 points = Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::PartyPoints);
    pointsLbl->SetText(std::to_string(ClientItem::Singleton().GetItemAllCount(points)));
    needDiaCountLbl->SetText(std::to_string(challenge.RefreshCost()));
    const std::vector<DancePartyPointExchange>& entries = challenge.m_listDancePartyPointExchange;
    m_goods.Show(entries.size(), [&](ExchangeGoodItemCtrl& cell, int i) {
        cell.ShowUI(entries[i]);
        cell.m_onTryOn = {this, &UI_BulimGatherWnd::TryOn};
    });
}

void UI_BulimGatherWnd::TryOn(const Shared<ClientItemData>& item)
{
    if (item && item->IsEquip())
        m_CharacterCtrlExchangeUI->TryOn(item);
}

void UI_BulimGatherWnd::ClickBack()
{
    if (m_page == bulimNode.Get())
        return ShowMainItem();
    if (m_page != mainNode.Get())
        return ShowOnly(*bulimNode);
    if (PreUIID() == UIFlag::ui_guide_growth)
        UIManager::Open(UIFlag::ui_guide_growth, {.hides = UIID()});
    else
        Close();
}

// ---- The match

void UI_BulimGatherWnd::StartMatch()
{
    if (!ClientChallenge::Singleton().IsCanMatch())
        return;
    ShowOnly(*matchNode);
    searchNode->SetActive(true);
    randomInfoNode->SetActive(false);
    matchOther->Clear();
    matchOtherName->SetText("?");
    matchSelfName->SetText(ClientPlayer::Singleton().RoleInfo()->RoleName());
    matchSelf->ShowSelf();
    ClientRoom::Singleton().SendMsgAutoMatch();
    m_isSearching = true;
    m_match.End();
    m_match.Run(Search(), TaskHost::UI);
}

Task<> UI_BulimGatherWnd::Search()
{
    constexpr int kLongestSearch = 30;
    for (int left = kLongestSearch; left > 0; --left) {
        matchTimeCoundDownLbl->SetText(std::to_string(left));
        co_await Seconds(1);
        if (!ClientChallenge::Singleton().IsCanMatch()) {
            UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("Challenge_MatchTimeEnd"));
            StopMatch();
            co_return;
        }
    }
    TellKey("Challenge_MatchAgain", Tell::Tip);
    StopMatch();
}

void UI_BulimGatherWnd::StopMatch()
{
    ShowOnly(*bulimNode);
    EndSearch();
    Messenger::Broadcast(MessengerEventDef::HideRandomQMark);
}

/// The window also hides when the round of a match begins. Then there is nothing left to cancel.
void UI_BulimGatherWnd::EndSearch()
{
    if (std::exchange(m_isSearching, false))
        ClientRoom::Singleton().SendMsgCancelAutoMatch();
    m_match.End();
}

void UI_BulimGatherWnd::OnMatched()
{
    const Shared<RoomPlayerData> other = ClientRoom::Singleton().CurrRoomInfo().GetMatchedPlayerData();
    if (!other)
        return Log::Error("the ranked match has no opponent, so the search goes on");
    m_isSearching = false;
    m_match.End();
    ShowOnly(*matchNode);
    searchNode->SetActive(false);
    matchOtherName->SetText(PlainText(other->roleName));
    NewPlayer::UIPlayerLook look = NewPlayer::UIPlayerLook::Of(other->modelIndex, other->equipDiscolors);
    look.dataPinchFace = other->DataPinchFace;
    matchOther->Show(look);
    m_match.Run(Reveal(), TaskHost::UI);
}

Task<> UI_BulimGatherWnd::Reveal()
{
    constexpr float kSecondsEach = 1.2f, kSecondsToRead = 2;
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfigById(room.chooseSongId);
    std::array<std::string, 3> results{Localization::Get(NameOf(room.chooseGameMode)), song ? song->f_Name() : "", ""};
    for (i32 star = 0; star < static_cast<i32>(room.chooseGameLevel); ++star)
        results.back() += "★";
    randomInfoNode->SetActive(true);
    for (const Ref<UILabel>& label : randomLbls)
        label->SetText("?");
    Messenger::Broadcast(MessengerEventDef::StartPlayRandomAni, 1);
    for (int i = 0; i < randomLbls.size(); ++i) {
        co_await Seconds(kSecondsEach);
        randomLbls[i].SetText(results.at(static_cast<std::size_t>(i)));
        randomLbls[i].Object().SetLocalScale(Vec3(1.6f));
        TweenScale::Begin(randomLbls[i].Object(), 0.25f, Vec3(1));
        Messenger::Broadcast(MessengerEventDef::BulimGatherRandomResult, i + 1);
        Messenger::Broadcast(MessengerEventDef::StartPlayRandomAni, i + 2);
    }
    co_await Seconds(kSecondsToRead);
    UIManager::CleanAllWnd();
    Quovella::GameApp::Singleton().ForceToDir(New<Quovella::Director_ChallengeDance>());
}

} // namespace Modules::UI
