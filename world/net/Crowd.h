#pragma once
#include <functional>
#include <list>

namespace World {

/// The connections that a server holds. If there are too many, the one that has been silent longest gives way to the next.
class Crowd {
public:
    explicit Crowd(std::size_t most) : m_most(most) {}

    /// A connection's place in the crowd.
    class Place {
    public:
        /// The function closes the connection. It returns false if the connection has to stay.
        Place(Crowd& crowd, std::function<bool()> giveWay);
        Place(const Place&) = delete;
        ~Place();

        void SpeakUp(); // Something has come in.

    private:
        friend class Crowd;

        Crowd& m_crowd;
        const std::function<bool()> m_giveWay;
        std::list<Place*>::iterator m_at;
        bool m_hasGivenWay = false;
    };

    /// Returns whether there is room for one more, after another has given way if need be.
    bool MakeRoom();

private:
    const std::size_t m_most;
    std::list<Place*> m_places; // The one that was last heard of comes last.
};

} // namespace World
