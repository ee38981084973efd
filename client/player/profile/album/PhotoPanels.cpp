/*
 * Holds the panels that open over an album. A tap on an own empty slot opens the add panel, and a
 * tap on an own photo opens the detail panel, where it can be replaced, deleted or made the head
 * icon. Both note the tapped slot in m_index and start picks through PhotoCreatHelp, whose result
 * comes back as an event and not as a return value. Deleting and setting the head icon wait for
 * the server behind a mask.
 */
#include "client/player/profile/album/PhotoPanels.h"

#include "client/platform/VoskSDKManager.h"
#include "client/player/profile/ProfileEvents.h"
#include "client/player/profile/album/PhotoCreatHelp.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "engine/draw/Texture.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_AddPhotoCtrl)
COMPONENT(UI_AddPhoto)
COMPONENT(UI_PhotoDetailCtrl)
COMPONENT(UI_OtherPlayerPhotoCtrl)

void PhotoPanel::Awake() { OnClick(*m_buttonClose, {this, &PhotoPanel::Shut}); }

void PhotoPanel::Open()
{
    m_body->SetActive(true);
    // One above the highest depth in use, so the panel lies over whatever is open at that moment.
    QVWnd::SetUIDepth(*m_body, QVWnd::GetMaxDepthOfAllUI(UIFlag::none, nullptr) + 1);
    if (TweenScale* unfold = m_body->GetBelow<TweenScale>()) {
        // Restarts the tween, so the panel unfolds again each time it is opened.
        unfold->PlayForward();
        unfold->ResetToBeginning();
    }
}

void PhotoPanel::Shut() { m_body->SetActive(false); }

void PhotoSourcePanel::Awake()
{
    // Needed for the close button, which the base class connects.
    PhotoPanel::Awake();
    OnClick(*m_butonCamera, m_life([this] { OnSourceClick(true); }));
    OnClick(*m_buttonPhotoLibrary, m_life([this] { OnSourceClick(false); }));
}

void PhotoSourcePanel::OnSourceClick(bool isCamera)
{
    // Hides only the body. The component lives on and can still receive the permission answer.
    Shut();
    const auto granted = [this, isCamera] {
        if (isCamera)
            m_life.Run(YieldShowCamera());
        else
            Pick(false);
    };
    // Nothing is picked until the check calls back. The camera then waits one more frame, while
    // the library opens directly.
    VoskSDKManager::Singleton().CheckPermissionToAndroid(GameConfig::Permissions::CAMERA, m_life(granted));
}

Task<> PhotoSourcePanel::YieldShowCamera()
{
    co_await NextFrame();
    Pick(true);
}

void PhotoSourcePanel::Pick(bool isCamera)
{
    const u32 server = CommonPlayerInfo::SereverID();
    // Server, role and slot make up the name, so picks for different slots do not overwrite each
    // other's files.
    const std::string file = PhotoItem::GetTextureName(server, ClientPlayer::Singleton().RoleID(), m_index, false);
    // Sets every option anew, because the picker is shared and keeps the values of its last user.
    PhotoCreatHelp::instance()
        .SetIndex(m_index)
        .SetSize(m_photoSize)
        .SetPhotoType(PhotoType::HeadIcon)
        .SetAvartar(isCamera, std::to_string(server), file);
}

void UI_AddPhotoCtrl::Awake()
{
    PhotoSourcePanel::Awake();
    Messenger::AddListener(MessengerEventDef::Str_OnPhotoCellClick, {this, &UI_AddPhotoCtrl::OnPhotoCellClick});
}

void UI_AddPhotoCtrl::OnPhotoCellClick(UI_Cell_PhotoNew* cell)
{
    // Open slots that are empty belong to this panel and filled ones to UI_PhotoDetailCtrl. Locked
    // and loading cells open neither.
    if (!cell || !cell->IsOwn() || cell->GetState() != CellPhotoState::Null)
        return;
    // Must be set before a source is chosen, as Pick builds the file name and the event's index
    // from it.
    m_index = cell->Index();
    Open();
}

void UI_PhotoDetailCtrl::Awake()
{
    PhotoSourcePanel::Awake();
    OnClick(*m_BtnSetHeadIcon, {this, &UI_PhotoDetailCtrl::HeadIconClick});
    OnClick(*m_BtnDelete, {this, &UI_PhotoDetailCtrl::DeleteClick});
    Messenger::AddListener(MessengerEventDef::Str_OnPhotoCellClick, {this, &UI_PhotoDetailCtrl::OnPhotoCellClick});
    Messenger::AddListener(MessengerEventDef::Str_OnPhotoEditOver, {this, &UI_PhotoDetailCtrl::OnPhotoEditOver});
    // The picture shown here was not stored, so the panel closes while the cell reloads the old
    // one.
    Messenger::AddListener(UI_Cell_PhotoNew::Str_OnPhotoUploadFailed, {this, &UI_PhotoDetailCtrl::Shut});
}

// Unlike the add panel, this one stays open during the pick, so that OnPhotoEditOver can swap the
// picture in place.
void UI_PhotoDetailCtrl::OnSourceClick(bool isCamera) { Pick(isCamera); }

void UI_PhotoDetailCtrl::OnPhotoCellClick(UI_Cell_PhotoNew* cell)
{
    if (!cell || !cell->IsOwn() || cell->GetState() != CellPhotoState::HasPhoto)
        return;
    m_index = cell->Index();
    m_TextureIcon->SetTexture(cell->Picture());
    Open();
}

void UI_PhotoDetailCtrl::OnPhotoEditOver(Shared<const Texture> picture, u32 index)
{
    // Edits of other slots are ignored; the panel shows the slot it was opened for.
    if (index == m_index)
        m_TextureIcon->SetTexture(std::move(picture));
}

/// Closes the panel and raises the wait mask until the photo server has answered. The player is told of a failure.
Callback<bool> UI_PhotoDetailCtrl::AfterServer(Callback<> onDone)
{
    // Callers build this callback as an argument, so the panel is shut and the mask is up before
    // the request starts.
    Shut();
    return m_life([onDone, mask = Hold<WaitMask>(m_life)](bool isDone) {
        mask->End();
        if (isDone)
            onDone();
        else
            UIMessageMgr::ShowMessageTipsById(UI_Cell_PhotoNew::kServerFailedKey);
    });
}

void UI_PhotoDetailCtrl::HeadIconClick()
{
    // The quest action is reported only after the server has accepted the new head icon.
    PhotoLoadHelp::instance().SetHeadIcon(
        m_index, AfterServer([] { ClientTask::Singleton().SendMsgGetQuestAction(EQuestAction::EQuestAction_ChangeHeadImage); }));
}

void UI_PhotoDetailCtrl::DeleteClick()
{
    // The index is copied at the click, so a later tap on another cell cannot change which slot is
    // reported as deleted.
    const auto deleted = [index = m_index] { Messenger::Broadcast(MessengerEventDef::Str_OnPhotoDelete, index); };
    PhotoLoadHelp::instance().DeletePhotoItem(
        CommonPlayerInfo::SereverID(), ClientPlayer::Singleton().RoleID(), m_index, AfterServer(m_life(deleted)));
}

void UI_OtherPlayerPhotoCtrl::ShowAndReset(const Shared<const Texture>& texture)
{
    // The caller supplies the texture, so this panel needs neither a cell nor a slot index.
    m_texturePhoto->SetTexture(texture);
    Open();
}

} // namespace Modules::UI
