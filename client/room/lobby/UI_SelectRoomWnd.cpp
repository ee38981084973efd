/*
 * Runs the lobby with its normal, star-sign and yacht tabs, of which the first two share one list
 * and the third has its own. ShowTab swaps the art and the controls, and RequestRoomList sends the
 * request that suits the tab. Filters restart the list, while a long enough drag turns the page.
 * Cards of the list in view are moved sideways in LateUpdate, so that they lie on a curve between
 * two marker objects.
 */
#include "client/room/lobby/UI_SelectRoomWnd.h"

#include <numbers>

#include "client/assets/AssetItems.h"
#include "client/config/progress/StarSignTables.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/TextureFolders.h"

namespace Modules::UI {

namespace {

// ShowTab picks an entry by kNormalTab, kStarTab or kYachtTab, so the order here must follow the
// values of those constants.
constexpr struct {
    std::string_view m_background, m_title;
} kLobbyTabArt[] = {{"bg_yachtroom_heartwithdance", "Font_Xinsuiwudong"}, {"bg_yachtroom_xingzuoqiyuan", "Font_Xingzuoqiyuan"},
    {"bg_yachtroom_yachtparty", "Font_Youtingpaidui"}};

// The position is that of the button in m_SimpAllModeArray, and m_mode is what the filter gets.
// The two differ: button 1 filters by mode 2, and button 2 by mode 1.
constexpr struct {
    std::string_view m_sprite, m_key;
    i32 m_mode;
} kModeButtons[] = {{"y_model_all", "Room_AllMode", 0}, {"y_model_jinwu", "Audition", 2}, {"y_model_paopao", "Bubble", 1},
    {"y_model_donggan", "Dynamic", 3}, {"y_model_guiji", "Track", 4}, {"y_model_jinbao", "BurstAu", 5},
    {"y_model_vos", "VOS", 6}};

} // namespace

WINDOW(UI_SelectRoomWnd, ui_select_room)

void UI_SelectRoomWnd::InitWndOnAwake()
{
    RoomListWnd::InitWndOnAwake();
    searchRoomCtrl->selectWnd = this;
    OnClick(*m_FindBtn, m_life([this] { searchRoomCtrl->Show(m_curRoomType); }));
    m_PreviewBtn->OnClick({this, &UI_SelectRoomWnd::OpenDropPreview});
    m_StarAllMode->onChosen = {this, &UI_SelectRoomWnd::OnClickStarMode};
    // The list's visibility follows the toggle, so other code closes the list by setting the
    // toggle to false.
    m_AllModeBtn->m_onChange.Add(m_life([this] { m_modeList->SetActive(m_AllModeBtn->Value()); }));
    OnClick(*m_outside, m_life([this] { m_AllModeBtn->Set(false); }));
    for (int button = 0; button < m_SimpAllModeArray.size(); ++button)
        OnClick(m_SimpAllModeArray[button], m_life([this, button] { OnClickSelectMode(button); }));
    // OnDragFinished measures the drag from this place.
    m_SimpScrollView->m_onDragStarted.Add(m_life([this] { m_tempY = m_SimpScrollView->Object().LocalPosition().y; }));
    m_SimpScrollView->m_onPressEnded.Add({this, &UI_SelectRoomWnd::OnDragFinished});
    // Drags turn the pages, so a short last page must move too.
    m_SimpScrollView->m_onlyWhenLarger = m_YachtScrollView->m_onlyWhenLarger = false;
    InitYachtTab();
}

void UI_SelectRoomWnd::RegisterMessage()
{
    RoomListWnd::RegisterMessage();
    Messenger::AddListener(ClientParty::str_CallBackUpdatePartyRoomList, {m_shown, this, &UI_SelectRoomWnd::RequestPartyListRes});
    Messenger::AddListener(ClientParty::str_CallBackSearchParty, {m_shown, this, &UI_SelectRoomWnd::RequestSearchPartyRes});
    Messenger::AddListener(ClientParty::str_CallBackQuickJoinParty, {m_shown, this, &UI_SelectRoomWnd::RequestQuickJoinPartyRes});
    Messenger::AddListener(ClientParty::str_CallBackMyInviteList, {m_shown, this, &UI_SelectRoomWnd::GetPartyInviteRes});
}

void UI_SelectRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    RoomListWnd::OnShowWnd(wndData);
    Begin(wndData);
    ClientParty::Singleton().SendMsgGetPartyInfo();
    ClientParty::Singleton().SendSearchMyInvite();
}

void UI_SelectRoomWnd::RequestRoomList()
{
    if (IsYachtTab())
        RequestPartyList();
    else
        RoomListWnd::RequestRoomList();
}

void UI_SelectRoomWnd::OnClickQuickJoin()
{
    // Parties have their own request, so the room version runs on the other two tabs only.
    if (!IsYachtTab())
        return RoomListWnd::OnClickQuickJoin();
    // The mask is held until RequestQuickJoinPartyRes resets it.
    m_entering = Hold<WaitMask>(m_shown);
    ClientParty::Singleton().SendQuickJoinParty();
}

