#pragma once
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"

struct Item_t_star_sign;

namespace Modules::UI {

/// A star sign to choose. Without a row it stands for all signs.
class StarSignButton : public Component {
    WIDGET(UITexture, m_signPicture);
    WIDGET(UILabel, m_signName);
    WIDGET(SceneObject, m_signChosen);

public:
    void Show(Row<Item_t_star_sign> sign, bool isChosen);

private:
    ImageSlot m_picture;
    std::optional<Row<Item_t_star_sign>> m_sign;
};

/// A grid of star signs of which one is chosen. Its layout is the kit's part "lobby-signs".
class StarSignButtons : public Component {
    WIDGET(SceneObject, m_signGrid);
    WIDGET(SceneObject, m_signPattern);

public:
    Callback<Row<Item_t_star_sign>> onChosen; // The player has tapped a sign that was not the chosen one.

    void Show(std::vector<Row<Item_t_star_sign>> signs, Row<Item_t_star_sign> chosen);
    /// Scrolls so that the button at this place is seen together with the one before it.
    void ScrollTo(int index);

private:
    void Choose(Row<Item_t_star_sign> sign);

    CellList<StarSignButton> m_buttons;
    std::vector<Row<Item_t_star_sign>> m_signs;
    Row<Item_t_star_sign> m_chosen;
};

} // namespace Modules::UI
