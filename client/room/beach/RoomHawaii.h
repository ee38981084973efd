#pragma once
#include "client/room/world/JapanNPC.h"
#include "client/room/world/WorldRoom.h"

namespace Room {

class DanceStage;
class TreasureBoxes;

/// The beach: a sea to swim in, treasure boxes on its bed, a dance stage, a pier to fish from, and some characters.
class RoomHawaii : public WorldRoom, public IWorldWideRoom {
public:
    /// Takes the player from the present scene to the beach of a row of the paid scenes.
    static void Visit(u32 sceneId);

    RoomHawaii();
    ~RoomHawaii() override;

    void Update() override;
    void Dispose() override;
    DanceStage& Stage() const { return *m_danceStage; }

private:
    void LoadOther(Loads& loads) override;
    void LoadOtherComplete() override;
    std::vector<Window> Windows() const override;
    void BeginEnterRoom() override;
    void OnPlayerPlaced(RoomPlayer& player) override;
    bool CheckHitFeedback(SceneObject& hit) override;

    Ref<ModelAssetItem> m_fisherman;
    Own<TreasureBoxes> m_boxes;
    Own<DanceStage> m_danceStage;
};

} // namespace Room
