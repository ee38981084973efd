/*
 * Shows photo albums as rows of cells, on a profile and in a window with more slots. A list hands
 * each cell an owner and an index, and the cell works out its state from the owner's slot count
 * and stored photos. Taps are broadcast with the cell itself, and the photo panels decide by its
 * state whether to open. Own cells also listen for edits, deletions and failed uploads, so they
 * change without the list being rebuilt.
 */
#include "client/player/profile/album/AlbumLists.h"

#include "client/config/items/ShopTables.h"
#include "client/player/profile/ProfileEvents.h"
#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/VipStanding.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_PhotoNew)
COMPONENT(UIInfoCtrl_Photo)
WINDOW(UI_MorePhotoWnd, ui_more_photo, ui_personal_info_new)

void UI_Cell_PhotoNew::Awake()
{
    OnClick(Object(), {this, &UI_Cell_PhotoNew::OnCellPhotoClick});
    // A deleted photo and a failed upload are handled alike: the cell drops what it shows and
    // reads its slot again.
    Messenger::AddListener(MessengerEventDef::Str_OnPhotoDelete, {this, &UI_Cell_PhotoNew::OnSlotChanged});
    Messenger::AddListener(Str_OnPhotoUploadFailed, {this, &UI_Cell_PhotoNew::OnSlotChanged});
    Messenger::AddListener(MessengerEventDef::Str_OnPhotoEditOver, {this, &UI_Cell_PhotoNew::OnPhotoEditOver});
}

void UI_Cell_PhotoNew::InitUI(int index, const Shared<CommonPlayerInfo>& roleInfo)
{
    m_owner = roleInfo;
    // The list counts from 0, the slots from 1: the first cell shows slot 1.
    m_index = static_cast<u32>(index) + 1;
    Refresh();
}

bool UI_Cell_PhotoNew::IsOwn() const { return m_owner && m_owner->RoleID() == ClientPlayer::Singleton().RoleID(); }

void UI_Cell_PhotoNew::Refresh()
{
    // Cells are filled again for other slots and owners, so the old picture goes first.
    m_photo.Clear();
    m_TextureIcon->SetTexture(nullptr);
    // With 5 open slots, slot 5 passes and slot 6 is locked. The lock is tested before the photo,
    // so a photo in a locked slot is not shown.
    if (m_owner->PhotoItemCount() < m_index)
        return SetState(CellPhotoState::Lock);
    if (!m_owner->HasPhoto(m_index))
        return SetState(CellPhotoState::Null);
    // Set before the request, so that an answer arriving at once is not overwritten by Loading.
    SetState(CellPhotoState::Loading);
    m_photo.ShowAlbumPhoto(*m_TextureIcon, m_owner->RoleID(), m_index, m_life([this](bool isThere) {
        if (isThere)
            SetState(CellPhotoState::HasPhoto);
    }));
}

void UI_Cell_PhotoNew::SetState(CellPhotoState state)
{
    m_photoState = state;
    m_SpriteState->SetActive(state == CellPhotoState::Lock);
    // An empty slot in another player's album shows no plus, as nothing can be added there.
    m_SpritePlus->SetActive(state == CellPhotoState::Null && IsOwn());
}

void UI_Cell_PhotoNew::OnCellPhotoClick()
{
    if (m_photoState == CellPhotoState::Loading)
        UIMessageMgr::ShowMessageTipsById("图片正在加载中...");
    else if (m_photoState == CellPhotoState::Lock)
        UIMessageMgr::ShowMessageTips(Format(Localization::Get("此格子VIP{0}开启"), UnLockVipLevel(m_index)));
    // Sent in every state, after any hint. The listeners filter by owner and state themselves.
    Messenger::Broadcast(MessengerEventDef::Str_OnPhotoCellClick, this);
}

