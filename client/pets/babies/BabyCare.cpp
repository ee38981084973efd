/*
 * Keeps the records of the player's babies in step with the server, from breeding and birth to
 * feeding, study and games. The list lives in OwnBabies. GetBabiesRes replaces it as a whole,
 * SetBaby puts in a single record, and the reply handlers of smaller requests change single fields
 * of the record they find. A handler writes its changes first and then broadcasts or calls onRet,
 * so that whoever hears of them can read the new state. The callbacks run on failure too, with the
 * server's code, unless a comment says otherwise.
 */
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/pets/BabyRequests.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/RoomEvents.h"
#include "client/ui/requests/Ask.h"

// What the server tells of the babies themselves, and what the parents ask for them.

namespace ClientData {

using Modules::UI::Ask, Modules::UI::Masked, Modules::UI::Tell;

namespace {
BabyRequests Server() { return AppInterface::Requests<BabyRequests>(); }
} // namespace

void ClientBaby::RegisterCare()
{
    const auto intimacy = [this](const GameMsg_S2C_BabyIntimacyRes& msg) {
        // FindBaby passes over an unknown ID in silence, where GetBabyByID would log an error. The
        // value is stored under the player's own role ID, so entries under other IDs stay as they
        // are.
        for (const auto& [id, value] : msg.m_mapIntimacy)
            if (const Shared<BabyInfo> baby = FindBaby(id))
                baby->m_mapIntimacy.Set(ClientPlayer::Singleton().RoleID(), value);
    };
    const auto removed = [this](const GameMsg_S2C_BabyDeleteRes& msg) {
        // An unknown ID erases nothing, and then no loss is announced.
        if (std::erase(OwnBabies::Singleton().Babies, FindBaby(msg.m_nBabyID)) != 0)
            Messenger::Broadcast(Str_OnBabyLost);
    };
    BabyRequests server = Server();
    // A list that the server sends by itself goes the same way as the reply to GetBabies, but has
    // no caller to tell.
    server.RegMsg_GetBabiesInfo(m_life([this](const GameMsg_S2C_GetBabyRes& msg) { GetBabiesRes(msg, {}); }));
    server.RegMsg_BabyIntimacyRes(m_life(intimacy));
    server.RegMsg_UpdateBabyRes(m_life([this](const GameMsg_S2C_UpdateBabyRes& msg) { OnBabyChanged(msg.m_baby); }));
    server.RegMsg_BabyDeleteRes(m_life(removed));
}

void ClientBaby::GetBabiesRes(const GameMsg_S2C_GetBabyRes& r, const Callback<>& onRet)
{
    // The list gets new objects. A Shared<BabyInfo> kept from before stays valid but no longer
    // follows later changes, so look babies up again by ID.
    OwnBabies::Singleton().Babies.clear();
    for (const auto& [id, baby] : r.m_listBaby)
        OwnBabies::Singleton().Babies.push_back(MakeShared<BabyInfo>(baby));
    m_shareTime = r.m_nShareTime;
    m_lastGameTime = r.m_nGameTime;
    // Relies on the stages being numbered in the order of growth: a child then also passes the
    // test for Baby.
    const auto isAtLeast = [this](BabyInfo::Stage stage) {
        return std::ranges::any_of(
            OwnBabies::All(), [stage](const Shared<BabyInfo>& baby) { return baby->EnumStage() >= stage; });
    };
    // Set from the full list, so it can go back to false here, whereas SetBaby can just turn it
    // on.
    m_isHaveChild = isAtLeast(BabyInfo::Stage::Child);
    Messenger::Broadcast(MessengerEventDef::Baby_IsCanCarryInRoom, isAtLeast(BabyInfo::Stage::Baby));
    onRet();
}

void ClientBaby::SetBaby(const BabyInfo& baby)
{
    const Shared<BabyInfo> changed = MakeShared<BabyInfo>(baby);
    // The refreshes come before the record enters the list, so nobody finds it there without them.
    changed->RefreshLanguage();
    changed->RefreshLockedAction();
    changed->RefreshUnlockCloth();
    m_isHaveChild |= changed->EnumStage() == BabyInfo::Stage::Child;
    const Shared<BabyInfo> known = FindBaby(baby.m_nID);
    // A baby not known before has no earlier state to compare, so it is added without any news of
    // its study.
    if (!known) {
        OwnBabies::Singleton().Babies.push_back(changed);
        return;
    }
    // The list now holds the new record, but known still keeps the old one alive for the
    // comparisons below.
    std::ranges::replace(OwnBabies::Singleton().Babies, known, changed);
    // The other parent has sent it to study, or has shortened that.
    if (!known->isStudy() && changed->isStudy())
        Messenger::Broadcast(MessengerEventDef::Baby_CoupleStartStudy, *changed);
    constexpr i64 kAboutToEnd = 1; // The server's clock may be a little ahead.
    // If 3600 were left before and 1800 now, the study was shortened and the event goes out. If 1
    // was left and now 0, it simply ended and nothing is told.
    if (known->StudyRemainTime() > kAboutToEnd && known->StudyRemainTime() != changed->StudyRemainTime())
        Messenger::Broadcast(MessengerEventDef::Baby_CoupleSpeedStudy, *changed);
}

void ClientBaby::OnBabyChanged(const BabyInfo& baby)
{
    // A copy, because the message is const and one field has to be carried over from the known
    // record.
    BabyInfo changed = baby;
    if (const Shared<BabyInfo> known = FindBaby(baby.m_nID)) {
        changed.isTravel = known->isTravel; // The message cannot tell it.
        // Must come before SetBaby, while the list still has the old stage to compare with. The
        // event concerns the baby the player carries, and passes on its new model.
        if (changed.CarriedBySelf() && known->m_nStage != changed.m_nStage)
            Messenger::Broadcast(RoomEvents::str_UpdateRoomMyBabyInfo, static_cast<i32>(changed.modelId()));
    }
    SetBaby(changed);
    Messenger::Broadcast(MessengerEventDef::Baby_OnBabyInfoChangedRes);
}

void ClientBaby::GetBabies(Callback<> onRet)
{
    // onRet runs after the list and the values drawn from it are in place.
    Server().SendMsg_GetBaby(m_life([this, onRet](const GameMsg_S2C_GetBabyRes& reply) { GetBabiesRes(reply, onRet); }));
}

void ClientBaby::BreadBaby(OnBaby onRet)
{
    Server().SendMsg_BabyBreed(Masked(m_life, [this, onRet](const GameMsg_S2C_BabyBreedRes& reply) {
        // The whole record is taken in on success alone. The callback gets reply.m_baby on failure
        // too, so it must check the code before using it.
        if (reply.m_nMsgCode == 0)
            SetBaby(reply.m_baby);
        onRet(reply.m_nMsgCode, reply.m_baby);
    }));
}

void ClientBaby::BreadSpeed(u32 babyId, OnCode onRet)
{
    Server().SendMsg_BabyBreedSpeed(babyId, Masked(m_life, [this, onRet](const GameMsg_S2C_BabyBreedSpeedRes& reply) {
        // The baby is looked up when the reply comes and not kept from the time of the request,
        // since SetBaby or GetBabiesRes may have put another object in its place meanwhile. The
        // reply handlers below do the same.
        if (const Shared<BabyInfo> baby = reply.m_nMsgCode == 0 ? GetBabyByID(reply.m_nBabyID) : nullptr)
            baby->m_nTime = reply.m_nTime;
        onRet(reply.m_nMsgCode);
    }));
}

void ClientBaby::BabySex(u32 babyId, u32 itemId, u32 num, OnCode onRet)
{
    Server().SendMsg_BabyBreedSex(babyId, itemId, num, Masked(m_life, [this, onRet](const GameMsg_S2C_BabyBreedSexRes& reply) {
        // The field takes a rate here, not a Sex_Type. isHaveThisSexBaby leaves out embryos, so it
        // does not read such a rate as a sex.
        if (const Shared<BabyInfo> baby = reply.m_nMsgCode == 0 ? GetBabyByID(reply.m_nBabyID) : nullptr)
            baby->m_nSex = reply.m_nMaleRate;
        onRet(reply.m_nMsgCode);
    }));
}

void ClientBaby::Born(u32 babyId, OnBaby onRet)
{
    Server().SendMsg_BabyBorn(babyId, Masked(m_life, [this, onRet](const GameMsg_S2C_BabyBornRes& reply) {
        if (reply.m_nMsgCode == 0)
            SetBaby(reply.m_baby);
        onRet(reply.m_nMsgCode, reply.m_baby);
    }));
}

void ClientBaby::ChangeName(u32 babyID, const std::string& newName, OnCode onRet)
{
    Server().SendMsg_BabyChangeName(babyID, newName, Masked(m_life, [this, onRet](const GameMsg_S2C_BabyChangeNameRes& reply) {
        // The name comes from the reply and not from newName, so the record shows what the server
        // has accepted.
        if (const Shared<BabyInfo> baby = reply.m_nMsgCode == 0 ? GetBabyByID(reply.m_nBabyID) : nullptr)
            baby->m_strName = reply.m_strName;
        onRet(reply.m_nMsgCode);
    }));
}

void ClientBaby::Forget(u32 babyID, bool forget, OnCode onRet)
{
    Server().SendMsg_BabyForget(babyID, forget, Masked(m_life, [this, onRet](const GameMsg_S2C_BabyForgetRes& reply) {
        if (const Shared<BabyInfo> baby = reply.m_nMsgCode == 0 ? GetBabyByID(reply.m_nBabyID) : nullptr)
            baby->m_nForgetTime = reply.m_nForgetTime;
        onRet(reply.m_nMsgCode);
    }));
}

void ClientBaby::Carry(u32 babyID, bool carry)
{
    Server().SendMsg_BabyCarry(babyID, carry, Ask(m_life, [this](const GameMsg_S2C_BabyCarryRes& reply) {
        const u32 self = ClientPlayer::Singleton().RoleID();
        // If the player carries baby 3 and takes up 5, then 5 gets the player's ID and 3 gets 0.
        // Putting 5 down sets just 5 to 0. A baby that the other parent carries keeps its carrier,
        // unless it is the one named in the reply.
        for (const Shared<BabyInfo>& baby : OwnBabies::All()) {
            if (baby->m_nID == reply.m_nBabyID)
                baby->m_nCarrierID = reply.m_bCarry ? self : 0;
            else if (reply.m_bCarry && baby->m_nCarrierID == self)
                baby->m_nCarrierID = 0; // A player carries one baby at a time.
        }
        Messenger::Broadcast(MessengerEventDef::Baby_OnCarryRes);
    }));
}

void ClientBaby::Feed(u32 babyID, u32 itemID, u32 count, Callback<u32, bool> onRet)
{
    const Shared<BabyInfo> fed = GetBabyByID(babyID);
    // Checked before sending, because the stage before the meal is needed below. In this case
    // nothing is sent and onRet is not called.
    if (!fed)
        return Modules::UI::TellKey("该宝宝不存在", Tell::Box);
    // wasBaby is taken at the time of the request. Read in the reply, the stage might already be
    // the new one, if OnBabyChanged had come first, and the growth would go unnoticed.
    const auto onFed = [this, babyID, wasBaby = fed->EnumStage() == BabyInfo::Stage::Baby, onRet](
                           const GameMsg_S2C_BabyFeedRes& reply) {
        // From Baby to Child gives true; a child that is fed again gives false, and so does any
        // refusal.
        const bool hasGrown = reply.m_nMsgCode == 0 && wasBaby && reply.m_nStage == static_cast<u8>(BabyInfo::Stage::Child);
        if (const Shared<BabyInfo> baby = reply.m_nMsgCode == 0 ? GetBabyByID(babyID) : nullptr) {
            baby->m_nValue = reply.m_nTotalValue;
            baby->m_nStage = reply.m_nStage;
        }
        // The flag lets Update begin to watch the visit hours without waiting for a new list.
        if (hasGrown) {
            m_isHaveChild = true;
            Messenger::Broadcast(MessengerEventDef::Baby_OnGrowToChild, babyID);
        }
        onRet(reply.m_nMsgCode, hasGrown);
    };
    Server().SendMsg_BabyFeed(babyID, itemID, count, Masked(m_life, onFed));
}

void ClientBaby::OnGameFinished(u32 gameID, Callback<u32, const std::vector<RewardItemElem>&> onRet)
{
    Server().SendMsg_BabyGame(gameID, Masked(m_life, [this, onRet](const GameMsg_S2C_BabyGameRes& reply) {
        if (reply.m_nMsgCode == 0) {
            // GameFinished compares this time with today, so it already holds when onRet runs.
            m_lastGameTime = reply.m_nGameTime;
            m_gameID = reply.m_nGameID;
        }
        onRet(reply.m_nMsgCode, reply.m_listReward);
    }));
}

void ClientBaby::BabyGoStudy(u32 babyId, EBabyAbilityType studyType, OnCode onRet)
{
    const auto onStarted = [this, babyId, studyType, onRet](const GameMsg_S2C_BabyStudyRes& reply) {
        if (const Shared<BabyInfo> baby = reply.m_nMsgCode == 0 ? GetBabyByID(babyId) : nullptr) {
            // The reply's value is signed and the field is not: without the lower bound, -1 would
            // be stored as 65535.
            baby->m_nValue = static_cast<u16>(std::max<i16>(reply.m_nValue, 0));
            baby->m_mapAbility[studyType].m_nFinishTime = reply.m_nFinishTime;
        }
        onRet(reply.m_nMsgCode);
    };
    Server().SendMsg_BabyGoStudy(babyId, studyType, Masked(m_life, onStarted));
}

void ClientBaby::BabyStudySpeed(u32 babyID, u32 itemId, EBabyAbilityType speedType, OnCode onRet)
{
    const auto onShortened = [this, babyID, speedType, onRet](const GameMsg_S2C_BabyStudySpeedRes& reply) {
        if (const Shared<BabyInfo> baby = reply.m_nMsgCode == 0 ? GetBabyByID(babyID) : nullptr) {
            // The new ability has to be stored before the refreshes, so that they work from it and
            // not from the old one.
            baby->m_mapAbility.Set(speedType, reply.m_ability);
            baby->RefreshLanguage();
            baby->RefreshLockedAction();
            baby->RefreshUnlockCloth();
        }
        onRet(reply.m_nMsgCode);
    };
    Server().SendMsg_BabyStudySpeed(babyID, itemId, speedType, Masked(m_life, onShortened));
}

void ClientBaby::GetBabyRank(EBabyAbilityType type, u32 page, u32 count, Callback<const GameMsg_S2C_GetBabyRankRes&> onRet)
{
    Server().SendMsg_GetBabyRank(type, page, count, Masked(m_life, onRet));
}

void ClientBaby::ExecuteBabyAction(u32 babyID, u32 actionID, Callback<u32> onRet)
{
    const auto onExecuted = [babyID, actionID, onRet](const GameMsg_S2C_BabyExecuteActionRes& reply) {
        const auto result = static_cast<u32>(reply.m_nRes);
        // Success is announced before the caller's own callback; a refusal reaches the callback
        // alone.
        if (result == 0)
            Messenger::Broadcast(MessengerEventDef::Baby_OnExecuteActionRes, babyID, actionID);
        onRet(result);
    };
    // Sent through the room's requests, unlike the other calls here, which use those for babies.
    AppInterface::Requests<RoomRequests>().SendMsg_BabyExecuteAction(babyID, actionID, Masked(m_life, onExecuted));
}

} // namespace ClientData
