#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"

namespace GMClient {
struct GameMsg_Connect;
}

namespace ClientData {

/// How often to try for a link, and how long to wait in between.
struct RetryRule {
    int m_tries = 1; // 0: without end
    float m_pause = 0; // seconds before the second try; it doubles each time
    float m_longestPause = 0; // up to this
    float m_patience = 0; // a link that leads nowhere for so long is lost; 0: never
};

/// One attempt to enter the game: it connects to the selected server and lets its owner send a login or a registration. A failed
/// or lost connection is retried by the given rule until the player is in the game or has to create a role. A refusal ends the
/// attempt, because repeating it would only lock the account. It also ends with its owner, and when another attempt starts.
///
///   LoginAttempt m_attempt{LoginAttempt::kReconnect};
///   m_attempt.m_onLink.Set({this, &Director_ReStartGame::OnLink});
///   m_attempt.m_onFailed.Set({this, &Director_ReStartGame::OnFailed});
///   m_attempt.m_onResult.Set({this, &Director_ReStartGame::OnResult});
///   m_attempt.Start();
class LoginAttempt : public Owner {
public:
    static constexpr RetryRule kOnce{};
    static constexpr RetryRule kPatient{0, 1, 30}; // the login screen
    static constexpr RetryRule kReconnect{4, 1, 1, 30}; // its screen has no button that could end the waiting

    explicit LoginAttempt(const RetryRule& rule) : m_rule(rule) {}

    void Start(); // tries now, also in the middle of a pause
    void Stop();
    bool IsRunning() const { return this == Running(); }
    static LoginAttempt* Running(); // the one pending, or null

    Signal<> m_onLink; // sends the request; if it sends nothing, the attempt ends
    Signal<bool> m_onFailed; // no link, or it is lost; whether it is tried for again
    Signal<u32> m_onResult; // of a login: 0, or the key of the reason's text

private:
    void Try();
    void OnConnect(const GameMsg_Connect& msg);
    void OnLost();
    void OnResult(u32 code);

    const RetryRule m_rule;
    int m_tried = 0;
    Lifetime m_step; // what this step of the way waits for
};

} // namespace ClientData
