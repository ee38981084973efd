/*
 * Fills a grid with a button per star sign and marks the chosen one. A tap goes through Choose,
 * which redraws by way of Show and then calls onChosen; a caller's own Show calls nothing back.
 * ScrollTo works from the button count, so it must follow Show.
 */
#include "client/room/lobby/StarSignButtons.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/StarSignTables.h"
#include "client/room/lobby/StarSigns.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(StarSignButton)
COMPONENT(StarSignButtons)

void StarSignButton::Show(Row<Item_t_star_sign> sign, bool isChosen)
{
    m_signChosen->SetActive(isChosen);
    m_signName->SetText(sign ? sign->f_StarSignName() : Localization::Get("全星座"));
    // m_sign starts without a value, which differs even from a null row, so the first Show loads
    // the picture for all signs too.
    if (std::exchange(m_sign, sign) != sign)
        m_picture.Show(*m_signPicture, StarSignPicture(sign ? sign->f_StarSignID : 0));
}

void StarSignButtons::Show(std::vector<Row<Item_t_star_sign>> signs, Row<Item_t_star_sign> chosen)
{
    m_signs = std::move(signs);
    m_chosen = chosen;
    if (!m_buttons.IsMade())
        m_buttons.Make(*m_signGrid, *m_signPattern);
    m_buttons.Show(m_signs.size(), [this](StarSignButton& button, int index) {
        button.Show(m_signs.at(index), m_signs.at(index) == m_chosen);
        button.Object().Need<UIDragScrollView>();
        OnClick(button.Object(), m_life([this, index] { Choose(m_signs.at(index)); }));
    });
}

void StarSignButtons::ScrollTo(int index)
{
    constexpr int kFewestToScroll = 4;
    if (index >= 2 && m_buttons.Count() >= kFewestToScroll) {
        UIScrollView& view = *Ref(m_signGrid->GetAbove<UIScrollView>());
        // Of 12 buttons, index 5 gives 4 / 9, about 0.44.
        view.SetPosition({0, std::min(1.0f, static_cast<float>(index - 1) / static_cast<float>(m_buttons.Count() - 3))});
        view.RestrictWithinBounds(true);
    }
}

void StarSignButtons::Choose(Row<Item_t_star_sign> sign)
{
    if (sign == m_chosen)
        return;
    Show(m_signs, sign);
    onChosen(sign);
}

} // namespace Modules::UI
