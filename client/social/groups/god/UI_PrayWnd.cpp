/*
 * Lets a member pray to the group's guardian god and shows who has prayed. Showing the window
 * turns both prayer buttons off and asks the server for the day's state; the answer lifts the
 * mask, sets the buttons and fills heads and labels. A click on a prayer works out the price and
 * opens the question, and the prayer is sent from its OK callback. GuardianGod holds the shared
 * state, the list of prayers and whether the player can still pray, and the window reads it anew
 * at each refresh.
 */
#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/god/BossExpCtrl.h"
#include "client/social/groups/god/PrayerWindows.h"
#include "client/social/groups/god/UI_GuardianAngleParentWnd.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/person/PersonCell.h"
#include "engine/base/Random.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

/// The photo of somebody who has prayed today.
class PrayPlayerHead : public Component {
    WIDGET(PersonCell, iconTex);

public:
    void ShowInfo(u32 roleId);
    void Hide();
    u32 RoleId() const { return m_role; } // 0 for a free place.

private:
    // ShowPrayers looks this value up in the list of prayers, so a hidden head counts as free as
    // long as no listed role has the id 0.
    u32 m_role = 0;
};

/// A member may pray to the guardian god once a day, for gold or for points. The more members pray, the more it brings.
class UI_PrayWnd : public UI_GuardianAngleParentWnd {
    WIDGET(UITexture, texBG);
    WIDGET(UIButton, ptPrayBtn);
    WIDGET(UIButton, goldPrayBtn);
    WIDGET(UIButton, rewardBtn);
    WIDGET(BossExpCtrl, bossExpCtrl);
    WIDGET(UILabel, prayCountLbl);
    WIDGET(UILabel, rewardRateLbl);
    WIDGET(UILabel, sendRewardTimeLbl);
    WIDGETS(PrayPlayerHead, playerHeadArray, 8);

public:
    UI_PrayWnd() { SetIsHideAllPreWnd(true); }

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void RefreshBossImage();
    void SendMsgGetPrayInfo();
    void SendMsgGetPrayInfoRes();
    void HideAllPlayerHeads();
    void ShowPrayers();
    void SetPrayBtnStatus(bool isCanPray);
    void RefreshLabelInfo();
    void OnClickPtPrayBtn();
    void OnClickGoldPrayBtn();
    void OnClickRewardBtn();
    void GodPray(u32 prayId);
    void GodPrayRes(const GameMsg_S2C_God_PrayRes& res);

    ImageSlot m_assetItem;
    // Held from the request for the day's state until its answer.
    std::shared_ptr<WaitMask> m_mask;
};

COMPONENT(PrayPlayerHead)
WINDOW(UI_PrayWnd, ui_pray, ui_guardian_angle)

namespace {

constexpr u32 kForGold = 1, kForPoints = 2; // Rows of t_god_pray.

void AskBeforePrayer(GodPrayMessageBoxExtend question)
{
    UIManager::Open(UIFlag::ui_god_message_box, {.data = std::move(question)});
}

} // namespace

void PrayPlayerHead::ShowInfo(u32 roleId)
{
    const Shared<DanceGroupMember> member = ClientDanceRegiment::Singleton().GetMember(roleId);
    // Somebody on the list who is no longer a member gets no photo. The place stays free, though
    // the count in RefreshLabelInfo still includes that prayer.
    if (!member)
        return Hide();
    m_role = roleId;
    Object().SetActive(true);
    iconTex->Show(*member);
}

void PrayPlayerHead::Hide()
{
    m_role = 0;
    Object().SetActive(false);
}

void UI_PrayWnd::InitWndOnAwake()
{
    UI_GuardianAngleParentWnd::InitWndOnAwake();
    ptPrayBtn->OnClick({this, &UI_PrayWnd::OnClickPtPrayBtn});
    goldPrayBtn->OnClick({this, &UI_PrayWnd::OnClickGoldPrayBtn});
    rewardBtn->OnClick({this, &UI_PrayWnd::OnClickRewardBtn});
}

