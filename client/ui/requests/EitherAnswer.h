#pragma once
#include "client/ui/requests/Ask.h"

namespace Modules::UI {

/// The wait mask of a request with two possible answers, for which Masked would need two. It comes down with whichever
/// answer comes, with the end of the lifetime, or when a later request takes the place of either handler.
///
///   const EitherAnswer either(m_life);
///   client.SendMsgFriendAcceptApply(msg, either(accepted), either(refused));
class EitherAnswer {
public:
    explicit EitherAnswer(Lifetime& life) : m_life(life), m_mask(Hold<WaitMask>(life)) {}

    /// The handler takes the answer or nothing.
    template <class F>
    auto operator()(F onAnswer) const
    {
        const std::shared_ptr<void> inPlace(nullptr, [mask = m_mask](void*) { mask->End(); });
        return m_life([mask = m_mask, inPlace, onAnswer]<class Msg>(const Msg& msg) {
            mask->End();
            HandOver(msg, onAnswer);
        });
    }
    template <class T, class U, class... P>
    auto operator()(T* owner, void (U::*onAnswer)(P...)) const
    {
        return (*this)(Callback<P...>(owner, onAnswer));
    }

private:
    Lifetime& m_life;
    const std::shared_ptr<WaitMask> m_mask;
};

} // namespace Modules::UI
