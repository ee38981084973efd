#pragma once
#include "client/core/TableText.h"

/// More shortcuts, around windows, widgets and the room's materials.
class QVGameHelper : public TableText {};
