#pragma once
#include "client/core/Core.h"

enum class Sex_Type : int;

/// The partner of a private chat.
struct ChatParam {
    u32 roleID = 0;
    std::string roleName;
    u16 vipLevel = 0;
    bool hideVIP = false;
    Sex_Type sex{};
};
