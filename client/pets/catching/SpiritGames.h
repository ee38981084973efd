#pragma once
#include "client/core/Core.h"

namespace ClientData {
enum class eSpiritCatchType : int;
}

namespace Modules::UI {

/// The wild spirit that the player wants to catch. The window with the game's rules is opened with it.
struct SpiritGameExData {
    u16 spiritPoint = 0;
    ClientData::eSpiritCatchType gameModel{};
    u32 spiritID = 0;
};

/// What the wheel of destiny is opened with.
struct WhellFortuneParame {
    u16 spiritPoint = 0;
    bool isDanceBack = false; // The player has beaten the witch, and may open the demon's boxes.
};

/// The balls that spirits are caught with.
struct SpiritBalls {
    static u32 ItemID();
    static u32 Count();
    /// Runs the action at once, or when the player has bought a ball.
    static void CheckOrTurnBuy(const Callback<>& then);
};

} // namespace Modules::UI
