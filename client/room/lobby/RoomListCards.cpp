/*
 * Turns the server's brief room records into what a card shows, and passes taps on to the window.
 * InitRoom does the part that rows and tiles share: it stores the room, counts the dancers, works
 * out whether the room is full, and then calls SetItemState and ShowRoom, which each kind of card
 * implements in its own way. A tap ends in EnterRoom, which refuses a full room and otherwise
 * calls Enter. UI_RoomList stands apart from this and reloads its grid by a timer.
 */
#include "client/room/lobby/RoomListCards.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/StarSignTables.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/lobby/RoomListWnd.h"
#include "client/room/lobby/StarSigns.h"
#include "client/ui/bricks/DragIsNoTap.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/widgets/lists/UIOverlappedGrid.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

namespace {

// Takes channels from 0 to 255, so CardColor(63, 211, 255) is about {0.25, 0.83, 1, 1}.
constexpr Color CardColor(float red, float green, float blue) { return {red / 255, green / 255, blue / 255, 1}; }

// The position in the table is the number of the mode that the server sends, so the order of the
// entries must not change.
struct ModeLook {
    std::string_view m_key, m_rowIcon, m_tileSprite;
    Color m_rowOutline, m_tileColor;
};
/// The first entry serves every unknown mode.
constexpr ModeLook kModeLooks[] = {
    {"????", "track", "trajectoryMode", {1, 1, 1, 1}, {1, 1, 1, 1}},
    {"泡泡模式", "hubble", "bubbleMode", CardColor(240, 175, 126), {0.153f, 0.79f, 1, 1}},
    {"劲舞模式", "vigorous", "danceMode", CardColor(63, 211, 255), {0.5f, 1, 0.62f, 1}},
    {"动感模式", "innervation", "dynamicMode", CardColor(96, 246, 145), {1, 1, 1, 1}},
    {"轨迹模式", "track", "trajectoryMode", CardColor(255, 142, 222), {0.95f, 0.62f, 1, 1}},
    {"劲爆模式", "burst_au", "burst_au", CardColor(240, 89, 65), {1, 1, 1, 1}},
    {"劲乐模式", "vos", "vos", CardColor(240, 175, 126), {1, 1, 1, 1}},
    {"Ride", "ride", "rideMode", CardColor(96, 246, 145), {1, 1, 1, 1}},
};

// Here too the position in the table is the number, this time of the level.
struct LevelLook {
    std::string_view m_key;
    Color m_rowColor, m_tileGradient;
};
// Entry 0 again serves every unknown number.
constexpr LevelLook kLevelLooks[] = {
    {"???", {1, 1, 1, 1}, {1, 0.41f, 0.41f, 1}},
    {"简单", {1, 1, 1, 1}, {0.26f, 1, 0.61f, 1}},
    {"普通", CardColor(203, 244, 227), {0.12f, 0.87f, 1, 1}},
    {"困难", {1, 0.36f, 0.36f, 1}, {1, 0.49f, 0.9f, 1}},
};

template <class Look, std::size_t count>
const Look& LookAt(const Look (&looks)[count], i32 index)
{
    // std::ssize is signed, so a negative index stays negative in the comparison and falls back to
    // entry 0. Of the eight modes, 7 finds the last, while 8 and -1 both find the first.
    return looks[index > 0 && index < std::ssize(looks) ? index : 0];
}
// A normal room packs two numbers into m_nExtend, the mode above and the level in the lower 16
// bits: 0x00020003 means mode 2 and level 3.
const ModeLook& ModeLookOf(const RoomBriefInfo& room) { return LookAt(kModeLooks, room.m_nExtend >> 16); }
const LevelLook& LevelLookOf(const RoomBriefInfo& room) { return LookAt(kLevelLooks, room.m_nExtend & 0xFFFF); }

// In a star sign room the whole of m_nExtend is the key of the sign. A key without a row gives an
// empty name.
std::string SignNameOf(const RoomBriefInfo& room)
{
    const Row<Item_t_star_sign> sign = Config_t_star_sign::Singleton().GetConfig(room.m_nExtend);
    return sign ? sign->f_StarSignName() : std::string();
}

} // namespace

COMPONENT(UI_SelectRoomItem)
COMPONENT(UI_RoomItem)
COMPONENT(UI_RoomList)

