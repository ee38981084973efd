#pragma once
#include <any>
#include <deque>

#include "client/core/scene/GameBehaviour.h"

enum class UIFlag : int;

/// Windows that come up by themselves, one after the other: the next one opens when the one before is closed.
class PopWndQueue : public GameBehaviour {
public:
    static PopWndQueue& Singleton();

    void Register(UIFlag showID, UIFlag preID, std::any exData, UIFlag hideID);
    bool IsWaiting(UIFlag showID) const; // It is registered, and has not been opened yet.
    void Clear();
    /// The link is lost, and all windows are about to go. What waits comes up when the player is back in the city.
    void AwaitReturn();
    void GoOn();

    void Awake() override;
    void Update() override;

private:
    struct Data {
        UIFlag showID, preID, hideID;
        std::any exData;
    };
    std::deque<Data> m_queueData;
    UIFlag m_curOpenWnd{}; // opened last
    bool m_isAwaitingReturn = false;
};
