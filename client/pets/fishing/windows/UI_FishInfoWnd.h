/*
 * Declares the window that describes one fish, opened through either form of Create.
 */
#pragma once
#include "client/pets/fishing/preview/UIFishing.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Describes a fish and shows its model. Its window data is a Shared<ClientItemData>.
class UI_FishInfoWnd : public UI_VagueBackgroundWnd {
    // A click on this object closes the window.
    WIDGET(SceneObject, m_outside);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UILabel, m_LabelContent);
    WIDGET(SceneObject, m_ObjGetPath);
    WIDGET(UILabel, m_LabelDrop);
    // It gets its fish when the window is shown and gives it up when the window hides.
    WIDGET(UIFishingTextureCtrl, m_FishCtr);

public:
    static void Create(const Shared<ClientItemData>& item, std::string_view specialDropTip = {});
    // Builds an item from these values and hands it to the other form, for a caller that has only
    // an item id.
    static void Create(u32 itemID, u32 count = 1, i32 expiry = 0, std::string_view specialDropTip = {});

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    ImageSlot m_icon;
};

} // namespace Modules::UI
