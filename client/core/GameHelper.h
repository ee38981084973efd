#pragma once
#include "client/core/TableText.h"

/// Shortcuts that many windows and game objects share.
class GameHelper : public TableText {};
