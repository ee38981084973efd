#pragma once
#include "client/core/IClentDataProcesser.h"
#include "engine/base/Task.h"

enum class UIFlag : int;

namespace ClientData {

/// What other players put on this one's screen: questions, letters and news. All of that passes here, so that nobody can hold the
/// player with it. Only one is on the screen at a time, and after it the way out is free for a moment.
///
/// What only lights a button or fills a list does not pass here. It arrives unless its sender is blocked.
class Invitations : public CSingleton<Invitations>, public IClentDataProcesser {
public:
    using Askers = std::vector<u32>; // Their role ids; several ask together.

    /// Whoever has been told no may send none of the first four for a minute, unless he is a friend or the partner.
    enum class Kind : u8 {
        Room, // This and the next two run out soon.
        Party,
        Card,
        Friendship, // It stands until it is answered.
        WeddingLetter, // It waits until the player can read it, and that minute is over. The blocked may send it too.
        WeddingCall, // From the partner, who has opened the garden for their own.
        News, // There is nothing to refuse.
    };

    struct Question {
        Kind m_kind{};
        Askers m_askers;
        Callback<> m_show; // Puts it on the screen. It has to look once more whether it still makes sense.
        u32 m_what = 0; // The room, the party or the card. News without it is always something new.
        std::string m_words; // The device keeps them until they have been read, even if the game ends before.
        double m_notBefore = 0; // On Clock::UnscaledTime.
    };

    /// Nobody is invited to a room or a party during a round or the novice guide. Such an invitation does not wait either.
    static bool CanBeInvited();
    /// Shows the question as soon as the player is free and nothing else is asked. Of each kind only the newest of the same
    /// askers waits.
    void Ask(Question question);
    /// The player has told them no. Only a touch of hers does that: a question that runs out is no refusal.
    void TurnDown(const Askers& askers);
    void TurnDownShown(); // The same for those whose question is on the screen.
    void AcceptShown();
    /// Tells in a box what others have done. If the player has blocked them, she does not hear of it. News that leads somewhere
    /// is of the moment, so it ends with the game.
    void TellNews(const std::string& text, Callback<> onRead = {}, Askers from = {});
    /// Whether the player has been free for a moment: not Occupied, and nothing asked. Shows that cover the screen wait for that
    /// too.
    bool IsWayFree() const;
    /// Whether the window is open or about to open. One that is closing has its answer.
    static bool IsOpen(UIFlag window);
    /// Whether what is open makes way for another scene or for something that needs the player's whole attention.
    static bool IsInterrupted();

    void ForgetRole() override;
    void Update() override;

    Lifetime m_lasting; // What shows a request for friendship, a letter or news hangs on this: a lost link does not end it.

private:
    struct Waiting : Question {
        double m_since = 0;
        bool m_isFromAfar = false; // The host of another room was not in the player's own one when he asked.
    };

    bool IsTurnedDown(const Askers& askers) const;
    bool IsOver(const Waiting& question) const;
    static bool HaveMet(const Waiting& question);
    bool MayShow(const Waiting& question) const;
    Task<> LookForHosts(Question question);
    void MakeWay() const;
    void EndShown();
    void KeepUnread();

    u32 m_reader = 0; // The role that has been told what was still unread when the game ended.
    std::string m_kept; // What the device keeps for that role.
    std::vector<Waiting> m_waiting;
    TaskHandle m_looking; // Whether a wedding still has its hosts.
    std::optional<Waiting> m_shown; // It may have closed since the last frame.
    u32 m_box = 0; // The message box that was the last when it was shown, which may be the question's own.
    double m_lastTaken = -1e9; // Until then the player was Occupied, or something on the screen wanted an answer.
    std::map<u32, double> m_turnedDown; // When, by role id.
};

} // namespace ClientData
