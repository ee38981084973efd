#pragma once
#include "client/core/Core.h"

/// How the bag speaks of its items.
class BagWndData_Def {
public:
    /// How long something lasts until this second of the server's clock: whole days, else hours, else minutes.
    static std::string GetStringOfLeftTime(i64 matureTimestamp, bool& overdue);
};
