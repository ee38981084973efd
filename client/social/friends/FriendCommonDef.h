#pragma once
#include "client/role/others/FriendInfo.h"

namespace ClientData {

struct FriendCommonDef {
    static constexpr std::string_view ConstellationSpriteName = "constellation/", ConstellationName = "All_Constell_";
    static constexpr int MinFiltrateAge = 15, MaxFiltrateAge = 70;

    static std::string ColoredName(Sex_Type sex, std::string_view name);
    static std::string GetPlayerLeftTime(u32 LoginTime);
    // Each of these returns a text for the player who has set none.
    static std::string AgeText(std::string_view birthday);
    static std::string GroupText(const std::string& groupName);
    static std::string ConstellationText(u8 sign);

    /// Puts those who are online first, then the higher VIP levels, then the higher levels.
    static void Sort(FriendList& list);
};

} // namespace ClientData
