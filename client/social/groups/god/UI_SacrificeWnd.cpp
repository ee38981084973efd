/*
 * Offers pearls from the bag to the guardian god, with one control for each kind. Presses and taps
 * feed a BatchButton, which reports the growing count to ShowBatch and hands the batch to Offer.
 * Until the answer comes, the batch stays subtracted from the shown stock, and its experience is
 * previewed on both experience displays. The window passes each answer to all its controls, and
 * m_isOffered picks out the one that is waiting. A control can preview only after ShowInfo has
 * given it the window.
 */
#include "client/social/groups/god/UI_SacrificeWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/bag/ClientItemData.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/god/GuardianTabs.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(SacrificeItemCtrl)
WINDOW(UI_SacrificeWnd, ui_sacrifice, ui_guardian_angle)

namespace {

constexpr u32 kItemOfPearl[] = {0, 107, 106, 108}; // By ePearlType.
// Offer narrows the count to a u8, which holds at most 255, so a batch has to stay below 256.
constexpr u32 kLargestBatch = 251;

} // namespace

// ---- SacrificeItemCtrl

void SacrificeItemCtrl::Awake()
{
    m_batch.Bind(sacriBtn->Object(), BatchButton::Pace::Pouring);
    m_batch.m_onPress.Set({this, &SacrificeItemCtrl::OnPressBtn});
    m_batch.m_onTap.Set({this, &SacrificeItemCtrl::OnClickBtn});
    m_batch.m_onPiece.Set({this, &SacrificeItemCtrl::SacrificeOneTime});
    m_batch.m_onCount.Set({this, &SacrificeItemCtrl::ShowBatch});
    m_batch.m_onSend.Set({this, &SacrificeItemCtrl::Offer});
    tipsBtn->OnClick({this, &SacrificeItemCtrl::OnClickTipBtn});
}

void SacrificeItemCtrl::ShowInfo(UI_SacrificeWnd& wnd)
{
    m_currWnd = &wnd;
    const auto type = static_cast<std::size_t>(pearlType);
    // White is 2 and gives item 106. A value past the table gives item 0, and so does a negative
    // one, which the cast turns into a huge index.
    m_currItemId = type < std::size(kItemOfPearl) ? kItemOfPearl[type] : 0;
    if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(m_currItemId)) {
        m_perItemAddExp = item->f_Assignment;
        expLbl->SetText(Format(Localization::Get("GuardianExpVal"), m_perItemAddExp));
    }
    RefresnCount(false);
}

void SacrificeItemCtrl::RefresnCount(bool isRefresh)
{
    const u32 held = ClientItem::Singleton().GetItemAllCount(m_currItemId);
    // The min keeps the unsigned subtraction from wrapping: 5 held with 2 in the batch shows x3,
    // and 1 held with 2 in the batch shows x0.
    m_itemTotalCount = held - std::min<u32>(held, m_sacrificeCount);
    // The limit comes from the whole stock, not from what is left, because the batch is itself
    // part of that stock.
    m_batch.SetMost(std::min(held, kLargestBatch));
    countLbl->SetText(Format("x{0}", m_itemTotalCount));
    sacriBtn->SetOn(m_itemTotalCount != 0);
    const Shared<DanceGroupInfo>& group = ClientDanceRegiment::Singleton().CurrDanceGroupInfo();
    const Row<Item_t_god> god = Config_t_god::Singleton().GetConfig(group ? group->BaseInfo.m_nGodId : 0);
    if (!isRefresh || !m_currWnd || !god)
        return;
    // The preview leaves the group's own data alone: 500 with 3 pearls of 10 each shows 530. The
    // level stops at the god's cap, but the experience does not.
    const u32 exp = group->BaseInfo.m_nGodExp + m_perItemAddExp * m_sacrificeCount;
    const u32 level = std::min<u32>(Config_t_god_level::Singleton().GetLevelByExp(exp), god->f_LevelCap);
    m_currWnd->OnRefreshBossExp(god->f_GodID, exp, static_cast<u16>(level));
}

// Scripts may replace each of them.
void SacrificeItemCtrl::OnPressBtn([[maybe_unused]] SceneObject* go, bool isPress) { m_batch.Press(isPress); }
void SacrificeItemCtrl::OnClickBtn() { m_batch.Tap(); }
void SacrificeItemCtrl::SacrificeOneTime() { m_batch.AddPiece(); }

void SacrificeItemCtrl::ShowBatch(u32 pearls)
{
    m_sacrificeCount = pearls;
    RefresnCount(true);
    // A full batch goes out at once, without waiting for the button to be released.
    if (pearls == kLargestBatch)
        m_batch.Send();
}

