#pragma once
#include "client/pets/city/WildSpirits.h"
#include "client/room/world/JapanNPC.h"
#include "client/room/world/WorldRoom.h"

namespace ClientData {
class SpiritCatch;
}
namespace Room {

class DanceStage;
class Fireworks;

/// The spirit city: a meadow with wild spirits to catch, deer, a dance stage with drums, fireworks and a pool to fish in.
class SpiritCityRoom : public WorldRoom, public IWorldWideRoom {
public:
    static constexpr std::string_view kStage = "SpiritStage";
    static constexpr u32 kScene = 40001;

    explicit SpiritCityRoom(eRoomModel model = eRoomModel::SpiritCity);
    ~SpiritCityRoom() override;

    void Start(const RoomParam& param) override;
    void Update() override;
    void Dispose() override;
    WildSpirits& Spirits() const { return *m_spirits; }
    DanceStage& Stage() const { return *m_danceStage; }

protected:
    void LoadOtherComplete() override;
    void BeginEnterRoom() override;
    void OnPlayerPlaced(RoomPlayer& player) override;
    bool PlayEnterRoomAction(RoomPlayer& player) override;
    virtual void ShowSpirits() { m_spirits->FollowCity(); }
    virtual void OnClickSpiritInScene(const RoomSpirit& spirit);

private:
    std::string_view StageFolder() const override { return ModelAssetHelp::SubFolder_StageSpirit; }
    void LoadOther(Loads& loads) override;
    std::vector<Window> Windows() const override;
    bool CheckHitFeedback(SceneObject& hit) override;

    const bool m_isFirstEnter; // The player comes from outside, not from a dance or another of the city's rooms.
    Ref<ModelAssetItem> m_fisherman;
    Own<WildSpirits> m_spirits;
    Own<DanceStage> m_danceStage;
    Own<Fireworks> m_fireworks;
    std::shared_ptr<SpiritCatch> m_catch; // The one that the player comes back to, while the room loads.
};

} // namespace Room
