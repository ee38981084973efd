/*
 * Collects the client-data modules from a linker section, sorts them into a fixed order and drives
 * them as one. Init fills the array that registering, stepping and clearing walk through, and
 * ClearAllData empties it again. ForgetRole goes by the section itself and so does not depend on
 * Init.
 */
#include "client/app/ClientDataManager.h"

#include "client/unlock/FuncOpenManager.h"
#include "engine/scene/Loop.h"

// For a section whose name is a valid C identifier, the linker itself defines these two symbols at
// its bounds. The entries between them form one array, and the second symbol lies just past the
// last.
extern "C" const ClientData::ClientDataKind __start_clientdata[];
extern "C" const ClientData::ClientDataKind __stop_clientdata[];

namespace ClientData {

namespace {

/// Registration, steps and clearing all go by this order. A module that it does not name comes after these.
constexpr std::string_view kOrder[] = {
    "ClientConnent",
    "ClientLogin",
    "ClientPlayer",
    "ClientProfiles",
    "ClientGrowthLine",
    "ClientPurchases",
    "ClientFlight",
    "ClientNoteSkins",
    "ClientItem",
    "ClientRoom",
    "ClientClothGroups",
    "ClientChat",
    "ClientMall",
    "ClientTask",
    "ClientFriend",
    "ClientMail",
    "ClientWishingWell",
    "ClientSynthesis",
    "ClientCheckIn",
    "ClientStarSign",
    "ClientVIP",
    "ClientChallenge",
    "ClientDanceRegiment",
    "GroupApplications",
    "GroupFacilities",
    "GuardianGod",
    "GroupBlessing",
    "GroupElection",
    "ClientSpirit",
    "Invitations", // A question runs out, and the shows of presents do not.
    "ClientPresent",
    "ClientCouple",
    "ClientMusicPlayer",
    "ClientHonor",
    "HonorTitles",
    "HonorPokedex",
    "ClientEmotion",
    "ClientStarlightTheatre",
    "ClientIdol",
    "ClientMysticShop",
    "ClientBaby",
    "ClientBeautify",
    "ClientSevenDays",
    "ClientWorld",
    "ClientActivity",
    "ClientBlindBox",
    "ClientParty",
    "ClientFamily",
    "ClientDressup",
    "ClientFish",
};

} // namespace

std::span<const ClientDataKind> ClientDataKind::All() { return {__start_clientdata, __stop_clientdata}; }

template <class Step>
void ClientDataManager::Each(const char* what, const Step& step)
{
    // The size is read anew on every turn, and an index survives a reallocation where an iterator
    // would not. If the step at index 3 clears the array, the loop simply ends.
    for (std::size_t i = 0; i < m_ServerArray.size(); ++i) // a step may clear or register them anew
        Loop::Guarded(what, [&] { step(*m_ServerArray[i]); });
}

void ClientDataManager::Init()
{
    // The section is const, so a copy is sorted.
    std::vector<ClientDataKind> kinds(ClientDataKind::All().begin(), ClientDataKind::All().end());
    std::ranges::sort(kinds, {}, [](const ClientDataKind& kind) {
        const std::string_view name = kind.m_name;
        // The key is the place in kOrder, then the name. ClientLogin gets 1; a name that is not
        // listed gets 50, the length of the list, and such modules sort by name among themselves,
        // whatever order they were linked in.
        return std::pair(std::ranges::find(kOrder, name) - kOrder, name);
    });
    m_ServerArray.clear();
    for (const ClientDataKind& kind : kinds)
        m_ServerArray.push_back(&kind.m_module());
    RegisterAllMessage();
    // Set last, so Update steps nothing before registration is through.
    m_IsInit = true;
}

void ClientDataManager::RegisterAllMessage()
{
    Each("registering client data", [](IClentDataProcesser& module) { module.Register(); });
    FuncOpenManager::Singleton().AddEventListen();
}

void ClientDataManager::RemoveAllMessage()
{
    // The array stays filled, so RegisterAllMessage can follow without Init.
    Each("unregistering client data", [](IClentDataProcesser& module) { module.Unregister(); });
    FuncOpenManager::Singleton().RemoveEventListen();
}

void ClientDataManager::ClearAllData()
{
    // Steps stop first. The array goes last, because unregistering and clearing both walk through
    // it.
    m_IsInit = false;
    RemoveAllMessage();
    Each("clearing client data", [](IClentDataProcesser& module) { module.ClearData(); });
    m_ServerArray.clear();
}

void ClientDataManager::ForgetRole()
{
    for (const ClientDataKind& kind : ClientDataKind::All()) // On the way to the login none is registered any more.
        Loop::Guarded("forgetting the role", [&] { kind.m_module().ForgetRole(); });
}

void ClientDataManager::Update()
{
    if (m_IsInit)
        Each("a step of client data", [](IClentDataProcesser& module) { module.Update(); });
}

} // namespace ClientData