void SacrificeItemCtrl::Offer(u32 pearls)
{
    if (pearls == 0)
        return;
    m_isOffered = true;
    GuardianGod::Singleton().SendMsgAddGodExp(m_currItemId, static_cast<u8>(pearls));
}

void SacrificeItemCtrl::SacrificeRes(bool isAccepted)
{
    // A pearl with nothing under way leaves here with its count untouched.
    if (!std::exchange(m_isOffered, false))
        return;
    if (isAccepted)
        TellText(Format(Localization::Get("GuardianExpVal"), m_perItemAddExp * m_sacrificeCount), Tell::Tip);
    // The message above needs the count, so it is cleared only now. The refresh then previews an
    // empty batch, which returns the displays to the group's own experience, after a refusal too.
    m_sacrificeCount = 0;
    RefresnCount(true);
}

bool SacrificeItemCtrl::IsEnoughResource() const
{
    return ClientItem::Singleton().GetItemAllCount(m_currItemId) != m_sacrificeCount;
}

void SacrificeItemCtrl::OnMallBuyResCallback() { RefresnCount(false); }

void SacrificeItemCtrl::OnBagChanged()
{
    // With 10 pearls and 4 offered the label shows 6. If the bag drops to 6 before the answer, a
    // refresh here would take the 4 off again and show 2.
    if (!m_isOffered) // Else the answer counts them, once the batch is empty.
        RefresnCount(false);
}

void SacrificeItemCtrl::OnClickTipBtn()
{
    if (const Shared<ClientItemData> item = ClientItemData::CreateItem(m_currItemId, m_itemTotalCount))
        UIManager::Open(UIFlag::ui_item_info, {.data = item});
}

// ---- UI_SacrificeWnd

void UI_SacrificeWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Str_AddGodExpRes, {m_shown, this, &UI_SacrificeWnd::SendMsgAddGodExpRes});
    Messenger::AddListener(
        MessengerEventDef::Str_NotifyRefresnGodExpAndLevel, {m_shown, this, &UI_SacrificeWnd::OnRefreshBossExp});
    Messenger::AddListener(MessengerEventDef::Str_PushNotifySyncNewGod, {m_shown, this, &UI_SacrificeWnd::ShowGod});
    Messenger::AddListener(MessengerEventDef::OnBagChanged, m_shown([this] {
        for (const Ref<SacrificeItemCtrl>& pearl : sacrificeItemArray)
            pearl->OnBagChanged();
    }));
}

void UI_SacrificeWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr Vec3 kBesideGod{-385, 0, 0};
    UI_GuardianAngleParentWnd::OnShowWnd(wndData);
    if (IsBelowGuardianTabs())
        m_frame->SetLocalPosition(kBesideGod);
    FitBelowGuardianTabs(*m_frame, *m_shade, 1);
    tipsLbl->SetText(Localization::Get("[FF0000]长按[-]可持续供奉"));
    const std::array widgets = {texBg_01.Get(), texBg_02.Get(), texBg_03.Get()};
    for (std::size_t i = 0; i < widgets.size(); ++i)
        m_backgrounds[i].Show(
            *widgets[i], New<ImageAssetItem>(UIManager::Str_BGTxFolderName, Format("GuardianAngle_{0}", i + 1)));
    ShowGod();
    for (const Ref<SacrificeItemCtrl>& pearl : sacrificeItemArray)
        pearl->ShowInfo(*this);
}

void UI_SacrificeWnd::ResetUIData()
{
    // False ends a waiting batch without announcing a gain.
    for (const Ref<SacrificeItemCtrl>& pearl : sacrificeItemArray)
        pearl->SacrificeRes(false);
}

void UI_SacrificeWnd::ShowGod()
{
    expRinglike->OnRefreshInfo();
    expStrip->OnRefreshInfo();
}

void UI_SacrificeWnd::OnHideWnd()
{
    UI_GuardianAngleParentWnd::OnHideWnd();
    for (ImageSlot& picture : m_backgrounds)
        picture.Clear();
}

void UI_SacrificeWnd::OnRefreshBossExp(u32 godId, u32 exp, u16 level)
{
    expRinglike->OnRefreshInfo(godId, exp, level);
    expStrip->OnRefreshInfo(godId, exp, level);
}

void UI_SacrificeWnd::SendMsgAddGodExpRes(const GameMsg_S2C_God_AddExpRes& res)
{
    if (res.m_nMsgCode != 0)
        TellCode(res.m_nMsgCode, Tell::Tip);
    for (const Ref<SacrificeItemCtrl>& pearl : sacrificeItemArray)
        pearl->SacrificeRes(res.m_nMsgCode == 0);
}

} // namespace Modules::UI
