/*
 * Decides whether the dance group's red dot shows, by combining the tests for building,
 * applicants, signing, tree, spring, rite and prayer. The tests read state that
 * ClientDanceRegiment already holds, together with config rows, the purse and the bag, and send no
 * request themselves. The joint condition is registered under DanceGroup.
 */
#include "client/config/social/DanceGroupTables.h"
#include "client/core/events/Messenger.h"
#include "client/items/bag/ClientItem.h"
#include "client/player/record/Purse.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/unlock/FuncOpenManager.h"

namespace ClientData {

RED_DOT_CONDITION(DanceGroup, ClientDanceRegiment, ShowRedPoint)

namespace {

constexpr u32 kPrayerForGold = 1, kPrayerForPoints = 2;

}

bool ClientDanceRegiment::ShowRedPoint()
{
    return CanBuildBase() || HavePlayersInAskList() || CanCard() || CanGrowTree() || CanCleanSpring() || CanFeta() || CanPray();
}

bool ClientDanceRegiment::CanBuildBase() const
{
    return IsCanBuildBase() && FuncOpenManager::IsEnabled(eFuncOpenKey::BuildGroup);
}

bool ClientDanceRegiment::HavePlayersInAskList()
{
    // The group must exist before its members are counted. A full group raises no dot: with 50
    // members and a limit of 50 the comparison is false.
    const bool areWaiting = danceGroupInfo && !DanceGroupApplyInfoList.empty() && SelfHasRight(ePosJurisdiction::ReplyApply) &&
                            std::cmp_less(CurrMemberCount(), MemberCountUpperLimit());
    Messenger::Broadcast(Str_DGQuickApplyShowOrHide, areWaiting);
    return areWaiting;
}

bool ClientDanceRegiment::CanPrayByGold()
{
    const auto prayer = Config_t_god_pray::Singleton().GetConfig(kPrayerForGold);
    return prayer && Purse::CheckCurrencyEnough(prayer->f_PrayType, prayer->f_PrayCost);
}

bool ClientDanceRegiment::CanPrayByPt()
{
    u32 points = 0, gems = 0;
    const auto prayer = Config_t_god_pray::Singleton().GetConfig(kPrayerForPoints);
    // Only the yes or no matters here; points and gems are dropped.
    return prayer && Purse::CheckPtAndGemIsEnough(prayer->f_PrayCost, points, gems);
}

bool ClientDanceRegiment::CanPray() const
{
    // The comparison is strict: with a limit of 24, a duration of 24 still fails.
    return TimeLimit() < GetSelfJoinDanceGroupDuration() && NowCanPay && (CanPrayByGold() || CanPrayByPt());
}
bool ClientDanceRegiment::CanFeta() const { return TimeLimit() < GetSelfJoinDanceGroupDuration() && HasGodFetaTimes(); }

bool ClientDanceRegiment::HasPearls()
{
    constexpr u32 kPearls[] = {106, 107, 108};
    return std::ranges::any_of(kPearls, [](u32 pearl) { return ClientItem::Singleton().GetItemAllCount(pearl) != 0; });
}

} // namespace ClientData
