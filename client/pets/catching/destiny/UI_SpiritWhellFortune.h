#pragma once
#include "client/pets/catching/destiny/UI_Spirit_OpenBox.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITweens.h"

namespace GMClient {
struct GameMsg_S2C_Sprite_ChallengeWitchRes;
struct GameMsg_S2C_Sprite_DestinyRandomRes;
} // namespace GMClient

namespace Modules::UI {

/// The catch game with a wheel of angels and demons. An angel opens boxes at once; a demon wants the player to beat its witch
/// first, or to pay for another spin.
class UI_SpiritWhellFortune : public QVFullScreenWnd {
    WIDGET(UITexture, txBG);
    WIDGET(UITexture, txWhellBG1);
    WIDGET(UITexture, txWhellBG2);
    WIDGET(UIButton, btnStart);
    WIDGET(UIButton, btnClose);
    WIDGET(TweenRotation, rotatByWhell);
    WIDGET(TweenRotation, rotatByPointer);
    WIDGETS(UISprite, spArray, 12);
    WIDGET(SceneObject, startRoot);
    WIDGET(SceneObject, greyRoot);
    WIDGET(SceneObject, wheelRoot);
    WIDGET(UI_Spirit_OpenAngleBox, m_angelBoxes);
    WIDGET(UI_Spirit_OpenDemonBox, m_demonBoxes);

public:
    /// Returns the turn of a spin that ends on the slot, in degrees: eight rounds, and on to a place inside the slot. The even
    /// slots are demons, and the odd ones angels. Slot 0 is at the top, and the others follow clockwise.
    static float DrawTurn(int slot, float pointerAngle);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    // The player's answers to a demon.
    void BeginChallenge(); // Changes fate: pays for another spin.
    void GoChallenge(); // Dances against the witch.

private:
    void OnLoaded();
    void OnDoDestinyRandomRes(const GameMsg_S2C_Sprite_DestinyRandomRes& msg);
    void OnChallengeWitchRes(const GameMsg_S2C_Sprite_ChallengeWitchRes& msg);
    void RotateWhell();
    Task<> OnFinishRotate();
    void ShowSlot(int slot, bool isLit);
    template <class Panel>
    void OpenBoxes(Panel& panel);

    ImageSlot m_bgAsset, m_whellBgAsset1, m_whellBgAsset2;
    std::shared_ptr<EmptyMask> m_spinMask;
    int m_stopIndex = 0, m_leftCount = 0, m_pictures = 0;
    bool m_isAngel = false;
};

/// A demon's offer: another spin for a price, or a dance against the witch.
class UI_WhellFortuneHelpWnd : public UI_PopupWnd {
    WIDGET(UILabel, lblContent);
    WIDGET(UISprite, spCurrency);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnTopClose() override;
    void OnClickCannel() override;
    void OnClickBtnOk() override;

private:
    Ref<UI_SpiritWhellFortune> m_whellWnd; // It may close before the player has answered.
};

} // namespace Modules::UI
