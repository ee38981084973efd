#pragma once
#include "client/config/ConfigTable.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/base/Task.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_star_synthetise;

namespace Modules::UI {

/// One piece of a sign's suit. A tap opens the synthesis on its formula.
class UI_ConstellationClothButton : public UI_BaseWidget {
    WIDGET(UILabel, m_partName);
    WIDGET(UITexture, m_partIcon);

public:
    void Reset(const Item_t_star_synthetise& row);

private:
    static Task<> OpenSynthesis(u32 formulaID);

    ImageSlot m_icon;
};

/// A card for one degree of difficulty: the look, the material that it takes, and buttons for all pieces of the suit.
class UI_ConstellationClothCard : public UI_BaseWidget {
    WIDGET(UISprite, m_cardTag);
    WIDGET(UILabel, m_cardTitle);
    WIDGET(UITexture, m_cardPicture);
    WIDGET(UITexture, m_materialIcon);
    WIDGET(UILabel, m_materialCount);
    WIDGET(SceneObject, m_partGrid);
    WIDGET(SceneObject, m_partPattern);
    OPTIONAL_WIDGET(SceneObject, m_front); // Only scripts turn the card over.
    OPTIONAL_WIDGET(SceneObject, m_back);

public:
    void Awake() override;
    void Reset(int index, const Rows<Item_t_star_synthetise>& rows);
    void ShowTheSide(bool front);
    void SwitchFrontAndBack();
    void ShowMaterial();

private:
    u32 m_formulaID = 0;
    bool m_frontShowing = true;
    CellList<UI_ConstellationClothButton> m_buttons;
    ImageSlot m_picture, m_material;
};

/// The page with the suits that can be made for the current sign.
class UI_ConstellationClothUpgrade : public UI_BaseWidget {
    WIDGET(SceneObject, m_cardGrid);
    WIDGET(SceneObject, m_cardPattern);
    WIDGET(SceneObject, m_noCards);

public:
    void Awake() override;
    void Reset();

private:
    CellList<UI_ConstellationClothCard> m_cards;
};

} // namespace Modules::UI
