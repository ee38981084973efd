#pragma once
#include "client/assets/AssetItems.h"
#include "client/assets/Loads.h"
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

namespace Dance {
class RoomDancerController;
}
namespace NewPlayer {
class Player;
}

namespace Room {

class RoomBase;
class RoomPlayer;

/// The blessing ceremony on the altar of a dance group's hall. The god stands there as long as anybody dances around it.
/// Every ten seconds it casts a spell, and a ball of light sinks onto each dancer. While the local player takes part,
/// one random song follows the other.
class GodBlessController : public Owner {
public:
    explicit GodBlessController(RoomBase& room);
    ~GodBlessController() override;

    void LoadAsset(Loads& loads); // The loads keep the effects.
    void SetGodPlace(SceneObject* place) { m_godTransform = place; }

    /// The player joins, or the baby in whose view the player is.
    void AddPlayer(RoomPlayer& player);
    void RemovePlayer(u32 roleId);
    bool IsDancer(u32 roleId) const;
    void EndBless();
    void Update();
    void Destroy();

    const NewPlayer::Player* CurrBlessGod() const { return m_god.get(); } // It is null while nobody dances.

private:
    /// The light above a dancer and its flash on the head. Both are hidden between the spells.
    struct Lights {
        Ref<SceneObject> m_ball, m_hit;
    };

    void ShowGod();
    void OnLoadGodModelComplete();
    void PlayGodAnim(std::string_view clip);
    void AddEffect(u32 roleId);
    void RemoveEffect(u32 roleId);
    void CheckBabyViews();
    void OnExitBabyView(RoomPlayer& player);
    void BeginDance();
    void CompleteDanceBGM();
    void FaceWithGod(const RoomPlayer& player) const;
    SceneObject* HeadOf(u32 roleId) const;
    Task<> ShowBlessQiuEffect();
    Task<> DestroyGod();
    void ForgetGod();

    RoomBase& m_room;
    Ref<SceneObject> m_godTransform;
    Own<Dance::RoomDancerController> m_dancerCtrl;
    std::vector<u32> m_dancers; // Their role ids, in the order in which they joined.
    std::map<u32, Lights> m_lights;
    Ref<EffectAssetItem> m_shiFaEffect, m_godDisEffect, m_qiuEffect, m_hitEffect;

    Own<NewPlayer::Player> m_god;
    Ref<SceneObject> m_shiEffectObj, m_godDisEffectObj;
    Lifetime m_balls, m_vanishing;
    float m_godCounter = 0; // Seconds since the last spell.
    float m_godAniCounter = 0; // What is left of the spell's clip.
    float m_godEffectHideInterVal = 0; // How long the spell's effect still shows.
};

} // namespace Room
