/*
 * Plays a mount's put-on sound and its looping move sound, each on its own audio source. Init has
 * to come first, since Play passes over a sound without a source. The first Play starts loading
 * the clip, and the end of the load leads back into Play if the sound is still wanted.
 */
#include "client/figures/costume/VehicleEffectAudio.h"

#include "client/config/items/CostumeTables.h"
#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"

COMPONENT(VehicleEffectAudio)

void VehicleEffectAudio::Init(Row<Item_t_equip> config)
{
    Prepare(m_puton, config->f_PutonEffAudio, false);
    Prepare(m_move, config->f_MoveEffAudio, true);
}

void VehicleEffectAudio::Prepare(Sound& sound, std::string_view name, bool loops)
{
    if (sound.m_source || name.empty())
        return;
    sound.m_name = name;
    sound.m_source = &Object().Add<AudioSource>();
    sound.m_source->SetLoops(loops);
    AudioManager::Follow(*sound.m_source, eAudioChannel::Sound_Effect);
}

void VehicleEffectAudio::Play(Sound& sound)
{
    if (!sound.m_source)
        return;
    // This is set before loading starts, so that StopMoveEffectAudio can take the wish back while
    // the clip is on its way.
    sound.m_isWanted = true;
    if (sound.m_asset) {
        // During the load there is no clip yet, and a repeated call only renews the wish.
        if (sound.m_source->Clip())
            sound.m_source->Play();
        return;
    }
    sound.m_asset = New<AudioAssetItem>(AudioAssetHelp::SubFolder_Effect, sound.m_name);
    sound.m_asset->Load(m_life([this, &sound] {
        sound.m_source->SetClip(sound.m_asset->Clip());
        if (sound.m_isWanted) // The mount may have stopped meanwhile.
            Play(sound);
    }));
}

void VehicleEffectAudio::PlayPutonEffectAudio() { Play(m_puton); }

void VehicleEffectAudio::PlayMoveEffectAudio()
{
    if (!IsPlayMoveAudio())
        Play(m_move);
}

void VehicleEffectAudio::StopMoveEffectAudio()
{
    m_move.m_isWanted = false;
    if (m_move.m_source)
        m_move.m_source->Stop();
}
