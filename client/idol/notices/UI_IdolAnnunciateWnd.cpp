/*
 * Pages through the notices in ClientIdol's CurrNoticeList, one at a time. Showing the window asks
 * for the list; each list answer starts ReadyData, which loads the song charts and then either
 * marks the window ready or redraws it. m_currIndex picks the page, and CalCurrIndex keeps it in
 * range. The reward and dance buttons send the present notice's id, and the answers change that
 * notice's state or enter the room.
 */
#include "client/idol/notices/UI_IdolAnnunciateWnd.h"

#include "client/config/RowParts.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/charts/MusicData.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/idol/stage/IdolStageController.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/clock/NewDay.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/RoleInfoData.h"
#include "client/room/scene/RoomParam.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/GUIModule.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_IdolAnnunciateWnd, ui_idol_annunciate, ui_idol)
COMPONENT(IdolNoticeRewardCtrl)

namespace {

Row<Item_t_notice> RowOf(const IdolNotice* notice)
{
    return notice ? Config_t_notice::Singleton().GetConfig(notice->noticeId) : nullptr;
}

u32 FansItem() { return Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::Fans); }

std::vector<RewardItemElem> RewardsOf(const Item_t_notice& notice)
{
    const Sex_Type sex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    return TableText::ParseRewardItems(BySex(sex, notice.f_MaleReward, notice.f_FemaleReward));
}

} // namespace

// ---- Rewards

void IdolNoticeRewardCtrl::Show(const RewardItemElem& reward)
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(reward.m_nItemID);
    if (!item)
        return;
    // Fans use fansNode and fansLbl; other items use the icon and countLbl. Both sides are
    // switched for either kind, because one slot shows different rewards as the pages turn.
    const bool isFans = reward.m_nItemID == FansItem();
    const std::string count = Format("x {0}", reward.m_nCount);
    fansNode->SetActive(isFans);
    iconTex->Object().SetActive(!isFans);
    (isFans ? fansLbl : countLbl)->SetText(count);
    if (!isFans)
        m_icon.Show(*iconTex, ItemPicture(item));
    countLbl->Object().SetActive(!isFans);
    Object().SetActive(true);
}

void IdolNoticeRewardCtrl::Hide()
{
    m_icon.Clear();
    Object().SetActive(false);
}

// ---- The window

void UI_IdolAnnunciateWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_IdolAnnunciateWnd::Close});
    OnClick(*leftArrowBtn, m_life([this] { CalCurrIndex(-1); }));
    OnClick(*rightArrowBtn, m_life([this] { CalCurrIndex(1); }));
    OnClick(*getRewardBtn, m_life([this] {
        if (const IdolNotice* notice = CurrNoticeInfo())
            ClientIdol::Singleton().SendMsgGetNoticeReward(notice->noticeId);
    }));
    OnClick(*btnBear, m_life([this] {
        if (const IdolNotice* notice = CurrNoticeInfo())
            ClientIdol::Singleton().SendMsgIdolReceiveNotice(notice->noticeId);
    }));
}

void UI_IdolAnnunciateWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    if (!ClientIdol::Singleton().IsHadGroup()) // Without a group no list arrives, and the window would wait for it unseen.
        return Close();
    overNode->SetActive(false);
    infoNode->SetActive(false);
    upgradeCtrl->Hide();
    // Must come before the request: ReadyData reads this flag to tell a first showing, which it
    // has to release, from a refresh of a window that is already ready.
    SetReadyShow(false);
    ClientIdol::Singleton().SendMsgGetNoticeList();
}

void UI_IdolAnnunciateWnd::RegisterMessage()
{
    Messenger::AddListener(OnNewDay, m_shown([] { ClientIdol::Singleton().SendMsgGetNoticeList(); }));
    Messenger::AddListener(ClientIdol::MgsGetNoticeListRes, m_shown([this] { m_shown.Run(ReadyData()); }));
    Messenger::AddListener(ClientIdol::MsgGetNoticeRewardRes, {m_shown, this, &UI_IdolAnnunciateWnd::OnGetNoticeReward});
    Messenger::AddListener(ClientIdol::IdolReceiveNoticeRes, {m_shown, this, &UI_IdolAnnunciateWnd::OnReceived});
    Messenger::AddListener(ClientIdol::MsgIdolLevelUpgrade, m_shown([this] { upgradeCtrl->Show(); }));
    Messenger::AddListener(ClientIdol::msg_idolBeRemovedGroup, {m_shown, this, &UI_IdolAnnunciateWnd::Close});
}

