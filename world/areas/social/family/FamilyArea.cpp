/*
 * Keeps family ties as two records, one with each relative, which the methods here must change
 * together. The partner has no record among the relatives but a kinship of its own, and
 * FindKinship decides which of the two applies. An invitation is valid while the inviter's
 * m_invited names the player; the reminders of the invited one decide only how often it is shown
 * again. Whatever raises a kinship must call Raise afterwards, because head frames depend on the
 * highest sum.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/protocol/social/FamilyMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "engine/base/Text.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/family/Kinship.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Doings.h"
#include "world/core/Line.h"

namespace World {

/// What a veteran calls the relatives whom she has from the start.
constexpr Line kRemarks[] = {{"Little sister", "妹妹"}, {"Coach", "教练"}, {"Uncle Orion", "奥里昂叔叔"}};

/// One of a player's relatives, as the player sees them.
struct Relative {
    // Slot, kinship and remark are separate for each side: moving or renaming a relative doesn't
    // change what the other one sees.
    u32 m_role = 0;
    u8 m_slot = 0;
    u32 m_kinship = 0;
    u32 m_since = 0;
    std::string m_remark;
    FIELDS(m_role, m_slot, m_kinship, m_since, m_remark)
};

/// A player's family. The partner belongs to it as long as the two are a couple.
struct Family {
    std::vector<Relative> m_relatives;
    u32 m_partnersKinship = 0;
    u32 m_highest = 0; // The greatest sum of kinship so far.
    std::vector<u32> m_invited; // Players who may still accept.
    OrderedMap<u32, u8> m_reminders; // How many more logins tell of each inviter. The server does not learn of a refusal.
    FIELDS(m_relatives, m_partnersKinship, m_highest, m_invited, m_reminders)

    Relative* Find(u32 role)
    {
        // The pointer leads into the vector, so it must not be used after a relative has been
        // added or removed.
        const auto found = std::ranges::find(m_relatives, role, &Relative::m_role);
        return found == m_relatives.end() ? nullptr : &*found;
    }
    u8 FreeSlot() const // 0 when there is none.
    {
        // Slots 1 to 7 are for relatives, so a family has room for seven of them. If 1, 2 and 4
        // are taken, the result is 3.
        for (u8 slot = 1; slot < kSlots; ++slot)
            if (std::ranges::count(m_relatives, slot, &Relative::m_slot) == 0)
                return slot;
        return 0;
    }

    static constexpr u8 kSlots = 8; // Slot 0 is the partner's.
};

/// Families: whoever accepts an invitation becomes a relative, and presents make the relation closer. Residents accept.
class FamilyArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_GetFamilyInfo, GameMsg_C2S_UpdateFamilyMemberRemark, GameMsg_C2S_UpdateFamilyMemberPosition,
            GameMsg_C2S_SendFamilyMemberKinshipGift, GameMsg_C2S_SendFamilyMemberExchangeGift, GameMsg_C2S_FamilyApplication,
            GameMsg_C2S_ProcessFamilyApplication, GameMsg_C2S_DeleteFamilyMember, GameMsg_C2S_GetFamilyMemberSuggestionList,
            GameMsg_C2S_GetFamilyHeadFrame>(this);
        Hear<GameMsg_S2C_RecvFamilyApplication>(this);
        // Blocking withdraws invitations in both directions. Otherwise one sent earlier could
        // still be accepted.
        State<Doings>().After<GameMsg_C2S_AddBlacklist>([this](Player& player, const GameMsg_C2S_AddBlacklist& request) {
            Player& blocked = RequirePlayer(request.m_nRoleID);
            std::erase(player.State<Family>().m_invited, blocked.Id());
            std::erase(blocked.State<Family>().m_invited, player.Id());
        });
    }

    void Prepare(Player& player, Preset preset) override
    {
        static constexpr struct {
            std::size_t m_resident;
            u32 m_kinship;
            std::string_view m_remark;
        } kRelatives[] = {
            {2, 320, kRemarks[0].m_english}, {3, 180, kRemarks[1].m_english}, {4, 90, ""}, {9, 45, kRemarks[2].m_english}};
        if (preset != Preset::Rich)
            return;
        // The relatives are named by their place among the residents; at() throws if one is
        // missing.
        const std::vector<Player*> residents = Residents();
        for (const auto& relative : kRelatives) {
            Relate(player, *residents.at(relative.m_resident));
            // Relate has just made the record with a kinship of 0, so Find has something to
            // return. The values go to the player's side alone, and the resident's record keeps
            // its 0.
            Relative& record = *player.State<Family>().Find(residents[relative.m_resident]->Id());
            record.m_kinship = relative.m_kinship;
            record.m_remark = relative.m_remark;
        }
        player.State<Family>().m_partnersKinship = 150;
        // Brings the highest sum to at least 785: 320 + 180 + 90 + 45 from the relatives and 150
        // from the partner.
        Raise(player);
        // Takes away frames beyond that sum, such as one that needs 800. A player who had them
        // already would be refused when earning them.
        for (const Item_t_family_head_frame& frame : Table<Config_t_family_head_frame>().Array)
            if (frame.f_Total_Kinship > player.State<Family>().m_highest)
                player.Take(frame.f_Head_Frame, player.Count(frame.f_Head_Frame));
    }

    /// At the logout the client forgets the invitations that wait.
    void OnEnter(Player& player) override
    {
        OrderedMap<u32, u8>& reminders = player.State<Family>().m_reminders;
        // Goes through a copy because Set changes the map during the loop. A new invitation starts
        // at 3, so it is told at three more logins; at 0 the entry stays but is skipped.
        for (const auto& [id, left] : OrderedMap(reminders))
            if (Player* inviter = left > 0 ? FindPlayer(id) : nullptr) {
                reminders.Set(id, left - 1);
                // Silent if the invitation has been accepted or withdrawn, so old reminders do no
                // harm.
                TellInvitation(*inviter, player);
            }
    }

    GameMsg_S2C_GetFamilyInfoRes On(Player&, const GameMsg_C2S_GetFamilyInfo& request)
    {
        Player& owner = RequirePlayer(request.m_nRoleID);
        Family& family = owner.State<Family>();
        GameMsg_S2C_GetFamilyInfoRes reply;
        reply.m_nRoleID = owner.Id();
        reply.m_nMaxKinship = family.m_highest;
        // The partner is entered first, without a slot, relation or remark being set.
        if (Player* partner = Get<Couples>().PartnerOf(owner)) {
            FamilyMember& member = reply.m_mapFamilyMember[partner->Id()];
            member.baseInfo = partner->Info();
            member.m_nKinship = family.m_partnersKinship;
            member.m_nFamilyDate = Get<Couples>().Of(owner)->m_info.m_nCoupleDate;
        }
        // A relative who has become the partner is already in the map and is not entered again, so
        // the partner's kinship is the one shown.
        for (const Relative& relative : family.m_relatives)
            if (Player* player = FindPlayer(relative.m_role); player && !reply.m_mapFamilyMember.Find(relative.m_role)) {
                FamilyMember& member = reply.m_mapFamilyMember[relative.m_role];
                member.baseInfo = player->Info();
                member.m_nPositon = relative.m_slot;
                member.m_nKinship = relative.m_kinship;
                member.m_nRelation = EFamily_Relation::EFamily_Relation_Member;
                member.m_nFamilyDate = relative.m_since;
                member.m_strRemarks = relative.m_remark;
                // Changes the reply, not the record.
                KeepForEverybody(member.m_strRemarks, kRemarks);
            }
        return reply;
    }

    GameMsg_S2C_UpdateFamilyMemberRemarkRes On(Player& player, const GameMsg_C2S_UpdateFamilyMemberRemark& request)
    {
        constexpr std::size_t kLongest = 12;
        // Counts UTF-16 units: a Chinese character is usually one and most emoji are two, so six
        // of those fill the remark.
        Require(Utf16Length(request.m_strRemark) <= kLongest);
        RelativeOf(player, request.m_nRoleID).m_remark = request.m_strRemark;
        return {};
    }

    GameMsg_S2C_UpdateFamilyMemberPositionRes On(Player& player, const GameMsg_C2S_UpdateFamilyMemberPosition& request)
    {
        Relative& moved = RelativeOf(player, request.m_nRoleID);
        // Position 0 is refused because it is the partner's.
        Require(request.m_nPosition > 0 && request.m_nPosition < Family::kSlots);
        // The two change places, which keeps the slots unique. Moving from 2 to 5 sends whoever
        // was in 5 to 2; moving to one's own slot changes nothing.
        for (Relative& other : player.State<Family>().m_relatives)
            if (other.m_slot == request.m_nPosition)
                other.m_slot = moved.m_slot;
        moved.m_slot = request.m_nPosition;
        return {};
    }

    GameMsg_S2C_SendFamilyMemberKinshipGiftRes On(Player& player, const GameMsg_C2S_SendFamilyMemberKinshipGift& request)
    {
        constexpr u32 kKinshipPresent = 8;
        const Row<Item_t_item> present = Table<Config_t_item>().GetConfig(request.m_nItemType);
        Require(present && present->f_AssignmentType == kKinshipPresent && request.m_nItemCount > 0);
        // Comes before the items are taken, so a gift to a stranger is refused at no cost. The
        // result is a reference into the family, and the sum below is written through it.
        u32& kinship = KinshipWith(player, request.m_nRoleID);
        player.Take(request.m_nItemType, request.m_nItemCount);
        // Three presents worth 5 each add 15.
        kinship += static_cast<u32>(present->f_Assignment) * request.m_nItemCount;
        Raise(player);
        Player& receiver = RequirePlayer(request.m_nRoleID);
        // The other side is set to the same value, not raised by the same amount, so two records
        // that differed are equal after a gift.
        if (u32* theirs = FindKinship(receiver, player.Id())) { // Both are equally close to each other.
            *theirs = kinship;
            Raise(receiver);
        }
        GameMsg_S2C_SendFamilyMemberKinshipGiftRes reply;
        reply.m_nRoleId = request.m_nRoleID;
        reply.m_nKinship = kinship;
        return reply;
    }

    GameMsg_S2C_SendFamilyMemberExchangeGiftRes On(Player& player, const GameMsg_C2S_SendFamilyMemberExchangeGift& request)
    {
        KinshipWith(player, request.m_nRoleID); // It refuses a stranger.
        Player& relative = RequirePlayer(request.m_nRoleID);
        const Row<Item_t_family_exchange> goods =
            Table<Config_t_family_exchange>().FirstRow(&Item_t_family_exchange::f_ExchangeID, request.m_nExchangeID);
        // The goods must suit the sex of the one who receives them, not of the giver.
        Require(goods && goods->f_Gender == relative.Sex());
        // The price is taken first, so that a refusal there leaves the relative without a present.
        player.Take({goods->MaterialItem()});
        GivePresent(player, relative, {goods->ExchangeItem()});
        return {};
    }

    GameMsg_S2C_FamilyApplicationRes On(Player& player, const GameMsg_C2S_FamilyApplication& request)
    {
        Player& invited = RequirePlayer(request.m_nRoleID);
        Family& family = player.State<Family>();
        // Players are compared by address, which keeps anybody from inviting themselves.
        Require(&invited != &player && !invited.State<FriendBook>().Blocks(player.Id()));
        Require(!family.Find(invited.Id()) && Get<Couples>().PartnerOf(player) != &invited, kIsFamily);
        // Only the inviter's own room is tested here. The invited one may make room before
        // answering, so both are tested then.
        Require(family.FreeSlot() != 0);
        // Removed and added again, so that a repeated invitation stands in the list once. Asking
        // again also sets the reminders back to 3.
        std::erase(family.m_invited, invited.Id());
        family.m_invited.push_back(invited.Id());
        invited.State<Family>().m_reminders.Set(player.Id(), kReminders);
        // Must come after the entry in m_invited, since TellInvitation sends nothing without it.
        TellInvitation(player, invited);
        return {};
    }

    GameMsg_S2C_ProcessFamilyApplicationRes On(Player& player, const GameMsg_C2S_ProcessFamilyApplication& request)
    {
        Player& inviter = RequirePlayer(request.m_nRoleID);
        // Erasing both proves that the invitation exists and uses it up, so it can't be accepted
        // twice.
        Require(std::erase(inviter.State<Family>().m_invited, player.Id()) > 0);
        // If two have invited each other, the first answer makes the tie and the second finds it
        // here. It then succeeds without doing anything.
        if (inviter.State<Family>().Find(player.Id())) // Each has said yes to the other.
            return {};
        // Relate skips a full family silently, so without this test the tie could exist on one
        // side only.
        Require(player.State<Family>().FreeSlot() != 0 && inviter.State<Family>().FreeSlot() != 0);
        Relate(player, inviter);
        return {};
    }

    void On(Player& resident, const GameMsg_S2C_RecvFamilyApplication& invitation)
    {
        // Built now and captured by value, because the message is only a reference and the answer
        // goes out two seconds later.
        const GameMsg_C2S_ProcessFamilyApplication answer(invitation.m_playerInfo.m_nRoleID);
        Later(2, [&resident, answer] { resident.Ask(answer); });
    }

    GameMsg_S2C_DeleteFamilyMemberRes On(Player& player, const GameMsg_C2S_DeleteFamilyMember& request)
    {
        // Removing nobody counts as success, since both may end the tie at nearly the same time.
        // The mail below is then not sent a second time.
        if (std::erase_if(player.State<Family>().m_relatives,
                [&](const Relative& relative) { return relative.m_role == request.m_nDeleteRoleID; }) == 0)
            return {}; // The other one was faster.
        Player& other = RequirePlayer(request.m_nDeleteRoleID);
        std::erase_if(
            other.State<Family>().m_relatives, [&](const Relative& relative) { return relative.m_role == player.Id(); });
        SendMail(other, MailAbout::EndOfFamilyTie, {player.Name()});
        return {};
    }

    GameMsg_S2C_GetFamilyMemberSuggestionListRes On(Player& player, const GameMsg_C2S_GetFamilyMemberSuggestionList&)
    {
        constexpr std::size_t kMost = 12;
        GameMsg_S2C_GetFamilyMemberSuggestionListRes reply;
        // Takes players in the order of the list until there are twelve. Relatives and the partner
        // are left out, as an invitation to them would be refused.
        for (Player* other : Players())
            if (other != &player && other->IsOnline() && !player.State<Family>().Find(other->Id()) &&
                Get<Couples>().PartnerOf(player) != other && reply.m_listMemberInfo.size() < kMost)
                reply.m_listMemberInfo.push_back(other->Info());
        return reply;
    }

    GameMsg_S2C_GetFamilyHeadFrameRes On(Player& player, const GameMsg_C2S_GetFamilyHeadFrame& request)
    {
        const Row<Item_t_family_head_frame> frame =
            Table<Config_t_family_head_frame>().FirstRow(&Item_t_family_head_frame::f_Head_Frame, request.m_nItemType);
        // Judged by the highest sum and not the present one, so a frame once within reach stays so
        // after a tie has ended.
        Require(frame && player.State<Family>().m_highest >= frame->f_Total_Kinship);
        Require(player.Count(frame->f_Head_Frame) == 0, kAlreadyDone);
        player.Give(frame->f_Head_Frame);
        return {};
    }

private:
    static constexpr u8 kReminders = 3;

    static void TellInvitation(Player& inviter, Player& invited)
    {
        Family& family = inviter.State<Family>();
        // Used for the first message and for the reminders alike. The second test covers two who
        // became relatives through the other one's invitation while this one was still open.
        const bool stands = std::ranges::count(family.m_invited, invited.Id()) > 0 && !family.Find(invited.Id());
        if (!stands)
            return;
        GameMsg_S2C_RecvFamilyApplication invitation;
        invitation.m_playerInfo = inviter.Info();
        invited.Send(invitation);
    }

    static Relative& RelativeOf(Player& player, u32 role)
    {
        Relative* relative = player.State<Family>().Find(role);
        Require(relative != nullptr, kNotFamily);
        return *relative;
    }

    u32* FindKinship(Player& player, u32 role)
    {
        Family& family = player.State<Family>();
        // The partner comes first: if the same person is also among the relatives, gifts count for
        // the partner's kinship.
        if (const Player* partner = Get<Couples>().PartnerOf(player); partner && partner->Id() == role)
            return &family.m_partnersKinship;
        Relative* relative = family.Find(role);
        return relative ? &relative->m_kinship : nullptr;
    }

    u32& KinshipWith(Player& player, u32 role)
    {
        u32* kinship = FindKinship(player, role);
        Require(kinship != nullptr, kNotFamily);
        return *kinship;
    }

    void Relate(Player& one, Player& other)
    {
        // Each side is handled by itself, and one that is full or already has the record stays
        // unchanged. Calling this twice therefore makes no duplicate.
        for (const auto& [owner, relative] : {std::pair(&one, &other), std::pair(&other, &one)})
            if (Family& family = owner->State<Family>(); family.FreeSlot() != 0 && !family.Find(relative->Id()))
                family.m_relatives.push_back({relative->Id(), family.FreeSlot(), 0, static_cast<u32>(Now()), ""});
    }

    // Adds up the present kinships but never lowers the record, so ending a tie costs nothing
    // already reached.
    static void Raise(Player& player)
    {
        Family& family = player.State<Family>();
        u32 sum = family.m_partnersKinship;
        for (const Relative& relative : family.m_relatives)
            sum += relative.m_kinship;
        family.m_highest = std::max(family.m_highest, sum);
    }
};
AREA(FamilyArea)

bool IsRelative(Player& player, u32 roleId) { return player.State<Family>().Find(roleId) != nullptr; }
// The highest sum is left alone, so frames stay within reach, while the next partner starts from
// 0.
void EndKinshipWithPartner(Player& player) { player.State<Family>().m_partnersKinship = 0; }

} // namespace World
