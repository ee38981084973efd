/*
 * Loads a song's chart, sound, clip timings, clips and props in steps, and hands out by name what
 * has arrived. The chart comes first, since the sound and the emotions are found by the name in
 * it. LoadTimings then settles the bodies and the clip names that LoadClips works from. Clips and
 * Props leave out items that did not load, so a gap reaches the dancer as a missing name.
 */
#include "client/dance/dancers/DanceSong.h"

#include "client/config/dance/MusicTables.h"
#include "client/figures/emotion/DanceEmotionController.h"
#include "client/sound/AudioManager.h"
#include "engine/ui/Localization.h"

namespace Dance {

namespace {

std::string_view ClipFolderOf(DanceBody body)
{
    return body == DanceBody::Male     ? AnimAssetHelp::SubFolder_DanceMale
           : body == DanceBody::Female ? AnimAssetHelp::SubFolder_DanceFemale
                                       : AnimAssetHelp::SubFolder_BabyDance;
}

} // namespace

DanceAnimAssetItem::DanceAnimAssetItem(std::string_view danceAnimName)
    : NamedAssetItem("dance_anim_data@" + ToLower(danceAnimName), danceAnimName)
{}

Task<bool> DanceSong::LoadChart(u32 musicID)
{
    m_row = Config_t_music::Singleton().GetConfigById(musicID);
    if (!m_row) {
        Log::Error("the song {0} has no row, so it cannot be danced", musicID);
        co_return false;
    }
    m_musicDataAsset = New<MusicDataAssetItem>(ChartName(m_row->f_NodeFile));
    m_musicDataAsset->Load();
    co_await m_musicDataAsset->Ended();
    if (m_musicDataAsset->IsFailed())
        co_return false;
    m_musicData = m_musicDataAsset->AssetData()->Clone();
    co_return true;
}

Task<bool> DanceSong::LoadAudio()
{
    AudioManager::Dispose();
    Ref<AudioAssetItem> audio;
    AudioManager::PreLoadAudio(
        AudioAssetHelp::SubFolder_Music, m_musicData->Name, {}, m_life([&](AudioAssetItem& item) { audio = &item; }));
    // If the callback has given no item by now, audio is null, the wait ends at once and the step
    // fails.
    co_await Until([&] { return !audio || audio->IsDone(); });
    m_hasSound = audio && audio->IsLoadComplete();
    co_return m_hasSound;
}

std::string DanceSong::WhyFailed() const
{
    // Without a row there is no name to show, so an unknown id gets the general text. A chart that
    // fails leaves m_hasSound false as well, so that case names the song too.
    return m_row && !m_hasSound ? Format(Localization::Get("DanceSongFailed"), m_row->f_Name())
                                : Localization::Get("DanceLoadFailed");
}

void DanceSong::Play() const { AudioManager::PlayAudio(m_musicData->Name, eAudioChannel::BGM); }

/* static */ std::string DanceSong::PropOf(std::string_view animName, bool isBaby)
{
    const Row<Item_t_music_anim_item> row = Config_t_music_anim_item::Singleton().GetConfig(Cell(animName));
    return row ? std::string(row->f_ItemName) + (isBaby ? "_baby" : "") : std::string();
}

Task<> DanceSong::LoadTimings(std::vector<MusicTool::DanceBeatAnim> cues, bool withPartners, std::vector<DanceBody> bodies)
{
    m_bodies = std::move(bodies);
    std::map<std::string, const DanceAnimAssetItem*> items;
    const auto add = [&](const std::string& name) {
        if (name.empty() || items.contains(name))
            return;
        items[name] = &m_timingLoads.Add(New<DanceAnimAssetItem>(name));
        // Props are keyed by baby or not, so adult bodies share one load. With a male, a female
        // and a baby body, a prop "fan" is queued twice: as "fan" and as "fan_baby".
        for (const DanceBody body : m_bodies) {
            const bool isBaby = body == DanceBody::Baby;
            if (const std::string prop = PropOf(name, isBaby); !prop.empty() && !m_props[isBaby].contains(prop))
                m_props[isBaby][prop] = &m_timingLoads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, prop));
        }
    };
    for (const MusicTool::DanceBeatAnim& cue : cues) {
        add(cue.DanceAnim);
        if (withPartners)
            add(cue.DueDanceAnim);
    }
    m_timingLoads.Start();
    co_await m_timingLoads.Ended();
    // LoadClips goes through this map, so a cue whose timing did not arrive gets no clip either.
    for (const auto& [name, item] : items)
        if (item->AssetData())
            m_animDataDic[name] = item->AssetData();
}

Task<> DanceSong::LoadClips()
{
    // Several timings may name the same AnimName, and the check keeps that to one load for each
    // body.
    for (const DanceBody body : m_bodies)
        for (const auto& [name, timing] : m_animDataDic)
            if (!m_clips[body].contains(timing->AnimName))
                m_clips[body][timing->AnimName] = &m_clipLoads.Add(New<AnimAssetItem>(ClipFolderOf(body), timing->AnimName));
    m_clipLoads.Start();
    co_await m_clipLoads.Ended();
}

Task<> DanceSong::LoadEmotions()
{
    const Own<MusicEmotionAssetItem> emotionAsset = New<MusicEmotionAssetItem>(m_musicData->Name);
    emotionAsset->Load();
    co_await emotionAsset->Ended();
    // The asset item ends with this coroutine, while m_emotions goes on sharing its data.
    m_emotions = emotionAsset->AssetData();
}

Task<bool> DanceSong::LoadSolo(u32 musicID, std::vector<DanceBody> bodies)
{
    const bool hasChart = co_await LoadChart(musicID);
    if (!hasChart)
        co_return false;
    const bool hasSound = co_await LoadAudio();
    if (!hasSound)
        co_return false;
    // False leaves DueDanceAnim out, so clips that only a second dancer would use are not loaded.
    co_await LoadTimings(m_musicData->DanceAnimList, false, bodies);
    co_await LoadClips();
    co_return true;
}

std::map<std::string, Shared<const AnimationClip>> DanceSong::Clips(DanceBody body) const
{
    std::map<std::string, Shared<const AnimationClip>> clips;
    if (!m_clips.contains(body))
        return clips;
    for (const auto& [name, item] : m_clips.at(body)) {
        if (item->AnimClip())
            clips[name] = item->AnimClip();
        else
            Log::Error("dance anim is null, name: {0}", name);
    }
    return clips;
}

std::map<std::string, Shared<const Template>> DanceSong::Props(DanceBody body) const
{
    std::map<std::string, Shared<const Template>> props;
    // A song without props for this kind of body has no entry here and yields an empty map.
    if (const auto found = m_props.find(body == DanceBody::Baby); found != m_props.end())
        for (const auto& [name, item] : found->second)
            if (item->Prefab())
                props[name] = item->Prefab();
    return props;
}

} // namespace Dance
