#pragma once
#include <any>
#include <deque>

#include "client/core/scene/GameBehaviour.h"

enum class UIFlag : int;

/// Windows that come up by themselves, one after the other: the next one opens when the one before is closed. They wait for the
/// end of a loading screen and of whatever the player plays (Occupied), and until a lost link is there again.
class PopWndQueue : public GameBehaviour {
public:
    static PopWndQueue& Singleton();

    void Register(UIFlag showID, UIFlag preID, std::any exData, UIFlag hideID);
    /// What greets the player on her arrival comes when nothing else waits and she sees the city. It may lead her to other
    /// windows, and what she is given there does not wait until the greeting is closed.
    void RegisterGreeting(UIFlag showID, UIFlag preID);
    bool IsWaiting(UIFlag showID) const; // It is registered, and has not been opened yet.
    bool IsDone() const; // All but the greetings have come up, and the last one is closed.
    void Clear();

    void Awake() override;
    void Update() override;

private:
    struct Data {
        UIFlag showID{}, preID{}, hideID{};
        std::any exData;
        bool isOnItsWay = false; // It has been opened, and the player has not seen it yet.
    };
    static Data OpenNext(std::deque<Data>& queue);
    void KeepUnseen();

    std::deque<Data> m_queueData, m_greetings;
    Data m_opened, m_greeting; // the last of each
};
