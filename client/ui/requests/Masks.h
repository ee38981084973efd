#pragma once
#include "client/core/Core.h"

// A mask keeps the player's touches away. It is up while anybody holds a token, so nobody shows or hides one by hand.
// Hold the token as a local variable of a task, as a `std::optional` or `std::unique_ptr` member, or through Hold().

namespace Modules::UI {

/// The token of the wait mask, which covers a request or a load and shows a spinner when that takes long.
class WaitMask final : public Endable {
public:
    WaitMask();
    ~WaitMask() override { End(); }
    WaitMask(const WaitMask&) = delete;

    /// Gives the token up early. A second call does nothing.
    void End() override;
    bool IsUp() const { return m_isUp; }

private:
    const u32 m_round;
    bool m_isUp = true;
};

/// The token of the invisible mask, which covers an effect. A tap on the mask calls the newest token's action.
class EmptyMask final : public Endable {
public:
    explicit EmptyMask(Callback<> onTap = {});
    ~EmptyMask() override { End(); }
    EmptyMask(const EmptyMask&) = delete;

    void End() override;

private:
    const Callback<> m_onTap;
};

/// Makes a token that a callback can carry. It ends with End(), with its last holder, or with the lifetime.
template <class Mask>
std::shared_ptr<Mask> Hold(Lifetime& life)
{
    const auto mask = std::make_shared<Mask>();
    life.AtEnd(std::weak_ptr<Endable>(mask));
    return mask;
}

} // namespace Modules::UI
