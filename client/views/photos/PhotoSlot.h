#pragma once
#include "client/core/Core.h"
#include "engine/ui/UITexture.h"

enum class Sex_Type : int;

namespace ClientData {

class PhotoItem;

/// Shows a player's picture in a texture widget. The widget is empty until the picture comes, and only the newest request
/// counts, so a recycled cell never shows the player whom it held before.
class PhotoSlot : public Owner {
public:
    void ShowHead(UITexture& widget, u32 roleID, Sex_Type sex); // The local player's head follows a change.
    void ShowBigHead(UITexture& widget, u32 roleID);
    /// The callback learns whether the album has that photo.
    void ShowAlbumPhoto(UITexture& widget, u32 roleID, u32 index, Callback<bool> onDone = {});
    void Clear();

private:
    Callback<const Shared<PhotoItem>&> Begin(UITexture& widget, Callback<bool> onDone = {});

    Ref<UITexture> m_widget;
};

} // namespace ClientData