/// The target of a notice comes from its song's chart.
Task<> UI_IdolAnnunciateWnd::ReadyData()
{
    // charts and songs grow together, so charts[i] belongs to songs[i]. Notices without a row or a
    // song add to neither.
    std::vector<Own<MusicDataAssetItem>> charts;
    std::vector<u32> songs;
    for (const IdolNotice& notice : ClientIdol::Singleton().CurrNoticeList) {
        const Row<Item_t_notice> row = RowOf(&notice);
        const Row<Item_t_music> song = row ? Config_t_music::Singleton().GetConfig(row->f_MusicID) : nullptr;
        if (!song)
            continue;
        songs.push_back(row->f_MusicID);
        charts.push_back(New<MusicDataAssetItem>(ChartName(song->f_NodeFile)));
        charts.back()->Load();
    }
    // all_of is true for an empty list, so a window without charts goes on too.
    co_await Until([&] { return std::ranges::all_of(charts, [](const auto& chart) { return chart->IsDone(); }); });
    // The old charts are dropped only after the wait, so a page turned meanwhile still finds its
    // target. Two notices with one song load it twice and end in a single entry.
    m_musicDataDic.clear();
    for (std::size_t i = 0; i < charts.size(); ++i)
        m_musicDataDic[songs[i]] = charts[i]->AssetData();
    if (ReadyShow())
        RefreshInfo();
    else
        SetReadyShow(true);
}

void UI_IdolAnnunciateWnd::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    if (IdolStageController* stage = AppInterface::GetGUIModule().GetIdolStageCtrl())
        stage->PlayCamAnimation();
    m_currIndex = 0;
    RefreshInfo();
}

void UI_IdolAnnunciateWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_musicDataDic.clear();
    if (IdolStageController* stage = AppInterface::GetGUIModule().GetIdolStageCtrl())
        stage->ResetCamAnimation();
    ClientIdol::Singleton().RemoveFinishNotice();
}

std::vector<ILittleRedPoint*> UI_IdolAnnunciateWnd::GetLittleRedPoint()
{
    // side is one bit of the mask that ClientIdol returns for the present notice. The lambda is
    // copied into both red points and reads m_currIndex at each call, so the signs follow the
    // page.
    const auto hasReward = [this](ClientIdol::eNoticeRedPointPos side) {
        const IdolNotice* notice = CurrNoticeInfo();
        return notice && (ClientIdol::Singleton().CheckNoticeRedPointById(notice->noticeId) & side) != 0;
    };
    return {LittleRedPoint::Create(
                eFuncOpenKey::Idol, *leftArrowBtn->Get<UIWidget>(), [hasReward] { return hasReward(ClientIdol::Left); }),
        LittleRedPoint::Create(
            eFuncOpenKey::Idol, *rightArrowBtn->Get<UIWidget>(), [hasReward] { return hasReward(ClientIdol::Right); })};
}

// ---- The pages

IdolNotice* UI_IdolAnnunciateWnd::CurrNoticeInfo() const
{
    // The pointer goes into ClientIdol's own vector and is good only until that list changes, so
    // do not store it. Only the upper bound is tested, because m_currIndex starts at 0 and
    // CalCurrIndex never lets it fall below.
    std::vector<IdolNotice>& notices = ClientIdol::Singleton().CurrNoticeList;
    return m_currIndex < std::ssize(notices) ? &notices[static_cast<std::size_t>(m_currIndex)] : nullptr;
}

void UI_IdolAnnunciateWnd::RefreshInfo()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    const bool isFinishedAllNotice = idol.CurrNoticeCount() == 0 || !idol.HadGotAllNoticeReward();
    overNode->SetActive(isFinishedAllNotice);
    infoNode->SetActive(!isFinishedAllNotice);
    // A step of 0 keeps the page but clamps it again: at index 4 with 3 notices left, the page
    // becomes 2.
    if (!isFinishedAllNotice)
        CalCurrIndex(0); // A new list may be shorter.
}

