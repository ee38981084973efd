/*
 * Runs the two scenes of the player's home, the yard and the house, on a common base that puts the
 * local player into ClientRoom while a scene is open. The yard asks the server for the home record
 * when it starts, keeps it, and shows its spirits once the stage is there as well. Windows do not
 * change the record themselves: they broadcast a wish, the yard sends the request, and the reply
 * updates the record before the matching result event goes out.
 */
#include "client/room/home/CourtyardRooms.h"

#include "client/config/pets/SpiritTables.h"
#include "client/config/room/HomeTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/room/HomeRequests.h"
#include "client/pets/spirits/RoomSpirit.h"
#include "client/protocol/room/HomeMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Outing.h"
#include "client/room/home/HomeEvents.h"
#include "client/room/world/WorldRoom.h"
#include "client/ui/requests/Ask.h"
#include "engine/base/Random.h"
#include "engine/ui/Localization.h"

namespace Room {

using Modules::UI::Ask;

namespace {

RoomParam CourtyardParam(eRoomModel model) { return {TextOf(model), 100003}; } // Each stage is named after its model.

} // namespace

class CourtyardInternalRoom : public CourtyardRoom {
public:
    CourtyardInternalRoom() : CourtyardRoom(eRoomModel::CourtyardInternal, UIFlag::ui_courtyard_internal_main) {}
};
ROOM(CourtyardInternalRoom, CourtyardInternal)
ROOM(CourtyardExternalRoom, CourtyardExternal)

void CourtyardRoom::Visit()
{
    Quovella::Director_Outing::Go(eRoomModel::CourtyardExternal, CourtyardParam(eRoomModel::CourtyardExternal));
}

// The open scene is quit before the other is entered. The yard asks for its record at every start,
// so coming back from the house fetches it again.
void CourtyardRoom::SwitchTo(eRoomModel model)
{
    AppInterface::GetRoomModule().QuitRoom();
    AppInterface::GetRoomModule().EnterRoom(model, CourtyardParam(model));
}

void CourtyardRoom::Start(const RoomParam& param)
{
    // This is set before the base starts, because GetAllRoomPlayers hands out m_self as the
    // scene's only player.
    m_self = GetSelfPlayerData();
    ClientRoom::Singleton().SetSelf(m_self);
    RoomBase::Start(param);
}

void CourtyardRoom::Dispose()
{
    RoomBase::Dispose();
    if (ClientRoom::Singleton().CurrRoomInfo().meInfo == m_self) // The next room may have come already.
        ClientRoom::Singleton().SetSelf(nullptr);
}

std::vector<RoomBase::Window> CourtyardRoom::Windows() const { return WorldRoom::WithControls({{m_mainWindow}}); }

// ---- The yard

CourtyardExternalRoom::CourtyardExternalRoom() : CourtyardRoom(eRoomModel::CourtyardExternal, UIFlag::ui_courtyard_external_main)
{}

// It is defined here because destroying the spirit list needs the complete RoomSpirit, which the
// header only declares.
CourtyardExternalRoom::~CourtyardExternalRoom() = default;

CourtyardExternalRoom* CourtyardExternalRoom::Current()
{
    return dynamic_cast<CourtyardExternalRoom*>(AppInterface::GetRoomModule().GetRoom());
}

void CourtyardExternalRoom::Start(const RoomParam& param)
{
    CourtyardRoom::Start(param);
    Messenger::AddListener(MessengerEventDef::ChangeHomeBuildingName, {this, &CourtyardExternalRoom::ChangeHomeBuildingName});
    Messenger::AddListener(MessengerEventDef::ChangeHomeSpriteShow, {this, &CourtyardExternalRoom::ChangeHomeSpriteShow});
    AppInterface::Requests<HomeRequests>().GetPlayerHomeInfo(
        ClientPlayer::Singleton().RoleID(), Ask(this, &CourtyardExternalRoom::ReceiveGetPlayerHomeInfo));
}

void CourtyardExternalRoom::Dispose()
{
    // The spirits refer to start points in the stage, so they go before the base takes the scene
    // down.
    m_roomSpiritList.clear();
    CourtyardRoom::Dispose();
}

// Both the end of the stage's loading and the arrival of the record call this, and whichever comes
// last does the work. The position in the record does not choose the start point; that is drawn at
// random.
void CourtyardExternalRoom::PlaceSpritesInTheScene()
{
    SceneObject* points = StageObject() ? StageObject()->Child("InitPos") : nullptr;
    if (!m_home || !points || points->ChildCount() == 0)
        return;
    for (const auto& [position, spiritId] : m_home->m_mapShowSpriteType) {
        // A spirit number of 0 marks an empty position.
        if (spiritId == 0)
            continue;
        const Row<Item_t_spirit> row = Config_t_spirit::Singleton().GetConfigById(spiritId);
        if (!row) {
            Log::Error("The spirit table lacks the spirit {0}, so the yard does not show it.", spiritId);
            continue;
        }
        // A spirit of the same kind that already walks here is removed first, so a repeated call
        // replaces it and a kind recorded twice appears once.
        std::erase_if(m_roomSpiritList, [&](const Own<RoomSpirit>& placed) { return placed->SpiritID == row->f_SpiritID; });
        std::vector<SceneObject*> free;
        for (int i = 0; i < points->ChildCount(); ++i)
            if (std::ranges::find(m_roomSpiritList, &points->ChildAt(i),
                    [](const auto& placed) { return &placed->PosObject(); }) == m_roomSpiritList.end())
                free.push_back(&points->ChildAt(i));
        // With four points and one taken, the draw is among three. When none is free, the first
        // point is shared.
        SceneObject& start = free.empty() ? points->ChildAt(0) : *free[Random::Range(0, static_cast<int>(free.size()))];
        RoomSpirit& spirit = *m_roomSpiritList.emplace_back(New<RoomSpirit>(row, start));
        // The reference stays good as the list grows, since the list moves only the owning
        // pointers. The callback is bound to the spirit's own life, so it depends on that spirit
        // and not on the room.
        spirit.BeginLoad(spirit.GetLife()([&spirit, points] { spirit.MoveFreely(*points); }));
    }
}

void CourtyardExternalRoom::ReceiveGetPlayerHomeInfo(const GameMsg_S2C_GetPlayerHomeInfoRes& reply)
{
    if (reply.m_nRoleID != ClientPlayer::Singleton().RoleID())
        return;
    m_home = reply.m_HomeInfo;
    PlaceSpritesInTheScene();
    // This comes after the record is stored, because the listeners read it through Home.
    Messenger::Broadcast(MessengerEventDef::CourtyardInitRes);
}

std::string CourtyardExternalRoom::NameOfRoom(u8 roomID) const
{
    if (!m_home)
        return {};
    if (const std::string* given = m_home->m_mapRoomName.Find(roomID); given && !given->empty())
        return *given;
    // A missing or empty given name leads here. The row is looked up by the home's level and not
    // by roomID: at level 3, rooms 0 and 5 both fall back to the row whose f_RoomID is 3.
    const Row<Item_t_home_room> row =
        Config_t_home_room::Singleton().FirstRow(&Item_t_home_room::f_RoomID, u32{m_home->m_nLevel});
    return row ? Localization::Get(row->f_DefaultRoomName) : std::string();
}

void CourtyardExternalRoom::ChangeHomeBuildingName(u8 roomID, const std::string& name)
{
    AppInterface::Requests<HomeRequests>().GetChangeHomeBuildingName(
        roomID, name, Ask(m_life, [this](const GameMsg_S2C_ChangeHomeBuildingNameRes& reply) {
            if (!m_home)
                return Log::Error(" ReceiveChangeHomeBuildingName {0}", reply.m_nMsgCode);
            // The record takes the values of the reply, not those that were asked for, and does so
            // before the broadcast makes windows read it again.
            m_home->m_mapRoomName.Set(reply.m_nRoomID, reply.m_strName);
            Messenger::Broadcast(MessengerEventDef::ChangeHomeBuildingNameRes, reply.m_strName);
        }));
}

// A spiritId of 0 empties the position. As with names, the record changes only when the reply
// comes.
void CourtyardExternalRoom::ChangeHomeSpriteShow(u8 pos, u32 spiritId)
{
    AppInterface::Requests<HomeRequests>().GetChangeHomeSpriteShow(
        pos, spiritId, Ask(m_life, [this](const GameMsg_S2C_ChangeHomeSpriteShowRes& reply) {
            if (!m_home)
                return;
            m_home->m_mapShowSpriteType.Set(reply.m_nSpritePos, reply.m_nSpriteType);
            Messenger::Broadcast(MessengerEventDef::ChangeHomeSpriteShowRes, reply.m_nSpritePos, reply.m_nSpriteType);
        }));
}

} // namespace Room
