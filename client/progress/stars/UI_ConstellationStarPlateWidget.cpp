/*
 * Runs the draws of the star plate. A draw button leads to CallChart, which offers to buy the
 * missing items if the bag holds too few, and otherwise sends the request. The answer comes back
 * as an event to OnChartCallRes, which starts the Turn coroutine or goes straight to the rewards;
 * both ways end in ShowRewards. Reset fits the page to the current star sign and has to run again
 * when that sign changes.
 */
#include "client/progress/stars/UI_ConstellationStarPlateWidget.h"

#include "client/config/items/ItemTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/items/packs/UI_FirstShowWnd.h"
#include "client/items/packs/previews/RewardListWindows.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/protocol/progress/StarSignMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_ConstellationStarPlateWidget)

namespace {

/// The player's choice holds until the client ends.
struct PlateTurns {
    // True lets the plate turn; false makes OnChartCallRes show the rewards at once.
    bool isShowAnim = true;
};

const std::vector<u32>& FirstDisplayOf(const Item_t_star_sign& sign)
{
    return OwnSex() == Sex_Type::Boy ? sign.FirstDisplayMaleList() : sign.FirstDisplayFemaleList();
}

} // namespace

// The effect may appear later than the rest of the page. Its callback therefore applies
// m_isTurning as it stands at that time, so a state set by ShowEffect in the meantime is not lost.
void UI_ConstellationStarPlateWidget::Awake()
{
    m_btnOnce->OnClick(m_life([this] { CallChart(1); }));
    m_btnTen->OnClick(m_life([this] { CallChart(10); }));
    m_btnPreview->OnClick({this, &UI_ConstellationStarPlateWidget::WatchRewards});
    m_btnSkip->OnClick(m_life([this] {
        Single<PlateTurns>().isShowAnim ^= true;
        ShowSkip();
    }));
    Messenger::AddListener(ClientStarSign::Str_OnChartCallRes, {this, &UI_ConstellationStarPlateWidget::OnChartCallRes});
    m_effect.Show(EffectAssetHelp::Subfolder_UI_StarSign, "uifx_xingzuo_zhuanpan", *m_effectParent,
        {.m_onShown = m_life([this](SceneObject*) { ShowEffect(m_isTurning); })});
    ShowSkip();
}

// Turn runs in this lifetime, so hiding the page ends it. The effect is then put back to rest by
// the next Reset.
void UI_ConstellationStarPlateWidget::OnDisable() { m_turn.End(); }

// The price and the resting effect are set even without a current sign. The name and the mark for
// raised odds need its config row, so they stay as they were in that case.
void UI_ConstellationStarPlateWidget::Reset()
{
    const Shared<ClientStarSignData> sign = ClientStarSign::Singleton().CurrStarSign();
    m_labelPrice->SetText(ToText(ClientStarSign::Singleton().m_StarChartPrice));
    ShowEffect(false);
    if (!sign)
        return;
    m_labelPlateName->SetText(Format(Localization::Get("[ffffff]{0}[-][ef97ff]星盘"), sign->Config().f_StarSignName()));
    m_raisedOdds->SetActive(sign->Config().IsInUpProbabilityTime(ServerClock::SavedServerTime()));
}

// Keeps the state in m_isTurning even while the effect is not there yet, for the callback in Awake
// to read. Of the two child plates one is shown and the other hidden; a child that the effect
// lacks is passed over.
void UI_ConstellationStarPlateWidget::ShowEffect(bool isTurning)
{
    m_isTurning = isTurning;
    if (SceneObject* effect = m_effect.Shown())
        for (const auto& [name, isShown] : {std::pair("zhuanpan01", !isTurning), std::pair("zhuanpan02", isTurning)})
            if (SceneObject* plate = effect->Child(name))
                plate->SetActive(isShown);
}

void UI_ConstellationStarPlateWidget::ShowSkip()
{
    m_spriteSkip->SetSprite(Single<PlateTurns>().isShowAnim ? "point_grey" : "point_selected");
}

// ---- Drawing

