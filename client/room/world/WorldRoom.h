#pragma once
#include "client/core/events/Messenger.h"
#include "client/room/scene/RoomBase.h"

namespace Room {

class FishingSpots;

/// What the town and the beach share: the quick entry, their music, the taps on characters and the fishing.
class WorldRoom : public RoomBase {
public:
    static constexpr std::string_view kStageFolder = "Stage/Worldwide/";

    struct Traits {
        CreateRoomType m_roomType;
        u16 m_musicPlace;
        UIFlag m_fishPackage; // The template with the fishing areas, and their parent in it.
        std::string_view m_fishTemplate;
        std::string_view m_fishAreaRoot;
        const Event<>& m_onNoBait;
    };

    /// Returns these windows, followed by the controls that every open-world room has.
    static std::vector<Window> WithControls(std::vector<Window> own);

    WorldRoom(eRoomModel model, const Traits& traits);
    ~WorldRoom() override;

    /// Only the stage's id counts. Outside a server's room it asks for a place first, and quits the room if there is none.
    void Start(const RoomParam& param) override;
    void Update() override;
    void Dispose() override;

protected:
    std::string_view StageFolder() const override { return kStageFolder; }
    void LoadOther(Loads& loads) override;
    void LoadOtherComplete() override;
    void LoadUIComplete() override {}
    void RegisterMessage() override;
    void OnClickRay(const Ray& ray) override;
    bool CheckHitFeedback(SceneObject& hit) override;
    /// Copies the layout with the fishing areas into the stage. It returns null if the stage has no place for it.
    virtual SceneObject* PlaceLayout(const Template& layout);

    const Traits m_traits;

private:
    Lifetime m_entering;
    Ref<WidgetAssetItem> m_assetFish;
    Own<FishingSpots> m_fishing;
};

} // namespace Room
