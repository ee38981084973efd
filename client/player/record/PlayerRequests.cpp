/*
 * Sends the player's requests and applies the answers to the role, to m_kept and to the growth
 * line. Each request hands PlayerRequests a handler that is tied to m_life. Handlers given to Ask
 * apply the reply without testing its code, while those that must deal with a code themselves go
 * through Masked or m_life alone. State is taken from the reply, not from what was asked for, and
 * is stored before the broadcast, so listeners can read the new value from the player.
 * OnPurchaseCounts and OnPinchChanged apply messages in the same way.
 */
#include "client/net/requests/player/PlayerRequests.h"
#include "client/config/items/ShopTables.h"
#include "client/config/player/LevelTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/events/QVGameEvent.h"
#include "client/items/outfits/ClientClothGroups.h"
#include "client/items/rewards/ItemRewardQueue.h"
#include "client/player/record/ClientPlayer.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

using Modules::UI::Ask;
using Modules::UI::Masked;
using Modules::UI::Tell;

namespace {

/// The reply to a changed signature, birthday or city carries the value in force, also after a refusal.
void AnnounceInfoChange(bool isAsWanted, u8 code, const Callback<bool>& onAnswer)
{
    // Callers store the reply's value first, so windows that redraw on this event show the value
    // in force.
    Messenger::Broadcast(ClientPlayer::str_ChangeInfoRes);
    // The value decides, not the code: a match is reported as saved even with a code other than 0.
    // A different value with code 0 shows no message, and only the callback learns of it.
    if (isAsWanted)
        Modules::UI::TellKey("PersonInfoSaveInfoSuc", Tell::Tip);
    else if (code != 0)
        Modules::UI::TellCode(code, Tell::Tip);
    onAnswer(isAsWanted);
}

} // namespace

