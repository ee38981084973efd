/*
 * Declares the messages that the director of the ceremony and its window exchange, so that neither
 * has to include the other.
 */
#pragma once
#include "client/core/events/Messenger.h"

enum class Sex_Type : int;

namespace engine {
class Camera;
class SceneObject;
} // namespace engine

namespace MessengerEventDef {

// Carries the count in seconds at which the petals button starts; a value of 1 or less shows
// nothing.
inline constexpr Event<i32> OnShowWeddingBtnSaHua{"OnShowWeddingBtnSaHua"};
// The bool tells whether this client's player is the one who answers; the bubble appears either
// way.
inline constexpr Event<Sex_Type, bool, Camera*, SceneObject*> OnShowWeddingBtnYesIDo{"OnShowWeddingBtnYesIDo"};
inline constexpr Event<> OnPlaySelfPlayerSaHua{"OnPlaySelfPlayerSaHua"};
inline constexpr Event<std::string, Sex_Type, bool, Camera*, SceneObject*> OnShowMushiAskDialog{"OnShowMushiAskDialog"};
inline constexpr Event<> OnShowMushiEndDialog{"OnShowMushiEndDialog"};
inline constexpr Event<Camera*> OnShowWeddingPhotoGraph{"OnShowWeddingPhotoGraph"};
inline constexpr Event<> OnWeddingEnd{"OnWeddingEnd"};
inline constexpr Event<> WeddingReturnToRoom{"WeddingReturnToRoom"};
inline constexpr Event<> RefreshChurchMapData{"RefreshChurchMapData"};

} // namespace MessengerEventDef
