#pragma once
#include "client/core/Core.h"

enum class Sex_Type : int;
enum class UIFlag : int;

namespace ClientData {
class OtherPlayerInfo;
}

/// What the player can do with another from a list or a card. Each tells the player if it is not possible.
namespace PlayerActions {

bool CanBefriend(u32 roleID); // It is false for the player himself, his friends and his partner.
void FriendApply(u32 roleID, Sex_Type sex, const std::string& name);
void SendMsgAddInBlackList(u32 roleID);
void SendPresent(const OtherPlayerInfo& other);
void Confess(const OtherPlayerInfo& other);
void ShowProfile(u32 roleID, UIFlag from);

} // namespace PlayerActions
