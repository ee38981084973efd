#pragma once
#include "client/core/IClentDataProcesser.h"

namespace ClientData {

/// What other players ask of this one: to a room, a card, a party, a wedding or their friendship. All their questions pass here,
/// so that nobody can hold the player with them. Only one is on the screen at a time, and after it the way out is free for a
/// moment.
class Invitations : public CSingleton<Invitations>, public IClentDataProcesser {
public:
    using Askers = std::vector<u32>; // Their role ids; several ask together.

    struct Question {
        Askers m_askers;
        Callback<> m_show; // Puts it on the screen. It has to look once more whether it still makes sense.
        bool (*m_mayShow)() = nullptr; // A question with it waits for as long as that takes. Any other runs out soon.
    };

    /// Shows the question as soon as nothing else is asked. Whoever asks again meanwhile replaces his question.
    void Ask(Question question);
    /// Whether they are heard at all: none of them is blocked, and none has just been turned down.
    bool Hears(const Askers& askers) const;
    /// They have been turned down and have to wait before they may ask again.
    void TurnDown(const Askers& askers);
    void TurnDownShown(); // The same for those whose question is on the screen.

    void ClearData() override;
    void ForgetRole() override;
    void Update() override;

private:
    struct Waiting : Question {
        double m_since = 0;
    };

    std::vector<Waiting> m_waiting;
    Askers m_asking; // Whose question is on the screen.
    double m_lastAsked = -1e9; // Until then something was on the screen that wants an answer.
    std::map<u32, double> m_turnedDown; // When, by role id.
};

} // namespace ClientData
