/*
 * Lets the player pick a number from one stack, shows the cost and the yield for it, and sends the
 * decomposition. Showing the window fixes the stack and the cost of one piece; after that each
 * change of the number runs ShowTotals. Confirming goes through CanResolve and, if the bag has a
 * password, through the password window, whose message leads to ResolverItemHandler. The player's
 * own result comes back as a broadcast and a baby's through a callback, and success in either case
 * ends in TellYield.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/bag/BagEvents.h"
#include "client/items/workshop/decompose/UI_Bag_ResolvePwd.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/goods/RewardList.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// Decomposes a number of one stack into other items. The window data is the stack, a Shared<ClientItemData>. If the babies' bag
/// has opened it, the stack is one of theirs.
class UI_ItemResolveWnd : public UI_VagueBackgroundWnd {
    WIDGET(GoodsItemCtrl, resolveItem);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelType);
    WIDGET(UILabel, m_labelDescrition);
    WIDGET(UILabel, m_labelCost); // Its parent is the row of the cost.
    WIDGET(UISprite, m_spriteCurrencyIcon);
    // Shown in place of the cost row when the decomposition is free.
    WIDGET(SceneObject, m_objCostNone);
    WIDGET(RewardList, m_decompressItemsGrid);
    WIDGET(UIInput, m_inputCount);
    WIDGET(SceneObject, m_btnAddCount);
    WIDGET(SceneObject, m_btnReduceCount);
    WIDGET(SceneObject, m_btnConfirm);
    WIDGET(SceneObject, m_btnCancel);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    bool IsBabyItem() const { return PreUIID() == UIFlag::ui_baby_bag; }
    // Widened before the multiplication: 3,000,000,000 times 2 is 6,000,000,000, which a u32
    // cannot hold.
    u64 Cost() const { return u64{m_NeedCount} * m_count.Value(); }
    // What the chosen number gives, worked out anew on each call, so the grid and the reward
    // window follow the same rule.
    std::vector<RewardItemElem> Yield() const;
    void ShowCostRow();
    void ShowTotals();
    bool CanResolve() const;
    void OnClickConfirm();
    void ResolverItemHandler();
    void OnDecomposedMsgReturn(bool success);
    void TellYield();

    // Null until a stack has been found; CanResolve tests this before anything reads it.
    Shared<ClientItemData> m_itemData;
    CountPicker m_count;
    // The price of one piece. 0 means that there is no cost.
    u32 m_NeedCount = 0;
    eConsumeItemType m_NeedConsumeType = eConsumeItemType::None;
    bool m_hasAsked = false; // The bag's result reaches every open window, and only the one that has asked tells it.
};

WINDOW(UI_ItemResolveWnd, ui_item_resolve)

void UI_ItemResolveWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    m_count.Bind({.m_minus = m_btnReduceCount.Get(), .m_plus = m_btnAddCount.Get(), .m_input = m_inputCount.Get()});
    m_count.m_onChange.Add({this, &UI_ItemResolveWnd::ShowTotals});
    OnClick(*m_btnConfirm, {this, &UI_ItemResolveWnd::OnClickConfirm});
    OnClick(*m_btnCancel, {this, &UI_ItemResolveWnd::CloseWindow});
}

void UI_ItemResolveWnd::RegisterMessage()
{
    // The three messages bring the bag's result, the go-ahead from the password window, and the
    // request to close that TellYield sends.
    Messenger::AddListener(ClientItem::Str_OnResolveItemResHandle, {m_shown, this, &UI_ItemResolveWnd::OnDecomposedMsgReturn});
    Messenger::AddListener(BagEvents::Str_OnResolveItemByPwd, {m_shown, this, &UI_ItemResolveWnd::ResolverItemHandler});
    Messenger::AddListener(MessengerEventDef::Str_OnResolveClose, {m_shown, this, &UI_ItemResolveWnd::Close});
}

void UI_ItemResolveWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    // A baby's stack is used as it was handed over. The player's own is fetched from ClientItem by
    // its id, and the window works on whatever that lookup returns.
    if (const auto* item = wndData.Get<Shared<ClientItemData>>(); item && *item)
        m_itemData = IsBabyItem() ? *item : ClientItem::Singleton().GetItemBySingleID((*item)->SingleID());
    if (!m_itemData)
        return Log::Error("When at item resolve window, item data is null...");
    const Row<Item_t_item> row = m_itemData->ConfigData();
    m_labelName->SetText(Format(Localization::Get("Custom.1"), row->f_Name()));
    m_labelType->SetText(Format(Localization::Get("Custom.2"), m_itemData->TypeName()));
    m_labelDescrition->SetText(row->f_Description());
    resolveItem->Show(m_itemData);
    // The number runs from 1 to the smaller of the stack's count and MAXUSECOUNT. It has to be set
    // before ShowTotals, which multiplies by it.
    m_count.Set(1, static_cast<int>(std::min(m_itemData->Count(), ClientItem::MAXUSECOUNT)), 1);
    ShowCostRow();
    ShowTotals();
}

void UI_ItemResolveWnd::ShowCostRow()
{
    const std::vector<RewardItemElem> costs = TableText::ParseRewardItems(m_itemData->ConfigData()->f_DecomposeMaterial);
    // Only a permanent stack costs something, and only the first entry of the table's list counts.
    // For a stack with a time limit the two fields are left as they are, 0 and None in a new
    // window.
    if (!costs.empty() && m_itemData->IsForever()) {
        m_NeedCount = costs.front().m_nCount;
        m_NeedConsumeType = Config_t_consume::Singleton().GetConsumeItemType(costs.front().m_nItemID);
    }
    const bool hasCost = m_NeedCount >= 1;
    m_labelCost->Object().Parent()->SetActive(hasCost);
    m_objCostNone->SetActive(!hasCost);
    constexpr std::pair<eConsumeItemType, std::string_view> kIcons[] = {
        {eConsumeItemType::Gold, "new/gold"}, {eConsumeItemType::Pt, "new/pt"}, {eConsumeItemType::Gem, "new/gem"}};
    // A currency without an entry in the list leaves the sprite unchanged.
    for (const auto& [type, sprite] : kIcons)
        if (type == m_NeedConsumeType)
            m_spriteCurrencyIcon->SetSprite(sprite);
}

std::vector<RewardItemElem> UI_ItemResolveWnd::Yield() const
{
    // A stack with a time limit gives one piece of the gold item for each piece decomposed, so 3
    // pieces give 3. A permanent one replaces this with the products from its table row.
    std::vector<RewardItemElem> yield{{Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::Gold), 1, 0}};
    if (m_itemData->IsForever())
        yield = TableText::ParseRewardItems(m_itemData->ConfigData()->f_DecomposeProductID);
    // The product is computed in 64 bits and capped: 3,000,000,000 times 2 would be 6,000,000,000
    // and becomes 4,294,967,295 instead of wrapping round to a small number.
    for (RewardItemElem& product : yield)
        product.m_nCount =
            static_cast<u32>(std::min<u64>(u64{product.m_nCount} * m_count.Value(), std::numeric_limits<u32>::max()));
    return yield;
}

void UI_ItemResolveWnd::ShowTotals()
{
    m_labelCost->SetText(Format("x {0}", Cost()));
    m_decompressItemsGrid->Show(Yield());
}

bool UI_ItemResolveWnd::CanResolve() const
{
    const ClientPlayer& player = ClientPlayer::Singleton();
    // Compares the stack's item with the one behind the mount card that is set now. Without a row
    // for that card the answer is no.
    const auto isMountCard = [&] {
        const Row<Item_t_animation_card> card =
            Config_t_animation_card::Singleton().GetConfig(ClientBeautify::Singleton().CurSetHorseCardID());
        return card && card->f_item == m_itemData->ItemID();
    };
    const RoleInfoData& role = *player.RoleInfo();
    // Any other currency counts as 0 owned. With no cost the test is 0 < 0, which refuses nothing;
    // a cost of 5 in such a currency gives 0 < 5 and is refused.
    const u32 money = m_NeedConsumeType == eConsumeItemType::Gold  ? role.GoldCount()
                      : m_NeedConsumeType == eConsumeItemType::Pt  ? role.PtCount()
                      : m_NeedConsumeType == eConsumeItemType::Gem ? role.GemCount()
                                                                   : 0;
    // The tests that read m_itemData are passed as lambdas. Written as plain values they would run
    // while the list is being built, before the null test at its head could refuse.
    return !Refused(
        {{!m_itemData, "此物品数据不存在", Tell::Box}, {[&] { return !m_itemData->CanResolve(); }, "此物品不可分解", Tell::Box},
            {isMountCard, "此物品正在装备在个人信息页面，不可分解", Tell::Box}, {money < Cost(), "货币不足！", Tell::Box},
            {[&] { return m_itemData->IsEquiped(); }, "被装备的物品不可分解", Tell::Box}});
}

void UI_ItemResolveWnd::OnClickConfirm()
{
    if (!CanResolve())
        return;
    // With a password the request waits: the password window broadcasts Str_OnResolveItemByPwd
    // once the right one is typed, and that calls the same handler as the other branch.
    if (ClientItem::Singleton().HasResolvePwd())
        UI_Bag_ResolvePwd::Create(ShowResolvePwdType::Resolve, PreUIID());
    else
        ResolverItemHandler();
}

void UI_ItemResolveWnd::ResolverItemHandler()
{
    OrderedMap<i64, u8> counts;
    // The request maps a stack's id to a number held in a u8, so the picker's upper limit must not
    // go above 255; 256 would be sent as 0.
    counts.Set(m_itemData->SingleID(), static_cast<u8>(m_count.Value()));
    ClientItem& bag = ClientItem::Singleton();
    if (IsBabyItem())
        return ClientBaby::Singleton().BabyDecompose(counts, bag.ResolvePwd(), {m_shown, this, &UI_ItemResolveWnd::TellYield});
    // Set before the request goes out, so that the flag is there whenever the answer comes. The
    // babies' branch needs no flag, as its callback belongs to this request alone.
    m_hasAsked = true;
    bag.ResolveItem(std::move(counts), bag.ResolvePwd());
}

void UI_ItemResolveWnd::OnDecomposedMsgReturn(bool success)
{
    // The flag is cleared on failure as well; otherwise the next result, asked for by another
    // window, would be taken for this one's.
    const bool isOwn = std::exchange(m_hasAsked, false);
    if (!success)
        return;
    if (!isOwn) // What it shows may be gone.
        return Close();
    TellYield();
}

void UI_ItemResolveWnd::TellYield()
{
    // The yield is read before the broadcast closes the window, while the stack and the number are
    // still those of the request.
    UI_ItemRewardWnd::Create(Yield());
    Messenger::Broadcast(MessengerEventDef::Str_OnResolveClose); // It closes this window, too.
}

} // namespace Modules::UI
