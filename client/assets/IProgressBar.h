#pragma once
#include "engine/base/Life.h"

namespace Quovella {

/// Something that takes a while and tells how far it is: asset items, avatars, costume parts.
class IProgressBar {
public:
    virtual ~IProgressBar() = default;
    virtual float Progress() const = 0; // 0 to 1

    /// Whether the work has ended, well or not. A failed load is done too, so no wait lasts for ever.
    virtual bool IsDone() const = 0;

    /// `co_await item->Ended();` waits until the work is done, or until its object is gone if that is an Owner.
    engine::Task<void> Ended();
};

} // namespace Quovella
