/*
 * Shows the shortcuts that QuickEnterDots lists for the room and leads a pressed one to its
 * feature. InitInfo gives a cell its type, from which come its picture, caption, unlocking key
 * and, later, its red dot. A click hides the menu and then opens a window, in some cases with the
 * room's own window as the one to return to, or offers to leave the room when the feature lies
 * outside it. Leaving is only broadcast, through ClientRoom's event.
 */
#include "client/room/hud/UI_QuickEnterWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/items/bag/window/UI_BagWnd.h"
#include "client/jumps/CommonFunJump.h"
#include "client/player/pinch/UI_PinchFaceWnd.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/hud/UI_QVWorldWnd.h"
#include "client/room/hud/QuickEnterDots.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

/// The windows to which features lead back, by the room's model.
struct RoomWindows {
    Room::eRoomModel m_model;
    UIFlag m_fromFeatures, m_fromSpirit;
};
// In the last two rooms ordinary features get no window to return to, while the spirit window
// does.
constexpr RoomWindows kRoomWindows[] = {
    {Room::eRoomModel::Waite, UIFlag::ui_waite_room, UIFlag::ui_waite_room},
    {Room::eRoomModel::IdolNoticeRoom, UIFlag::ui_waite_room, UIFlag::ui_waite_room},
    {Room::eRoomModel::IdolPlayoffRoom, UIFlag::ui_waite_room, UIFlag::ui_waite_room},
    {Room::eRoomModel::DanceGroup, UIFlag::ui_dance_regiment, UIFlag::ui_dance_regiment},
    {Room::eRoomModel::SpiritCity, UIFlag::ui_spirit, UIFlag::ui_spirit},
    {Room::eRoomModel::MarryRoom, UIFlag::none, UIFlag::ui_marry_room},
    {Room::eRoomModel::PartyRoom, UIFlag::none, UIFlag::ui_yacht_partyroom},
};

const RoomWindows* WindowsOfOpenRoom()
{
    // Null means either no open room or a model absent from the table, and callers have to tell it
    // apart from a row that holds UIFlag::none.
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    const auto found = room ? std::ranges::find(kRoomWindows, room->EModel, &RoomWindows::m_model) : std::end(kRoomWindows);
    return found == std::end(kRoomWindows) ? nullptr : found;
}

void OfferToLeave(std::string_view question, UIFlag windowInCity)
{
    // The menu is already hidden when the answer comes, so the callback is bound to ClientRoom's
    // life. The wanted window is noted before the room is left.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get(question), ClientRoom::Singleton().GetLife()([windowInCity] {
        UI_WorldWnd::SetNeedOpenUI(windowInCity);
        UI_RoomItemHandle::QuitRoom();
    }));
}

} // namespace

COMPONENT(UI_RoomItemHandle)
WINDOW(UI_QuickEnterWnd, ui_quick_enter)

void UI_RoomItemHandle::InitInfo(HandleType handleType)
{
    // One string serves as sprite name and text key: StarLight gives s_starlight for both.
    const std::string name = "s_" + ToLower(NameOf(handleType));
    m_currHandleType = handleType;
    Object().SetName(std::string(NameOf(handleType)));
    itemBg->SetSprite(name);
    lblName->SetKey(name);
    OnClick(Object(), {this, &UI_RoomItemHandle::OnClickObj});
    // GetLittleRedPoint uses the same key, so the lock and the dot follow the same feature.
    FuncOpenManager::Singleton().UIRegisterBtn(FuncOpenManager::GetFunOpenKeyByHandleType(handleType), &Object());
}

/* static */ UIFlag UI_RoomItemHandle::GetPreUIID()
{
    return WindowsOfOpenRoom() ? WindowsOfOpenRoom()->m_fromFeatures : UIFlag::none;
}
/* static */ void UI_RoomItemHandle::QuitRoom() { Messenger::Broadcast(ClientRoom::QuitRoomFun); }

/* static */ void UI_RoomItemHandle::OpenSpiritCultivateWnd()
{
    // In a room without a row nothing opens, unlike the bag and the missions, which then open with
    // UIFlag::none.
    if (const RoomWindows* windows = WindowsOfOpenRoom())
        UIManager::Open(UIFlag::ui_spirit_cultivate, {.previous = windows->m_fromSpirit});
}

void UI_RoomItemHandle::OnClickObj()
{
    using enum UIFlag;
    constexpr u32 kWishingWellTrace = 12;
    UIManager::HideUIWnd(ui_quick_enter);
    switch (m_currHandleType) {
    case HandleType::WishingWell: return CommonFunJump::FunWndSkip(kWishingWellTrace, ui_world);
    case HandleType::Mall: return UIManager::Open(ui_mall);
    case HandleType::Friend: return UIManager::Open(ui_society);
    case HandleType::Bag: return UIManager::Open(ui_bag, {.data = UI_BagWnd::PayLoad{true}, .previous = GetPreUIID()});
    case HandleType::Mission: return UIManager::Open(ui_task, {.previous = GetPreUIID()});
    case HandleType::Honor: return UIManager::Open(ui_honor);
    case HandleType::Sprite: return OpenSpiritCultivateWnd();
    // The constellation window leads back to the waiting room whatever room is open.
    case HandleType::StarSign: return UIManager::Open(ui_constellation, {.previous = ui_waite_room});
    case HandleType::Challenge: return OfferToLeave("is_GoToChallenge", ui_bulim_gather);
    case HandleType::Group: return OfferToLeave("is_GoToDanceGroup", ui_dance_regiment);
    case HandleType::StarLight: return OfferToLeave("is_GoToStarLight", ui_starlight_theatre);
    case HandleType::PinchFace: return UI_PinchFaceWnd::Create();
    case HandleType::Marry:
    case HandleType::Baby: return UIMessageMgr::ShowSystemUnopenedMsgTip();
    default: return;
    }
}

void UI_QuickEnterWnd::InitWndOnAwake()
{
    OnClick(*bigBg, {this, &UI_QuickEnterWnd::OnClickBg});
    m_listQuickEnter.Make(*itemGrid, *prefabItem);
}

void UI_QuickEnterWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const Vec3* offset = wndData.Get<Vec3>())
        root->SetLocalPosition(root->LocalPosition() + *offset);
    const std::vector<HandleType> shortcuts = QuickEnterDots::GetRoomQuickEnterList();
    m_listQuickEnter.Show(shortcuts.size(), [&](UI_RoomItemHandle& cell, int index) { cell.InitInfo(shortcuts.at(index)); });
}

void UI_QuickEnterWnd::OnClickBg()
{
    // Clicks count only once the opening tween has run to its end.
    if (openRunner->Factor() >= 1)
        Close();
}

std::vector<ILittleRedPoint*> UI_QuickEnterWnd::GetLittleRedPoint()
{
    std::vector<ILittleRedPoint*> dots;
    m_listQuickEnter.Each([&](UI_RoomItemHandle& cell, int) {
        // The type is copied into the dot's callback, which may run after this loop. The cells
        // must have been filled by OnShowWnd, since an unfilled one still has the type None.
        const HandleType type = cell.CurrentHandleType();
        dots.push_back(LittleRedPoint::Create(FuncOpenManager::GetFunOpenKeyByHandleType(type), cell.Object().Need<UIWidget>(),
            [type] { return QuickEnterDots::ShowRedPoint(type); }));
    });
    return dots;
}

} // namespace Modules::UI
