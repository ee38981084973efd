/*
 * Runs the page of one well, sprite or angel, for which Bind() must come first, as it sets the
 * type and the button handlers. InitPool() opens the page with the first theme, and a click on
 * another theme replaces m_theme, from which the drops and the avatar's costumes are drawn anew.
 * Prices depend on the well, the player's coins and the free wish, not on the theme.
 */
#include "client/progress/wishing/UI_WishPool.h"

#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/WishTables.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/items/mall/ClientMall.h"
#include "client/progress/wishing/ClientWishingWell.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/views/goods/ItemPictures.h"

namespace Modules::UI {

COMPONENT(UI_WishPool)

namespace {

namespace pools {
constexpr std::string_view kButtonTexts[2][3] = {{"开启一次", "开启十次", "开启一百次"}, {"许愿一次", "许愿十次", "许愿一百次"}};

// The type's value picks the row and the button's index the column, so the order of the texts must
// match both.
const std::string_view* TextsOf(eWishingWellType type) { return kButtonTexts[static_cast<std::size_t>(type)]; }
} // namespace pools

} // namespace

void UI_WishPool::Bind(eWishingWellType type, const Handlers& handlers)
{
    m_type = type;
    m_themes.Make(*m_Grid, *m_themePattern);
    for (int i = 0; i < m_BtnWish.size(); ++i) {
        m_LblWish[i].SetKey(pools::TextsOf(type)[i]);
        // The button's index becomes the call type that is sent to the server, so the order of the
        // buttons must be that of the enum. The handler is captured by copy, as the lambda
        // outlives this call.
        m_BtnWish[i].OnClick(m_life([wish = handlers.m_wish, i] { wish(static_cast<eWishingWellCallType>(i)); }));
    }
    m_rewardBtn->OnClick(m_life([show = handlers.m_showRewards] { show(); }));
    m_AnimBtn->OnClick(m_life([toggle = handlers.m_toggleAnimation] { toggle(); }));
}

void UI_WishPool::InitPool()
{
    SetIsShow(true);
    const Config_t_wish_pool& table = Config_t_wish_pool::Singleton();
    const Rows<Item_t_wish_pool>& themes = m_type == eWishingWellType::Sprite ? table.SpriteData() : table.AngelData();
    m_theme = themes.empty() ? Row<Item_t_wish_pool>() : themes.front();
    m_themes.Show(themes.size(), [&](UI_Cell_ThemeItem& cell, int i) {
        cell.Reset(themes[static_cast<std::size_t>(i)], {this, &UI_WishPool::OnClickCell});
    });
    // Comes before the check for a theme, since the prices are needed even when the table has none
    // for this well.
    RefreshCurrencyData();
    if (!m_theme)
        return;
    RefreshPageData();
    PreviewHolder::Look look = PreviewHolder::Look::Self();
    look.costumes = PreviewHolder::Look::Items(DisplayIds());
    look.dataPinchFace.reset();
    look.leadingSpirit = nullptr;
    m_CharacterPic->Show(look);
}

void UI_WishPool::Close()
{
    m_CharacterPic->Clear();
    SetIsShow(false);
}

void UI_WishPool::OnClickCell(UI_Cell_ThemeItem& cell)
{
    // A click on the theme already shown would only dress the avatar again.
    if (m_theme && cell.ID() == m_theme->f_WishPoolID)
        return;
    m_theme = Config_t_wish_pool::Singleton().GetConfig(cell.ID());
    RefreshPageData();
    m_CharacterPic->Wear(PreviewHolder::Look::Items(DisplayIds()));
}

std::vector<u32> UI_WishPool::DisplayIds() const
{
    std::vector<u32> ids;
    // Needs a theme: m_theme is read without a check, and both callers have made sure of it or
    // just set it.
    for (const auto& entry :
        TableText::ParseRewards(ForOwnSex(m_theme->f_SpecialDisplayMaleID, m_theme->f_SpecialDisplayFemaleID)))
        ids.push_back(entry.ItemID);
    return ids;
}

void UI_WishPool::RefreshPageData()
{
    m_themes.Each([this](UI_Cell_ThemeItem& cell, int) { cell.SetSelected(m_theme->f_WishPoolID); });
    const std::vector<u32> drops =
        TableText::ParseUIntArray(ForOwnSex(m_theme->f_RoutineDropMaleID, m_theme->f_RoutineDropFemaleID));
    if (drops.empty())
        return Log::Error("dropIdArray.Length < 1");
    // Only the first drop of the list is shown. Pictures beyond its items are hidden, so 3 items
    // on 5 pictures hide the last two, and a missing row hides them all.
    const Row<Item_t_drop> drop = Config_t_drop::Singleton().GetConfig(drops.front());
    for (int i = 0; i < m_ShowPic.size(); ++i) {
        if (drop && i < std::ssize(drop->DropData()))
            m_ShowPic[i].Show(drop->DropData()[static_cast<std::size_t>(i)]);
        else
            m_ShowPic[i].Hide();
    }
}

/// Where a wish buys the coins that it lacks, the price is that of the coins.
void UI_WishPool::RefreshCurrencyData()
{
    using enum eConsumeItemType;
    const Config_t_consume& currencies = Config_t_consume::Singleton();
    const u32 coin = currencies.GetConsumeItemID(m_type == eWishingWellType::Sprite ? SpriteCoin : AngelCoin);
    const Shared<ClientGoodsData> goods =
        ClientWishingWell::Singleton().IsUseCurrencyCall ? ClientMall::Singleton().GetGoodsByID(coin) : nullptr;
    for (int i = 0; i < m_Currency.size(); ++i) {
        u32 icon = coin;
        u64 price = i == 0 && m_isFree ? 0 : kWishes[i];
        // With too few coins the whole wish is priced in currency, not just the missing coins: for
        // 10 coins at 5 each, a player with 9 sees 50. A free wish has price 0, which no coin
        // count is below, so it keeps the coin icon.
        if (goods && ClientWishingWell::CoinCount(m_type) < price) {
            icon = currencies.GetConsumeItemID(goods->m_CurrencyType == MallCurrencyType::MallCurrencyType_Pt ? Pt : Gem);
            price *= goods->FirstPrice().m_CurrentPrice;
        }
        m_currencyIcons[static_cast<std::size_t>(i)].Show(m_Currency[i], ItemPicture(Config_t_item::Singleton().GetConfig(icon)));
        m_LblPrice[i].SetText(std::to_string(price));
    }
}

void UI_WishPool::ShowIsFree(bool isFree)
{
    // Must be set before RefreshCurrencyData(), which reads it for the price of the first button.
    // The other buttons are never free.
    m_isFree = isFree;
    m_LblWish[0].SetKey(isFree ? "免费一次" : pools::TextsOf(m_type)[0]);
    RefreshCurrencyData();
}

// The mark is lit while the animation is switched off.
void UI_WishPool::ShowAnimSwitch(bool isShowAnim) { m_AnimSelectBtn->SetActive(!isShowAnim); }

} // namespace Modules::UI
