#pragma once
#include "client/assets/AssetItems.h"
#include "client/assets/Loads.h"
#include "client/dance/round/ICoreGame.h"

struct Item_t_vip_animation;

namespace ClientData {
class RoomPlayerData;
}

namespace Dance {

/// Stages what comes before the song: with a vote the parade under spotlights and the result, else only the count-down.
/// The dress selection window shows the count-downs and the song's panel. The show is cleared away with the controller.
class OpeningShowController : public Owner {
public:
    OpeningShowController(const ICoreGame& round, SceneObject& root);
    ~OpeningShowController() override;

    /// The callback runs when the song's panel has closed.
    void Init(bool bOpenVote, bool bBeginDancing, Callback<> callback);
    void StartDancing() { m_isBeginDancing = true; }

    /// Returns the dancer's row of a type: that of one of its cards, else the first one, else null.
    static Row<Item_t_vip_animation> VipRowOf(const RoomPlayerData& dancer, u16 type);
    static Row<Item_t_vip_animation> GetSelectBeautyActionConfig(const RoomPlayerData& dancer); // It names the spotlight.
    static UIFlag NewGuideDanceMode();

private:
    /// One stop of the parade: a dancer or a couple.
    struct Stop {
        std::vector<Ref<DancerController>> m_dancers;
        Vec3 m_place{0};
        const EffectAssetItem* m_light = nullptr;
    };

    Task<> AsyncLoad();
    Task<> ShowGuide();
    std::vector<Stop> BeginVote();
    Task<> ShowingModel();
    Task<> MoveCamera(Vec3 to);
    void ShowDancers(const Stop& stop);
    void ShowDressSelectResult();

    const ICoreGame& m_round;
    const Ref<SceneObject> m_danceRoot, m_camera;
    const Vec3 m_orignPos; // of the camera
    Loads m_loads;
    std::vector<Ref<SceneObject>> m_effects; // the spotlights and the mask
    std::vector<Ref<DancerController>> m_showPlayers; // It is empty without a vote.
    Callback<> m_onFinish;
    bool m_isOpenVote = false;
    bool m_isBeginDancing = false;
    bool m_isBeginVote = false, m_isEndVote = false;
    bool m_isEndGuideDanceNew = false;
};

} // namespace Dance