void RoomCard::InitRoom(const RoomBriefInfo& room, RoomListWnd& wnd, CreateRoomType roomType)
{
    // This comes before the check of the type, so even a card that leaves the room aside stops
    // moving its arrows.
    m_isStart = false;
    if (room.m_nType != roomType)
        return;
    m_wnd = &wnd;
    m_RoomId = room.m_nRoomID;
    m_isStart = room.m_bStart;

    constexpr u8 kFreeSeat = 2;
    // The record is const, so a copy is sorted. Boys come first, then girls, then free seats, and
    // a head without a seat counts as free: {2, 1, 0} shows a boy, a girl and two free heads,
    // which makes two dancers.
    std::vector<u8> seats = room.m_listPlayerSex;
    std::ranges::sort(seats);
    i32 dancers = 0;
    for (i32 seat = 0; seat < m_HeadSprites.size(); ++seat) {
        const u8 kind = seat < std::ssize(seats) ? std::min(seats[seat], kFreeSeat) : kFreeSeat;
        m_HeadSprites[seat].SetSprite(HeadSpriteNames().at(kind));
        dancers += kind != kFreeSeat;
    }
    // A room is full only when its seats and its audience are both taken. With 3 dancers on 4
    // seats and 10 of 10 in the audience, 13 is less than 14, so the room can still be entered.
    m_isFull = dancers + room.m_nCurCount >= std::ssize(seats) + room.m_nCapacity;
    SetItemState(true);
    ShowRoom(room, dancers);
}

void RoomCard::EnterRoom()
{
    // Without a room, as after ClearRoom, or without a window nothing is entered.
    if (!Refused({{m_isFull, "Room_IsFull"}}) && m_RoomId && m_wnd)
        Enter(*m_wnd, *m_RoomId);
}

// No password is sent, even for a locked room. If the server requires one, the window's
// EnterRoomFailHandle opens the prompt.
void RoomCard::Enter(RoomListWnd& wnd, u32 roomId) { wnd.EnterRoom(roomId, {}); }

// ---- The row

void UI_SelectRoomItem::Awake()
{
    OnClick(*m_RoomBg, {this, &UI_SelectRoomItem::EnterRoom});
    m_RoomBg->Need<UIDragScrollView>();
    m_arrowAsset.Show(*m_Arrow, New<ImageAssetItem>(TextureFolders::Str_PartyRoom, "YachtArrow"));
}

void UI_SelectRoomItem::SetItemState(bool hasRoom) { Object().SetActive(hasRoom); }
RoomCard::Heads UI_SelectRoomItem::HeadSpriteNames() const { return {"y_player_blue", "y_player_red", "y_player_null"}; }

void UI_SelectRoomItem::ShowRoom(const RoomBriefInfo& room, i32 dancers)
{
    const bool isNormal = room.m_nType == CreateRoomType::Normal;
    m_RoomNum->SetText(Format("{0:D3}", room.m_nRoomID));
    m_RoomName->SetText(PlainText(room.m_strRoomName));
    m_PlayerCount->SetText(Format("{0}/{1}", dancers, room.m_listPlayerSex.size()));
    m_Arrow->Object().SetActive(m_isStart);
    m_Lock->SetSprite(room.m_bHasPassword ? "y_sign_lock" : "y_sign_nolock");
    m_RePlayer->SetActive(room.m_bHasOldPlayer);
    m_CoupleSign->SetActive(room.m_nTeamType == ERoomTeamType::ERoomTeamType_Couple);
    m_VIPSign->SetActive(room.m_bHasVIP);
    m_ModeName->Object().SetActive(isNormal);
    m_ModeDiff->Object().SetActive(isNormal);
    m_StarNameLabel->Object().SetActive(!isNormal);
    if (isNormal) {
        m_ModeName->m_effectColor = ModeLookOf(room).m_rowOutline;
        m_ModeName->SetKey(ModeLookOf(room).m_key);
        m_ModeDiff->SetKey(LevelLookOf(room).m_key);
        m_ModeDiff->SetColor(LevelLookOf(room).m_rowColor);
        return m_itemAsset.Show(
            *m_ModeIcon, New<ImageAssetItem>(TextureFolders::Str_RoomItemModelFlag, ModeLookOf(room).m_rowIcon));
    }
    m_StarNameLabel->SetText(SignNameOf(room));
    // The old picture goes first, because a room whose m_nExtend is 0 puts no new one in its
    // place.
    m_itemAsset.Clear();
    if (room.m_nExtend != 0)
        m_itemAsset.Show(*m_ModeIcon, StarSignPicture(room.m_nExtend));
}

void UI_SelectRoomItem::Update()
{
    if (!m_isStart)
        return;
    // Each frame shifts the picture by a hundredth of its width. After some 2000 frames the offset
    // starts over from 0, which keeps it from growing for as long as the room dances.
    m_xValue = m_xValue < -20 ? 0 : m_xValue - 0.01f;
    m_Arrow->SetUv({m_xValue, 0, 1, 1});
}

// ---- The tile

void UI_RoomItem::Awake()
{
    OnClick(*m_InfoNode, {this, &UI_RoomItem::EnterRoom});
    OnClick(*m_EmptyBg, {this, &UI_RoomItem::OnClickBG});
    for (SceneObject* face : {m_InfoNode.Get(), m_EmptyBg.Get()}) // A swipe that turns the page is no tap on the tile.
        DragIsNoTap(*face);
}

