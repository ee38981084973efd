#pragma once

namespace Quovella {

/// Something that takes a while and tells how far it is: asset items, avatars, costume parts.
class IProgressBar {
public:
    virtual ~IProgressBar() = default;
    virtual float Progress() const = 0; // 0 to 1
    virtual bool IsDone() const = 0;
};

} // namespace Quovella
