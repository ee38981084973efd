#pragma once
#include "client/assets/AssetItems.h"
#include "client/config/ConfigTable.h"
#include "engine/scene/SceneObject.h"

struct Item_t_equip;

namespace engine {
class AudioSource;
}

/// Plays the sound of getting on a mount, and the looping sound of its moving.
class VehicleEffectAudio : public Component {
public:
    void Init(Row<Item_t_equip> config);
    void PlayPutonEffectAudio();
    void PlayMoveEffectAudio();
    void StopMoveEffectAudio();
    bool IsPlayMoveAudio() const { return m_move.m_isWanted; }

private:
    /// Its clip is loaded when it is first wanted.
    struct Sound {
        std::string m_name;
        Ref<AudioSource> m_source;
        Own<AudioAssetItem> m_asset;
        bool m_isWanted = false;
    };

    void Prepare(Sound& sound, std::string_view name, bool loops);
    void Play(Sound& sound);

    Sound m_puton, m_move;
};
