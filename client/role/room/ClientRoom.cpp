/*
 * Connects the room module to its messages, resets it, and answers questions about the local
 * player in a room. The listeners and the small setters write into one shared ClientRoomInfo, from
 * which the getters read. RecordWindow turns the opening and closing of certain windows into the
 * player's busy state while recording is on.
 */
#include "client/role/room/ClientRoom.h"

#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/spirits/CarriedSpirit.h"

namespace ClientData {

CLIENT_DATA(ClientRoom)

void ClientRoom::RegisterMessage()
{
    ListenToParticipants();
    ListenToSettings();
    ListenToRound();
    ListenToActions();
    Messenger::AddListener(MessengerEventDef::RecordShowingUIInRoom, {this, &ClientRoom::RecordWindow});
    Messenger::AddListener(ClientClothGroups::Str_OnLookChanged, m_life([this] {
        if (m_currRoomInfo.meInfo)
            m_currRoomInfo.meInfo->FollowOwnLook();
    }));
    // The set is emptied at the start and at the end of recording, so a window that was opened
    // earlier does not count towards the busy state.
    Messenger::AddListener(MessengerEventDef::SetRecordShowingUIState, m_life([this](bool begin) {
        m_isBeginRecord = begin;
        m_dicRoomLoadUI.clear();
    }));
    Messenger::AddListener(str_RefreshSelfPlayerInfoInRoom, m_life([this] {
        // The room's record holds its own copy of the name. It is updated before the broadcast, so
        // that listeners read the new one.
        if (const Shared<RoomPlayerData> self = m_currRoomInfo.meInfo) {
            self->roleName = ClientPlayer::Singleton().m_RoleInfo->m_strRoleName;
            Messenger::Broadcast(MessengerEventDef::RefreshOtherPlayerTopUI, self->roleId);
        }
    }));
}

void ClientRoom::ClearData()
{
    m_RoomBriefInfoList.clear();
    m_currRoomInfo.QuitRoom();
    currDanceGameType = {};
    IsEnterMarryRoom = false;
    m_lobby.reset();
    m_isChangeRoleState = m_isBeginRecord = m_isMatchWanted = false;
    m_lastInterectionTime.reset();
}

void ClientRoom::SetDance(u32 songId, SongLevel level, eDanceGameMode mode)
{
    m_currRoomInfo.chooseSongId = songId;
    m_currRoomInfo.chooseGameLevel = level;
    m_currRoomInfo.chooseGameMode = mode;
}

// Outside a room the type is still recorded, but isEnterDance stays false.
void ClientRoom::EnterDance(eDanceGameType type)
{
    currDanceGameType = type;
    m_currRoomInfo.isEnterDance = m_currRoomInfo.isInRoom;
}

// The caller passes the key that it has used. If a newer round has replaced it meanwhile, the two
// differ and the newer key survives.
void ClientRoom::ForgetCheckKey(const Secret<std::string>& key)
{
    if (m_currRoomInfo.checkKey == key)
        m_currRoomInfo.checkKey = {};
}

// The zero mode means no lesson and clears the flag; another mode sets it.
void ClientRoom::SetLesson(eDanceGameMode lesson)
{
    isNewGuid = lesson != eDanceGameMode{};
    danceGuideMode_New = lesson;
}

Shared<RoomPlayerData> ClientRoom::GetSelfRoomData() const
{
    // A clone lets the spirit and the look be set below without touching the record in the room.
    const Shared<RoomPlayerData> self = m_currRoomInfo.meInfo ? m_currRoomInfo.meInfo->Clone() : MakeShared<RoomPlayerData>();
    if (!m_currRoomInfo.meInfo) {
        const RoleInfoData& role = *ClientPlayer::Singleton().m_RoleInfo;
        self->roleId = role.m_RoleID;
        self->modelIndex = role.m_nModelIndex;
        self->roleName = role.m_strRoleName;
        self->sextype = static_cast<Sex_Type>(role.m_Sex);
        self->vipLevel = role.VipLevel();
        self->roleLevel = role.m_nLev;
        self->isHost = true;
        self->ChangeType(RoleRoomType::Dancer, 0);
        if (const Shared<BabyInfo> baby = OwnBabies::GetCarriedBaby()) {
            self->roomBaby = MakeShared<RoomBaby>();
            self->roomBaby->m_nBabyID = baby->m_nID;
            self->roomBaby->m_nModelID = static_cast<u8>(baby->modelId());
            self->roomBaby->m_strName = baby->m_strName;
            self->roomBaby->m_listCothType = baby->m_listClothTypes;
        }
    }
    // These two steps apply to the clone as well as to the record built from scratch, so both show
    // what the player carries and wears now.
    self->leadingSpirit = CarriedSpirit::Data();
    self->FollowOwnLook();
    return self;
}

std::vector<QuickActionType> ClientRoom::GetQuickOperationList() const
{
    using enum GMClient::ERoomType;
    // A room type that is not listed here gets an empty list, and so no quick actions.
    constexpr CreateRoomType kWithActions[] = {Normal, StarSignRoom, SpriteRoom, MarryRoom, DanceGroupRoom, IdolPlayoffRoom,
        IdolNoticeRoom, Meet, Japan, Hawaii, Birthday, WeddingDay, IdolRoadWaitRoom};
    if (std::ranges::count(kWithActions, m_currRoomInfo.roomType) == 0)
        return {};
    using Action = QuickActionType;
    return {Action::Personal, Action::Host, Action::Kick, Action::SayLove, Action::Action, Action::Gift, Action::Friend,
        Action::Chat};
}

Vec3 ClientRoom::GetQuickEnterNodePos() const
{
    return RoomCommonDef::IsWaitingRoom(m_currRoomInfo.roomType) ? Vec3(-58, 125, 0) : Vec3(1);
}

void ClientRoom::RecordWindow(UIFlag window, bool isShown)
{
    constexpr UIFlag kBusyWindows[] = {UIFlag::ui_bag, UIFlag::ui_mall, UIFlag::ui_wishingwell, UIFlag::ui_constellation,
        UIFlag::ui_spirit_cultivate, UIFlag::ui_spirit_hatch_eggs};
    if (!m_isBeginRecord || std::ranges::count(kBusyWindows, window) == 0)
        return;
    if (isShown)
        m_dicRoomLoadUI.insert(window);
    else
        m_dicRoomLoadUI.erase(window);
    // The state changes at the edges of the count. Opening the bag makes 1 and reports busy;
    // opening the mall makes 2 and reports nothing; closing the bag leaves 1, which is not 0;
    // closing the mall leaves 0 and ends the busy state.
    if (m_dicRoomLoadUI.size() == (isShown ? 1 : 0))
        ChangeSelfRoleRoomStateByBusy(isShown);
}

} // namespace ClientData
