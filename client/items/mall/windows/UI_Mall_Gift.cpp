/*
 * Shows gift packs in a carousel that seems endless, with the contents of the middle pack below.
 * Show sorts the packs, repeats them in several rounds and starts in the middle round; when
 * scrolling ends, ReturnToMiddle jumps back to the same pack there. Cell indices therefore run
 * over all rounds and are reduced modulo PackCount to find a pack. Each newly chosen pack is also
 * reported through m_onPack, so that the owner can dress its model.
 */
#include "client/items/mall/windows/UI_Mall_Gift.h"

#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/mall/windows/GiftPacks.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/BagWndData_Def.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(UI_Cell_MallGiftGoods)
COMPONENT(UI_Mall_Gift)

void UI_Cell_MallGiftGoods::Show(const Shared<ClientGoodsData>& goods, bool isForOwnSex)
{
    const Shared<ClientItemData> item = goods->m_ItemData;
    m_iconAsset.Show(*txIcon, ItemPicture(item->m_ConfigData));
    lblName->SetText(item->m_ConfigData->f_Name());
    m_packPrice->Show(*goods, goods->FirstPrice().m_PriceType);
    bool isOver = false;
    leftTimeObj->SetActive(goods->IsLimitSell());
    lblLeftTime->SetText(
        Format(Localization::Get("剩余{0}"), BagWndData_Def::GetStringOfLeftTime(goods->m_CloseSellTime, isOver)));
    // A pack may have no row in the gift table, and then the mark stays hidden.
    const Row<Item_t_gift> gift = Config_t_gift::Singleton().GetConfig(goods->ItemID());
    upProbability->SetActive(gift && gift->IsInUpProbabilityTime(ServerClock::SavedServerTime()));

    btnBuy->SetSprite(isForOwnSex ? "button" : "well");
    // The item is captured by value, so the click does not depend on the goods passed to Show.
    engine::OnClick(btnBuy->Object(), m_life([item, isForOwnSex] {
        if (isForOwnSex)
            UI_QuickBuyWnd::CreateWnd(item->m_nItemID, 1);
    }));
    engine::OnClick(
        *btnTips, m_life([item] { UIManager::Open(UIFlag::ui_item_info, {.data = item, .previous = UIFlag::ui_mall}); }));
}

void UI_Mall_Gift::Show(Sex_Type sexType, GoodsList packs, bool isForOwnSex)
{
    constexpr int kPacksInView = 3, kCellsToEachSide = 6;
    Object().SetActive(true);
    m_curSexType = sexType;
    m_giftListData = std::move(packs);
    ClientMall::SortGoodsByType(m_giftListData, eMallGoodsSortType::DefaultSort);
    // The request holds for one Show only. The stable partition moves that pack to the front and
    // keeps the order of the rest: 5, 8, 12 with 12 requested becomes 12, 5, 8.
    const u32 first = std::exchange(FirstShowItemID, 0);
    std::ranges::stable_partition(m_giftListData, [first](const auto& goods) { return goods->ItemID() == first; });
    itemArrow->SetActive(PackCount() > kPacksInView);

    if (!m_packs.Cells().IsMade()) {
        m_packs.Make(*wrapContent, *m_packPattern);
        m_packs.m_onChosen.Set({this, &UI_Mall_Gift::ShowDropItemCell});
        wrapContent->Need<UICenterOnChild>().m_onFinished.Add({this, &UI_Mall_Gift::ReturnToMiddle});
    }
    // The packs repeat to both sides, and the carousel returns unseen to the middle round whenever it comes to rest.
    const int roundsToEachSide = m_giftListData.empty() ? 0 : (kCellsToEachSide + PackCount() - 1) / PackCount();
    const auto fill = [&](SceneObject& cell, int i) {
        cell.GetBelow<UI_Cell_MallGiftGoods>()->Show(m_giftListData[i % PackCount()], isForOwnSex);
    };
    // With 4 packs there are (6 + 3) / 4 = 2 rounds to each side, so 5 rounds make 20 cells and
    // cell 8 starts in the middle. Without packs the count is 0.
    m_packs.Show((2 * roundsToEachSide + 1) * m_giftListData.size(), fill, roundsToEachSide * PackCount());
    SnapToChosen();
    ShowDropItemCell();
}

void UI_Mall_Gift::ReturnToMiddle()
{
    // Without packs the modulo below would divide by zero.
    if (m_giftListData.empty())
        return;
    // With 20 cells and 4 packs, cell 13 shows pack 1, whose middle cell is 8 + 1 = 9. Both cells
    // look alike, so the jump goes unnoticed.
    if (const int middle = MiddleCell(m_packs.Chosen() % PackCount()); middle != m_packs.Chosen()) {
        // The cells already hold the right packs, so the filler does nothing and only the chosen
        // index changes.
        m_packs.Show(
            m_packs.Cells().Count(), [](SceneObject&, int) {}, middle);
        SnapToChosen();
    }
}

void UI_Mall_Gift::SnapToChosen()
{
    if (m_packs.Chosen() < 0)
        return;
    UIScrollView& view = *Ref<UIScrollView>(wrapContent->GetAbove<UIScrollView>());
    // A spring still running would pull the view away from the place it is moved to next.
    view.StopSpring();
    view.MoveBy({-Object().ToLocal(m_packs.Cells()[m_packs.Chosen()].Position()).x, 0, 0});
}

void UI_Mall_Gift::ShowDropItemCell()
{
    // Pack 0 goes through the same steps, so an empty tab also reports to m_onPack that there is
    // nothing to wear.
    const u32 pack = m_giftListData.empty() ? 0 : m_giftListData.at(m_packs.Chosen() % PackCount())->ItemID();
    GiftPacks::ShowContents(*m_contents, GiftPacks::DropsOf(pack, m_curSexType));
    m_onPack(pack);
}

void UI_Mall_Gift::LateUpdate()
{
    const float pitch = static_cast<float>(m_packPattern->Get<UIWidget>()->m_width);
    m_packs.Cells().Each([&](SceneObject& cell, int) {
        // The scale falls evenly with the distance from the middle: at a pitch of 200 and a
        // minScale of 0.9, a cell 100 away gets 0.95, and from 200 on 0.9. The child is scaled
        // instead of the cell, which leaves the cell's own transform alone.
        const float away = std::abs(Object().ToLocal(cell.Position()).x);
        cell.ChildAt(0).SetLocalScale(Vec3(std::lerp(1.0f, minScale, std::min(away / pitch, 1.0f))));
    });
}

} // namespace Modules::UI
