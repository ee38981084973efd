/*
 * Works out which offers a player may use and runs the cards that show them. AddCards keeps a copy
 * of each offer beside its cell, and the handlers then know a card by its index in m_cards. A
 * click on a card goes through Select, which records the previewed card of the group, hands its
 * offer to the subclass's Preview and redraws the cards. Use changes only the pending settings in
 * ClientBeautify, while Buy sends a request and unlocks the offer when the reply reports success.
 * After any other change of settings or unlocks, ResetCardWidgets must be called to show it.
 */
#include "client/player/profile/cards/BeautifyCards.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ShopTables.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/VipStanding.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(BeautifyCard)
COMPONENT(UI_VipCardWidget)

namespace {

// The offer must have m_vipList set, since the column is read through it. An empty cell unlocks
// nothing.
bool LevelLists(const Item_t_vip& level, const BeautifyOffer& offer)
{
    const Cell list = level.*offer.m_vipList;
    return !list.empty() && std::ranges::count(GameHelper::ParseUIntArray(list), offer.m_index) != 0;
}

// A setting without an entry counts as 0, the value that Use writes to stop one, so 0 means that
// nothing is chosen.
u32 PendingValue(EBeautifySetting setting)
{
    const u16* value = ClientBeautify::Singleton().mineNewDecorateDic.Find(setting);
    return value ? *value : 0;
}

} // namespace

Row<Item_t_vip> BeautifyOffer::GetUnlockedVip() const
{
    const Rows<Item_t_vip> levels =
        Config_t_vip::Singleton().RowsWhere([&](const Item_t_vip& level) { return LevelLists(level, *this); });
    return levels.empty() ? nullptr : levels.front();
}

bool BeautifyOffer::IsUnlocked() const
{
    // An offer that some level lists depends on the VIP level alone. Only the row of the player's
    // own level is searched: what level 3 lists must be listed by level 4 again to stay unlocked
    // there.
    if (!m_isVipOnly && !GetUnlockedVip())
        return ClientBeautify::Singleton().isUnlock(m_setting, m_index);
    const Row<Item_t_vip> level = VipStanding::Config();
    return level && LevelLists(*level, *this);
}

std::string BeautifyOffer::LockText() const
{
    if (const Row<Item_t_vip> level = GetUnlockedVip())
        return Format(Localization::Get("VIP{0}解锁"), level->f_VIP);
    return m_isVipOnly ? Localization::Get("永不解锁") : Localise(m_description);
}

void BeautifyCard::Init(const BeautifyOffer& offer, const Handlers& handlers)
{
    OnClick(Object(), handlers.m_onClick);
    OnClick(*m_buttonUse, handlers.m_onUse);
    OnClick(*m_buttonStop, handlers.m_onStop);
    OnClick(*m_buyBtn, handlers.m_onBuy);
    m_labelName->SetKey(offer.m_name);
    m_asset.Show(*m_textureIcon, New<ImageAssetItem>(offer.m_iconFolder, offer.m_icon));
    // A price of "2,300" means currency type 2 and amount 300. With fewer than two numbers the
    // sprite and the label stay as they were.
    if (const std::vector<u32> price = ReadNumbers<u32>(offer.m_price, ","); price.size() >= 2) {
        m_priceSprite->SetSprite(CommonClass::GetCurrencySpriteName(static_cast<MallCurrencyType>(price[0])));
        m_priceLabel->SetText(std::to_string(price[1]));
    }
}

void BeautifyCard::Reset(const BeautifyOffer& offer, bool isSelected, bool isUsing)
{
    m_labelUnlockVIP->SetText(offer.LockText());
    // Besides the selection, exactly one mark shows: use or stop if unlocked, otherwise buy if
    // LockText is empty, or else the lock.
    const bool isUnlocked = offer.IsUnlocked(), isSold = offer.LockText().empty();
    m_objSelected->SetActive(isSelected);
    m_buttonUse->SetActive(isUnlocked && !isUsing);
    m_buttonStop->SetActive(isUnlocked && isUsing);
    m_objLocked->SetActive(!isUnlocked && !isSold);
    m_buyBtn->SetActive(!isUnlocked && isSold);
}

