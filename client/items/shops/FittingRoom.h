#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/bag/BagFittingClothesLogic.h"
#include "engine/base/Signal.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// An avatar beside the goods of a page. It tries them on, and it has three buttons: back to how it came, on and off the mount,
/// and the pose of a lovers' outfit. The kit part is <fitting-room>.
class FittingRoom : public Component {
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(SceneObject, m_BtnRefreshModel);
    WIDGET(UISprite, m_BtnRideDown);
    WIDGET(SceneObject, btnLoversCloths);

public:
    Signal<> m_onChanged; // The avatar wears something else.

    void Awake() override;
    void Open(PreviewHolder::Look look = PreviewHolder::Look::Self());
    void Close();
    void TryOn(const Shared<ClientItemData>& item); // Puts it on, or takes it off again. Other items change nothing.
    void Play(std::string_view clip) { m_CharacterCtrl->Play(clip, true); }
    bool IsTryOn(const Shared<ClientItemData>& item) const { return m_FittingClothes.IsTryOn(item); }

private:
    void OnClickBtnRefreshModel();
    void OnClickBtnRideDown();
    void Refresh();

    PreviewHolder::Look m_look;
    BagFittingClothesLogic m_FittingClothes;
    bool m_isRideOn = true;
    u32 m_loversShowIndex = 0;
};

} // namespace Modules::UI
