#pragma once
#include <set>

#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/dance/StarlightTheatreRecords.h"

namespace GMClient {
struct GameMsg_S2C_Perform_GetAlbumInfoRes;
} // namespace GMClient

struct Item_t_perform_album;
struct Item_t_perform_theme;

namespace ClientData {

inline constexpr Event<> StarlightAlbumsChanged{"StarlightAlbumsChanged"};

/// Keeps the player's progress in the albums of the starlight theatre.
class ClientStarlightTheatre : public CSingleton<ClientStarlightTheatre>, public IClentDataProcesser {
public:
    void RequestAllAlbumsInfo();
    void RequestAlbumInfo(u32 albumId);

    // These return null for an album that the player has not reached.
    Shared<PerformAlbumInfo> GetAlbumInfo(u32 albumId) const;
    Shared<PerformAlbumInfo> GetAlbumInfo(Row<Item_t_perform_album> album) const;
    /// Notes a reward that the server has just handed out.
    void MarkReceived(u32 albumId, u8 rewardIndex);

    static bool IsReceived(const Shared<PerformAlbumInfo>& info, std::size_t rewardIndex);
    static bool CanReceive(const Shared<PerformAlbumInfo>& info, std::size_t rewardIndex, i32 sNeeded);
    static bool HasRewardToReceive(u32 albumId);
    static bool HasRewardToReceive(const Item_t_perform_theme& theme);
    static bool HasRewardToReceive();

    void RegisterMessage() override;
    void ClearData() override;

private:
    void OnCreateRoleSuccess();
    void Request(const std::vector<i16>& albumIds);
    void Store(const GameMsg_S2C_Perform_GetAlbumInfoRes& reply);

    std::map<u32, Shared<PerformAlbumInfo>> m_albumInfos;
    std::set<u32> m_unknownAlbums; // They have been logged.
};

} // namespace ClientData