// Unlike a row, which vanishes, a tile without a room stays in its place and turns to its empty
// face.
void UI_RoomItem::SetItemState(bool hasRoom)
{
    Object().SetActive(true);
    m_EmptyBg->SetActive(!hasRoom);
    m_InfoNode->SetActive(hasRoom);
}

RoomCard::Heads UI_RoomItem::HeadSpriteNames() const { return {"boy", "girl", "head"}; }

// The tile prints the audience where the row prints the dancers, so it has no use for their
// number.
void UI_RoomItem::ShowRoom(const RoomBriefInfo& room, i32 dancers)
{
    (void)dancers;
    const bool isNormal = room.m_nType != CreateRoomType::StarSignRoom;
    m_RoonIdLabel->SetText(Format("{0:D3}", room.m_nRoomID));
    m_RoomNameLabel->SetText(PlainText(room.m_strRoomName));
    m_AudiencePercentLabel->SetText(Format("[FFE672]{0}[-]/{1}", room.m_nCurCount, room.m_nCapacity));
    m_LockSprite->SetSprite(room.m_bHasPassword ? "lock" : " ");
    m_flagOldPlayer->SetActive(room.m_bHasOldPlayer);
    m_flagCoupleDance->SetActive(room.m_nTeamType == ERoomTeamType::ERoomTeamType_Couple);
    vipFlag->SetActive(room.m_bHasVIP);
    arrowSpr1->Object().SetActive(m_isStart);
    arrowSpr2->Object().SetActive(m_isStart);
    roomTypeLbl->Object().SetActive(isNormal);
    // In a star sign room this reads a level out of the sign's key. LookAt keeps the index in
    // range, and the label is hidden then, so the result is not seen.
    roomTypeLbl->m_gradientBottom = LevelLookOf(room).m_tileGradient;
    roomTypeLbl->SetKey(LevelLookOf(room).m_key);
    modeLbl->SetText(isNormal ? Localization::Get(ModeLookOf(room).m_key) : "");
    modeLbl->SetColor(ModeLookOf(room).m_tileColor);
    starNameLbl->SetText(isNormal ? "" : SignNameOf(room));
    m_ModelTex->SetSprite(isNormal ? ModeLookOf(room).m_tileSprite : "racingMode");
}

void UI_RoomItem::Enter(RoomListWnd& wnd, u32 roomId)
{
    // A locked room leads to the prompt at once, which spares the refused attempt that a row goes
    // through. If ClientRoom does not know the room, the request goes out without a password and
    // the server decides.
    const std::optional<RoomBriefInfo> room = ClientRoom::Singleton().GetRoomBriefInfo(roomId);
    if (room && room->m_bHasPassword)
        wnd.AskForPassword(roomId);
    else
        wnd.EnterRoom(roomId, {});
}

void UI_RoomItem::OnClickBG()
{
    // An empty tile may never have been given a room, and then m_wnd is not set, so the window is
    // looked up among the parents.
    if (RoomListWnd* wnd = Object().GetAbove<RoomListWnd>())
        wnd->ClickCreateRoom();
}

void UI_RoomItem::Update()
{
    if (!m_isStart)
        return;
    // The clock wraps every second, from 0.9 by 0.2 to 0.1 for example. The second arrow shows up
    // to 0.5 and the first one after that.
    m_counter = std::fmod(m_counter + Clock::UnscaledDelta(), 1.0f);
    arrowSpr1->SetAlpha(m_counter <= 0.5f ? 0 : 1);
    arrowSpr2->SetAlpha(m_counter <= 0.5f ? 1 : 0);
}

// ---- The stack of pages

UIOverlappedGrid& UI_RoomList::RoomGrid() const
{
    // Inactive objects are searched too, so the grid is found even while it is hidden.
    return *Ref<UIOverlappedGrid>(Object().GetBelow<UIOverlappedGrid>(Inactive::Include));
}

void UI_RoomList::SetLoading(bool isLoading)
{
    constexpr float kRefreshSeconds = 30;
    if (isLoading)
        return;
    // Cancelling first leaves one refresh pending, counted from the latest load. The refresh does
    // not repeat by itself: the next one is set when SetLoading(false) is called again.
    Cancel({this, &UI_RoomList::RefreshCurrent});
    After(kRefreshSeconds, {this, &UI_RoomList::RefreshCurrent});
}

void UI_RoomList::ReinitList(int page)
{
    m_HasInit = true;
    RoomGrid().InitGrid(page);
}

void UI_RoomList::ShowList() { RoomGrid().ShowGrid(); }
void UI_RoomList::RefreshCurrent() { RoomGrid().RefreshCell(); }

} // namespace Modules::UI
