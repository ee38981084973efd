/*
 * Passes on what one player does in a room and keeps what later requests and newcomers need, such
 * as positions, occupied chairs and where the last walk began. Outside a room, action cards are
 * refused with a code, while the other requests are dropped silently. A card for two takes two
 * requests: ExecuteAction stores an Invitation on the asker and notifies the partner, then the
 * partner's answer uses it up and, if all checks hold, plays the card.
 */
#include "client/config/player/ProfileTables.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "world/areas/progress/honours/HonourArea.h"
#include "world/areas/progress/quests/QuestArea.h"
#include "world/areas/room/model/Rooms.h"

namespace World {

/// Relays what players do in a room: walking, riding, sitting and action cards.
class RoomActionsArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_PlayerMoveTo, GameMsg_C2S_ChangeRoomMoveType, GameMsg_C2S_ObjectInterection, GameMsg_C2S_ExecuteAction,
            GameMsg_C2S_ActionInviteeResponse, GameMsg_C2S_EndAction>(this);
        Get<Rooms>().m_onJoined.push_back([](GameRoom& room, Player& newcomer) { ShowHeadings(room, newcomer); });
    }

    void On(Player& player, const GameMsg_C2S_PlayerMoveTo& request)
    {
        GameRoom* room = Get<Rooms>().Of(player);
        if (!room)
            return;
        constexpr float kStep = 0.1f; // Whoever stops reports nearly the same place again.
        const Vec3 place{request.m_fPosX, request.m_fPosY, request.m_fPosZ};
        // Stores the new place and takes out the old one in a single step, as both are needed
        // below.
        const Vec3 before = std::exchange(room->Find(player.Id())->m_position, place);
        // A walk from x = 0 to 5 stores 0 as its start. A further report at 5.02 moves the
        // position but keeps that start, so the direction of the walk is not lost.
        if (glm::distance(before, place) > kStep)
            room->State<Walks>().m_from[player.Id()] = before;
        room->Send(MoveOf(player.Id(), place), &player);
    }

    void On(Player& player, const GameMsg_C2S_ChangeRoomMoveType& request)
    {
        GameRoom* room = Get<Rooms>().Of(player);
        if (!room)
            return;
        GameMsg_S2C_ChangeRoomMoveType change;
        change.m_nRoleID = player.Id();
        change.m_nMoveType = room->Find(player.Id())->m_moveType = request.m_nMoveType;
        room->Send(change, &player);
    }

    void On(Player& player, const GameMsg_C2S_ObjectInterection& request)
    {
        constexpr u8 kSitDown = 1;
        GameRoom* room = Get<Rooms>().Of(player);
        if (!room)
            return;
        // A chair that somebody else holds ends the request without an answer, whatever its type;
        // one's own passes.
        if (const auto chair = room->m_chairs.find(request.index); chair != room->m_chairs.end() && chair->second != player.Id())
            return;
        // Gives up the old chair first, so a player holds one at most: whoever sits on 3 and asks
        // for 5 keeps only 5. Types other than kSitDown just free the chair.
        std::erase_if(room->m_chairs, [&](const auto& chair) { return chair.second == player.Id(); });
        if (request.m_nType == kSitDown)
            room->m_chairs[request.index] = player.Id();
        GameMsg_S2C_NotifyObjectInterection use;
        use.roleId = player.Id();
        use.m_nType = request.m_nType;
        use.index = request.index;
        room->Send(use);
    }

    GameMsg_S2C_ExecuteActionRes On(Player& player, const GameMsg_C2S_ExecuteAction& request)
    {
        using enum EExecuteActionRes;
        GameRoom& room = Get<Rooms>().Require(player, EExecuteActionRes_NotInRoom);
        const Row<Item_t_animation_card> card = Table<Config_t_animation_card>().GetConfig(request.m_nAniCardID);
        Require(card != nullptr, EExecuteActionRes_WrongAction);
        Require(!room.m_isDancing, EExecuteActionRes_InDancing);
        Require(CanAfford(player, *card), EExecuteActionRes_NotEnoughItem);
        // Has to come before the search for a partner, because the baby is not looked up among the
        // members. The target named in the request is ignored.
        if (IsForBaby(*card)) { // The second player of such a card is the baby that the first one carries.
            Require(Get<Rooms>().InfoOf(*room.Find(player.Id())).m_babyInfo.IsCarried(), EExecuteActionRes_BabyNotCarry);
            Get<Rooms>().PlayCard(room, player, *card, 0);
            return {};
        }
        if (card->f_player_count < 2) {
            Get<Rooms>().PlayCard(room, player, *card, 0);
            return {};
        }
        const RoomMember* partner = room.Find(request.m_nTargetRoleID);
        Require(partner && partner->m_player != &player, EExecuteActionRes_TargetNotExist);
        // Somebody busy with an action of their own can still be asked, as only actions with a
        // partner count.
        Require(!IsInPair(room, request.m_nTargetRoleID), EExecuteActionRes_TargetInAction);
        // Replaces an earlier offer, so each player has one open at a time. Whether the asker can
        // afford the card is checked again on acceptance, since things may change while the offer
        // stands.
        player.State<Invitation>() = {card->f_id, request.m_nTargetRoleID, Time() + kInvitationSeconds};
        GameMsg_S2C_NotifyActionInvitee invitation;
        invitation.m_nAniCardID = card->f_id;
        invitation.m_nInviter = player.Id();
        partner->m_player->Send(invitation);
        return {};
    }

    GameMsg_S2C_ActionInviteeResponseRes On(Player& player, const GameMsg_C2S_ActionInviteeResponse& request)
    {
        using enum EActionInviteeResponseRes;
        GameRoom& room = Get<Rooms>().Require(player, EActionInviteeResponseRes_NotInRoom);
        const RoomMember* asker = room.Find(request.m_nInviter);
        Require(asker != nullptr, EActionInviteeResponseRes_InviterNotExist);
        Invitation& open = asker->m_player->State<Invitation>();
        Require(open.m_card == request.m_nActionID && open.m_partner == player.Id(), EActionInviteeResponseRes_WrongAction);
        // Taken out before the answer is looked at, so a no, a late yes or a failed check below
        // uses up the offer too. Repeating the same answer then ends in WrongAction.
        const Invitation invitation = std::exchange(open, {});
        const ExecuteActionInfo* action = room.ActionOf(player.Id());
        // Compares addresses, not contents: both lookups lead to one action if the two already
        // share it, and the card is not played a second time.
        const bool areTogether = action && action == room.ActionOf(request.m_nInviter); // Each has said yes to the other.
        if (!request.m_bAccept || areTogether)
            return {};
        const Row<Item_t_animation_card> card = Table<Config_t_animation_card>().GetConfig(invitation.m_card);
        Require(Time() <= invitation.m_until, EActionInviteeResponseRes_Timeout);
        Require(!room.m_isDancing, EActionInviteeResponseRes_InDancing);
        Require(!IsInPair(room, request.m_nInviter), EActionInviteeResponseRes_InviterInAction);
        // Only the asker has to own what the card costs.
        Require(CanAfford(*asker->m_player, *card), EActionInviteeResponseRes_NotEnoughItem);
        Get<Rooms>().PlayCard(room, *asker->m_player, *card, player.Id());
        for (Player* one : {asker->m_player, &player}) {
            if (one->IsResident())
                continue;
            Get<QuestArea>().Advance(*one, EQuest_Complete_Type::EQuest_Complete_InteractiveAction);
            Get<HonourArea>().Count(*one, EAchievementType::EAchievementType_InteractiveAction);
        }
        return {};
    }

    void On(Player& player, const GameMsg_C2S_EndAction&)
    {
        if (GameRoom* room = Get<Rooms>().Of(player))
            Get<Rooms>().EndActionOf(*room, player.Id());
    }

