#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

enum class UIFlag : int;

namespace ClientData {
class OtherPlayerInfo;
}
namespace Modules::UI {
class UIWndBase;
}

/// What the player can do with another from a list or a card. Each tells the player if it is not possible.
namespace PlayerActions {

bool CanBefriend(u32 roleID); // It is false for the player's friends and partner.
void SendPresent(const OtherPlayerInfo& other);
void Confess(const OtherPlayerInfo& other);
void ShowProfile(u32 roleID, UIFlag from);

/// Hides the window whenever a profile is open above it, for as long as the lifetime lasts.
void StepAsideForProfiles(Modules::UI::UIWndBase& window, Lifetime& shown);

} // namespace PlayerActions