void UI_ConstellationStarPlateWidget::CallChart(u32 count)
{
    ClientStarSign& signs = ClientStarSign::Singleton();
    ClientItem& bag = ClientItem::Singleton();
    // With a price of 3, ten draws need 30. If the bag holds 12, the buy window is asked for 18.
    // The subtraction below is reached only when owned is less than need, so the unsigned result
    // cannot wrap.
    const u32 need = count * signs.m_StarChartPrice, owned = bag.GetItemAllCount(signs.m_StarChartItemID);
    if (owned < need) {
        // The values are captured by copy, because the player answers the box after this method
        // has returned.
        const auto buy = [item = signs.m_StarChartItemID, missing = need - owned] {
            UIManager::Open(UIFlag::ui_quick_buy, {.data = UI_QuickBuyWnd::QuickBuyExData{.buyID = item, .buyCount = missing}});
        };
        return UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("EIsBuyStarSand"), m_life(buy));
    }
    // This comes before the request, so that the note is taken before the drawn items arrive.
    // ShowRewards later hands the same kind of list to PresentNew.
    if (const Shared<ClientStarSignData> sign = signs.CurrStarSign())
        UI_FirstShowWnd::NoteMissing(FirstDisplayOf(sign->Config()));
    signs.ChartCall(count);
}

void UI_ConstellationStarPlateWidget::OnChartCallRes(const GameMsg_S2C_StarSign_OpenChartRes& reply)
{
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Box);
    // A page that was hidden while the request was under way skips the turn, but still shows its
    // rewards.
    if (Single<PlateTurns>().isShowAnim && IsActive())
        m_turn.Run(Turn(UnseenRewards(reply.m_listRewards)));
    else
        ShowRewards(reply.m_listRewards);
}

// Takes the rewards by value, since the reply they came from is only a reference and the coroutine
// outlives the call. The turning sound starts at 0 seconds, the light sound follows at 2, the
// rewards at 3, and the plate rests at 4.
Task<> UI_ConstellationStarPlateWidget::Turn(UnseenRewards rewards)
{
    constexpr float kUntilLight = 2, kUntilRewards = 1, kUntilRest = 1;
    {
        // The mask lasts to the end of this block, so it is gone before the reward window opens.
        const EmptyMask mask;
        AudioManager::PlayAudio("starchart_rotate", eAudioChannel::Sound_UI);
        ShowEffect(true);
        // Without the reset, a second draw would start from where the last turn ended.
        m_plate->ResetToBeginning();
        m_plate->PlayForward();
        co_await Seconds(kUntilLight);
        AudioManager::PlayAudio("starchart_light", eAudioChannel::Sound_UI);
        co_await Seconds(kUntilRewards);
    }
    ShowRewards(rewards.Take());
    co_await Seconds(kUntilRest);
    ShowEffect(false);
}

void UI_ConstellationStarPlateWidget::ShowRewards(const std::vector<RewardItemElem>& rewards)
{
    UI_ItemRewardWnd::Create(rewards);
    if (const Shared<ClientStarSignData> sign = ClientStarSign::Singleton().CurrStarSign())
        UI_FirstShowWnd::PresentNew(rewards, FirstDisplayOf(sign->Config()));
}

void UI_ConstellationStarPlateWidget::WatchRewards()
{
    const Shared<ClientStarSignData> sign = ClientStarSign::Singleton().CurrStarSign();
    if (!sign)
        return;
    // Gathers the items of the sign's drops for the player's sex, each item ID once. The first
    // entry found wins: if item 7 comes with count 1 and later with count 5, the list shows count
    // 1. Drop IDs without a row and items that cannot be created are left out.
    std::vector<Shared<ClientItemData>> items;
    for (const u32 id : TableText::ParseUIntArray(ForOwnSex(sign->Config().f_ChartDropIDM, sign->Config().f_ChartDropIDF)))
        if (const Row<Item_t_drop> drop = Config_t_drop::Singleton().GetConfig(id))
            for (const TableText::RewardItem& reward : drop->DropData())
                if (std::ranges::none_of(items, [&](const auto& item) { return item->ItemID() == reward.ItemID; }))
                    if (const Shared<ClientItemData> item = ClientItemData::CreateItem(
                            reward.ItemID, static_cast<u32>(reward.ItemCount), static_cast<i32>(reward.HoldTime)))
                        items.push_back(item);
    UI_ConstellationWatchRewardsWnd::Create(items);
}

} // namespace Modules::UI
