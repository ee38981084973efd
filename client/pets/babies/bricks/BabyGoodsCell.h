#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// An item that a baby uses up. The player uses one that he holds, and buys one that he does not.
class BabyGoodsCell : public UI_BaseWidget {
    WIDGET(UISprite, m_spriteBG);
    WIDGET(UILabel, m_labelName);
    WIDGET(UITexture, m_textureIcon);
    WIDGET(UILabel, m_labelCount);
    WIDGET(SceneObject, m_btnUse);
    WIDGET(SceneObject, m_btnBuy);
    WIDGET(UILabel, m_labelPrice);
    WIDGET(UISprite, m_priceIcon);

protected:
    OPTIONAL_WIDGET(UILabel, m_labelValue); // What the item does.

public:
    static constexpr std::string_view ItemBG_Own = "new/ItemBG_0", ItemBG_NotOwn = "new/ItemBG_3";

    void OnEnable() override;
    /// Both buttons call the handler.
    void ShowAndReset(u32 itemId, Callback<> onClick);
    virtual void ResetSelf();

    u32 ItemId() const { return m_itemId; }
    bool IsHeld() const;
    void Buy(); // One piece or more, as the player chooses.

protected:
    void SetLocked(bool isLocked); // A locked item can be neither used nor bought.
    void Click() { m_onClick(); }

private:
    void Recount();

    u32 m_itemId = 0;
    Callback<> m_onClick;
    ImageSlot m_imgAsset;
};

} // namespace Modules::UI
