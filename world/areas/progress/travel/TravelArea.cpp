/*
 * Decides who may enter paid scenes. For each player and scene there are two end times, one from
 * the player's own tickets and one from invitations, and access lasts until the later of them.
 * UseTicket and InviteUser both go through Spend, which takes a ticket and moves one of these
 * ends. Rooms asks for the answer through the function that Start hands over, and the client can
 * ask with CheckPayScene.
 */
#include "client/config/progress/WorldTables.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Lasting.h"

namespace World {

/// Each player's access to the paid scenes, which tickets and invitations give.
class TravelArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_WorldTour_GetScenePay, GameMsg_C2S_WorldTour_UseTicket, GameMsg_C2S_WorldTour_InviteUser,
            GameMsg_C2S_WorldTour_CheckPayScene>(this);
        // A scene without a row or without tickets costs nothing and is open to everybody.
        Get<Rooms>().m_hasTicket = [this](const GameRoom& room, Player& player) {
            const Row<Item_t_scene_pay> scene = Table<Config_t_scene_pay>().GetConfig(static_cast<u32>(room.m_scene));
            return !scene || scene->TicketList().empty() || HasAccess(player, scene->f_SceneID);
        };
    }

    // Just the lists of invited guests begin anew; access already paid for runs on.
    void OnNewDay(Player& player) override
    {
        for (const Item_t_scene_pay& scene : Table<Config_t_scene_pay>().Array)
            AccessOf(player, scene.f_SceneID).m_setInviteRole.clear();
    }

    GameMsg_S2C_WorldTour_GetScenePayRes On(Player& player, const GameMsg_C2S_WorldTour_GetScenePay&)
    {
        GameMsg_S2C_WorldTour_GetScenePayRes reply;
        reply.m_payScene = player.State<Passes>().m_scenes;
        return reply;
    }

    GameMsg_S2C_WorldTour_UseTicketRes On(Player& player, const GameMsg_C2S_WorldTour_UseTicket& request)
    {
        const auto& tickets = SceneOf(request.m_nSceneID).TicketList();
        // The item has to be one of this scene's tickets, and the row found also tells how long it
        // lasts.
        const auto ticket = std::ranges::find(tickets, request.m_nItemType, &TableText::RewardItem::ItemID);
        Require(ticket != tickets.end());
        GameMsg_S2C_WorldTour_UseTicketRes reply;
        reply.m_nSceneID = request.m_nSceneID;
        reply.m_nEnterTime = Spend(player, *ticket, AccessOf(player, request.m_nSceneID).m_nEnterTime);
        return reply;
    }

    GameMsg_S2C_WorldTour_InviteUserRes On(Player& player, const GameMsg_C2S_WorldTour_InviteUser& request)
    {
        const auto& tickets = SceneOf(request.m_nSceneID).InviteTicketList();
        Player& guest = RequirePlayer(request.m_nOtherID);
        // Nobody can invite themselves, and the scene needs an invitation ticket, since front() is
        // used below.
        Require(!tickets.empty() && &guest != &player);
        std::vector<u32>& invited = AccessOf(player, request.m_nSceneID).m_setInviteRole;
        // A guest can be invited once a day to the same scene by the same player.
        Require(std::ranges::count(invited, guest.Id()) == 0, kAlreadyDone);
        // The player pays, but the end that moves is the guest's. It is the one for invitations,
        // so the guest's own ticket time stays as it is.
        Spend(player, tickets.front(), AccessOf(guest, request.m_nSceneID).m_nInvitedTime);
        invited.push_back(guest.Id());

        GameMsg_S2C_WorldTour_NotifyInviteUser news;
        news.m_nOtherID = player.Id();
        news.m_nOtherName = player.Name();
        news.m_nSceneID = request.m_nSceneID;
        // The news carries the ticket's length, whereas the guest's record holds the end.
        news.m_nInvitedTime = static_cast<u32>(tickets.front().HoldTime);
        SendOrMail(guest, news, MailAbout::TripInvitation, {player.Name()}, &player);
        GameMsg_S2C_WorldTour_InviteUserRes reply;
        reply.m_nSceneID = request.m_nSceneID;
        reply.m_nOtherID = guest.Id();
        return reply;
    }

    GameMsg_S2C_WorldTour_CheckPaySceneRes On(Player& player, const GameMsg_C2S_WorldTour_CheckPayScene& request)
    {
        Require(HasAccess(player, SceneOf(request.m_nSceneID).f_SceneID), kNoAccess);
        return {};
    }

private:
    static constexpr u32 kNoAccess = 7405;

    struct Passes {
        WorldTourPayScene m_scenes;
        FIELDS(m_scenes)
    };

    const Item_t_scene_pay& SceneOf(u32 sceneId) const
    {
        const Row<Item_t_scene_pay> scene = Table<Config_t_scene_pay>().GetConfig(sceneId);
        // Scenes still in development are refused just like unknown ones.
        Require(scene && !scene->Developing());
        return *scene;
    }

    // Adds an empty record on first use, so callers can change what they get. Its place is in the
    // player's state.
    static WorldTourPerPayScene& AccessOf(Player& player, u32 sceneId)
    {
        auto& scenes = player.State<Passes>().m_scenes.m_mapPay;
        if (!scenes.Find(sceneId))
            scenes.Set(sceneId, {});
        return *scenes.Find(sceneId);
    }

    bool HasAccess(Player& player, u32 sceneId) const
    {
        const WorldTourPerPayScene& access = AccessOf(player, sceneId);
        // With ends at 500 and 900, access lasts through 899 and is over at 900.
        return std::max(access.m_nEnterTime, access.m_nInvitedTime) > Now();
    }

    /// Takes the ticket and adds its time to what is left of the access. It returns the new end.
    u32 Spend(Player& payer, const TableText::RewardItem& ticket, u32& end) const
    {
        payer.Take(ticket.ItemID, ticket.ItemCount);
        // Time that is left is kept. At 1000, a ticket lasting 500 moves an end of 1300 to 1800,
        // while an end of 400 has passed and becomes 1500. The end is a reference, so this also
        // stores it in the record.
        return end = static_cast<u32>(std::max<i64>(end, Now()) + Lasting(ticket.HoldTime));
    }
};
AREA(TravelArea)

} // namespace World
