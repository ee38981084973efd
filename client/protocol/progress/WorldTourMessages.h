/*
 * Defines the messages of the world tour: exchange offers, fireworks, souls, jigsaws, scenes that
 * cost a ticket, and parachuting. A request names what the player wants, and its answer has the id
 * that follows; it usually brings a message code and often the values that have changed. Some
 * answers bring a whole state, such as the jigsaws or the paid scenes, and others later renew
 * single entries of it. Several answers do not repeat what was asked, so their handlers depend on
 * the sender remembering it.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// The ids count on from 7424: GetExchangeList is 7425 and its answer 7426. NotifyInviteUser, 7455,
// belongs to no request of its own, so requests have odd ids before it and even ones after it. Put
// new entries at the end, or the later ids shift.
ENUM(WorldTourMsgType, u16, MSG_TYPE_WORLDTOUR_BEGIN = 7424, MSG_C2S_WorldTour_GetExchangeList,
    MSG_S2C_WorldTour_GetExchangeListRes, MSG_C2S_WorldTour_ExchangeRefresh, MSG_S2C_WorldTour_ExchangeRefreshRes,
    MSG_C2S_WorldTour_Exchange, MSG_S2C_WorldTour_ExchangeRes, MSG_C2S_WorldTour_LightFirework,
    MSG_S2C_WorldTour_LightFireworkRes, MSG_C2S_WorldTour_UpdateSoul, MSG_S2C_WorldTour_UpdateSoulRes, MSG_C2S_WorldTour_Jigsaw,
    MSG_S2C_WorldTour_JigsawRes, MSG_C2S_WorldTour_JigsawOpen, MSG_S2C_WorldTour_JigsawOpenRes, MSG_C2S_WorldTour_JigsawLock,
    MSG_S2C_WorldTour_JigsawLockRes, MSG_C2S_WorldTour_GetJigsawDaily, MSG_S2C_WorldTour_GetJigsawDailyRes,
    MSG_C2S_WorldTour_JigsawInteraction, MSG_S2C_WorldTour_JigsawInteractionRes, MSG_C2S_WorldTour_JigsawExchange,
    MSG_S2C_WorldTour_JigsawExchangeRes, MSG_C2S_WorldTour_JigsawSend, MSG_S2C_WorldTour_JigsawSendRes,
    MSG_C2S_WorldTour_GetScenePay, MSG_S2C_WorldTour_GetScenePayRes, MSG_C2S_WorldTour_UseTicket, MSG_S2C_WorldTour_UseTicketRes,
    MSG_C2S_WorldTour_InviteUser, MSG_S2C_WorldTour_InviteUserRes, MSG_S2C_WorldTour_NotifyInviteUser,
    MSG_C2S_WorldTour_CheckPayScene, MSG_S2C_WorldTour_CheckPaySceneRes, MSG_C2S_WorldTour_Parachuting,
    MSG_S2C_WorldTour_ParachutingRes, MSG_C2S_WorldTour_ParachutingFinish, MSG_S2C_WorldTour_ParachutingFinishRes)

ENUM(EWorldTourExchangeType, u8, EWorldTourExchangeType_None, EWorldTourExchangeType_Sakura, EWorldTourExchangeType_Rainbow,
    EWorldTourExchangeType_Max)

/// A scene that costs a ticket.
struct WorldTourPerPayScene {
    u32 m_nEnterTime{}; // he may enter until then with a ticket
    u32 m_nInvitedTime{}; // and until then as a guest
    std::vector<u32> m_setInviteRole; // whom he has invited
    FIELDS(m_nEnterTime, m_nInvitedTime, m_setInviteRole)
};

struct WorldTourPayScene {
    OrderedMap<u32, WorldTourPerPayScene> m_mapPay; // by scene
    // Defined in the .cpp, like the Fields of the two answers below that hold an OrderedMap.
    void Fields(Archive&);
};

struct GameMsg_C2S_WorldTour_GetExchangeList : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_GetExchangeList> {
    EWorldTourExchangeType m_nExchangeType;
    // Without an argument the type is EWorldTourExchangeType_None, the zero value, which names
    // neither Sakura nor Rainbow.
    explicit GameMsg_C2S_WorldTour_GetExchangeList(EWorldTourExchangeType type = {}) : m_nExchangeType(type) {}
    FIELDS(m_nExchangeType)
};
// The exchange type is not repeated here, so the handler must know which one was asked for.
struct GameMsg_S2C_WorldTour_GetExchangeListRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_GetExchangeListRes> {
    u32 m_nMsgCode{};
    u8 m_nRefreshCount{};
    OrderedMap<u32, u8> m_mapExchangeItem; // offer to 1 once it was taken
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_WorldTour_ExchangeRefresh : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_ExchangeRefresh> {
    EWorldTourExchangeType m_nExchangeType;
    explicit GameMsg_C2S_WorldTour_ExchangeRefresh(EWorldTourExchangeType type = {}) : m_nExchangeType(type) {}
    FIELDS(m_nExchangeType)
};
struct GameMsg_S2C_WorldTour_ExchangeRefreshRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_ExchangeRefreshRes> {
    u32 m_nMsgCode{};
    u8 m_nRefreshCount{};
    // Bare ids, without the mark for taken offers that the map in GetExchangeListRes has. The type
    // is not repeated here either.
    std::vector<u32> m_setExchangeItem;
    FIELDS(m_nMsgCode, m_nRefreshCount, m_setExchangeItem)
};

struct GameMsg_C2S_WorldTour_Exchange : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_Exchange> {
    EWorldTourExchangeType m_nExchangeType;
    u32 m_nExchangeID;
    explicit GameMsg_C2S_WorldTour_Exchange(EWorldTourExchangeType type = {}, u32 exchangeId = 0)
        : m_nExchangeType(type), m_nExchangeID(exchangeId)
    {}
    FIELDS(m_nExchangeType, m_nExchangeID)
};
// Adds no field to ResultMsg, so neither type nor id comes back. The sender has to keep both to
// know which offer the result is about.
struct GameMsg_S2C_WorldTour_ExchangeRes : ResultMsg<WorldTourMsgType::MSG_S2C_WorldTour_ExchangeRes> {};

struct GameMsg_C2S_WorldTour_LightFirework : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_LightFirework> {
    u16 m_nPoint;
    explicit GameMsg_C2S_WorldTour_LightFirework(u16 point = 0) : m_nPoint(point) {}
    FIELDS(m_nPoint)
};
struct GameMsg_S2C_WorldTour_LightFireworkRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_LightFireworkRes> {
    u32 m_nMsgCode{};
    // The point from the request comes back, so the list of roles can be put to the right
    // firework.
    u16 m_nPoint{};
    std::vector<u32> m_setOpenRole; // who has lit it
    FIELDS(m_nMsgCode, m_nPoint, m_setOpenRole)
};

/// What was gained since the last report.
struct GameMsg_C2S_WorldTour_UpdateSoul : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_UpdateSoul> {
    // An increase, not a total: after gains of 30 and then 20 the second report carries 20, not
    // 50. Being unsigned, it cannot report a loss.
    u32 m_nAddSoul;
    explicit GameMsg_C2S_WorldTour_UpdateSoul(u32 addSoul = 0) : m_nAddSoul(addSoul) {}
    FIELDS(m_nAddSoul)
};
struct GameMsg_S2C_WorldTour_UpdateSoulRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_UpdateSoulRes> {
    // The request carries an increase, but these three are current amounts: store them in place of
    // the old ones instead of adding them. There is no message code to check first.
    u32 m_nCurSoul{};
    u16 m_nCurSakura{};
    u16 m_nCurRainBow{};
    FIELDS(m_nCurSoul, m_nCurSakura, m_nCurRainBow)
};

struct GameMsg_C2S_WorldTour_Jigsaw : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_Jigsaw> {
    NO_FIELDS
};
// The jigsaws as a whole. JigsawOpenRes later renews one entry of the map, and JigsawLockRes the
// lock.
struct GameMsg_S2C_WorldTour_JigsawRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_JigsawRes> {
    u8 m_lockID{};
    OrderedMap<u8, u32> m_mapJigsaw; // jigsaw to its opened pieces, as in the next answer
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_WorldTour_JigsawOpen : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_JigsawOpen> {
    u8 m_nJigsaw;
    u8 m_nPiece;
    // Jigsaw and piece are both u8, so a swapped pair still compiles. The order is jigsaw first,
    // as in the fields.
    explicit GameMsg_C2S_WorldTour_JigsawOpen(u8 jigsaw = 0, u8 piece = 0) : m_nJigsaw(jigsaw), m_nPiece(piece) {}
    FIELDS(m_nJigsaw, m_nPiece)
};
struct GameMsg_S2C_WorldTour_JigsawOpenRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_JigsawOpenRes> {
    u32 m_nMsgCode{};
    // Has the type and meaning of a value in m_mapJigsaw, so it can replace the entry under
    // m_nJigsaw whole.
    u32 m_nRecord{}; // opened pieces
    u8 m_nJigsaw{};
    std::vector<RewardItemElem> m_listRewards;
    FIELDS(m_nMsgCode, m_nRecord, m_nJigsaw, m_listRewards)
};

struct GameMsg_C2S_WorldTour_JigsawLock : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_JigsawLock> {
    u8 m_nLockID;
    explicit GameMsg_C2S_WorldTour_JigsawLock(u8 lockId = 0) : m_nLockID(lockId) {}
    FIELDS(m_nLockID)
};
struct GameMsg_S2C_WorldTour_JigsawLockRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_JigsawLockRes> {
    u32 m_nMsgCode{};
    // Corresponds to m_lockID in JigsawRes.
    u8 m_nLockID{};
    FIELDS(m_nMsgCode, m_nLockID)
};

struct GameMsg_C2S_WorldTour_GetJigsawDaily : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_GetJigsawDaily> {
    NO_FIELDS
};
// Has no message code: both members can be taken over as they come.
struct GameMsg_S2C_WorldTour_GetJigsawDailyRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_GetJigsawDailyRes> {
    u8 m_nInteraction{}; // plays with the deer today
    std::vector<u32> m_setFriends; // who got a fragment today
    FIELDS(m_nInteraction, m_setFriends)
};

/// The daily play with the deer.
struct GameMsg_C2S_WorldTour_JigsawInteraction : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_JigsawInteraction> {
    NO_FIELDS
};
struct GameMsg_S2C_WorldTour_JigsawInteractionRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_JigsawInteractionRes> {
    u32 m_nMsgCode{};
    // The same count as in GetJigsawDailyRes, so it replaces that value and is not added to it.
    u8 m_nInteraction{};
    std::vector<RewardItemElem> m_listRewards;
    FIELDS(m_nMsgCode, m_nInteraction, m_listRewards)
};

struct GameMsg_C2S_WorldTour_JigsawExchange : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_JigsawExchange> {
    u8 m_nNum;
    // A vector in spite of its name: it does not drop repeats, so an id put in twice stays in
    // twice.
    std::vector<u32> m_setItemID;
    // The list is taken by value and then moved into the member. A caller that hands over a
    // temporary, or moves its own vector in, saves a copy.
    explicit GameMsg_C2S_WorldTour_JigsawExchange(u8 num = 0, std::vector<u32> itemIds = {})
        : m_nNum(num), m_setItemID(std::move(itemIds))
    {}
    FIELDS(m_nNum, m_setItemID)
};
struct GameMsg_S2C_WorldTour_JigsawExchangeRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_JigsawExchangeRes> {
    u32 m_nMsgCode{};
    u8 m_nNum{};
    std::vector<u32> m_setItemID;
    // One element, where JigsawOpenRes and JigsawInteractionRes have a list.
    RewardItemElem m_reward;
    FIELDS(m_nMsgCode, m_nNum, m_setItemID, m_reward)
};

struct GameMsg_C2S_WorldTour_JigsawSend : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_JigsawSend> {
    u32 m_nItemID;
    u32 m_nFriendID;
    // Item and friend are both u32, so the compiler will not notice if they are swapped.
    explicit GameMsg_C2S_WorldTour_JigsawSend(u32 itemId = 0, u32 friendId = 0) : m_nItemID(itemId), m_nFriendID(friendId) {}
    FIELDS(m_nItemID, m_nFriendID)
};
// Both ids come back, so the handler can tell which item and which friend the code is about, even
// with several sends under way.
struct GameMsg_S2C_WorldTour_JigsawSendRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_JigsawSendRes> {
    u32 m_nMsgCode{};
    u32 m_nItemID{};
    u32 m_nFriendID{};
    FIELDS(m_nMsgCode, m_nItemID, m_nFriendID)
};

struct GameMsg_C2S_WorldTour_GetScenePay : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_GetScenePay> {
    NO_FIELDS
};
struct GameMsg_S2C_WorldTour_GetScenePayRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_GetScenePayRes> {
    u32 m_nMsgCode{};
    // The complete record of paid scenes. UseTicketRes and InviteUserRes afterwards bring what is
    // needed to renew a single scene in it.
    WorldTourPayScene m_payScene;
    FIELDS(m_nMsgCode, m_payScene)
};

struct GameMsg_C2S_WorldTour_UseTicket : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_UseTicket> {
    u32 m_nSceneID;
    u32 m_nItemType;
    // The scene comes first and the item type second; both are u32, so a swap goes unnoticed.
    explicit GameMsg_C2S_WorldTour_UseTicket(u32 sceneId = 0, u32 itemType = 0) : m_nSceneID(sceneId), m_nItemType(itemType) {}
    FIELDS(m_nSceneID, m_nItemType)
};
struct GameMsg_S2C_WorldTour_UseTicketRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_UseTicketRes> {
    u32 m_nMsgCode{};
    u32 m_nSceneID{};
    // Matches m_nEnterTime in WorldTourPerPayScene: the moment until which the player may enter,
    // not a length of time.
    u32 m_nEnterTime{};
    FIELDS(m_nMsgCode, m_nSceneID, m_nEnterTime)
};

struct GameMsg_C2S_WorldTour_InviteUser : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_InviteUser> {
    u32 m_nSceneID;
    u32 m_nOtherID;
    explicit GameMsg_C2S_WorldTour_InviteUser(u32 sceneId = 0, u32 otherId = 0) : m_nSceneID(sceneId), m_nOtherID(otherId) {}
    FIELDS(m_nSceneID, m_nOtherID)
};
struct GameMsg_S2C_WorldTour_InviteUserRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_InviteUserRes> {
    u32 m_nMsgCode{};
    u32 m_nSceneID{};
    // Together with m_nSceneID this tells which scene's m_setInviteRole the invitation concerns.
    u32 m_nOtherID{};
    FIELDS(m_nMsgCode, m_nSceneID, m_nOtherID)
};

struct GameMsg_S2C_WorldTour_NotifyInviteUser : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_NotifyInviteUser> {
    u32 m_nOtherID{};
    u32 m_nSceneID{};
    // The guest's time limit, as in WorldTourPerPayScene, where it is kept apart from the one for
    // ticket holders.
    u32 m_nInvitedTime{};
    std::string m_nOtherName;
    // The name is listed twice: in the parentheses it is marked as a name, and after them it takes
    // its place among the fields.
    NAMES_AND_FIELDS((m_nOtherName), m_nOtherID, m_nSceneID, m_nInvitedTime, m_nOtherName)
};

struct GameMsg_C2S_WorldTour_CheckPayScene : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_CheckPayScene> {
    u32 m_nSceneID;
    explicit GameMsg_C2S_WorldTour_CheckPayScene(u32 sceneId = 0) : m_nSceneID(sceneId) {}
    FIELDS(m_nSceneID)
};
// Adds no field to ResultMsg, so the scene is not repeated and the sender must remember which one
// it checked.
struct GameMsg_S2C_WorldTour_CheckPaySceneRes : ResultMsg<WorldTourMsgType::MSG_S2C_WorldTour_CheckPaySceneRes> {};

struct GameMsg_C2S_WorldTour_Parachuting : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_Parachuting> {
    bool m_bGet; // true: only asks for today's count
    // Without an argument the message stands for a jump, not for a question about the count. Pass
    // true to ask without jumping.
    explicit GameMsg_C2S_WorldTour_Parachuting(bool get = false) : m_bGet(get) {}
    FIELDS(m_bGet)
};
struct GameMsg_S2C_WorldTour_ParachutingRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_ParachutingRes> {
    u32 m_nMsgCode{};
    // Repeated from the request, so the handler can tell an answer about the count from one about
    // a jump.
    bool m_bGet{};
    u16 m_nParachuting{}; // jumps today
    FIELDS(m_nMsgCode, m_bGet, m_nParachuting)
};

struct GameMsg_C2S_WorldTour_ParachutingFinish : ClientMsg<WorldTourMsgType::MSG_C2S_WorldTour_ParachutingFinish> {
    // A u16, so one report holds 65535 at most.
    u16 m_nGetRainBow;
    explicit GameMsg_C2S_WorldTour_ParachutingFinish(u16 rainbows = 0) : m_nGetRainBow(rainbows) {}
    FIELDS(m_nGetRainBow)
};
struct GameMsg_S2C_WorldTour_ParachutingFinishRes : ServerMsg<WorldTourMsgType::MSG_S2C_WorldTour_ParachutingFinishRes> {
    u32 m_nMsgCode{};
    // UpdateSoulRes has this amount too, so the handlers of both answers must renew the same
    // value.
    u16 m_nCurRainBow{};
    FIELDS(m_nMsgCode, m_nCurRainBow)
};

} // namespace GMClient