private:
    static constexpr double kInvitationSeconds = 30;

    /// The card for two that a player has last offered.
    struct Invitation {
        u32 m_card = 0;
        u32 m_partner = 0;
        // On the clock of Time(): an offer made at 100 can be accepted up to and including 130.
        double m_until = 0;
    };

    /// Where the last walk of each member began.
    struct Walks {
        std::map<u32, Vec3> m_from;
    };

    static GameMsg_S2C_PlayerMoveTo MoveOf(u32 roleId, const Vec3& place)
    {
        GameMsg_S2C_PlayerMoveTo move;
        move.m_nRoleID = roleId;
        move.m_fPosX = place.x;
        move.m_fPosY = place.y;
        move.m_fPosZ = place.z;
        return move;
    }

    /// Repeats everybody's last walk for a newcomer, who learns from it which way they face.
    static void ShowHeadings(GameRoom& room, Player& newcomer)
    {
        std::map<u32, Vec3>& walks = room.State<Walks>().m_from;
        // An entry of the newcomer's own can only stem from an earlier stay, and its start no
        // longer fits.
        walks.erase(newcomer.Id());
        for (const auto& [roleId, from] : walks) {
            // Leaving does not remove an entry here, so those who are gone are skipped.
            if (const RoomMember* member = room.Find(roleId)) {
                // The start must go out before the present place; the other way round, the member
                // would face backwards and end up where the walk began.
                newcomer.Send(MoveOf(roleId, from));
                newcomer.Send(MoveOf(roleId, member->m_position));
            }
        }
    }

    static bool CanAfford(Player& player, const Item_t_animation_card& card)
    {
        // Residents and cards without an item pass at once. A card with an item but a cost of 0
        // still requires owning one.
        return player.IsResident() || card.f_item == 0 || player.Count(card.f_item) >= std::max<u16>(card.f_cost, 1);
    }

    // False for somebody without an action, and for one who plays a card alone, where the target
    // is 0.
    static bool IsInPair(const GameRoom& room, u32 roleId)
    {
        const ExecuteActionInfo* action = room.ActionOf(roleId);
        return action && action->m_nTargetRoleID != 0;
    }
};
AREA(RoomActionsArea)

} // namespace World
