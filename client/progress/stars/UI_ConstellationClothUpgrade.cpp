/*
 * Shows the suits that can be synthesised for the current star sign, and leads to the windows
 * where they are made. The page takes the table rows of the sign, keeps those for the player's sex
 * and gives the first three a card each. Every card shows its own row's picture and first
 * material, and below it buttons for all the rows. A tap on a button opens the synthesis window,
 * one on the card opens the magic shop, each with the formula chosen. When the bag changes, the
 * cards renew only their material.
 */
#include "client/progress/stars/UI_ConstellationClothUpgrade.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/items/workshop/UI_MagicShopWnd.h"
#include "client/items/workshop/UI_SynthesisWnd.h"
#include "client/items/workshop/synthesis/ClientSynthesis.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_ConstellationClothButton)
COMPONENT(UI_ConstellationClothCard)
COMPONENT(UI_ConstellationClothUpgrade)

namespace {

// The sprites of the cards by position, so their order is that of the rows. The length of this
// array also limits the number of cards.
constexpr std::array<std::string_view, 3> kTags = {"simple", "hard", "hell"};
// Text keys indexed by f_SynthetiseComponentType, from 0 to 5. The order must match the table's
// values.
constexpr std::array<std::string_view, 6> kParts = {"发型", "上身", "下身", "鞋子", "连身", "袜子"};

void OpenWorkshop(Lifetime& life, u32 formulaID)
{
    constexpr int kAllFormulas = 7;
    // Runs when the opening has ended. A null window means that it failed, and the player gets a
    // tip. The formula is looked up only now, and if it is unknown the shop stays open with
    // nothing chosen.
    const auto choose = [formulaID](UIWndBase* window) {
        if (!window)
            return TellKey("Window_LoadFailed", Tell::Tip);
        const Shared<ClientFormulaData> formula = ClientSynthesis::Singleton().GetFormula(formulaID);
        if (auto* workshop = dynamic_cast<UI_MagicShopWnd*>(window); workshop && formula)
            workshop->ChooseItem_OutInterface(UI_MagicShopWnd::TagType::Synthesis, formula, kAllFormulas);
    };
    UIManager::Open(UIFlag::ui_magic_shop, {.onOpened = life(choose)});
}

} // namespace

// ---- The pieces

void UI_ConstellationClothButton::Reset(const Item_t_star_synthetise& row)
{
    // A type outside the table is logged and shown with the first name: 6 would fall back to index
    // 0. The button still works, since the formula does not depend on the type.
    const bool isKnown = row.f_SynthetiseComponentType < kParts.size();
    if (!isKnown)
        Log::Error("Unknown component: {0}", row.f_SynthetiseComponentType);
    m_partName->SetKey(kParts[isKnown ? row.f_SynthetiseComponentType : 0]);
    const Shared<ClientFormulaData> formula = ClientSynthesis::Singleton().GetFormula(row.f_SynthetiseID);
    if (formula && formula->SynthesisItem())
        m_icon.Show(*m_partIcon, GameHelper::LoadItemIcon(formula->SynthesisItem()->ConfigData()));
    else
        m_icon.Clear();
    // Only the formula's ID is kept for the tap; the row reference is not used after Reset
    // returns.
    OnClick(Object(), m_life([this, id = row.f_SynthetiseID] { m_life.Run(OpenSynthesis(id)); }));
}

/* static */ Task<> UI_ConstellationClothButton::OpenSynthesis(u32 formulaID)
{
    // The task is static and holds its own copy of the ID, so nothing after the wait touches a
    // member of the button.
    const OpenOptions fromHere{.previous = UIFlag::ui_constellation};
    co_await UIManager::OpenAsync(UIFlag::ui_synthesis, fromHere);
    const Shared<ClientFormulaData> formula = ClientSynthesis::Singleton().GetFormula(formulaID);
    // After the wait the window may be absent or the formula unknown; then nothing is chosen.
    if (auto* synthesis = UIManager::GetUIWnd<UI_SynthesisWnd>(UIFlag::ui_synthesis); synthesis && formula)
        synthesis->OnChooseFormulaItem(formula);
}

// ---- The cards