void UI_IdolAnnunciateWnd::RefreshNoticeInfoByIndex()
{
    using enum EIdolNoticeState;
    const IdolNotice* const notice = CurrNoticeInfo();
    if (!notice)
        return;
    // At most one of these two buttons shows. Finished offers the reward, EIdolMax neither, and
    // other states the way to the dance.
    getRewardBtn->SetActive(notice->state == EIdolNoticeState_Finished);
    btnBear->SetActive(notice->state != EIdolNoticeState_Finished && notice->state != EIdolMax);
    leftArrowBtn->SetActive(m_currIndex > 0);
    rightArrowBtn->SetActive(m_currIndex < ClientIdol::Singleton().CurrNoticeCount() - 1);
    const Row<Item_t_notice> row = RowOf(notice);
    // Comes before the row check because GetSongNeed accepts a null row and gives a blank.
    lblNeed->SetText(GetSongNeed(row));
    if (!row)
        return;
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(row->f_MusicID);
    lblTitle->SetText(row->f_NoticeName());
    lblDesc->SetText(row->f_NoticeText());
    lblCount->SetText(Format(Localization::Get("IdolNoticeNeedPlayer"), row->f_PeopleNum));
    lblSong->SetText(Format(Localization::Get("《{0}》"), song ? song->f_Name() : std::string()));
    // The target is stored in ClientIdol and the label reads it back, so turning a page also
    // changes the shared targetScore.
    ClientIdol::Singleton().SetTargetScore(TargetOf(*row));
    lblTarget->SetText(Format("{0}{1}", Localization::Get("打Call数: "), ClientIdol::Singleton().targetScore));

    const std::vector<RewardItemElem> rewards = RewardsOf(*row);
    // Slots past the end of the rewards are hidden, and rewards past the last slot are not shown.
    // With 2 rewards, slots 2 and 3 are hidden before the grid is laid out again.
    for (int i = 0; i < rewardArray.size(); ++i)
        if (i < std::ssize(rewards))
            rewardArray[i].Show(rewards[static_cast<std::size_t>(i)]);
        else
            rewardArray[i].Hide();
    rewardGrid->Reposition();
}

i32 UI_IdolAnnunciateWnd::TargetOf(const Item_t_notice& notice) const
{
    const auto chart = m_musicDataDic.find(notice.f_MusicID);
    return chart != m_musicDataDic.end() && chart->second ? ClientIdol::TargetOf(notice, *chart->second) : 0;
}

/* static */ std::string UI_IdolAnnunciateWnd::GetSongNeed(const Row<Item_t_notice>& notice)
{
    constexpr std::string_view kLevels[] = {"Easy", "Normal", "Hard"};
    if (!notice)
        return " ";
    // Only modes 1 to 4 are named; others count as no demand. The level counts from 1, so 2 takes
    // kLevels[1] and gives the key Music_Level_Normal, while 0 or 4 give the text for no demand.
    const bool hasMode = notice->f_Pattern >= 1 && notice->f_Pattern <= 4;
    const std::string mode = hasMode ? Localization::Get(NameOf(static_cast<eDanceGameMode>(notice->f_Pattern))) : std::string();
    const bool hasLevel = notice->f_Difficulty >= 1 && notice->f_Difficulty <= std::size(kLevels);
    return Format("{0} {1}", mode.empty() ? Localization::Get("无模式要求") : mode,
        Localization::Get(hasLevel ? Format("Music_Level_{0}", kLevels[notice->f_Difficulty - 1]) : "无难度要求"));
}

void UI_IdolAnnunciateWnd::CalCurrIndex(i32 step)
{
    // The inner max keeps the upper bound at 0 for an empty list, since std::clamp needs a range
    // that is not reversed. With 3 notices, a step of 1 from page 2 stays at 2.
    m_currIndex = std::clamp(m_currIndex + step, 0, std::max(ClientIdol::Singleton().CurrNoticeCount() - 1, 0));
    RefreshNoticeInfoByIndex();
}

// ---- Answers

void UI_IdolAnnunciateWnd::OnGetNoticeReward(const GameMsg_S2C_Idol_GetNoticeRewardRes& reply)
{
    if (reply.code != 0)
        return;
    std::vector<RewardItemElem> rewards;
    if (const Row<Item_t_notice> row = Config_t_notice::Singleton().GetConfig(reply.noticeId))
        rewards = RewardsOf(*row);
    // Fans are told as a tip and taken out, so the reward window lists only the other items. A fan
    // count of 0 is taken out without a tip.
    const auto fans = std::ranges::find(rewards, FansItem(), &RewardItemElem::m_nItemID);
    if (fans != rewards.end()) {
        if (fans->m_nCount > 0)
            TellText(Format(Localization::Get("IdolFansCount"), fans->m_nCount), Tell::Tip);
        rewards.erase(fans);
    }
    UI_ItemRewardWnd::Create(rewards);
    // The paid notice is marked, not erased, so the other pages keep their places. EIdolMax makes
    // the redraw hide both buttons.
    for (IdolNotice& notice : ClientIdol::Singleton().CurrNoticeList)
        if (notice.noticeId == reply.noticeId)
            notice.state = EIdolNoticeState::EIdolMax;
    RefreshInfo();
}

void UI_IdolAnnunciateWnd::OnReceived(const GameMsg_S2C_Idol_ReceiveNoticeRes& reply)
{
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Tip);
    Quovella::EnterIdolRoom(Room::eRoomModel::IdolNoticeRoom);
}

} // namespace Modules::UI
