#pragma once
#include "client/role/bag/ClientItemData.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The base of the large item cells: icon, name, grade, glow and a time text. The kit part is <item-tile>.
class ItemTile : public Component {
protected:
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UILabel, m_LabelMature);
    WIDGET(UISprite, m_SpriteItemLevel);
    WIDGET(UILabel, m_LabelCount); // Its parent is the plate behind it.
    OPTIONAL_WIDGET(SceneObject, m_BtnTip);

public:
    const Shared<ClientItemData>& ItemData() const { return m_ItemData; }

protected:
    /// Shows the time left of a held stack and the validity of any other item. The item must have a table row.
    void ShowItem(const Shared<ClientItemData>& item);
    void ShowCount(std::string_view text); // An empty text hides the plate.

    Shared<ClientItemData> m_ItemData;
    bool m_IsOverdue = false;

private:
    ImageSlot m_IconElem;
    EffectSlot m_effect;
};

} // namespace Modules::UI
