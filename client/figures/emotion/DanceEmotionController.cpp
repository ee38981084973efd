/*
 * Reads a song's facial track from JSON and plays it on a dancer in time with the music. Decode
 * turns frames into seconds and sorts the expressions, DanceEmotionPlayer goes through them with
 * one index and reports weights, and the controller supplies the time and passes the weights to
 * the dancer. The index only returns to the start in BeginEmotion, so a track needs that call to
 * play again.
 */
#include "client/figures/emotion/DanceEmotionController.h"

#include <nlohmann/json.hpp>

#include "client/figures/avatar/Player.h"
#include "client/sound/AudioManager.h"
#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/sound/Sound.h"

namespace Dance {

/* static */ Shared<const DanceEmotionConfig> DanceEmotionConfig::Decode(const AssetSource& source)
{
    const auto json = ParseJson(source.m_bytes);
    const Shared<DanceEmotionConfig> track = MakeShared<DanceEmotionConfig>();
    track->MusicName = json.value("MusicName", "");
    for (const auto& entry : json.at("ListData")) {
        DanceEmotionData& key = track->ListData.emplace_back();
        key.BlendShapes = std::max(entry.at("BlendShapes").get<int>(), 0);
        key.BeginTime = entry.at("KeyFrame").get<float>() * kFrameSeconds;
        for (const auto& ramp : entry.at("ListData")) {
            // Ramp frames count from the expression's own start. With KeyFrame 30 and
            // BeginKeyFrame 10 the ramp starts at 0.999 + 0.333 = 1.332 seconds.
            const auto timeOf = [&](const char* frame) { return key.BeginTime + ramp.at(frame).get<float>() * kFrameSeconds; };
            key.ListData.push_back({timeOf("BeginKeyFrame"), timeOf("EndKeyFrame"), ramp.at("BeginValue"), ramp.at("EndValue")});
            // The expression lasts until its latest ramp ends, whatever the order of the ramps.
            key.EndTime = std::max(key.EndTime, key.ListData.back().EndFrame);
        }
    }
    std::ranges::stable_sort(track->ListData, {}, &DanceEmotionData::BeginTime);
    return track;
}

MusicEmotionAssetItem::MusicEmotionAssetItem(std::string_view musicName)
    : NamedAssetItem("dance_emotion_data@" + ToLower(musicName) + "_emotion", musicName)
{}

void DanceEmotionPlayer::BeginEmotion(Shared<const DanceEmotionConfig> track)
{
    m_track = std::move(track);
    m_next = 0;
    // These pointers lead into the previous track, which may be gone by now.
    m_executedList.clear();
}

void DanceEmotionPlayer::UpdateAt(float nowAudioTime, const std::function<void(int shape, float weight)>& set)
{
    if (!m_track)
        return;
    // The loop starts everything that is due, so a long frame skips no expression.
    for (; m_next < m_track->ListData.size() && nowAudioTime >= m_track->ListData[m_next].BeginTime; ++m_next)
        m_executedList.push_back(&m_track->ListData[m_next]);
    const auto isOver = [&](const DanceEmotionData* key) { return nowAudioTime >= key->EndTime; };
    for (const DanceEmotionData* key : m_executedList) {
        // An expression that is over sets its shape to 0 once and is then erased by the same test;
        // otherwise the last weight would stay on the face. In a gap between two ramps nothing is
        // set, and the shape keeps its weight.
        if (isOver(key))
            set(key->BlendShapes - 1, 0);
        else
            for (const CharacterEmotionTransition& ramp : key->ListData)
                if (nowAudioTime >= ramp.StartFrame && nowAudioTime <= ramp.EndFrame)
                    set(key->BlendShapes - 1, ramp.At(nowAudioTime));
    }
    std::erase_if(m_executedList, isOver);
}

/* static */ bool DanceEmotionController::Suits(const NewPlayer::Player& dancer)
{
    const MeshRenderer* face = dancer.FaceRenderer();
    // The face needs at least 16 blend shapes.
    return !dancer.IsStaticFace && face && face->GetMesh() && face->GetMesh()->BlendShapes().size() > 15;
}

void DanceEmotionController::Init(NewPlayer::Player& dancer, AudioSource* music)
{
    m_character = &dancer;
    m_audio = music;
}

void DanceEmotionController::Update()
{
    if (m_audio && m_audio->IsPlaying())
        UpdateAt(AudioManager::GetAudioTime(eAudioChannel::BGM));
}

void DanceEmotionController::UpdateAt(float nowAudioTime)
{
    // While the dancer's own expressions are on, the track stands still. Once they are off, the
    // next call catches up with the music.
    if (m_character && !m_character->IsUseCharacterEmotion())
        m_track.UpdateAt(nowAudioTime, [this](int shape, float weight) { m_character->SetEmotionState(shape, weight); });
}

} // namespace Dance
