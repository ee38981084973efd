/*
 * Lays buttons and two baby plates over a room that a BabyHouseScene draws. The window refers to
 * that room through m_babyScene, and declares handlers for the bed, the babies, a change of
 * clothes or data, and a divorce. A separate group of methods deals with a visiting friend and
 * with an item chosen for it.
 */
#pragma once
#include "client/pets/babies/home/UI_BabyItemCtrl.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

class BabyHouseScene;
namespace ClientData {
class ClientItemData;
}

namespace Modules::UI {

/// The home of the couple's babies, over their room. Taps on the room's bed, babies and visitor come back as events.
/// ClientBaby::OpenBabyHouse opens it.
class UI_BabyHouseWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(UIButton, m_buttonClose);
    // Two plates, as BabyHouseScene has two slots for the couple's babies.
    WIDGETS(UI_BabyItemCtrl, m_babyCtrls, 2);
    WIDGET(SceneObject, m_btnFullscreen);
    WIDGET(UIButton, m_btnBedName);
    WIDGET(SceneObject, m_btnFullscreenGray);
    WIDGET(UIButton, m_btnBook);
    WIDGET(UIButton, m_btnPhoto);
    WIDGET(UIButton, m_btnShop);
    WIDGET(UIGrid, m_gridButtons);
    WIDGET(UIButton, m_btnSendFriend);
    WIDGET(UILabel, m_friendBabyName);

public:
    static constexpr u32 SecondChildCertificateId = 126;
    // A drag of 100 pixels makes 6 degrees. BabyHouseScene::RotateCamera keeps the view within 80
    // degrees, so about 1333 pixels lead from one end to the other.
    static constexpr float DragSceneRate = 0.06f; // In degrees for each pixel.

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void Update() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    void ResetWnd();
    void StartBreed();
    BabyHouseScene* HouseScene() const;

private:
    void OnSceneReady(BabyHouseScene* scene);
    void ShowBabies();
    void OnClickBabyBed();
    void OfferSecondBaby();
    void OnClickBabyModel(u32 babyID);
    void OnBabyInfoChangedRes();
    void OnClothChangedRes(u32 code);
    void OnDivorce(u32 state);

    void CreateFriend();
    void RemoveFriend();
    void ShowVisitor(bool isShown);
    void SendSpecialty();
    void OnSpecialtyChosen(const Shared<ClientItemData>& item);

    // A reference, not an Own: the room ends by BabyHouseScene::Destroy.
    Ref<BabyHouseScene> m_babyScene;
    Lifetime m_picker;
};

} // namespace Modules::UI
