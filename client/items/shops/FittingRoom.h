#pragma once
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/player/preview/PreviewHolder.h"
#include "engine/base/Signal.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The player's avatar beside the goods of a page. It tries them on, and it has three buttons: back to what the player wears,
/// on and off the mount, and the pose of a lovers' outfit. The kit part is <fitting-room>.
class FittingRoom : public Component {
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(SceneObject, m_BtnRefreshModel);
    WIDGET(UISprite, m_BtnRideDown);
    WIDGET(SceneObject, btnLoversCloths);

public:
    Signal<> m_onChanged; // The avatar wears something else.

    void Awake() override;
    void Open(); // The avatar comes in what the player wears.
    void Close();
    void TryOn(const Shared<ClientItemData>& item); // Puts it on, or takes it off again. Other items change nothing.
    bool IsTryOn(const Shared<ClientItemData>& item) const { return m_FittingClothes.IsTryOn(item); }

private:
    void OnClickBtnRefreshModel();
    void OnClickBtnRideDown();
    void Refresh();

    BagFittingClothesLogic m_FittingClothes;
    bool isRideOn = true;
    u32 loversShowIndex = 0;
};

} // namespace Modules::UI
