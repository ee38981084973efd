/*
 * Lets the player give kinship presents from the bag to one relative and previews the gain while a
 * button is held. Each cell follows one stack and its BatchButton: a changed count updates the
 * preview, and a release sends the pieces through the window to ClientFamily. The server's reply
 * and changes of the bag come back as events, after which the cells look up their stacks again.
 * The window shares the member entry with the family list, so a confirmed gift shows up in its
 * kinship.
 */
#include "client/social/family/presents/UI_FamilySendPresent.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/others/Relation.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/family/window/UI_FamilyWnd.h"
#include "client/ui/windows/TextureFolders.h"

namespace Modules::UI {

COMPONENT(UI_Cell_FamilyPresent)
WINDOW(UI_FamilySendPresent, ui_family_present, ui_personal_info_new)

namespace {

constexpr u32 kKinshipPresent = 8; // A value of f_AssignmentType.

} // namespace

// ---- A stack of presents

void UI_Cell_FamilyPresent::Awake()
{
    m_batch.Bind(*btnUsed);
    m_batch.m_onCount.Set({this, &UI_Cell_FamilyPresent::ShowBatch});
    m_batch.m_onSend.Set(m_life([this](u32 pieces) { m_presentWnd->SendPresent(m_itemData, pieces); }));
}

void UI_Cell_FamilyPresent::Show(const ClientItemData& item, UI_FamilySendPresent& wnd)
{
    const Row<Item_t_item> row = Config_t_item::Singleton().GetConfig(item.ItemID());
    m_presentWnd = &wnd;
    // The cell remembers the stack's ID and looks the stack up again on each update, so it notices
    // when the stack is gone. Window and kinship must be set before UpdateItem, which uses both
    // through ShowBatch.
    m_singleID = item.SingleID();
    m_kinship = row->f_Assignment;
    lblName->SetText(row->f_Name());
    lblAddValue->SetText(Format("+{0}", m_kinship));
    m_iconAsset.Show(*txIcon, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, ClientItem::GetItemIconName(row)));
    m_batch.SetMost(0); // The window may have been closed under the finger.
    UpdateItem();
}

void UI_Cell_FamilyPresent::UpdateItem()
{
    constexpr u32 kMostAtOnce = 100;
    m_itemData = ClientItem::Singleton().GetItemBySingleID(m_singleID);
    // The limit is the smaller of the stack and 100: a stack of 250 allows 100 pieces, one of 30
    // allows 30, and a missing one allows 0.
    m_batch.SetMost(m_itemData ? std::min<u32>(m_itemData->Count(), kMostAtOnce) : 0);
    ShowBatch(m_batch.Count());
}

// Shows the state as if the held pieces had already gone. With 40 in the stack, 3 held and 5
// kinship each, the cell shows X37 and the window adds 15.
void UI_Cell_FamilyPresent::ShowBatch(u32 pieces)
{
    lblCount->SetText(Format("X{0}", m_itemData ? m_itemData->Count() - pieces : 0));
    m_presentWnd->UsedItemDisplayKinship(m_kinship * pieces);
}

// ---- The window

/* static */ void UI_FamilySendPresent::CreateUI(const Shared<ClientFamilyMember>& member, Callback<> onClose)
{
    UI_FamilyWnd::OpenInPlace(UIFlag::ui_family_present, ShowExtend{member, onClose}, onClose);
}

void UI_FamilySendPresent::InitWndOnAwake()
{
    m_cellList.Make(*m_grid, *m_pattern);
    OnClick(*btnReturn, {this, &UI_FamilySendPresent::Close});
}

void UI_FamilySendPresent::RegisterMessage()
{
    Messenger::AddListener(ClientFamily::strSendFamilyMemberKinshipGiftRes, {m_shown, this, &UI_FamilySendPresent::UpdateItems});
    Messenger::AddListener(MessengerEventDef::OnBagChanged, {m_shown, this, &UI_FamilySendPresent::UpdateItems});
    Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, m_shown([this] {
        // A couple formed or broken matters here only if the receiver is the partner, so the
        // window stays open for other relatives.
        if (m_extendData.member->isCouple)
            Close();
    }));
}

void UI_FamilySendPresent::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const ShowExtend* data = wndData.Get<ShowExtend>();
    if (!data || !data->member)
        return Close();
    m_extendData = *data;
    m_person->Show(m_extendData.member->playerInfo);
    lblRemarks->SetText(m_extendData.member->Label(Relation::IsMarried()));
    UsedItemDisplayKinship(0);
    ItemList presents;
    for (const Item_t_item& item : Config_t_item::Singleton().Array)
        if (item.f_AssignmentType == kKinshipPresent)
            ClientItem::Singleton().GetSameItemIDInBag(item.f_ItemID, presents);
    tipObj->SetActive(presents.empty());
    // The lambda refers to the local list, so the cells must be filled before this method ends.
    // They keep the stack's ID, not the reference.
    m_cellList.Show(
        presents.size(), [&](UI_Cell_FamilyPresent& cell, int i) { cell.Show(*presents[static_cast<std::size_t>(i)], *this); });
}

void UI_FamilySendPresent::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // The callback is taken out before it runs, so hiding the window again cannot call it a second
    // time.
    std::exchange(m_extendData.onclose, {})();
}

void UI_FamilySendPresent::UpdateItems()
{
    u32 chosen = 0; // The player may be holding a button.
    m_cellList.Each([&](UI_Cell_FamilyPresent& cell, int) {
        // Each update writes the kinship label with that cell's own amount alone. The sum must
        // therefore be written after the loop, or a last cell with nothing held would wipe out the
        // preview of another.
        cell.UpdateItem();
        chosen += cell.ChosenKinship();
    });
    UsedItemDisplayKinship(chosen);
}

// Only the label changes, not the member. A kinship of 100 with 15 to add reads 115, and the
// stored value waits for the server's reply.
void UI_FamilySendPresent::UsedItemDisplayKinship(u32 addValue)
{
    lblKinship->SetText(std::to_string(m_extendData.member->kinshipValue + addValue));
}

void UI_FamilySendPresent::SendPresent(const Shared<ClientItemData>& item, u32 count)
{
    // A stack that is gone has a null item and a limit of 0, so the count must be checked before
    // the item is used.
    if (count != 0)
        ClientFamily::Singleton().SendMsgFamilySendKinshipGift(m_extendData.member->roleID, item->ItemID(), count);
}

} // namespace Modules::UI
