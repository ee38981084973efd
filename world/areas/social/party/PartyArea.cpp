/*
 * Answers requests about yacht parties from a fixed table of plans, without keeping a party
 * anywhere. Listing and searching build a party's details on the spot from its row number and
 * today's date, so an id stays with its row while the evening it names moves on with the calendar.
 * Joining and quick entry have no way aboard here and reply with a result code.
 */
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomRecords.h"
#include "world/Area.h"
#include "world/DemoWorld.h"

namespace World {

/// The yacht parties that residents have announced for the next evenings.
/// TODO(social): A person can give a party, and a party begins and takes guests.
class PartyArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Party_List, GameMsg_C2S_Party_Search, GameMsg_C2S_Party_Join, GameMsg_C2S_Party_QuickEnter>(this);
        Answer<GameMsg_C2S_Party_Info>(GameMsg_S2C_Party_InfoRes());
        Answer<GameMsg_C2S_Party_InviteList>(GameMsg_S2C_Party_InviteListRes());
    }

    GameMsg_S2C_Party_ListRes On(Player&, const GameMsg_C2S_Party_List& request)
    {
        constexpr u32 kPageSize = 5;
        GameMsg_S2C_Party_ListRes reply;
        reply.m_nTotalCount = kCount;
        // Pages count from 0, and a page past the end becomes the last one. With six plans and
        // five to a page the last is (6 - 1) / 5 = 1, so a request for page 9 gets page 1 with the
        // sixth party alone.
        reply.m_nCurPage = std::min<u32>(request.m_nPage, (kCount - 1) / kPageSize);
        for (u32 index = reply.m_nCurPage * kPageSize; index < kCount && reply.m_listInfo.size() < kPageSize; ++index)
            reply.m_listInfo.push_back(Party(index));
        return reply;
    }

    GameMsg_S2C_Party_SearchRes On(Player&, const GameMsg_C2S_Party_Search& request)
    {
        // This must come before the subtraction below, which would otherwise give an index outside
        // the table.
        Require(Exists(request.m_nPartyID), kNoSuchParty);
        GameMsg_S2C_Party_SearchRes reply;
        reply.m_party = Party(request.m_nPartyID - kFirstId);
        return reply;
    }

    GameMsg_S2C_Party_JoinRes On(Player&, const GameMsg_C2S_Party_Join& request)
    {
        GameMsg_S2C_Party_JoinRes reply;
        reply.m_nMsgCode = Exists(request.m_nPartyID) ? kNotBegun : kNoSuchParty;
        return reply;
    }

    GameMsg_S2C_Party_QuickEnterRes On(Player&, const GameMsg_C2S_Party_QuickEnter&)
    {
        GameMsg_S2C_Party_QuickEnterRes reply;
        reply.m_nMsgCode = kNoneUnderWay;
        return reply;
    }

private:
    enum Code : u32 { kNoSuchParty = 22001, kNotBegun, kNoneUnderWay };

    // A row's position decides its party's id and evening, so moving a row changes both. Rows that
    // leave out the access get the enum's zero value.
    static constexpr struct {
        ERoomType m_type;
        std::size_t m_host; // A wedding day's second host is the next resident.
        std::string_view m_declaration;
        EPartyAccessType m_access;
    } kPlans[] = {{ERoomType::Birthday, 0, "Cake at sunset. Everybody is welcome!"},
                  {ERoomType::WeddingDay, 2, "One year of dancing together"},
                  {ERoomType::Birthday, 5, "A quiet evening with old friends", EPartyAccessType::EPartyAccessType_Friend},
                  {ERoomType::Birthday, 4, "Bring your best dancing shoes"},
                  {ERoomType::WeddingDay, 6, "Fireworks over the harbour"},
                  {ERoomType::Birthday, 1, "Last one in the pool sings"}};
    static constexpr u32 kFirstId = 201, kCount = std::size(kPlans);

    static bool Exists(u32 id) { return id >= kFirstId && id < kFirstId + kCount; }

    PartyBriefInfo Party(u32 index)
    {
        constexpr i64 kHour = 3600, kDay = 24 * kHour;
        const auto& plan = kPlans[index];
        PartyBriefInfo party;
        party.m_nPartyID = kFirstId + index;
        party.m_nType = static_cast<u8>(plan.m_type);
        party.m_nAccess = plan.m_access;
        party.m_strDeclaration = plan.m_declaration;
        // Two parties fall on each evening, the first at 18 and the second at 20 local time. Index
        // 3 gives Today() + 1 + 1 and 18 + 2, which is 20 o'clock on the day after tomorrow.
        // Subtracting the time zone turns the local hour into the clock's own.
        party.m_nStartTime = (Today() + 1 + index / 2) * kDay + (18 + 2 * (index % 2) - DemoWorld::kTimeZone) * kHour;
        party.m_nEndTime = party.m_nStartTime + 2 * kHour;
        party.m_listOwner.push_back(Residents().at(plan.m_host)->Info());
        if (plan.m_type == ERoomType::WeddingDay)
            party.m_listOwner.push_back(Residents().at(plan.m_host + 1)->Info());
        return party;
    }
};
AREA(PartyArea)

} // namespace World