void UI_ConstellationClothCard::Reset(int index, const Rows<Item_t_star_synthetise>& rows)
{
    // The index picks both the row and the tag, so it must be below the number of rows and below
    // three. The page's Reset sees to this with its count.
    const Row<Item_t_star_synthetise> own = rows.at(index);
    m_cardTag->SetSprite(kTags.at(index));
    // Not tested for null here: the page shows no cards when there is no current sign.
    const Shared<ClientStarSignData> sign = ClientStarSign::Singleton().CurrStarSign();
    m_cardTitle->SetText(Format(Localization::Get("{0}套装"), sign->Config().f_StarSignName()));
    m_picture.Show(*m_cardPicture, New<ImageAssetItem>("Quovella/Constellation/", own->f_SynthetiseClothesPicture));
    // Must be set before ShowMaterial, which finds the material through it.
    m_formulaID = own->f_SynthetiseID;
    ShowMaterial();
    // Reset runs again for the same card, but its list of buttons is made only once.
    if (!m_buttons.IsMade())
        m_buttons.Make(*m_partGrid, *m_partPattern);
    // All rows, not just the card's own, so each card has the same buttons.
    m_buttons.Show(rows.size(), [&](UI_ConstellationClothButton& button, int i) { button.Reset(*rows[i]); });
    OnClick(Object(), m_life([this] { OpenWorkshop(m_life, m_formulaID); }));
}

void UI_ConstellationClothCard::Awake() { ShowTheSide(true); }

void UI_ConstellationClothCard::ShowTheSide(bool front)
{
    m_frontShowing = front;
    // Either side may be missing from the layout, so each is tested. m_frontShowing is kept up to
    // date even then, and SwitchFrontAndBack relies on it.
    if (m_front)
        m_front->SetActive(front);
    if (m_back)
        m_back->SetActive(!front);
}

void UI_ConstellationClothCard::SwitchFrontAndBack() { ShowTheSide(!m_frontShowing); }

void UI_ConstellationClothCard::ShowMaterial()
{
    // Only the first material of the formula is shown. An unknown formula, an empty list or an
    // item without a row hides the count and clears the picture.
    const Row<Item_t_synthetise> formula = Config_t_synthetise::Singleton().GetConfig(m_formulaID);
    const Rewards needs = formula ? TableText::ParseRewards(formula->f_MaterialItem) : Rewards();
    const Row<Item_t_item> item = needs.empty() ? nullptr : Config_t_item::Singleton().GetConfig(needs.front().ItemID);
    m_materialCount->Object().SetActive(bool(item));
    if (!item)
        return m_material.Clear();
    // The number owned comes first, then the number needed: 3 in the bag for a formula that takes
    // 5 gives (3/5). Equipped items are counted out, as the getter's name and the need for spare
    // ones require.
    m_materialCount->SetText(
        Format("({0}/{1})", ClientItem::Singleton().GetUnEquipedItemAllCount(item->f_ItemID), needs.front().ItemCount));
    m_material.Show(*m_materialIcon, GameHelper::LoadItemIcon(item));
}

void UI_ConstellationClothUpgrade::Awake()
{
    // A full Reset is not needed here, because the bag affects nothing else on the cards.
    Messenger::AddListener(MessengerEventDef::OnBagChanged,
        m_life([this] { m_cards.Each([](UI_ConstellationClothCard& card, int) { card.ShowMaterial(); }); }));
}

void UI_ConstellationClothUpgrade::Reset()
{
    const ClientStarSign& signs = ClientStarSign::Singleton();
    const Sex_Type sex = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    Rows<Item_t_star_synthetise> rows =
        Config_t_star_synthetise::Singleton().GetByStarSign(static_cast<i32>(signs.CurrStarSignID()));
    // Rows for the other sex go before the cards are counted, so that they take up neither a card
    // nor a button.
    std::erase_if(rows, [sex](Row<Item_t_star_synthetise> row) { return row->f_Sex != sex; });
    if (!m_cards.IsMade())
        m_cards.Make(*m_cardGrid, *m_cardPattern);
    // Without a current sign there are no cards, which also protects the card's Reset. Otherwise
    // five rows give three cards with five buttons each, and two rows give two cards.
    const std::size_t count = signs.CurrStarSign() ? std::min(rows.size(), kTags.size()) : 0;
    m_noCards->SetActive(count == 0);
    m_cards.Show(count, [&](UI_ConstellationClothCard& card, int i) { card.Reset(i, rows); });
}

} // namespace Modules::UI
