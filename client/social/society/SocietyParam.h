#pragma once
#include "client/core/Core.h"

ENUM(SocietyTagType, u8, Friend, MakingFriend, Mail, Verift)

/// What the society window may be opened with.
struct SocietyParam {
    SocietyTagType societyTagType{};
    i64 mailID = 0; // The newest mail.
};
