/*
 * Offers the stacks that can be decomposed in a list and handles the ticked ones together. The
 * tick is kept in the stack's own IsSelect, which the cells and the window share: a cell flips it
 * and broadcasts, and the window adds up its list again. That sum is kept in m_yield and shown
 * once the decomposition succeeds. The request may first pass through the password window, and its
 * result comes back as a broadcast for the player and through a callback for babies.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/bag/BagEvents.h"
#include "client/items/bag/window/ItemTile.h"
#include "client/items/workshop/decompose/UI_Bag_ResolvePwd.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/views/goods/RewardList.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// One spare stack. A click ticks or unticks it.
class UI_QuickResolveItem : public ItemTile {
    WIDGET(SceneObject, CheckedMark);

public:
    void Awake() override;
    // Draws the tick from the stack, so a cell that is given another index shows the right state.
    void ShowUI(const Shared<ClientItemData>& stack);

private:
    void OnClickSelf();
};

/// Decomposes the spare stacks that the player leaves ticked, in one request. With the window data true they are the babies'.
class UI_QuickResolve : public QVNormalWnd {
    WIDGET(SceneObject, BtnClose);
    WIDGET(SceneObject, BtnQuickResolve);
    WIDGET(UIWrapContentHelper, wrapContentHelper);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(SceneObject, m_nothing);
    WIDGET(UILabel, Coin);
    WIDGET(UILabel, RedGem);
    WIDGET(RewardList, m_others);
    WIDGET(UILabel, m_cost);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    // Item ids. These two have labels of their own, and other products go to m_others.
    static constexpr u32 kCoinItem = 1, kRedGemItem = 6;

    static bool HasExpired(const Shared<ClientItemData>& stack) { return ClientItem::IsTimeOverdue(stack->MatureTimestamp()); }
    void ResetResolveRewardUI();
    void OnQuickResolve();
    void QuickResolveHandler();
    void OnDecomposedMsgReturn(bool success);
    void TellYield();

    bool m_isBaby = false;
    // The cells look up their stacks here by index, so the list has to be complete before they are
    // shown.
    ItemList m_curItemList;
    RowList<UI_QuickResolveItem> m_cells;
    // Filled by ResetResolveRewardUI and read by TellYield, so the reward window shows the last
    // sum.
    std::vector<RewardItemElem> m_yield; // Of what is ticked.
    bool m_hasAsked = false; // The bag's result reaches every open window, and only the one that has asked tells it.
};

COMPONENT(UI_QuickResolveItem)
WINDOW(UI_QuickResolve, ui_quickresolve, ui_bag)

void UI_QuickResolveItem::Awake() { OnClick(Object(), {this, &UI_QuickResolveItem::OnClickSelf}); }

void UI_QuickResolveItem::ShowUI(const Shared<ClientItemData>& stack)
{
    ShowItem(stack);
    CheckedMark->SetActive(stack->IsSelect);
}

void UI_QuickResolveItem::OnClickSelf()
{
    // This changes the stack itself, so the window's list, which holds the same object, sees it
    // without being told which cell was clicked.
    m_ItemData->IsSelect = !m_ItemData->IsSelect;
    CheckedMark->SetActive(m_ItemData->IsSelect);
    Messenger::Broadcast(BagEvents::Str_ResetResolveRewardUI);
}

void UI_QuickResolve::InitWndOnAwake()
{
    OnClick(*BtnClose, {this, &UI_QuickResolve::Close});
    OnClick(*BtnQuickResolve, {this, &UI_QuickResolve::OnQuickResolve});
}

void UI_QuickResolve::RegisterMessage()
{
    Messenger::AddListener(BagEvents::Str_ResetResolveRewardUI, {m_shown, this, &UI_QuickResolve::ResetResolveRewardUI});
    Messenger::AddListener(BagEvents::Str_OnQuickResolve, {m_shown, this, &UI_QuickResolve::QuickResolveHandler});
    Messenger::AddListener(ClientItem::Str_OnResolveItemResHandle, {m_shown, this, &UI_QuickResolve::OnDecomposedMsgReturn});
    Messenger::AddListener(MessengerEventDef::Str_OnResolveClose, {m_shown, this, &UI_QuickResolve::Close});
}

void UI_QuickResolve::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const bool* isBaby = wndData.Get<bool>();
    // Missing data and false both mean the player's own stacks.
    m_isBaby = isBaby && *isBaby;
    m_curItemList = m_isBaby ? ClientBaby::Singleton().GetCanResolveItemList() : ClientItem::Singleton().GetCanResolveItemList();
    std::erase_if(m_curItemList, HasExpired); // One of these would block the whole request.
    m_nothing->SetActive(m_curItemList.empty());
    m_cells.Make(*wrapContentHelper, Template::Of(*m_rowPattern),
        m_life([this](UI_QuickResolveItem& cell, int index) { cell.ShowUI(m_curItemList.at(index)); }));
    m_cells.Show(m_curItemList.size());
    // Stacks may already be ticked when the window opens, so the totals are worked out once
    // without waiting for a click.
    ResetResolveRewardUI();
}

void UI_QuickResolve::ResetResolveRewardUI()
{
    // Both ids start at 0 so that their labels read "x0" when nothing gives them.
    OrderedMap<u32, u32> yield{{kCoinItem, 0}, {kRedGemItem, 0}};
    u32 cost = 0;
    for (const Shared<ClientItemData>& stack : m_curItemList) {
        if (!stack->IsSelect)
            continue;
        // A stack with a time limit gives one coin item and adds nothing to the cost.
        if (!stack->IsForever()) {
            ++yield[kCoinItem];
            continue;
        }
        // The table text is copied because the quotation marks have to be taken out before it is
        // parsed.
        std::string products(stack->ConfigData()->f_DecomposeProductID);
        std::erase(products, '"');
        for (const RewardItemElem& product : TableText::ParseRewardItems(products))
            yield[product.m_nItemID] += product.m_nCount;
        // Only the first entry of the price list is added, and an empty list means that the stack
        // is free.
        if (const std::vector<RewardItemElem> price = TableText::ParseRewardItems(stack->ConfigData()->f_DecomposeMaterial);
            !price.empty())
            cost += price.front().m_nCount;
    }
    Coin->SetText(Format("x{0}", yield[kCoinItem]));
    RedGem->SetText(Format("x{0}", yield[kRedGemItem]));
    m_cost->SetText(Format("x{0}", cost));
    m_yield.clear();
    // Leaves out the zeros set at the start. One stack with a time limit and a permanent one
    // giving 3 of item 1 and 2 of item 9 make 1 + 3 = 4 coins, no red gems and 2 of item 9, so
    // m_yield gets two entries and m_others shows only item 9.
    for (const auto& [item, count] : yield)
        if (count != 0)
            m_yield.push_back({item, count, 0});
    std::vector<RewardItemElem> others = m_yield;
    std::erase_if(others, [](const auto& product) { return product.m_nItemID == kCoinItem || product.m_nItemID == kRedGemItem; });
    m_others->Show(others);
}

void UI_QuickResolve::OnQuickResolve()
{
    // An empty list is refused too, since none_of is true for it.
    if (Refused({{std::ranges::none_of(m_curItemList, [](const auto& stack) { return stack->IsSelect; }), "没有可分解装备"}}))
        return;
    if (ClientItem::Singleton().HasResolvePwd())
        UI_Bag_ResolvePwd::Create(ShowResolvePwdType::QuickResolve, PreUIID());
    else
        QuickResolveHandler();
}

void UI_QuickResolve::QuickResolveHandler()
{
    // Time goes on while this window or the password window is open, so the stacks filtered in
    // OnShowWnd are tested again. The whole list counts here, ticked or not; opening the window
    // again leaves out the expired ones.
    if (Refused({{std::ranges::any_of(m_curItemList, HasExpired), "部分时装已过期，请重新操作"}}))
        return Close();
    OrderedMap<i64, u8> dict;
    // Each ticked entry adds 1 under its id, starting from 0, so an id that stands in the list
    // twice is sent as 2.
    for (const Shared<ClientItemData>& stack : m_curItemList)
        if (stack->IsSelect)
            ++dict[stack->SingleID()];
    ClientItem& bag = ClientItem::Singleton();
    if (m_isBaby)
        return ClientBaby::Singleton().BabyDecompose(dict, bag.ResolvePwd(), {m_shown, this, &UI_QuickResolve::TellYield});
    // Has to be set before the request, for OnDecomposedMsgReturn to know the result as this
    // window's own.
    m_hasAsked = true;
    bag.ResolveItem(std::move(dict), bag.ResolvePwd());
}

void UI_QuickResolve::OnDecomposedMsgReturn(bool success)
{
    const bool isOwn = std::exchange(m_hasAsked, false);
    if (!success)
        return;
    // Another window's decomposition may have used up stacks that are listed here, so the window
    // closes without showing a reward.
    if (!isOwn)
        return Close();
    TellYield();
}

void UI_QuickResolve::TellYield()
{
    Close();
    if (!m_yield.empty())
        UI_ItemRewardWnd::Create(m_yield);
    // Other decomposition windows that are open listen for this and close as well.
    Messenger::Broadcast(MessengerEventDef::Str_OnResolveClose);
}

} // namespace Modules::UI
