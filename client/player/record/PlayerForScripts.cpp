/*
 * Offers scripts a set of operations under ClientPlayer's names and passes each call on to the
 * class that carries it out. OnPlayer turns a function into one that takes a player first,
 * ShowOnPlayer registers that wrapper under a name, and the two macros build the names for the
 * table at the end. The player that a script passes only gives the call its form: the work is done
 * by the target class's singleton or by its static function.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/dance/lanes/skins/ClientNoteSkins.h"
#include "client/items/presents/ClientPresent.h"
#include "client/items/shops/ClientPurchases.h"
#include "client/player/clock/ServerClock.h"
#include "client/player/record/ClientBeautify.h"
#include "client/player/record/ClientDressup.h"
#include "client/player/record/ClientGrowthLine.h"
#include "client/player/record/ClientPlayer.h"
#include "client/player/record/ClientProfiles.h"
#include "client/player/record/FunctionSwitches.h"
#include "client/player/record/OtherPlayerInfo.h"
#include "client/player/record/Purse.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/hud/ClientFlight.h"
#include "engine/script/Show.h"

// What scripts call on ClientPlayer although it lives in classes of its own. These names stay; new operations need none here.

namespace {

/// The operation as one of the player: player:isUnlock(type, id).
template <auto Operation, class Head = decltype(Operation)>
struct OnPlayer;
// Head defaults to the pointer type of Operation, so the compiler picks one of the three
// specializations by the kind of function. A function that fits none of them finds only the
// undefined primary template and does not compile. This one takes static functions, which need no
// singleton.
template <auto Operation, class R, class... A>
struct OnPlayer<Operation, R (*)(A...)> {
    // A holds each parameter type exactly as declared. A value parameter is moved on, while a
    // reference such as u32& stays a reference, so what CheckPtAndGemIsEnough writes to costpt and
    // costgem reaches the caller's variables.
    static R Call(const ClientPlayer&, A... values) { return Operation(std::forward<A>(values)...); }
};
// Takes member functions that may change their object. Const is part of a member pointer's type,
// so const members need the specialization below.
template <auto Operation, class C, class R, class... A>
struct OnPlayer<Operation, R (C::*)(A...)> {
    // The object is fetched at each call, not when the table is built.
    static R Call(const ClientPlayer&, A... values) { return (C::Singleton().*Operation)(std::forward<A>(values)...); }
};
// Without this specialization, const members would not compile in ON_PLAYER.
template <auto Operation, class C, class R, class... A>
struct OnPlayer<Operation, R (C::*)(A...) const> {
    static R Call(const ClientPlayer&, A... values) { return (C::Singleton().*Operation)(std::forward<A>(values)...); }
};

// Operation is a template argument, so each operation gets a Call of its own, a plain function
// whose address can be shown to scripts.
template <auto Operation>
constexpr engine::script::Slot ShowOnPlayer(const char* name)
{
    return engine::script::Show<&OnPlayer<Operation>::Call>(name);
}

// Operation becomes part of the name, but Class does not. ON_PLAYER(ClientBeautify, isUnlock,
// "EBeautifySetting type, u32 id") gives "ClientData.ClientPlayer.isUnlock(EBeautifySetting type,
// u32 id)". An operation can thus move to another class without a change for scripts, whereas
// renaming it here changes the name they call.
#define ON_PLAYER(Class, Operation, parameters)                                                                                  \
    ShowOnPlayer<&Class::Operation>("ClientData.ClientPlayer." #Operation "(" parameters ")")
// Shows a static function as it is, without a player in front. Use it for what scripts call on the
// class, and ON_PLAYER for what they call on a player, even if the target is static.
#define OF_PLAYER_CLASS(Class, Operation, parameters)                                                                            \
    engine::script::Show<&Class::Operation>("ClientData.ClientPlayer." #Operation "(" parameters ")")

// The parameters are part of each name, which keeps the two CheckCurrencyEnough entries apart.
// Those two bypass the macro because &Purse::CheckCurrencyEnough alone is ambiguous; the
// static_cast picks the overload, and its types must agree with the name beside it. When a
// signature changes, change the text of its entry as well.
SHOW_TO_SCRIPTS = {
    OF_PLAYER_CLASS(ClientNoteSkins, ActivedNoteList, ""),
    ON_PLAYER(ClientNoteSkins, HasNoteList, ""),
    ON_PLAYER(ClientNoteSkins, SendActivateVOSNote, "u32 id"),
    ON_PLAYER(ClientBeautify, AddUnlockBeautify, "EBeautifySetting type, u16 id"),
    ON_PLAYER(ClientBeautify, AllMerge, ""),
    ON_PLAYER(ClientBeautify, BuyDecorate, "EBeautifySetting type, u32 id"),
    ON_PLAYER(ClientBeautify, CurSetHorseCardID, ""),
    ON_PLAYER(ClientBeautify, GetAllMerge, ""),
    ON_PLAYER(ClientBeautify, GetUsedDecorateId, "EBeautifySetting type"),
    ON_PLAYER(ClientBeautify, IsShowMountAnim, ""),
    ON_PLAYER(ClientBeautify, SendMsgBeautifyExchange, "u16 exchangeID"),
    ON_PLAYER(ClientBeautify, SendMsgSetHorseCardID, "u32 horseCardID"),
    ON_PLAYER(ClientBeautify, UseDecorate, ""),
    ON_PLAYER(ClientBeautify, isUnlock, "EBeautifySetting type, u32 id"),
    ON_PLAYER(ClientBeautify, isUsed, "EBeautifySetting type, u32 id"),
    ON_PLAYER(ClientBeautify, mineDecorateDic, ""),
    ON_PLAYER(ClientBeautify, unlockedList, ""),
    OF_PLAYER_CLASS(ClientDressup, AllHeadFrame, ""),
    ON_PLAYER(ClientDressup, CurIsSelectDefaultBg, ""),
    ON_PLAYER(ClientDressup, CurIsSelectDefaultTheme, ""),
    ON_PLAYER(ClientDressup, GetCurrDressedUp, ""),
    OF_PLAYER_CLASS(ClientDressup, IsHaveDressedUp, "u32 itemID"),
    ON_PLAYER(ClientDressup, SendMsgChangeBackground, "u32 backgroundID"),
    ON_PLAYER(ClientDressup, SendMsgChangeHeadFrame, "u32 itemID"),
    ON_PLAYER(ClientDressup, SendMsgChangeTheme, "u32 themeID"),
    OF_PLAYER_CLASS(Purse, AptUpperLimit, ""),
    ShowOnPlayer<static_cast<bool (*)(MallCurrencyType, u64)>(&Purse::CheckCurrencyEnough)>(
        "ClientData.ClientPlayer.CheckCurrencyEnough(MallCurrencyType type, u64 count)"),
    ShowOnPlayer<static_cast<bool (*)(eConsumeItemType, u64)>(&Purse::CheckCurrencyEnough)>(
        "ClientData.ClientPlayer.CheckCurrencyEnough(eConsumeItemType type, u64 count)"),
    ON_PLAYER(Purse, CheckCurrencyEnoughAndTurnBuy, "MallCurrencyType type, u64 price"),
    ON_PLAYER(Purse, CheckGoldAndGemIsEnough, "u32 needgold, u32& costGold, u32& costgem"),
    ON_PLAYER(Purse, CheckIsEnoughCurrency, "MallCurrencyType type, u64 count"),
    ON_PLAYER(Purse, CheckPtAndGemIsEnough, "u32 needpt, u32& costpt, u32& costgem"),
    ON_PLAYER(Purse, GetCurrencyCount, "MallCurrencyType type"),
    OF_PLAYER_CLASS(Purse, TotalAptUpperLimit, ""),
    ON_PLAYER(ClientProfiles, ClearOtherPlayerInfoCache, "u32 roleID"),
    ON_PLAYER(ClientProfiles, GetOtherPlayerInfo, "u32 roleID"),
    ON_PLAYER(ClientProfiles, GetOtherPlayerInfoAsync, "u32 roleId"),
    ON_PLAYER(ClientProfiles, GetOtherPlayerInfoInBackground, "u32 roleID"),
    ON_PLAYER(ClientProfiles, SendMsgGetOtherPlayerInfo, "u32 roleID"),
    ON_PLAYER(ServerClock, CurDtServerTime, ""),
    ON_PLAYER(ServerClock, IsItDaytime, ""),
    ON_PLAYER(ServerClock, SavedServerTime, ""),
    ON_PLAYER(ServerClock, SetSavedServerTime, "i64 seconds"),
    ON_PLAYER(ClientPurchases, GetPurchaseShopBuyCount, "u32 id"),
    ON_PLAYER(ClientPurchases, SendMsgPurchaseShopInfo, "u32 purchaseID"),
    ON_PLAYER(ClientGrowthLine, GrowthLineFuncId, ""),
    ON_PLAYER(ClientGrowthLine, GrowthLineGetAll, ""),
    ON_PLAYER(ClientGrowthLine, GrowthLineGetRewardFuncIds, ""),
    ON_PLAYER(ClientGrowthLine, GrowthLineRedPoints, ""),
    ON_PLAYER(ClientGrowthLine, GrowthLineUnGetRewardFuncIds, ""),
    ON_PLAYER(ClientGrowthLine, HasAllRedPointGrowthLine, ""),
    ON_PLAYER(ClientGrowthLine, HasGrowthLine, "u32 funcId"),
    ON_PLAYER(ClientGrowthLine, SendMsgGetGrowthLineInfo, "Callback<> act"),
    ON_PLAYER(ClientGrowthLine, SendMsgGetGrowthLineReward, "u32 funcId, Callback<u32> act"),
    OF_PLAYER_CLASS(GameLogic, IsInWordMap, ""),
    ON_PLAYER(ClientPresent, RankData, ""),
    ON_PLAYER(ClientPresent, SendMsgGetPopularityRank, "Callback<> onArrived"),
    ON_PLAYER(ClientFlight, SendMsgActivateFlightItem, "u32 itemID"),
    ON_PLAYER(ClientFlight, isActivatedFlyItem, "u32 itemID"),
    ON_PLAYER(FunctionSwitches, isSystemOpen, "EFunctionSwitch function"),
};

} // namespace