void BeautifyCardList::AddCards(SceneObject& grid, SceneObject& pattern, const std::vector<BeautifyOffer>& offers)
{
    CellList<BeautifyCard>& list = *m_lists.emplace_back(New<CellList<BeautifyCard>>());
    list.Make(grid, pattern);
    list.Show(offers.size(), [&](BeautifyCard& cell, int i) {
        // The handlers capture the index because m_cards may move its elements as it grows.
        // Numbering runs on across calls: after a first grid of 3 cards, the next one starts at 3.
        const std::size_t card = m_cards.size();
        m_cards.push_back({offers[i], &cell});
        cell.Init(offers[i], {m_life([this, card] { OnCardClick(card); }), m_life([this, card] { Use(card, true); }),
                                 m_life([this, card] { Use(card, false); }), m_life([this, card] { Buy(card); })});
    });
}

void BeautifyCardList::ResetCardWidgets()
{
    for (std::size_t card = 0; card < m_cards.size(); ++card) {
        const BeautifyOffer& offer = m_cards[card].m_offer;
        m_cards[card].m_cell->Reset(offer, IsSelected(card), PendingValue(offer.m_setting) == offer.m_index);
    }
}

void BeautifyCardList::PreviewPending(EBeautifySetting setting, int group)
{
    const auto found = std::ranges::find_if(m_cards,
        [&](const Card& card) { return card.m_offer.m_setting == setting && card.m_offer.m_index == PendingValue(setting); });
    Select(group, found == m_cards.end() ? std::nullopt : std::optional<std::size_t>(found - m_cards.begin()));
}

bool BeautifyCardList::IsSelected(std::size_t card) const
{
    const auto selected = m_selected.find(m_cards[card].m_offer.m_previewGroup);
    return selected != m_selected.end() && selected->second == card;
}

void BeautifyCardList::Select(int group, std::optional<std::size_t> card)
{
    // Recorded before the redraw, because IsSelected reads it there.
    m_selected[group] = card;
    Preview(group, card ? &m_cards[*card].m_offer : nullptr);
    ResetCardWidgets();
}

void BeautifyCardList::OnCardClick(std::size_t card)
{
    Select(m_cards[card].m_offer.m_previewGroup, IsSelected(card) ? std::nullopt : std::optional(card));
}

void BeautifyCardList::Use(std::size_t card, bool isUsed)
{
    const BeautifyOffer& offer = m_cards[card].m_offer;
    ClientBeautify::Singleton().mineNewDecorateDic.Set(offer.m_setting, static_cast<u16>(isUsed ? offer.m_index : 0));
    // Using a card also previews it, and stopping a previewed one ends its preview. Stopping a
    // card that isn't previewed ends whatever its group previews, except for VIP-only offers,
    // where the other preview goes on.
    if (IsSelected(card) != isUsed)
        OnCardClick(card);
    else if (!isUsed && !offer.m_isVipOnly)
        Select(offer.m_previewGroup, std::nullopt);
    else
        ResetCardWidgets();
}

void BeautifyCardList::Buy(std::size_t card)
{
    const auto confirmed = [this, card] {
        // Ends the wait for an earlier purchase, then listens before sending, so that the reply
        // can't come unheard.
        m_purchase.End();
        Messenger::AddListener(
            ClientBeautify::Str_OnBuyDecorateResHandle, m_purchase([this, card](u32 code) { BuyDecorateResHandle(card, code); }));
        ClientBeautify::Singleton().BuyDecorate(m_cards[card].m_offer.m_setting, m_cards[card].m_offer.m_index);
    };
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("是否购买该装饰"), m_life(confirmed));
}

void BeautifyCardList::BuyDecorateResHandle(std::size_t card, u32 code)
{
    if (code == 0) {
        // IsUnlocked may ask ClientBeautify, so the unlock is recorded before the redraw. Buying
        // doesn't put the offer to use.
        ClientBeautify::Singleton().AddUnlockBeautify(
            m_cards[card].m_offer.m_setting, static_cast<u16>(m_cards[card].m_offer.m_index));
        ResetCardWidgets();
        UIMessageMgr::ShowMessageTipsById("购买成功");
    } else {
        TellCode(code, Tell::Tip);
    }
    m_purchase.End();
}

} // namespace Modules::UI
