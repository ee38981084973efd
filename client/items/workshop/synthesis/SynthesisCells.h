#pragma once
#include "client/items/bag/window/ItemTile.h"
#include "client/items/workshop/synthesis/ClientFormulaData.h"
#include "client/ui/bricks/MaterialFlight.h"
#include "client/views/goods/GoodsItemCtrl.h"

namespace Modules::UI {

/// One formula in the list.
class UI_Cell_SynthesisItem : public ItemTile {
    WIDGET(SceneObject, m_SpriteSelect);
    WIDGET(SceneObject, m_SpriteLock);
    WIDGET(UILabel, m_LabelLockTip);
    WIDGET(SceneObject, m_LabelCanCompose);

public:
    void ShowUI(const ClientFormulaData& formula, bool isChosen, bool isLocked);
};

/// One material of the chosen formula, with the owned and the needed count.
class UI_Cell_SynthesisNeedItem : public Component {
    WIDGET(GoodsItemCtrl, m_material);
    WIDGET(UILabel, m_LabelNumb);
    WIDGET(SceneObject, m_trailHolder);

public:
    static constexpr std::string_view Str_MatUnenough = "[ff4d83]{0}/{1}[-]", Str_MatEnough = "[ffffff]{0}/{1}[-]";

    void Show(const FormulaNeedData& need);
    bool CheckMaterialIsEnought(u32 amount); // It also writes the label.
    /// Returns how often the material suffices. It is 1 if the player has none, so that the lack is shown.
    u32 MaxCount() const;
    /// Bursts, and sends a trail to the product.
    void FlyTo(const SceneObject& product);

private:
    u32 OwnCount() const;

    FormulaNeedData m_NeedData;
    MaterialFlight m_flight;
};

} // namespace Modules::UI
