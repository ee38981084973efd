/*
 * Lists the animation cards of one slot at a time, plays the chosen one on the previewed avatar
 * and stores its number among the pending decorations. Choosing a tab rebuilds the cells; a click
 * only previews, while use and stop write the slot's setting. The previewed number and the pending
 * number are separate, and the buttons are drawn from both. A setting holds a card's number rather
 * than its row id, so the counting in OnChooseTag must agree with the lookup behind GetAnimOfCard.
 */
#include "client/player/profile/cards/UI_QVActionsCards.h"

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/figures/avatar/Player.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/hud/cards/ActionCardCells.h"

namespace Modules::UI {

COMPONENT(UI_QVActionsCards)

namespace {

// Both enums must hold the eight slots in the same unbroken order, because a slot is its distance
// from StandAnim in either of them.
constexpr int kFirstSlotType = static_cast<int>(eActionCardType::StandAnim);
constexpr int kFirstSlotSetting = static_cast<int>(EBeautifySetting::StandAnim);

bool IsAnimationSlot(int slot) { return slot >= 0 && slot < 8; }

} // namespace

/* static */ EBeautifySetting UI_QVActionsCards::ParseBeautifyType(eActionCardType cardType)
{
    // A type two past StandAnim gives slot 2 and so the setting two past the first one. A type
    // before StandAnim gives a negative slot and falls through to the error.
    if (const int slot = static_cast<int>(cardType) - kFirstSlotType; IsAnimationSlot(slot))
        return static_cast<EBeautifySetting>(kFirstSlotSetting + slot);
    Log::Error("Unexpected card type: {0}", cardType);
    return EBeautifySetting::None;
}

/* static */ eActionCardType UI_QVActionsCards::ParseActionCardType(EBeautifySetting beautySetting)
{
    if (const int slot = static_cast<int>(beautySetting) - kFirstSlotSetting; IsAnimationSlot(slot))
        return static_cast<eActionCardType>(kFirstSlotType + slot);
    Log::Error("Unexpected beauty setting: {0}", beautySetting);
    return eActionCardType::None;
}

/* static */ bool UI_QVActionsCards::IsTheRightCard(
    const Item_t_animation_card& configCard, eActionCardType cardType, Sex_Type sex)
{
    // The type is compared first, so a missing item row is logged only for cards of the wanted
    // slot.
    if (configCard.f_type != static_cast<int>(cardType))
        return false;
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(configCard.f_item);
    if (!item)
        Log::Error("Item config is not exist, card id: {0}, item id: {1}", configCard.f_id, configCard.f_item);
    return item && (item->f_SexNeed == Sex_Type::Both || item->f_SexNeed == sex);
}

/* static */ std::string UI_QVActionsCards::GetAnimOfCard(EBeautifySetting beautySetting, int index, Sex_Type sex)
{
    return Config_t_animation_card::Singleton().GetAnimOfCard(static_cast<int>(ParseActionCardType(beautySetting)), index, sex);
}

void UI_QVActionsCards::Init(PreviewHolder& player) { m_uiPlayer = &player; }

void UI_QVActionsCards::Awake()
{
    m_cells.Make(*m_slotGrid, *m_slotTemplate);
    m_slotTabs->onChooseHandle.Add({this, &UI_QVActionsCards::OnChooseTag});
}

// The tab's index is worked out from m_slot, so showing the page again returns to the last slot
// and lists its cards afresh.
void UI_QVActionsCards::OnEnable() { OnChooseTag(static_cast<int>(m_slot) - kFirstSlotType); }

// Cards are bought, chosen and taken back in several places, and each time their buttons change.
void UI_QVActionsCards::Update() { ResetAllCards(); }

void UI_QVActionsCards::OnDisable()
{
    if (m_uiPlayer && m_uiPlayer->Avatar())
        m_uiPlayer->Avatar()->StopAnim();
}

void UI_QVActionsCards::OnChooseTag(int index)
{
    if (!IsAnimationSlot(index))
        return;
    m_slot = static_cast<eActionCardType>(kFirstSlotType + index);
    const Sex_Type sex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    std::vector<std::pair<Row<Item_t_animation_card>, int>> listed;
    int number = 0;
    for (const Row<Item_t_animation_card> card : Config_t_animation_card::Singleton().AllRows()) {
        if (!IsTheRightCard(*card, m_slot, sex))
            continue;
        ++number; // A card that is not listed keeps its number.
        // If the second of three fitting cards is hidden and not owned, the cells carry 1 and 3,
        // and a stored 3 still means the third card.
        if (card->f_Show != 0 || ClientItem::Singleton().GetItemAllCount(card->f_item) != 0)
            listed.emplace_back(card, number);
    }
    const UI_QVActionCardWidget::Handler handler{
        {this, &UI_QVActionsCards::OnClickAnimCard}, {this, &UI_QVActionsCards::UseAnim}, {this, &UI_QVActionsCards::StopAnim}};
    const UI_QVActionCardWidget* inUse = nullptr;
    m_cells.Show(listed.size(), [&](UI_QVActionCardWidget& cell, int i) {
        cell.Init(listed[i].first, handler, listed[i].second);
        // Numbers start at 1 and an unset slot gives 0, so no cell matches then and inUse stays
        // null.
        if (cell.Index == PendingNumber())
            inUse = &cell;
    });
    m_cells.ScrollToStart();
    m_noCards->SetActive(listed.empty());
    // Null here also stops the clip that was playing for the former slot.
    OnSelectCard(inUse);
}

void UI_QVActionsCards::OnClickAnimCard(UI_QVActionCardWidget* card)
{
    // A second click on the previewed card ends its preview.
    OnSelectCard(card->Index == m_selectedNumber ? nullptr : card);
}

void UI_QVActionsCards::UseAnim(UI_QVActionCardWidget* card) { SetSlot(*card, card->Index); }

void UI_QVActionsCards::StopAnim(UI_QVActionCardWidget* card) { SetSlot(*card, 0); }

void UI_QVActionsCards::SetSlot(UI_QVActionCardWidget& card, int number)
{
    ClientBeautify::Singleton().mineNewDecorateDic.Set(ParseBeautifyType(m_slot), static_cast<u16>(number));
    // A card already in preview needs only new buttons; selecting it again would call PlayLoopAnim
    // once more.
    if (card.Index == m_selectedNumber)
        ResetAllCards();
    else
        OnSelectCard(&card);
}

void UI_QVActionsCards::OnSelectCard(const UI_QVActionCardWidget* target)
{
    // Keeping the number instead of the cell leaves no pointer behind when the list is rebuilt.
    m_selectedNumber = target ? target->Index : 0;
    ResetAllCards();
    NewPlayer::Player* avatar = m_uiPlayer ? m_uiPlayer->Avatar() : nullptr;
    if (avatar && target)
        avatar->PlayLoopAnim(target->Config()->f_animation);
    else if (avatar)
        avatar->StopAnim();
}

void UI_QVActionsCards::ResetAllCards()
{
    for (int i = 0; i < m_cells.Count(); ++i)
        m_cells[i].ResetButtons(m_cells[i].Index == m_selectedNumber, m_cells[i].Index == PendingNumber());
}

int UI_QVActionsCards::PendingNumber() const
{
    // A slot without an entry counts the same as one that was set to 0.
    const u16* number = ClientBeautify::Singleton().mineNewDecorateDic.Find(ParseBeautifyType(m_slot));
    return number ? *number : 0;
}

} // namespace Modules::UI
