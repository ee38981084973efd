/*
 * Leads the tour into the baby house and through what can be done there. OpenBabyHouse comes
 * first, TouchBaby then opens the menu of one baby, and ChooseForBaby picks an entry from it.
 * LayTangram plays the puzzle once its window is open.
 */
#include "world/tour/places/BabyHouse.h"

#include "client/core/UIFlag.h"
#include "client/pets/babies/house/BabyHouseScene.h"
#include "client/pets/babies/puzzle/UI_SevenPieceItem.h"
#include "client/role/babies/OwnBabies.h"
#include "engine/draw/Camera.h"
#include "world/tour/Tour.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

void OpenBabyHouse(Tour& tour, std::size_t babies)
{
    OpenMap(tour);
    TouchBuilding(tour, WorldMapView::BuildingType::BabyHouse);
    tour.UntilShown(UIFlag::ui_baby_house);
    // The scene may not exist at first, and its models load one by one, so both their number and
    // each model's IsDone are awaited.
    tour.Until("the babies", [babies] {
        const BabyHouseScene* house = BabyHouseScene::s_instance();
        return house && house->BabyModels().size() == babies &&
               std::ranges::all_of(house->BabyModels(), [](const auto& model) { return model.second->IsDone(); });
    });
}

void TouchBaby(Tour& tour, std::size_t index)
{
    constexpr Vec3 kChest{0, 0.25f, 0};
    tour.Find("ui_baby_house/m_btnShop"); // No other window lies in the way.
    const BabyHouseScene& house = *BabyHouseScene::s_instance();
    // The index counts the player's own babies, while the models are keyed by id. at() throws if
    // either is missing.
    const Baby& model = *house.BabyModels().at(OwnBabies::All().at(index)->m_nID);
    TouchScene(tour, *house.CameraObj(), model.gameObject->Position() + kChest);
    tour.UntilShown(UIFlag::ui_baby_quick_action);
}

void ChooseForBaby(Tour& tour, const std::string& action, UIFlag window)
{
    // The action is appended as it is: "2" touches m_actions2.
    tour.Touch("ui_baby_quick_action/m_actions" + action);
    tour.UntilShown(window);
}

// Lays the pieces in order and leaves the last leftOut of them, so that a puzzle can stay
// unfinished.
void LayTangram(Finger& finger, int leftOut)
{
    using Piece = Modules::UI::UI_SevenPieceItem;
    for (int i = 0; i < Piece::kCount - leftOut; ++i) {
        const std::string piece = "ui_baby_game/m_parentPieces/m_pieces" + std::to_string(i);
        const std::string place = "ui_baby_game/m_objMap/m_pieces" + std::to_string(i);
        if (!Finger::Sees(place))
            continue; // It has been laid before.
        const auto angleOf = [](const std::string& path) {
            // Whole turns do not matter: 405 degrees and 45 both give 45.
            return std::fmod(Finger::Seek(path)->Get<Piece>()->RotateZ(), 360.0f);
        };
        finger.Touch(piece);
        // Each touch should turn the piece, and the wait lets the turn end before the angle is
        // read again. After eight touches it is dragged as it stands.
        for (int turns = 0; turns < 8 && angleOf(piece) != angleOf(place); ++turns) {
            finger.Touch(piece);
            finger.Wait(0.3);
        }
        finger.DragTo(piece, place);
    }
}

} // namespace World
