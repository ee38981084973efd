#pragma once

namespace Quovella {

/// Opens the window and puts the launcher into the first scene; the next frame begins the game.
/// What the client cannot even complain without is checked first: an error says in one sentence what is wrong.
void Launch();
void LaunchWithoutWindow(); // The same without the window and the desktop's services, for tests.

/// Has the allocator return what becomes free to the system at once. That saves players memory; tests would spend a quarter of
/// their time on getting it anew.
void GiveMemoryBack();

} // namespace Quovella
