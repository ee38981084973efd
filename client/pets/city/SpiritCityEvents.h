#pragma once
#include "client/core/events/Messenger.h"

namespace engine {
class SceneObject;
}

namespace MessengerEventDef {

inline constexpr Event<> JapanDeerInFeedDistance{"JapanDeerInFeedDistance"};
inline constexpr Event<> JapanDeerOutFeedDistance{"JapanDeerOutFeedDistance"};
inline constexpr Event<> JapanDeer_FinishedInteraction{"JapanDeer_FinishedInteraction"};
inline constexpr Event<SceneObject*> JapanDeerClicked{"JapanDeerClicked"};

} // namespace MessengerEventDef