void UI_PrayWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::Str_NotifyRefresnGodExpAndLevel,
        m_shown([this](u32 godId, u32 exp, u16 level) { bossExpCtrl->OnRefreshInfo(godId, exp, level); }));
    Messenger::AddListener(Events::Str_PushNotifySyncNewGod, {m_shown, this, &UI_PrayWnd::RefreshBossImage});
    Messenger::AddListener(Events::Str_GetPrayInfoRes, {m_shown, this, &UI_PrayWnd::SendMsgGetPrayInfoRes});
    Messenger::AddListener(Events::Str_GodPrayRes, {m_shown, this, &UI_PrayWnd::GodPrayRes});
}

void UI_PrayWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_GuardianAngleParentWnd::OnShowWnd(wndData);
    m_assetItem.Show(*texBG, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BG_Lobby_Boss"));
    HideAllPlayerHeads();
    bossExpCtrl->OnRefreshInfo();
    RefreshBossImage();
    // The buttons stay off until the answer tells whether a prayer is left today; a click before
    // that could rest on old state.
    SetPrayBtnStatus(false);
    SendMsgGetPrayInfo();
}

void UI_PrayWnd::OnHideWnd()
{
    UI_GuardianAngleParentWnd::OnHideWnd();
    m_assetItem.Clear();
}

void UI_PrayWnd::RefreshBossImage()
{
    // Without a group the picture stays as it is.
    if (const Shared<DanceGroupInfo>& group = ClientDanceRegiment::Singleton().CurrDanceGroupInfo())
        ShowBossImage(group->BaseInfo.m_nGodId);
}

void UI_PrayWnd::SendMsgGetPrayInfo()
{
    m_mask = Hold<WaitMask>(m_shown);
    GuardianGod::Singleton().SendMsgGetPrayInfo();
}

void UI_PrayWnd::HideAllPlayerHeads()
{
    for (const Ref<PrayPlayerHead>& head : playerHeadArray)
        head->Hide();
}

void UI_PrayWnd::SendMsgGetPrayInfoRes()
{
    // The mask goes first, then the window is filled from what GuardianGod now holds.
    m_mask.reset();
    SetPrayBtnStatus(GuardianGod::Singleton().NowCanPay);
    ShowPrayers();
    RefreshLabelInfo();
}

/// Whoever is shown already keeps her place. Chance decides who takes the free ones.
void UI_PrayWnd::ShowPrayers()
{
    // A copy, because the loop below strikes out those who already have a head. With prayers 5, 8
    // and 9 and a head showing 5, the list shrinks to 8 and 9, and the other seven heads are free.
    std::vector<u32> prayers = GuardianGod::Singleton().CurrPrayRoleIdList;
    std::vector<Ref<PrayPlayerHead>> free;
    for (const Ref<PrayPlayerHead>& head : playerHeadArray)
        if (std::erase(prayers, head->RoleId()) == 0) {
            // Also clears a head whose role has dropped off the list, so its place can be given
            // away.
            head->Hide();
            free.push_back(head);
        }
    // The first shuffle decides who is seen when there are more prayers than places, the second
    // which place each one takes.
    std::ranges::shuffle(prayers, Random::Source());
    std::ranges::shuffle(free, Random::Source());
    // With 12 prayers and eight free heads, eight are shown; with 2 prayers, six heads stay
    // hidden.
    for (std::size_t i = 0; i < std::min(prayers.size(), free.size()); ++i)
        free[i]->ShowInfo(prayers[i]);
}

void UI_PrayWnd::SetPrayBtnStatus(bool isCanPray)
{
    ptPrayBtn->SetOn(isCanPray);
    goldPrayBtn->SetOn(isCanPray);
}

void UI_PrayWnd::RefreshLabelInfo()
{
    const std::size_t prayers = GuardianGod::Singleton().CurrPrayRoleIdList.size();
    prayCountLbl->SetText(Format(Localization::Get("God_CurrPrayPlayerCount"), prayers));
    // The rate in percent equals the number of prayers, so 12 of them give "12%".
    rewardRateLbl->SetText(Format(Localization::Get("God_PrayRewardRate"), Format("{0}%", prayers)));
    sendRewardTimeLbl->SetText(Localization::Get("God_PraySendRewardTime"));
}

// ---- Prayers