void ClientPlayer::SendMsgChangeSignature(const GameMsg_C2S_ChangeSignature& msg, Callback<bool> onAnswer)
{
    // The wanted text is copied into the handler, because msg is only a reference and the answer
    // comes later.
    const auto answered = [this, onAnswer, wanted = msg.m_strChangeSignature](const GameMsg_S2C_ChangeSignature& reply) {
        m_RoleInfo->m_strSignature = reply.m_str;
        AnnounceInfoChange(reply.m_str == wanted, reply.m_nRes, onAnswer);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeSignature(msg, Masked(m_life, answered));
}

void ClientPlayer::SendMsgChangeBirthday(const GameMsg_C2S_ChangeBirthday& msg, Callback<bool> onAnswer)
{
    // Packs the date into one number: year 1999, month 7, day 5 give 19,990,000 + 700 + 5 =
    // 19990705. The reply's birthday is read as one number too, so it makes no difference whether
    // the month was sent as 7 or 07.
    const u32 wanted =
        ParseOrZero<u32>(msg.m_szYear) * 10'000 + ParseOrZero<u32>(msg.m_szMonth) * 100 + ParseOrZero<u32>(msg.m_szDay);
    const auto answered = [this, onAnswer, wanted](const GameMsg_S2C_ChangeBirthdayRes& reply) {
        m_RoleInfo->m_strBirthday = reply.m_birthday;
        m_RoleInfo->m_nConstellation = reply.m_constellation;
        AnnounceInfoChange(ParseOrZero<u32>(reply.m_birthday) == wanted, reply.m_nRes, onAnswer);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeBirthday(msg, Masked(m_life, answered));
}

void ClientPlayer::SendMsgChangeCity(const GameMsg_C2S_ChangeRoleCity& msg, Callback<bool> onAnswer)
{
    const auto answered = [this, onAnswer, wanted = msg.m_strChangeCity](const GameMsg_S2C_ChangeRoleCityRes& reply) {
        m_RoleInfo->m_strCity = reply.m_str;
        AnnounceInfoChange(reply.m_str == wanted, reply.m_nRes, onAnswer);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeCity(msg, Masked(m_life, answered));
}

void ClientPlayer::SendMsgChangeNickName(std::string_view nickName, bool isCard)
{
    GameMsg_C2S_ChangeRoleName msg;
    msg.m_strRoleName = nickName;
    msg.m_bUseCard = isCard;
    // The name is stored before the three broadcasts, as their listeners redraw it in different
    // places.
    const auto renamed = [this](const GameMsg_S2C_ChangeRoleNameRes& reply) {
        m_RoleInfo->m_strRoleName = reply.m_strName;
        Messenger::Broadcast(str_ChangeNickNameResHandle);
        Messenger::Broadcast(MessengerEventDef::RefreshLocalPlayerTopUI);
        Messenger::Broadcast(str_RefreshSelfPlayerInfoInRoom);
        TellKey("CHANGEROLENAME_SUCCESS", Tell::Box);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeRoleName(msg, Ask(m_life, renamed, Tell::Box));
}

void ClientPlayer::SendMsgPurchaseShopInfo(u32 purchaseID)
{
    GameMsg_C2S_PurchaseShopItem msg;
    msg.nPurchaseID = purchaseID;
    // The code is broadcast for success and failure alike. The purchase counts don't change here
    // but in OnPurchaseCounts.
    const auto answered = [](const GameMsg_S2C_PurchaseShopItem& reply) {
        Messenger::Broadcast(Str_OnPurshaseShopItemResHandle, reply.errorCode);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgPurchaseShopItem(msg, m_life(answered));
}

void ClientPlayer::OnPurchaseCounts(const GameMsg_S2C_PurchaseShopInfo& msg)
{
    // The message replaces the whole table, so an id that it leaves out counts as 0 from now on.
    m_dicShopInfo = msg.mapItem;
    Messenger::Broadcast(Str_OnPurchaseCountsChanged);
}

u16 ClientPlayer::GetPurchaseShopBuyCount(u32 id) const
{
    const u16* count = m_dicShopInfo.Find(id);
    // A count is reported only for an id that also has a row in the purchase times table.
    return count && Config_t_purchase_times::Singleton().GetConfig(id) ? *count : u16(0);
}

bool ClientPlayer::isActivatedFlyItem(u32 itemID) const { return std::ranges::count(m_kept.activatedFlyItems, itemID) != 0; }

void ClientPlayer::SendMsgActivateFlightItem(u32 itemID)
{
    GameMsg_C2S_ActivateSceneFly msg;
    msg.m_nItemType = itemID;
    const auto activated = [this](const GameMsg_S2C_ActivateSceneFlyRes& reply) {
        // A repeated answer for the same item neither adds a second entry nor raises the events
        // again.
        if (isActivatedFlyItem(reply.m_nItemType))
            return;
        m_kept.activatedFlyItems.push_back(reply.m_nItemType);
        Messenger::Broadcast(Str_OnActivatedFlightItemSuc, reply.m_nItemType);
        Messenger::Broadcast(MessengerEventDef::RefreshFlightState);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgActivateFly(msg, Ask(m_life, activated, Tell::Box));
}

void ClientPlayer::SendActivateVOSNote(u32 id)
{
    GameMsg_C2S_ActivateNote msg;
    msg.m_nID = static_cast<u8>(id);
    // Passes the code on whatever it is; the list of note skins is not changed here.
    const auto answered = [](const GameMsg_S2C_ActivateNoteRes& reply) {
        Messenger::Broadcast(Str_OnActivatedVOSNoteSkinRes, reply.m_nMsgCode);
    };
    AppInterface::Requests<PlayerRequests>().SendMsfActivateNote(msg, Masked(m_life, answered));
}

void ClientPlayer::SendMsgChangeHeadFrame(u32 itemID)
{
    const auto changed = [this](const GameMsg_S2C_ChangeHeadFrameRes& reply) {
        m_RoleInfo->m_HeadFrame = reply.m_nItemType;
        Messenger::Broadcast(Str_OnChangeHeadFrameSuc);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeHeadFrame(itemID, Ask(m_life, changed));
}

void ClientPlayer::SendMsgChangeMood(u8 moodID)
{
    const auto changed = [this](const GameMsg_S2C_ChangeMoodRes& reply) {
        m_RoleInfo->m_Mood = reply.m_nMoodID;
        Messenger::Broadcast(Str_OnChangeMoodSuc);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeMood(moodID, Ask(m_life, changed));
}

void ClientPlayer::SendMsgChangeTheme(u32 themeID)
{
    const auto changed = [this](const GameMsg_S2C_ChangeThemeRes& reply) {
        // Only the theme changes; the event carries the whole pair, so listeners get the current
        // background with it.
        m_kept.m_DressedUp.m_nTheme = reply.m_nThemeID;
        Messenger::Broadcast(Str_OnChangeThemeSuc, m_kept.m_DressedUp);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeTheme(themeID, Ask(m_life, changed));
}

void ClientPlayer::SendMsgChangeBackground(u32 backgroundID)
{
    const auto changed = [this](const GameMsg_S2C_ChangeBackgroundRes& reply) {
        m_kept.m_DressedUp.m_nBackground = reply.m_nBackgroundID;
        Messenger::Broadcast(Str_OnChangeBgSuc, m_kept.m_DressedUp);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeBackground(backgroundID, Ask(m_life, changed));
}

void ClientPlayer::SendMsgSetHorseCardID(u32 horseCardID)
{
    const auto changed = [this](const GameMsg_S2C_SetHorseCardIDRes& reply) {
        // An id of 0 makes IsShowMountAnim false.
        m_kept.m_CurSetHorseCardID = reply.m_nHorsetCardID;
        Messenger::Broadcast(Str_OnSetHorseCardIDSuc, reply.m_nHorsetCardID);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgSetHorseCardID(horseCardID, Ask(m_life, changed));
}

void ClientPlayer::SendMsgGetPopularityRank(Callback<> onArrived)
{
    const auto arrived = [this, onArrived](const GameMSG_S2C_GetPopularityRankRes& reply) {
        // The list is filled in place, so RankData shows the new ranking by the time onArrived
        // runs.
        std::vector<PopularityRankData>& rank = m_kept.m_PopularityRankData;
        rank.clear();
        // The ranking follows the reply's order. The size is read before the entry is added, so
        // the first gets 0 + 1 = 1 and the second gets 2. The profile is null unless the cache
        // holds a fresh one, and none is requested here, so windows must be able to do with the
        // role id.
        for (const PlayerPopularity& entry : reply.m_setPopularityRank)
            rank.push_back({GetOtherPlayerInfo(entry.m_nRoleID), static_cast<u32>(rank.size() + 1), entry.m_nPopularityValue,
                entry.m_nRoleID});
        onArrived();
    };
    AppInterface::Requests<PlayerRequests>().SendMsgGetPopularityRank(Masked(m_life, arrived));
}

void ClientPlayer::OnPinchChanged(const GameMsg_S2C_ChangePinchFaceRet& msg)
{
    // A refusal is shown even without a role, and leaves the face as it was.
    if (msg.m_msgCode != 0)
        return Modules::UI::TellCode(msg.m_msgCode, Tell::Box);
    if (!m_RoleInfo)
        return;
    Quovella::PinchValues& values = *m_RoleInfo->DataPinchFace();
    // Read once before the loop, so that all details of one message go to the same face.
    const std::optional<u32> face = ClientClothGroups::Singleton().GetCurFaceID();
    // Only the details in the message are overwritten; the others keep their values.
    for (const auto& [detail, value] : msg.m_mapQVPinchFace) {
        // Face details are kept per face id, and FaceData is created when the first one arrives.
        // Other details go to PinchData, and so do face details while no face id is known.
        if (face && values.IsFaceDetail(detail))
            (values.FaceData ? *values.FaceData : values.FaceData.emplace())[*face].Set(detail, value);
        else
            values.PinchData.Set(detail, value);
    }
    Messenger::Broadcast(QVGameEvent::Event_OnChangePinchFaceRet);
}

bool ClientPlayer::HasGrowthLine(u32 funcId) const { return std::ranges::count(m_growth.m_claimable, funcId) != 0; }

void ClientPlayer::RefreshGrowthLine()
{
    // Once everything is claimed there is nothing left to offer or mark. m_next keeps its last
    // value.
    if (GrowthLineGetAll()) {
        m_growth.m_unclaimed.clear();
        m_growth.m_claimable.clear();
        return;
    }
    const Config_t_growth_line& line = Config_t_growth_line::Singleton();
    // Both lists are derived from m_claimed, so that list must be up to date before this method
    // runs.
    m_growth.m_unclaimed = line.GetUnGetRewardLineList(m_growth.m_claimed);
    m_growth.m_claimable = line.CanRewardFuncIds(m_RoleInfo->Level(), m_growth.m_claimed);
    // The table's choice for the current level comes first, then the first unclaimed function. If
    // there is neither, m_next stays as it is.
    if (const Row<Item_t_growth_line> next = line.GetCurGrowthLineByLevel(m_RoleInfo->Level(), m_growth.m_claimed))
        m_growth.m_next = next->f_FuncID;
    else if (!m_growth.m_unclaimed.empty())
        m_growth.m_next = m_growth.m_unclaimed.front();
}

void ClientPlayer::SendMsgGetGrowthLineInfo(Callback<> act)
{
    const auto arrived = [this, act](const GameMsg_S2C_GetGrowthLineInfoRes& reply) {
        // The server's list replaces the local one, including what SendMsgGetGrowthLineReward has
        // added. The list and the flag must both be set before RefreshGrowthLine, which reads
        // them.
        m_growth.m_claimed.assign(reply.m_GetFuncId.begin(), reply.m_GetFuncId.end());
        m_kept.m_GrowthLineGetAll = reply.m_AllGetReward;
        RefreshGrowthLine();
        act();
    };
    // The last argument handles a refusal: act still runs, with the growth line unchanged, so a
    // window that waits for it can go on.
    AppInterface::Requests<PlayerRequests>().SendMsgGetGrowthLineInfo(Ask(m_life, arrived, Tell::Box, m_life([act] { act(); })));
}

void ClientPlayer::SendMsgGetGrowthLineReward(u32 funcId, Callback<u32> act)
{
    GameMsg_C2S_GetGrowthLineReward msg;
    msg.m_FuncId = funcId;
    const auto claimed = [this, act](const GameMsg_S2C_GetGrowthLineRewardRes& reply) {
        // Set before the refresh, so that claiming the last reward clears the unclaimed list and
        // the red points at once.
        m_kept.m_GrowthLineGetAll = reply.m_AllGetReward;
        Modules::UI::ItemRewardQueue::Show(reply.m_RewardLsit);
        // Adding the function here saves asking for the whole list again. With 3 claimed and 5 in
        // the reply, the refresh works from {3, 5}.
        m_growth.m_claimed.push_back(reply.m_FuncId);
        RefreshGrowthLine();
        // The caller gets the next function before the broadcast reaches the other listeners.
        act(m_growth.m_next);
        Messenger::Broadcast(MessengerEventDef::RefreshGrowthLine);
    };
    // After a refusal act gets the function that was asked for, so the window stays on it.
    AppInterface::Requests<PlayerRequests>().SendMsgGetGrowthLineReward(
        msg, Ask(m_life, claimed, Tell::Box, m_life([act, funcId] { act(funcId); })));
}

} // namespace ClientData
