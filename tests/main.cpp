#include <doctest/doctest.h>

#ifdef __SANITIZE_ADDRESS__
/// Libraries stay loaded. The graphics driver keeps some memory in globals of its own; were it unloaded with the window,
/// that would count as leaked, and by nobody who has a name.
extern "C" int dlclose(void*) { return 0; }
#endif