void UI_PrayWnd::OnClickPtPrayBtn()
{
    const Row<Item_t_god_pray> prayer = Config_t_god_pray::Singleton().GetConfig(kForPoints);
    if (!GuardianGod::Singleton().NowCanPay || !prayer)
        return;
    u32 points = 0, gems = 0;
    GodPrayMessageBoxExtend question;
    question.title = Localization::Get("点券祈福");
    question.content = Localization::Get("PrayDayLimitOnce");
    // On success points and gems hold the two parts of the price. Gems above 0 make two entries,
    // gems first; otherwise the points stand alone. If the purse cannot cover the cost, the
    // question still opens and names the full cost.
    if (!Purse::CheckPtAndGemIsEnough(prayer->f_PrayCost, points, gems))
        question.currencyList = {{prayer->f_PrayType, prayer->f_PrayCost}}; // The server refuses it.
    else if (gems > 0)
        question.currencyList = {{MallCurrencyType::MallCurrencyType_Gem, gems}, {prayer->f_PrayType, points}};
    else
        question.currencyList = {{prayer->f_PrayType, points}};
    // Tied to m_shown, so an OK that comes after this window has closed sends nothing. The id is
    // captured by value and does not need the table row any more.
    question.okCallback = m_shown([this, id = prayer->f_PrayID] { GodPray(id); });
    AskBeforePrayer(std::move(question));
}

void UI_PrayWnd::OnClickGoldPrayBtn()
{
    const Row<Item_t_god_pray> prayer = Config_t_god_pray::Singleton().GetConfig(kForGold);
    if (!GuardianGod::Singleton().NowCanPay || !prayer)
        return;
    // Unlike the prayer for points, a lack of gold leads straight to buying gold, and no question
    // is asked.
    if (!Purse::CheckCurrencyEnough(prayer->f_PrayType, prayer->f_PrayCost))
        return UIManager::Open(UIFlag::ui_buy_gold);
    GodPrayMessageBoxExtend question;
    question.title = Localization::Get("金币祈福");
    question.content = Format("{0}\n{1}", Localization::Get("PtPrayGetMore"), Localization::Get("PrayDayLimitOnce"));
    question.currencyList = {{prayer->f_PrayType, prayer->f_PrayCost}};
    question.okCallback = m_shown([this, id = prayer->f_PrayID] { GodPray(id); });
    AskBeforePrayer(std::move(question));
}

// The id travels as a single byte, so it must stay within 0 to 255; 300 would arrive as 44.
void UI_PrayWnd::GodPray(u32 prayId) { GuardianGod::Singleton().SendMsgGodPray(static_cast<u8>(prayId)); }

void UI_PrayWnd::GodPrayRes(const GameMsg_S2C_God_PrayRes& res)
{
    // A refusal changes neither the buttons nor the heads, so the player can try again.
    if (res.m_nMsgCode != 0)
        return TellCode(res.m_nMsgCode, Tell::Tip);
    // Turned off directly, as one prayer a day is the limit and no new request for the day's state
    // follows.
    SetPrayBtnStatus(false);
    ShowPrayers();
    RefreshLabelInfo();
    TellKey("祈福成功!", Tell::Tip);
}

void UI_PrayWnd::OnClickRewardBtn()
{
    GodRewardPreviewExtend preview;
    preview.title = Localization::Get("祈福奖励预览");
    for (const auto& [id, title] : {std::pair(kForGold, "金币赐福:"), std::pair(kForPoints, "点券赐福:")}) {
        const Row<Item_t_god_pray> prayer = Config_t_god_pray::Singleton().GetConfig(id);
        const Row<Item_t_drop> drop = prayer ? Config_t_drop::Singleton().GetConfig(prayer->f_DropID) : nullptr;
        // A prayer without a row, or whose drop has none, is left out, and the other one still
        // shows. If both are missing, the window opens with its title and an empty list.
        if (drop)
            preview.itemList.push_back({TableText::ParseRewards(drop->f_ItemId), Localization::Get(title)});
    }
    UIManager::Open(UIFlag::ui_god_preview_reward, {.data = preview, .isReturn = true});
}

} // namespace Modules::UI