/* static */ u32 UI_Cell_PhotoNew::UnLockVipLevel(u32 slot)
{
    const Rows<Item_t_vip> levels = Config_t_vip::Singleton().RowsWhere([](const Item_t_vip&) { return true; });
    // Takes the first row that grants enough photos, so the lowest level is found only if the rows
    // ascend. If rows granted 4, 6 and 8 photos, slot 5 would give the second row's level, and
    // slot 9 would fall back to the row count, 3.
    const auto first = std::ranges::find_if(levels, [&](Row<Item_t_vip> level) { return level->f_PhotoNum >= slot; });
    return first == levels.end() ? static_cast<u32>(levels.size()) : (*first)->f_VIP;
}

void UI_Cell_PhotoNew::OnSlotChanged(u32 index)
{
    // The event names just a slot number, so cells of other players' albums with the same number
    // must be left out. IsOwn also covers a cell that has no owner yet.
    if (index == m_index && IsOwn())
        Refresh();
}

void UI_Cell_PhotoNew::OnPhotoEditOver(Shared<const Texture> picture, u32 index)
{
    if (index != m_index || !IsOwn() || !picture)
        return;
    // Shows the edited picture right away, before the server has answered. If the upload fails,
    // OnSlotChanged brings back the stored photo.
    m_photo.Clear();
    m_TextureIcon->SetTexture(picture);
    SetState(CellPhotoState::HasPhoto);
}

/* static */ int UIInfoCtrl_Photo::OwnCellCount()
{
    const u32 slots = ClientPlayer::Singleton().RoleInfo()->PhotoItemCount();
    // With 6 open slots and a maximum of 10 this gives 7 cells, the last one locked. At 10 it
    // gives 10 and no locked cell.
    return static_cast<int>(slots < VipStanding::MaxPhotoCount() ? slots + 1 : slots);
}

/* static */ int UIInfoCtrl_Photo::OtherCellCount(const CommonPlayerInfo& info)
{
    return static_cast<int>(info.PhotoItemCount()) - (info.PhotoItemCount() >= VipStanding::MaxPhotoCount() ? 1 : 0);
}

// On the profile itself the strip has a fixed length of 4, however many slots are open.
void UIInfoCtrl_Photo::ResetMine(bool isOnUI) { Show(ClientPlayer::Singleton().RoleInfo(), isOnUI ? 4 : OwnCellCount()); }

void UIInfoCtrl_Photo::ResetOtherPlayer(const Shared<CommonPlayerInfo>& info) { Show(info, OtherCellCount(*info)); }

void UIInfoCtrl_Photo::Show(const Shared<CommonPlayerInfo>& owner, int count)
{
    // The cells are made on the first call and used again later.
    if (!m_widgets.IsMade())
        m_widgets.Make(*m_grid, *m_template);
    // The count can come from a window's opener as a signed number, so negative values are raised
    // to 0.
    m_widgets.Show(std::max(count, 0), [&](UI_Cell_PhotoNew& cell, int i) { cell.InitUI(i, owner); });
}

/* static */ void UI_MorePhotoWnd::Create(PhotoData exData) { UIManager::Open(UIFlag::ui_more_photo, {.data = exData}); }

void UI_MorePhotoWnd::InitWndOnAwake() { OnClick(*BtnClose, {this, &UI_MorePhotoWnd::Close}); }

void UI_MorePhotoWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const PhotoData* data = wndData.Get<PhotoData>();
    // PhotoData carries no owner. For another player's album the owner is taken from that player's
    // open profile window, and without one the album is left as it is.
    const auto* other = UIManager::GetUIWnd<UI_OtherPlayerInfoNewWnd>(UIFlag::ui_other_player_info_new);
    if (data && data->m_isSelf)
        m_album->Show(ClientPlayer::Singleton().RoleInfo(), data->m_ShowNum);
    else if (data && other && other->RoleInfo())
        m_album->Show(other->RoleInfo(), data->m_ShowNum);
}

} // namespace Modules::UI
