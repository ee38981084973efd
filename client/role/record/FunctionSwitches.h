/*
 * Keeps the functions that are switched on as a list of numbers, and answers whether a given one
 * is among them. The numbers are the enumerators' values, so a new enumerator must not shift the
 * existing ones; 25 has no name.
 */
#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// Functions that the server switches on for a player.
ENUM(EFunctionSwitch, int, EFunctionSwitch_CoupleDiary = 1, EFunctionSwitch_Idol, EFunctionSwitch_Photo, EFunctionSwitch_QQGroup,
    EFunctionSwitch_Achievement, EFunctionSwitch_Track, EFunctionSwitch_Recharge, EFunctionSwitch_Facebook,
    EFunctionSwitch_StarRank, EFunctionSwitch_God, EFunctionSwitch_Meet, EFunctionSwitch_Trace, EFunctionSwitch_Ring,
    EFunctionSwitch_LoveTree, EFunctionSWitch_CoupleQuest, EFunctionSWitch_Baby, EFunctionSWitch_Mystic,
    EFunctionSWitch_BabyTravel, EFunctionSWitch_BabyView, EFunctionSWitch_TravelWorld, EFunctionSWitch_Flight,
    EFunctionSWitch_GroupElection, EFunctionSWitch_BlindBox, EFunctionSWitch_HandBook, EFunctionSWitch_Yacht = 26,
    EFunctionSWitch_Family, EFunctionSWitch_Guide, EFunctionSwitch_Max)

namespace ClientData {

/// Those that are on.
struct FunctionSwitches : CSingleton<FunctionSwitches>, Owner {
    // EFunctionSWitch_Flight is 21, so it is open once m_on holds a 21. With an empty list
    // everything is closed.
    static bool isSystemOpen(EFunctionSwitch function)
    {
        return std::ranges::count(Singleton().m_on, static_cast<int>(function)) != 0;
    }

    std::vector<u8> m_on;
};

} // namespace ClientData
