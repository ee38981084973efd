/*
 * Answers three requests about a home: reading it, naming a room and choosing what is shown at a
 * yard position. Both changes write straight into the sender's own HomeInfo state and echo the
 * values back, while the read copies the HomeInfo of whichever player the request names. Prepare
 * fills that same state from a preset.
 */
#include "client/protocol/room/HomeMessages.h"
#include "engine/base/Letters.h"
#include "engine/base/Text.h"
#include "world/Area.h"

namespace World {

/// Each player's home: its level, the names of its rooms and the spirits in its yard.
class HomeArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_GetPlayerHomeInfo, GameMsg_C2S_ChangeHomeBuildingName, GameMsg_C2S_ChangeHomeSpriteShow>(this);
    }

    void Prepare(Player& player, Preset preset) override
    {
        // The Rich preset fills both yard positions, 0 with 102 and 1 with 202; other presets
        // leave the map as it was.
        constexpr u32 kFox = 102, kFrog = 202;
        HomeInfo& home = player.State<HomeInfo>();
        home.m_nLevel = preset == Preset::Rich ? 2 : 1;
        if (preset == Preset::Rich) {
            home.m_mapShowSpriteType.Set(0, kFox);
            home.m_mapShowSpriteType.Set(1, kFrog);
        }
    }

    GameMsg_S2C_GetPlayerHomeInfoRes On(Player&, const GameMsg_C2S_GetPlayerHomeInfo& request)
    {
        GameMsg_S2C_GetPlayerHomeInfoRes reply;
        reply.m_nRoleID = request.m_nRoleID;
        reply.m_HomeInfo = RequirePlayer(request.m_nRoleID).State<HomeInfo>();
        return reply;
    }

    GameMsg_S2C_ChangeHomeBuildingNameRes On(Player& player, const GameMsg_C2S_ChangeHomeBuildingName& request)
    {
        // The limit counts UTF-16 units, not bytes: twelve common Chinese characters pass, though
        // they take 36 bytes in UTF-8.
        Require(IsSeen(request.m_strName) && Utf16Length(request.m_strName) <= kLongestName, kNotPossible);
        player.State<HomeInfo>().m_mapRoomName.Set(request.m_nRoomID, request.m_strName);
        GameMsg_S2C_ChangeHomeBuildingNameRes reply;
        reply.m_nRoomID = request.m_nRoomID;
        reply.m_strName = request.m_strName;
        return reply;
    }

    GameMsg_S2C_ChangeHomeSpriteShowRes On(Player& player, const GameMsg_C2S_ChangeHomeSpriteShow& request)
    {
        // Positions count from 0, so 0 and 1 pass and 2 is refused before anything is stored.
        Require(request.m_nSpritePos < kSpiritPositions, kNotPossible);
        player.State<HomeInfo>().m_mapShowSpriteType.Set(request.m_nSpritePos, request.m_nSpriteType);
        GameMsg_S2C_ChangeHomeSpriteShowRes reply;
        reply.m_nSpritePos = request.m_nSpritePos;
        reply.m_nSpriteType = request.m_nSpriteType;
        return reply;
    }

private:
    static constexpr std::size_t kLongestName = 12;
    static constexpr u8 kSpiritPositions = 2;
};
AREA(HomeArea)

} // namespace World
