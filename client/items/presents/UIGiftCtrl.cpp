/*
 * Shows a summary of received presents and the players who gave most. UIGiftCtrl supplies the
 * local player's data from ClientPresent, and ReceivedPresents lays it out in two lists of cells.
 * Refresh draws what is known at once, asks for the ranking, and draws again when the answer
 * comes. It runs when the panel is enabled and after each broadcast tally.
 */
#include "client/items/presents/UIGiftCtrl.h"

#include "client/config/items/ItemTables.h"
#include "client/core/helpers/Unasked.h"
#include "client/items/presents/ClientPresent.h"
#include "client/items/presents/UI_MoreGiftWnd.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_CellGiftItem)
COMPONENT(UI_CellSpecialItem)
COMPONENT(UIGiftCtrl)

/* static */ std::string UI_CellGiftItem::GetGiftName(Row<Item_t_present> present)
{
    // The name comes from the item table, so it takes two lookups, and a miss in either gives an
    // empty text.
    const Row<Item_t_item> item = present ? Config_t_item::Singleton().GetConfig(present->f_ItemID) : nullptr;
    return item ? "[b]" + item->f_Name() + "[-]" : "";
}

void UI_CellGiftItem::ShowAndReset(Row<Item_t_present> present, u32 count)
{
    m_labelName->SetText(GetGiftName(present));
    m_labelCount->SetText(std::to_string(count));
    m_imgAsset.Show(*m_textureIcon, ItemPicture(present->f_Icon));
}

void UI_CellGiftItem::ShowUI(const PresentDB& entry)
{
    const Row<Item_t_present> present = ClientPresent::PresentOfID(entry.m_nPresentID);
    // The cell is switched both ways, because one that was hidden for an unknown present must come
    // back when it is filled with a known one.
    Object().SetActive(bool(present));
    if (present)
        ShowAndReset(present, entry.m_nCount);
}

void UI_CellSpecialItem::Show(const PopularityRankData& entry, Callback<const Shared<OtherPlayerInfo>&> onShown)
{
    const bool hasMedal = entry._Ranking >= 1 && entry._Ranking <= 3;
    m_spriteRank->Object().SetActive(hasMedal);
    if (hasMedal)
        m_spriteRank->SetSprite(Format("giver_{0}", entry._Ranking));
    // Rankings 1 to 3 light backgrounds 0 to 2, and any other ranking lights background 3. Testing
    // hasMedal first keeps a ranking of 0 from wrapping round in the subtraction.
    for (u32 i = 0; i < 4; ++i)
        obj_bg[i].SetActive(i == (hasMedal ? entry._Ranking - 1 : 3));
    m_labelFriendExp->SetText(std::to_string(entry._PopularityValue));
    m_playerHead->Ask(entry._RoleID, std::move(onShown));
}

void ReceivedPresents::Awake()
{
    OnClick(*m_spriteMoreGift, {this, &ReceivedPresents::ShowAllPresents});
    m_giftItemList.Make(*m_giftGrid, *m_giftTemp);
    m_specialItemList.Make(*m_SpecialGrid, *m_SpecialTemp);
}

void ReceivedPresents::Show(std::vector<PresentDB> presents, const std::vector<PopularityRankData>& givers)
{
    m_spriteMoreGift->SetActive(std::ssize(presents) > m_MaxGiftShowCount);
    // Unknown presents go before the emptiness test, so a list of nothing else still shows
    // m_labelNoGifts. They also take up none of the limited cells.
    std::erase_if(presents, [](const PresentDB& entry) { return !ClientPresent::PresentOfID(entry.m_nPresentID); });
    m_labelNoGifts->SetActive(presents.empty());
    // With the default limit of 6, eight presents fill six cells and four fill four. The most
    // numerous survive the cut because the caller has sorted the list.
    m_giftItemList.Show(std::min<std::size_t>(presents.size(), m_MaxGiftShowCount),
        [&](UI_CellGiftItem& cell, int i) { cell.ShowUI(presents[i]); });

    m_labelSpecial->Object().SetActive(!givers.empty());
    m_specialItemList.Show(givers.size(), [&](UI_CellSpecialItem& cell, int i) {
        // The caption names one player, so only the first giver's cell reports its profile back.
        if (i == 0)
            cell.Show(givers[i], {this, &ReceivedPresents::ShowCaption});
        else
            cell.Show(givers[i]);
    });
}

void ReceivedPresents::ShowCaption(const Shared<OtherPlayerInfo>& firstGiver)
{
    m_labelSpecial->SetText(Localization::Get("最特别的人") + ": " + PlainText(firstGiver->Name()));
}

void UIGiftCtrl::OnEnable()
{
    Messenger::AddListener(MessengerEventDef::OnRefreshPresentInfo, {ActiveLife(), this, &UIGiftCtrl::Refresh});
    Refresh();
}

/// Each present may give its giver a better place.
void UIGiftCtrl::Refresh()
{
    ShowKnown();
    // The answer leads to ShowKnown and not to Refresh, which would send the request again after
    // every answer.
    ClientPresent::Singleton().SendMsgGetPopularityRank({ActiveLife(), this, &UIGiftCtrl::ShowKnown});
}

void UIGiftCtrl::ShowKnown()
{
    // The object has to be a named local, so that it lives until Show has returned.
    const Unasked unasked; // Nobody has to wait for the givers' heads.
    Show(ClientPresent::Singleton().MostNumerousFirst(), ClientPresent::Singleton().RankData());
}

void UIGiftCtrl::ShowAllPresents() { UI_MoreGiftWnd::Create(); }

} // namespace Modules::UI
