#pragma once
#include "client/social/chat/ChatParam.h"

namespace GMClient {
enum class ERoomType : u8;
}

/// What a jump to a function takes along.
struct JumpExtend {
    Shared<ChatParam> chatParam; // whom the chat window opens with
    ERoomType roomType{};
};
