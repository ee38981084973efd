#pragma once
#include "client/core/Core.h"

enum class Sex_Type : int;

/// The partner of a private chat.
struct ChatParam {
    // A name that arrives is cut to this width, which no honest client exceeds. A Latin character is 1 wide, any other 2.
    static constexpr i32 kWidestName = 64;

    u32 roleID = 0;
    std::string roleName;
    u16 vipLevel = 0;
    bool hideVIP = false;
    Sex_Type sex{};
};
