#pragma once
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/photos/PhotoSlot.h"

namespace ClientData {
class CommonPlayerInfo;
}

ENUM(CellPhotoState, u8, Lock, Null, Loading, HasPhoto)

namespace Modules::UI {

/// One slot of an album. It broadcasts every tap, and the panels of the profile react.
class UI_Cell_PhotoNew : public Component {
    WIDGET(SceneObject, m_SpriteState); // The lock.
    WIDGET(SceneObject, m_SpritePlus);
    WIDGET(UITexture, m_TextureIcon);

public:
    static constexpr Event<u32> Str_OnPhotoUploadFailed{"OnPhotoUploadFailed"}; // The slot has its old photo again.
    static constexpr std::string_view kServerFailedKey = "Photo_ServerFailed";

    void Awake() override;
    /// Shows the slot index + 1.
    void InitUI(int index, const Shared<CommonPlayerInfo>& roleInfo);

    CellPhotoState GetState() const { return m_photoState; }
    const Shared<const Texture>& Picture() const { return m_TextureIcon->MainTexture(); }
    u32 Index() const { return m_index; }
    bool IsOwn() const;
    static u32 UnLockVipLevel(u32 slot);

private:
    void Refresh();
    void SetState(CellPhotoState state);
    void OnCellPhotoClick();
    void OnSlotChanged(u32 index);
    void OnPhotoEditOver(Shared<const Texture> picture, u32 index);

    Shared<CommonPlayerInfo> m_owner;
    u32 m_index = 0; // From 1.
    CellPhotoState m_photoState = CellPhotoState::Null;
    PhotoSlot m_photo;
};

/// The cells of an album, in a strip or a grid.
class UIInfoCtrl_Photo : public Component {
    WIDGET(SceneObject, m_grid);
    WIDGET(SceneObject, m_template);

public:
    static int OwnCellCount(); // Below the highest VIP level, one locked cell follows the open ones.
    static int OtherCellCount(const CommonPlayerInfo& info);

    void ResetMine(bool isOnUI);
    void ResetOtherPlayer(const Shared<CommonPlayerInfo>& info);
    void Show(const Shared<CommonPlayerInfo>& owner, int count);

private:
    CellList<UI_Cell_PhotoNew> m_widgets;
};

/// Lists all slots of the album whose profile is open.
class UI_MorePhotoWnd : public QVNormalWnd {
    WIDGET(SceneObject, BtnClose);
    WIDGET(UIInfoCtrl_Photo, m_album);

public:
    struct PhotoData {
        bool m_isSelf = true;
        i32 m_ShowNum = 0;
    };

    static void Create(PhotoData exData);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
};

} // namespace Modules::UI
