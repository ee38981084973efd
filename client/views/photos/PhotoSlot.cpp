/*
 * Each request passes through Begin, which clears the slot, remembers the new widget and returns
 * the callback that fills it once the photo has come.
 */
#include "client/views/photos/PhotoSlot.h"

#include "client/role/record/ClientPlayer.h"
#include "client/views/photos/PhotoLoadHelp.h"

namespace ClientData {

void PhotoSlot::ShowHead(UITexture& widget, u32 roleID, Sex_Type sex)
{
    const PhotoLoadHelp::OnPhoto show = Begin(widget);
    // A role ID of 0 does not count as the local player, even while RoleID() is 0 itself.
    if (roleID != 0 && roleID == ClientPlayer::Singleton().RoleID())
        Messenger::AddListener(MessengerEventDef::Str_OnHeadIconChange, show);
    PhotoLoadHelp::instance().LoadPhotoHeadItem(CommonPlayerInfo::SereverID(), roleID, sex, show);
}

void PhotoSlot::ShowBigHead(UITexture& widget, u32 roleID)
{
    PhotoLoadHelp::instance().LoadPhotoBigHeadItem(CommonPlayerInfo::SereverID(), roleID, Begin(widget));
}

void PhotoSlot::ShowAlbumPhoto(UITexture& widget, u32 roleID, u32 index, Callback<bool> onDone)
{
    PhotoLoadHelp::instance().LoadPhotoItem(CommonPlayerInfo::SereverID(), roleID, index, false, false, Begin(widget, onDone));
}

void PhotoSlot::Clear()
{
    m_life.End();
    if (m_widget)
        m_widget->SetTexture(nullptr);
    m_widget = nullptr;
}

PhotoLoadHelp::OnPhoto PhotoSlot::Begin(UITexture& widget, Callback<bool> onDone)
{
    // Clear must come before the new callback is made from m_life, or End would end that one as
    // well.
    Clear();
    m_widget = &widget;
    widget.SetTexture(nullptr);
    return m_life([this, onDone](const Shared<PhotoItem>& photo) {
        if (m_widget && photo)
            m_widget->SetTexture(photo->texture);
        // A photo without a texture counts as none.
        onDone(photo && photo->texture);
    });
}

} // namespace ClientData
