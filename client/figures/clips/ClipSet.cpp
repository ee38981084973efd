/*
 * Loads clips by name and puts them on a player, whichever of the two arrives first. Register is
 * tried at both events and does nothing until clip and player are there.
 */
#include "client/figures/clips/ClipSet.h"

#include "client/assets/Loads.h"
#include "engine/motion/Animation.h"

namespace NewPlayer {

ClipSet::Entry& ClipSet::Make(std::string_view name)
{
    // A map doesn't move its entries when others are added, so the callback can hold a reference
    // to this one.
    Entry& entry = m_animationAssets[std::string(name)];
    entry.m_item = New<AnimAssetItem>(m_folder, name);
    entry.m_item->OnLoadedEvent(m_life([this, &entry] { Register(entry); }));
    return entry;
}

void ClipSet::Add(std::string_view name, Loads& loads)
{
    if (!m_animationAssets.contains(name))
        loads.Add(*Make(name).m_item);
}

void ClipSet::Attach(Animation* player)
{
    m_player = player;
    for (auto& [name, entry] : m_animationAssets)
        Register(entry);
}

void ClipSet::Register(Entry& entry)
{
    if (!m_player || !entry.m_item->AnimClip())
        return;
    m_player->AddClip(entry.m_item->AnimClip(), entry.m_item->Name());
    // Emptied before the call, so a request is answered once and its callback can ask for the clip
    // again.
    std::exchange(entry.m_waiting, {})();
}

void ClipSet::Prepare(std::string_view name, Callback<> callback)
{
    if (m_player && !name.empty() && m_player->State(name))
        return callback();
    const auto known = m_animationAssets.find(name);
    const bool isNew = known == m_animationAssets.end();
    Entry& entry = isNew ? Make(name) : known->second;
    // A request without a callback leaves the one that waits in place.
    if (callback)
        entry.m_waiting = std::move(callback);
    if (isNew)
        entry.m_item->Load();
    else if (entry.m_item->IsFailed()) // The failure may have been the network's.
        entry.m_item->Load(m_life([this, &entry] { Register(entry); }));
}

bool ClipSet::HasEnded(std::string_view name) const
{
    const auto known = m_animationAssets.find(name);
    // A name never asked for counts as ended, as nothing is loading.
    return known == m_animationAssets.end() || known->second.m_item->IsDone();
}

} // namespace NewPlayer
