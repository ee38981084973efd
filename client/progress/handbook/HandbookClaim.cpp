/*
 * Lets the player claim an entry's coins and shows the result. Show keeps the entry and sets the
 * button; a click sends the request, and the display changes when the event with the same ID comes
 * back. The click reads m_entry, so Show has to come before it.
 */
#include "client/progress/handbook/HandbookClaim.h"

#include "client/progress/handbook/ClientHandbook.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(HandbookClaim)
COMPONENT(HandbookAbilities)

void HandbookClaim::Awake()
{
    BtnGet->OnClick(m_life([this] { ClientHandbook::Singleton().GetFinishHandbookReward(m_entry->f_IllustratedHandbookID); }));
}

void HandbookClaim::OnEnable()
{
    Messenger::AddListener(ClientHandbook::Str_OnGetFinishHandbookReward, ActiveLife()([this](u32 id) { OnClaimed(id); }));
}

void HandbookClaim::Show(const Row<Collection::Entry>& entry)
{
    m_entry = entry;
    const bool isClaimed = Collection::IsClaimed(*entry);
    HasGet->SetActive(isClaimed);
    BtnGet->Object().SetActive(!isClaimed);
    BtnGet->SetOn(Collection::CanClaim(*entry));
    Price->SetText(Collection::CoinsOf(*entry, Collection::SexFor(*entry)));
}

void HandbookClaim::OnClaimed(u32 handbookID)
{
    // The event tells of any entry, and m_entry is empty until the first Show.
    if (!m_entry || m_entry->f_IllustratedHandbookID != handbookID)
        return;
    // Redraws first, so that the button is already gone when m_onClaimed runs.
    Show(m_entry);
    const u32 coins = ParseOrZero<u32>(Collection::CoinsOf(*m_entry, Collection::SexFor(*m_entry)));
    UI_ItemRewardWnd::Create({{Collection::CoinItem(), coins, -1}});
    m_onClaimed();
}

void HandbookAbilities::Show(const std::vector<i32>& abilities)
{
    // Places count from 0 and abilities from 1: {1, 3} lights places 0 and 2.
    for (int i = 0; i < m_abilities.size(); ++i)
        m_abilities[i].SetActive(std::ranges::count(abilities, i + 1) != 0);
    m_abilityGrid->Get<UIGrid>()->Reposition();
}

} // namespace Modules::UI
