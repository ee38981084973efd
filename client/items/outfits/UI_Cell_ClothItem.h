#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The tile of a piece of clothing in the wardrobe's windows: its icon on its grade, and where the layout has them, its name
/// and the mark of what is chosen.
class UI_Cell_ClothItem : public Component {
    WIDGET(UITexture, tx_Icon);
    WIDGET(UISprite, m_grade);
    OPTIONAL_WIDGET(UILabel, m_LabelName);
    OPTIONAL_WIDGET(SceneObject, m_SpriteSelect);

public:
    void OnShow(u32 itemId); // An item without a row shows no icon.
    void SetMarked(bool isMarked) { m_SpriteSelect->SetActive(isMarked); }

private:
    u32 m_itemId = 0;
    ImageSlot m_iconElem;
};

} // namespace Modules::UI
