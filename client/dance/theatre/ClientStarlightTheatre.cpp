/*
 * Caches the player's album records from the server and works out from them whether a reward is
 * waiting. Requests go out with a list of album ids, and Store files the reply by album id and
 * broadcasts StarlightAlbumsChanged. The reward checks build on each other: a theme asks its
 * albums, and an album compares the conditions in its table row with the cached record. The red
 * dot uses the widest check, which asks all themes.
 */
#include "client/dance/theatre/ClientStarlightTheatre.h"

#include "client/config/dance/StarlightTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/dance/StarlightTheatreRequests.h"
#include "client/protocol/dance/StarlightTheatreMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/record/ClientPlayer.h"

namespace ClientData {

CLIENT_DATA(ClientStarlightTheatre)
RED_DOT_CONDITION(StarlightTheatre, ClientStarlightTheatre, HasRewardToReceive)

void ClientStarlightTheatre::RegisterMessage()
{
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &ClientStarlightTheatre::OnCreateRoleSuccess});
}

// The ids in m_unknownAlbums stay, so an album that was logged before is not logged again
// afterwards.
void ClientStarlightTheatre::ClearData() { m_albumInfos.clear(); }
void ClientStarlightTheatre::OnCreateRoleSuccess() { RequestAllAlbumsInfo(); }

void ClientStarlightTheatre::RequestAllAlbumsInfo()
{
    std::vector<i16> albumIds;
    for (const Item_t_perform_album& album : Config_t_perform_album::Singleton().Array)
        albumIds.push_back(static_cast<i16>(album.f_AlbumID));
    Request(albumIds);
}

void ClientStarlightTheatre::RequestAlbumInfo(u32 albumId) { Request({static_cast<i16>(albumId)}); }

void ClientStarlightTheatre::Request(const std::vector<i16>& albumIds)
{
    AppInterface::Requests<StarlightTheatreRequests>().SendMsg_Perform_GetAlbumInfo(
        albumIds, {this, &ClientStarlightTheatre::Store});
}

void ClientStarlightTheatre::Store(const GameMsg_S2C_Perform_GetAlbumInfoRes& reply)
{
    // A record replaces the whole entry, so a pointer fetched earlier keeps the old numbers.
    // Albums that the reply does not name keep their entries.
    for (const PerformAlbumInfo& info : reply.m_listInfos)
        m_albumInfos[static_cast<u32>(info.m_nAlbumID)] = MakeShared<PerformAlbumInfo>(info);
    Messenger::Broadcast(StarlightAlbumsChanged);
}

Shared<PerformAlbumInfo> ClientStarlightTheatre::GetAlbumInfo(u32 albumId) const
{
    const auto found = m_albumInfos.find(albumId);
    return found != m_albumInfos.end() ? found->second : nullptr;
}

Shared<PerformAlbumInfo> ClientStarlightTheatre::GetAlbumInfo(Row<Item_t_perform_album> album) const
{
    return album ? GetAlbumInfo(album->f_AlbumID) : nullptr;
}

void ClientStarlightTheatre::MarkReceived(u32 albumId, u8 rewardIndex)
{
    // The check keeps an index from being noted twice. The note goes into the shared record, so
    // whoever holds that record sees it too.
    if (const Shared<PerformAlbumInfo> info = GetAlbumInfo(albumId); info && !IsReceived(info, rewardIndex))
        info->m_gotReward.push_back(rewardIndex);
    // Sent even if nothing was added, so listeners must not take it as proof of a change.
    Messenger::Broadcast(StarlightAlbumsChanged);
}

bool ClientStarlightTheatre::IsReceived(const Shared<PerformAlbumInfo>& info, std::size_t rewardIndex)
{
    return info && std::ranges::count(info->m_gotReward, rewardIndex) > 0;
}

// If 10 is needed and m_nSCount is 12, the reward can be received until its index stands in
// m_gotReward. A null record gives false.
bool ClientStarlightTheatre::CanReceive(const Shared<PerformAlbumInfo>& info, std::size_t rewardIndex, i32 sNeeded)
{
    return info && !IsReceived(info, rewardIndex) && info->m_nSCount >= sNeeded;
}

bool ClientStarlightTheatre::HasRewardToReceive(u32 albumId)
{
    const Row<Item_t_perform_album> album = Config_t_perform_album::Singleton().GetById(static_cast<i32>(albumId));
    if (!album) {
        // The insertion succeeds only for a new id, so repeated checks log a bad album once.
        if (Singleton().m_unknownAlbums.insert(albumId).second)
            Log::Error("the album {0} has no row, so it has no rewards", albumId);
        return false;
    }
    const Shared<PerformAlbumInfo> info = Singleton().GetAlbumInfo(albumId);
    const std::vector<i32>& conditions = album->RewardConditions();
    // A condition's position in the row, counted from 0, is also the index of its reward.
    for (std::size_t index = 0; index < conditions.size(); ++index)
        if (CanReceive(info, index, conditions[index]))
            return true;
    return false;
}

bool ClientStarlightTheatre::HasRewardToReceive(const Item_t_perform_theme& theme)
{
    return std::ranges::any_of(theme.AlbumIds(), [](u32 albumId) { return HasRewardToReceive(albumId); });
}

bool ClientStarlightTheatre::HasRewardToReceive()
{
    return std::ranges::any_of(
        Config_t_perform_theme::Singleton().Array, [](const Item_t_perform_theme& theme) { return HasRewardToReceive(theme); });
}

} // namespace ClientData
