#pragma once
#include "client/room/world/JapanNPC.h"
#include "client/room/world/WorldRoom.h"

namespace GMClient {
struct GameMsg_S2C_DanceGroup_PickUpSoapRes;
}

namespace Room {

class GodBlessController;

/// The hall of a dance group: a garden with the guardian god's altar, a hot spring, the tree of lots and a pond.
class DanceGroupRoom : public WorldRoom, public IWorldWideRoom {
public:
    /// What the room's parameters may carry: the room opens the list of applications when it has loaded.
    static constexpr std::string_view OpenPlayerApplyUI = "OpenPlayerApplyUI";
    static void OpenApplications();

    DanceGroupRoom();
    ~DanceGroupRoom() override;

    void Start(const RoomParam& param) override;
    void Update() override;
    void Dispose() override;
    bool SelfIsInBless() const;
    const GodBlessController& Blessing() const { return *m_godBlessCtrl; }

private:
    std::string_view StageFolder() const override { return ModelAssetHelp::SubFolder_Stage; }
    void LoadOther(Loads& loads) override;
    void LoadOtherComplete() override;
    SceneObject* PlaceLayout(const Template& layout) override;
    std::vector<Window> Windows() const override;
    void LoadUIComplete() override;
    void RegisterMessage() override;
    void BeginEnterRoom() override;
    bool PlayEnterRoomAction(RoomPlayer& player) override;
    void OnPlayerPlaced(RoomPlayer& player) override;
    void OnQuitPlayer(u32 roleId) override;

    // The ceremony
    void LocalPlayerMoveToBless(u8 position);
    void LocalPlayerCancelBless();
    void SyncAllBlessPlayerStatus();
    void AddPlayerBless(u32 roleId, u8 position);
    void RemovePlayerBless(u32 roleId);
    void EndGodBless();

    void PlaySoapAnim(u32 roleId, u32 cardOfBoys);

    void OpenWindowsAfterRite();

    const Own<GodBlessController> m_godBlessCtrl;
    Ref<WidgetAssetItem> m_asset; // The layout of the altar.
    std::map<u8, Vec3> m_DicDancePos;
    Vec3 m_OriginalPos{0}, m_OriginalAngle{0}; // Of the camera, before the room.
    bool m_hadSyncAllBlessPlayerStatus = false;
};

} // namespace Room
