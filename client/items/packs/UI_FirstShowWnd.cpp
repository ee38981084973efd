/*
 * Presents a pack's display set on the player's avatar when the rewards hold pieces that the
 * player did not have. NoteMissing stores the lacking ids in ClientItem before the pack is opened,
 * and PresentNew takes them out and opens the window only if some were received. The window then
 * fills one cell for each piece, dresses the avatar and hands the preview a callback that starts
 * the flights of the new icons.
 */
#include "client/items/packs/UI_FirstShowWnd.h"

#include "client/figures/preview/Framing.h"
#include "client/items/packs/RideSwitch.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_FirstShowWnd, ui_first_show, common)
COMPONENT(UI_FirstShowItem)

void UI_FirstShowItem::Show(const Shared<ClientItemData>& item, bool isNew)
{
    ShowItem(item);
    m_isNew = isNew;
    // The bag may already count a new piece by now, so isNew alone must keep it dark until its
    // flight.
    const bool isDark = isNew || ClientItem::Singleton().GetItemAllCount(item->ItemID()) == 0;
    m_TxIcon->SetColor(isDark ? Color{0, 0, 0, 1} : Color{1, 1, 1, 1});
    m_LabelMature->Object().Parent()->SetActive(false);
    if (isNew)
        m_flyImage.Show(*m_flyIcon, ItemPicture(item->ConfigData()));
}

void UI_FirstShowItem::Fly() { m_flyIcon->Object().SetActive(true); } // Its tweens start with it.

/* static */ void UI_FirstShowWnd::CreateUI(FirstShowParam param)
{
    UIManager::Open(UIFlag::ui_first_show, {.data = std::move(param)});
}

/* static */ void UI_FirstShowWnd::NoteMissing(std::vector<u32> pieces)
{
    ClientItem& bag = ClientItem::Singleton();
    std::erase_if(pieces, [&](u32 id) { return bag.GetItemAllCount(id) != 0; });
    bag.FirstShowNotHaveIDs = std::move(pieces);
}

/* static */ void UI_FirstShowWnd::PresentNew(const std::vector<RewardItemElem>& rewards, std::vector<u32> set)
{
    // Taking the list out keeps a second reward message from presenting the same pieces again. If
    // 11 and 12 were noted and the rewards hold 12 and 40, only 12 stays: 11 did not come, and 40
    // was not noted.
    std::vector<u32> found = std::exchange(ClientItem::Singleton().FirstShowNotHaveIDs, {});
    std::erase_if(found, [&](u32 id) { return std::ranges::count(rewards, id, &RewardItemElem::m_nItemID) == 0; });
    if (!found.empty())
        CreateUI({.firstShowIDs = std::move(found), .equipIDs = std::move(set)});
}

void UI_FirstShowWnd::InitWndOnAwake()
{
    OnClick(*btnClose, {this, &UI_FirstShowWnd::Close});
    OnClick(btnHideRide->Object(), {this, &UI_FirstShowWnd::OnClickRide});
    m_cells.Make(*m_grid, *m_cellPattern);
}

void UI_FirstShowWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const FirstShowParam* showParam = wndData.Get<FirstShowParam>();
    if (!showParam)
        return;
    const ItemList pieces = PreviewHolder::Look::Items(showParam->equipIDs);
    m_cells.Show(pieces.size(), [&](UI_FirstShowItem& cell, int i) {
        cell.Show(pieces[i], std::ranges::count(showParam->firstShowIDs, pieces[i]->ItemID()) != 0);
    });
    btnHideRide->Object().SetActive(std::ranges::any_of(pieces, [](const auto& piece) { return piece->IsVehicle(); }));
    PreviewHolder::Look look = PreviewHolder::Look::Self();
    look.leadingSpirit = nullptr;
    txCtrl->Show(look, m_shown([this] { m_shown.Run(FlyNewPieces()); }));
    // The avatar starts in the player's own look, and the set's equipment goes on over it in
    // display order. Other pieces appear only as cells.
    for (const Shared<ClientItemData>& piece : pieces)
        if (piece->IsEquip())
            txCtrl->TryOn(piece);
    ViewWorn(*txCtrl, PreviewHolder::Look::Items(showParam->firstShowIDs));
}

/// What was received lies above, whichever of the two windows has loaded first.
void UI_FirstShowWnd::OnReadShow()
{
    QVNormalWnd::OnReadShow();
    if (UIWndBase* received = UIManager::GetUIWnd(UIFlag::ui_item_reward))
        FixDepth(received->Object(), UIFlag::ui_item_reward);
}

// The new pieces fly in cell order, each after its own pause. If cells 0, 2 and 3 are new, they
// start about 0.2, 0.4 and 0.6 seconds after the reward window is gone; cell 1 costs no time.
Task<> UI_FirstShowWnd::FlyNewPieces()
{
    co_await Until([] { return !UIManager::GetUIWnd(UIFlag::ui_item_reward); }); // That window would hide the flights.
    for (int i = 0; i < m_cells.Count(); ++i)
        if (m_cells[i].IsNew()) {
            co_await Seconds(0.2f);
            m_cells[i].Fly();
        }
}

void UI_FirstShowWnd::OnClickRide()
{
    // Without a preview the state must not flip, or it would no longer match the avatar.
    if (txCtrl->Preview())
        RefreshRideOnState(*txCtrl, *btnHideRide, m_isRideOn = !m_isRideOn);
}

} // namespace Modules::UI
