#pragma once
#include "client/core/IClentDataProcesser.h"

namespace ClientData {

/// What other players put on this one's screen: questions, letters and news. All of that passes here, so that nobody can hold the
/// player with it. Only one is on the screen at a time, and after it the way out is free for a moment.
///
/// What only lights a button or fills a list does not pass here. It arrives unless its sender is blocked.
class Invitations : public CSingleton<Invitations>, public IClentDataProcesser {
public:
    using Askers = std::vector<u32>; // Their role ids; several ask together.

    enum class Kind : u8 {
        Question, // It runs out soon, and whoever has been told no may ask none for a minute.
        WeddingLetter, // It waits until the player can read it, and that minute is over. The blocked may send it too.
        News, // It waits for the end of a round only, and there is nothing to refuse.
    };

    struct Question {
        Askers m_askers;
        Callback<> m_show; // Puts it on the screen. It has to look once more whether it still makes sense.
        Kind m_kind = Kind::Question;
    };

    /// Shows the question as soon as nothing else is asked. Whoever asks again meanwhile replaces his question.
    void Ask(Question question);
    /// The player has told them no. Only a touch of hers does that: a question that runs out is no refusal.
    void TurnDown(const Askers& askers);
    void TurnDownShown(); // The same for those whose question is on the screen.
    /// Whether nothing is asked, and has not been for a moment. Shows that cover the screen wait for that too.
    bool IsWayFree() const;
    /// In a round, at the drums, or with the novice guide, nobody can be invited.
    static bool IsPlayerBusy();

    void ClearData() override;
    void ForgetRole() override;
    void Update() override;

    Lifetime m_lasting; // What shows a letter or news hangs on this, because a lost link does not end it.

private:
    struct Waiting : Question {
        double m_since = 0;
    };

    bool IsTurnedDown(const Askers& askers) const;
    bool IsOver(const Waiting& question) const;
    bool MayShow(const Waiting& question) const;

    std::vector<Waiting> m_waiting;
    std::optional<Question> m_shown; // It may have closed since the last frame.
    double m_lastAsked = -1e9; // Until then something was on the screen that wants an answer.
    std::map<u32, double> m_turnedDown; // When, by role id.
};

} // namespace ClientData
