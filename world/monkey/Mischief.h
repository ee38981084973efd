#pragma once
#include <deque>

#include "world/monkey/Dice.h"
#include "world/tour/Tour.h"

namespace World {

/// How badly the world behaves while the monkey plays.
ENUM(Temper, u8, Calm, Unreliable, Lying)

/// The world's side of the monkey. An unreliable world answers late, refuses, loses requests and cuts the link. A lying one also
/// pushes messages with made-up contents.
class Mischief : public Owner {
public:
    Mischief(Tour& tour, Dice& dice, Temper temper, std::function<void(const std::string&)> note);
    ~Mischief() override;

    void Begin(); // Until then the world behaves, and its messages are only remembered.
    void Act(); // It is called before each step of the monkey, and mostly does nothing.

private:
    void Remember(const Bytes& frame);
    bool Drops(const GameMsgBase& request);
    void Push(GameMsgBase& msg, std::size_t changesOneIn);
    void PushMadeUp();
    void PushAgain();
    const Bytes& RecentFrame(); // The newer ones are likelier.

    Tour& m_tour;
    Dice& m_dice;
    const Temper m_temper;
    const std::function<void(const std::string&)> m_note;
    std::vector<u16> m_serverMessages; // All ids that the client accepts.
    std::deque<Bytes> m_recent; // The world's last honest frame of each type, the newest at the back.
    bool m_isPushing = false;
};

} // namespace World
