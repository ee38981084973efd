#pragma once
#include "client/player/profile/album/AlbumLists.h"
#include "engine/base/Task.h"

namespace Modules::UI {

/// A panel of a profile that comes up above all windows, the album's included.
class PhotoPanel : public Component {
protected:
    WIDGET(SceneObject, m_body);
    WIDGET(SceneObject, m_buttonClose);

public:
    void Awake() override;
    void Open();
    void Shut();
};

/// Offers the camera and the photo library.
class PhotoSourcePanel : public PhotoPanel {
    WIDGET(SceneObject, m_butonCamera);
    WIDGET(SceneObject, m_buttonPhotoLibrary);

public:
    void Awake() override;

protected:
    static constexpr i32 m_photoSize = 512;

    virtual void OnSourceClick(bool isCamera); // It closes the panel and asks for the permission first.
    virtual void Pick(bool isCamera); // It picks for the album's slot m_index.

    u32 m_index = 0;

private:
    Task<> YieldShowCamera();
};

/// Comes up when the player taps an empty slot of the own album.
class UI_AddPhotoCtrl : public PhotoSourcePanel {
public:
    void Awake() override;

private:
    void OnPhotoCellClick(UI_Cell_PhotoNew* cell);
};

/// Some layouts know it by this name.
class UI_AddPhoto : public UI_AddPhotoCtrl {};

/// Shows one of the own photos, to replace it, make it the head icon or delete it.
class UI_PhotoDetailCtrl : public PhotoSourcePanel {
    WIDGET(UITexture, m_TextureIcon);
    WIDGET(SceneObject, m_BtnSetHeadIcon);
    WIDGET(SceneObject, m_BtnDelete);

public:
    void Awake() override;

private:
    void OnSourceClick(bool isCamera) override;
    void OnPhotoCellClick(UI_Cell_PhotoNew* cell);
    void OnPhotoEditOver(Shared<const Texture> picture, u32 index);
    void HeadIconClick();
    void DeleteClick();
    Callback<bool> AfterServer(Callback<> onDone);
};

/// Shows another player's photo large.
class UI_OtherPlayerPhotoCtrl : public PhotoPanel {
    WIDGET(UITexture, m_texturePhoto);

public:
    void ShowAndReset(const Shared<const Texture>& texture);
};

} // namespace Modules::UI
