#pragma once
#include "client/assets/Loads.h"
#include "client/core/helpers/Occupied.h"
#include "client/role/room/RoomPlayerData.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

namespace Common {
class ModelAssetItem;
}
namespace engine {
class Animation;
class Camera;
class TimelinePlayer;
} // namespace engine
class MarryAnimEvent;

namespace WeddingSite {

class WeddingCharacter;
class WeddingSiteTimeline;

/// Plays one wedding: it loads the church, gives each of the twelve seats a character, and does what the scene's events ask.
/// The seats are those of the wedding room. Guests who are missing are stood in for by the residents of t_marry_npc.
class WeddingSiteControl : public Owner {
public:
    WeddingSiteControl();
    ~WeddingSiteControl() override;

    void Load(std::vector<Shared<RoomPlayerData>> players);
    void Update();
    void Destroy();

private:
    using Players = std::vector<Shared<RoomPlayerData>>;

    Shared<RoomPlayerData> GetPlayerDataByPosition(std::size_t pos) const;
    bool IsSelf(std::size_t seat) const;

    void InitCharacter();
    Task<> LoadScene();
    void SetUpStage();
    void LoadRing();
    void MakePlates();
    void OnHideLoading();
    void LeaveFailedScene();
    void EndWedding();
    void OnPlaySelfSaHua();
    void PlayEffectSahua(std::size_t seat);

    // What the scene's events do.
    void OnMarryEventTigger(const std::string& eventName);
    void ShowCharacters(bool isShown);
    void SeatGuestsAtAisle();
    void BeginVows();
    void GoOutside();
    void OpenSaHuaBtn(i32 cdTime) const;
    void AskPartner(bool isXinLang) const;
    void AnswerPriest(bool isXinLang) const;
    void ResetCoupleScale();
    template <class Visit>
    void EachGuest(const Visit& visit) const;

    const Occupied m_occupied;
    Players m_playerDataList;
    std::vector<Own<WeddingCharacter>> m_characterList; // By their seats.
    std::vector<WeddingSiteTimeline> m_parts;
    Loads m_loads; // It keeps the scene and the ring until the end.
    Common::ModelAssetItem* m_ringAsset = nullptr;
    Ref<SceneObject> m_goStage, m_ringObj, m_weddingTopUIRoot, m_muShiTopTrans, m_petals;
    Ref<engine::Camera> m_weddingCamera;
    Ref<engine::TimelinePlayer> m_course;
    Ref<MarryAnimEvent> m_animEvent;
    Ref<engine::Animation> m_sahuaAnimCtrl, m_sahuaAnimCtrlNv;
};

} // namespace WeddingSite
