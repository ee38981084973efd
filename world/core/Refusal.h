#pragma once
#include <stdexcept>

#include "client/core/Core.h"

namespace GMClient::Network {
class GameMsgBase;
}

namespace World {

/// The result codes that all areas share. The client shows the text whose key is the number (text/results.txt).
enum Code : u32 {
    kNotPossible = 200,
    kNotEnoughGold,
    kNotEnoughPt,
    kNotEnoughGems,
    kNotEnoughItems,
    kNotEnoughActionPoints,
    kLevelTooLow,
    kAlreadyDone,
    kNoSuchPlayer,
    kNameTaken,
    kHasPartner,
    kIsTaken, // The other one has a partner.
    kIsFamily,
    kDoneByPartner, // Only one of a couple could do it, and the other one was faster.
    kDoneByMember, // The same in a group.
    kHasLeft, // It is about somebody who was in the group a moment ago.
    kNotFriends, // The other one may have ended the friendship a moment ago.
    kNotFamily, // The same in a family.
};

/// Ends a handler. The client gets an empty reply with this result code. Nothing is undone, so check before you change.
struct Refusal : std::runtime_error {
    explicit Refusal(u32 code) : std::runtime_error("refused with code " + std::to_string(code)), m_code(code) {}
    u32 m_code;
};

inline void Require(bool holds, u32 code = kNotPossible)
{
    if (!holds)
        throw Refusal(code);
}

/// Refuses with a value of the reply's own enumeration.
template <class Result>
requires std::is_enum_v<Result>
void Require(bool holds, Result code) { Require(holds, static_cast<u32>(code)); }

/// Sets the first number field whose name marks it as a result. It returns false if the reply has no such field.
bool SetResultCode(GameMsgBase& reply, u32 code);

} // namespace World
