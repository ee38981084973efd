#pragma once
#include "client/core/Core.h"

ENUM(MeetQuestJump, i32, None = -1, PrivateChat, InteractionAction, TogetherDance)

/// Where the "go" button of a meeting's quest leads.
struct MeetingJumps {
    static void MeetQuestJumpFun(MeetQuestJump jumpType);
    static void EnterMeetRoom();
};
