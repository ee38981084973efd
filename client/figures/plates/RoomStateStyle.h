#pragma once
#include "client/core/Core.h"

/// How the state of somebody in a waiting room is written, over the head and on the seat: each has a format and an outline.
struct RoomStateStyle {
    static constexpr std::string_view LblFormatOwner = "[fff600]{0}[-]";
    static constexpr std::string_view LblColorFormatReady = "[00ff48]{0}[-]";
    static constexpr std::string_view LblColorFormatBusy = "[d9fffb]{0}[-]";
    static constexpr std::string_view LblColorFormatUnReady = "[ff4141]{0}[-]";
    static constexpr std::string_view LblColorFormatAudience = "[48a7ff]{0}[-]";
    static constexpr Color LblEffectOwne{0, 0, 0, 1};
    static constexpr Color LblEffectReady{0, 87 / 255.0f, 14 / 255.0f, 1};
    static constexpr Color LblEffectBusy{0, 132 / 255.0f, 1, 1};
    static constexpr Color LblEffectUnReady{58 / 255.0f, 0, 0, 1};
    static constexpr Color LblEffectAudience{0, 58 / 255.0f, 146 / 255.0f, 1};
};
