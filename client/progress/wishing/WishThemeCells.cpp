/*
 * Fills the cells that present a pool's themes: a picture cell that contains a name cell. Reset
 * gives the picture cell its theme and passes it on to the name, and SetSelected later compares a
 * theme number with the stored one to choose the mark and colour.
 */
#include "client/progress/wishing/WishThemeCells.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/WishTables.h"
#include "client/progress/wishing/WishingTypes.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_WishTheme)
COMPONENT(UI_Cell_ThemeItem)

namespace {

constexpr Color kThemeSelectedColor{1, 0.33333334f, 0.5529412f, 1};
constexpr Color kThemeUnSelectedColor{0.43137255f, 0.43137255f, 0.43137255f, 1};

} // namespace

void UI_Cell_WishTheme::Show(const Row<Item_t_wish_pool>& theme)
{
    m_ID = theme->f_WishPoolID;
    m_LblName->SetText(theme->f_ThemeName());
    SetIsShow(true);
}

void UI_Cell_WishTheme::Hide()
{
    // Forgets the theme, so ID() reports 0 while the cell is hidden.
    m_ID = 0;
    SetIsShow(false);
}

void UI_Cell_WishTheme::SetSelected(u32 id)
{
    if (!IsShow())
        return;
    m_SelectedMark->SetActive(id == m_ID);
    m_LblName->SetColor(id == m_ID ? kThemeSelectedColor : kThemeUnSelectedColor);
}

void UI_Cell_ThemeItem::Reset(const Row<Item_t_wish_pool>& theme, Callback<UI_Cell_ThemeItem&> onClick)
{
    // Compared before m_data is overwritten, so a cell that gets the same theme again keeps its
    // picture and does not load it anew.
    if (m_data != theme)
        m_picture.Show(*m_TxTheme, New<ImageAssetItem>("Quovella/WishPool/", theme->f_ThemePicture));
    m_data = theme;
    m_name->Show(theme);
    Object().SetName(std::to_string(theme->f_WishPoolID));
    engine::OnClick(Object(), m_life([this, onClick] { onClick(*this); }));
    SetIsShow(true);
}

u32 UI_Cell_ThemeItem::ID() const { return m_data ? m_data->f_WishPoolID : 0; }
bool UI_Cell_ThemeItem::IsSprite() const { return m_data && m_data->f_WishPoolType == static_cast<u8>(eWishingWellType::Sprite); }

} // namespace Modules::UI