void UI_SelectRoomWnd::ShowTab()
{
    const bool listsRooms = !IsYachtTab();
    const auto& art = kLobbyTabArt[!listsRooms ? kYachtTab : IsStarTab() ? kStarTab : kNormalTab];
    m_imageBG.Show(*m_BG, New<ImageAssetItem>(TextureFolders::Str_PartyRoom, art.m_background));
    m_imageFont.Show(*m_ModeSign, New<ImageAssetItem>(TextureFolders::Str_PartyRoom, art.m_title, true, true));
    m_SimpScrollObj->SetActive(listsRooms);
    ShowYachtTab();
    m_PreviewBtn->Object().SetActive(listsRooms);
    m_PreviewBtn->SetOn(IsStarTab());
    m_AllMode->SetActive(m_curRoomType == CreateRoomType::Normal);
    m_StarAllMode->Object().SetActive(IsStarTab());
    ShowPickedMode(0);
    // Null means all signs, which matches the empty choice given to the buttons below.
    m_listedSign = nullptr;
    if (IsStarTab()) {
        // Starts with one null row, which puts the button for all signs first.
        Rows<Item_t_star_sign> signs(1);
        for (const Item_t_star_sign& sign : Config_t_star_sign::Singleton().Array)
            signs.emplace_back(&sign);
        m_StarAllMode->Show(signs, {});
    }
    if (listsRooms)
        m_SimpScrollView->ResetPosition();
}

// The star tab hides busy rooms whatever the base class would answer.
bool UI_SelectRoomWnd::HidesBusyRooms() const { return IsStarTab() || RoomListWnd::HidesBusyRooms(); }
bool UI_SelectRoomWnd::ReturnsAsStarLobby() const { return IsStarTab(); }

void UI_SelectRoomWnd::OnListShown(bool isEmpty)
{
    m_noRooms->SetActive(isEmpty);
    m_roomGrid->Reposition();
    // Pulling the list back into its bounds would fight with a finger that still drags it.
    if (!m_SimpScrollView->IsDragging())
        m_SimpScrollView->RestrictWithinBounds(true);
    // Reposition has just laid the cards out as a grid, so they are put on the curve at once.
    LateUpdate();
}

void UI_SelectRoomWnd::ShowPickedMode(int button)
{
    m_AllModeBtn->Set(false);
    m_pickedMode->SetSprite(kModeButtons[button].m_sprite);
    m_pickedModeName->SetKey(kModeButtons[button].m_key);
}

void UI_SelectRoomWnd::OnClickSelectMode(int button)
{
    ShowPickedMode(button);
    m_showGameRoomModeList = kModeButtons[button].m_mode;
    // The filter must be stored first, because the restarted list is meant to use it.
    RestartList();
}

void UI_SelectRoomWnd::OnClickStarMode(Row<Item_t_star_sign> sign)
{
    m_listedSign = sign;
    m_pages.Restart();
    RequestRoomList();
}

void UI_SelectRoomWnd::OnDragFinished()
{
    constexpr float kPageTurn = 120;
    const float y = m_SimpScrollView->Object().LocalPosition().y;
    // The start is taken out of m_tempY, so a press that ends without a drag falls back to y and
    // counts as a way of 0.
    const float way = y - std::exchange(m_tempY, {}).value_or(y);
    // From 0 to 150 is a way of 150 and turns to the next page; to -150 turns back. Anything
    // within 120 either way leaves the page alone.
    if (way > kPageTurn) {
        if (m_pages.IsLast())
            return;
        m_pages.Turn(1);
        RequestRoomList();
        m_SimpScrollView->ResetPosition();
    } else if (way < -kPageTurn) {
        m_pages.Turn(-1);
        RequestRoomList();
    }
}

void UI_SelectRoomWnd::LateUpdate()
{
    const float end = m_ACurve_End->Position().y, y_Dis = m_ACurve_Start->Position().y - end;
    // With both markers at one height the division below would have no meaning.
    if (y_Dis == 0)
        return;
    for (SceneObject* card : (IsYachtTab() ? m_partyGrid : m_roomGrid)->GetChildList()) {
        // 1 at the start marker, 0 at the end marker; cards beyond either one are held at its
        // value.
        const float part = std::clamp((card->Position().y - end) / y_Dis, 0.0f, 1.0f);
        // The sine is 0 at both ends and 1 halfway. With -26 and 26, a card at part 0 or 1 lies at
        // -26, one at 0.5 at 26, and one at 0.25 at about 10.8.
        card->SetLocalPosition({std::lerp(xMin, xMax, std::sin(part * std::numbers::pi_v<float>)), card->LocalPosition().y, 0});
    }
}

} // namespace Modules::UI
