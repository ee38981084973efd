#pragma once
#include "client/room/directors/Director_Outing.h"
#include "client/social/groups/hall/UI_DanceRegimentWnd.h"

namespace Quovella {

/// The director of a dance group's hall, also during the rite dances that begin there. It leads back to the city when the
/// player leaves the hall or the group.
class Director_DanceGroupRoom : public Director_Outing, public Modules::UI::UI_DanceRegimentWnd::IHandler {
public:
    /// Leaves the present scene for the hall of the player's group. The room reads the extra value when it has loaded.
    static void Go(const std::string& extra = {});

    explicit Director_DanceGroupRoom(const std::string& extra);

    void Enter() override;
    void QuitDanceGroup() override { ToQuitDanceGroup(); }

private:
    void ToQuitDanceGroup();
};

} // namespace Quovella
