#pragma once
#include <deque>

#include "client/pets/spirits/RoomSpirit.h"

namespace ClientData {
struct ClientSpiritRefreshPoint;
}

namespace Room {

class RoomBase;

/// The wild spirits of the city. They come and go as the server says, and load one after the other.
class WildSpirits : public Owner {
public:
    explicit WildSpirits(RoomBase& room);
    ~WildSpirits() override;

    /// Shows these spirits. It may run before the room has loaded.
    void Add(const std::vector<Shared<ClientSpiritRefreshPoint>>& spirits);
    /// Shows all spirits that the client knows of, and follows them from now on.
    void FollowCity();
    void Update();
    void Clear();

    /// Returns the spirit whose tap target bears this name, or null.
    RoomSpirit* Find(std::string_view name) const;
    std::size_t Count() const { return m_roomSpiritList.size(); }

private:
    /// A spirit that has been caught vanishes behind a little cloud.
    struct Leaving {
        Own<RoomSpirit> m_spirit;
        Own<EffectSlot> m_cloud;
        float m_secondsLeft = 0;
    };

    RoomSpirit* At(u16 point) const;
    Task<> Load();
    void Place(Own<RoomSpirit> spirit, const ClientSpiritRefreshPoint& record);
    void AddSpiritQualityEffect(RoomSpirit& spirit);
    void OnNewPointList(const std::vector<u16>& points);
    void OnRemoveOneSprite(u16 point);

    RoomBase& m_room;
    std::vector<Own<RoomSpirit>> m_roomSpiritList;
    std::vector<Leaving> m_leaving;
    std::deque<Shared<ClientSpiritRefreshPoint>> m_loadSpiritPointQueue;
    TaskHandle m_loadSpiritPoint; // One pass at a time works through the queue.
    bool m_followsCity = false;
    EffectSlot m_auras; // The templates of all qualities.
};

} // namespace Room
