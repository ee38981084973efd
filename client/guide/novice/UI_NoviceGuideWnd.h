#pragma once
#include "client/guide/novice/NoviceGuideConfig.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

/// The overlay that shows a step of the novice guide. The guide owns it; the window manager does not know it.
class UI_NoviceGuideWnd : public Component {
    WIDGET(UITexture, m_textureBackground);
    WIDGET(SceneObject, m_objFullScreenCollider);
    WIDGET(SceneObject, m_copyHolder);
    WIDGET(SceneObject, m_fingerRightClick);
    WIDGET(SceneObject, m_fingerLeftClick);
    WIDGET(UIWidget, m_frameOfTarget);
    WIDGET(UIWidget, m_spriteNearButton);
    WIDGET(UILabel, m_labelNearButton);
    WIDGETS(SceneObject, m_triangles, 8);
    WIDGET(UIWidget, m_buttonWorldMapBuilding);
    WIDGET(BackAndForthWindow, m_objDialog);
    WIDGET(SceneObject, m_dialogSheet); // The dialog's hide animation shrinks it.
    WIDGET(UITexture, m_textureGuider);
    WIDGET(UILabel, m_labelContent);
    WIDGET(UILabel, m_labelDialogAndGoods);
    WIDGET(RewardList, m_gridGoods);
    WIDGET(SceneObject, m_buttonFullScreen);
    WIDGET(SceneObject, BtnSkip);

public:
    void SetShow(bool isShown);
    /// Shows the step after a short pause. Every step but a hint blocks the screen.
    void StartStep(NoviceGuideConfig::StepRef data);
    /// Whether the step is on the screen, as far as the player needs it to go on.
    bool TriggeredSucceed() const;
    void ClearAll();

    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    void SetLock(bool isLocked);
    void StartStepDelay();
    void ShowDialog();
    void PlayGuiderAction();
    void ShowFinger();
    void PointAtWidget(SceneObject& target);
    void PointAtBuilding(SceneObject& target);
    void PointAtSceneObject(float side, Callback<SceneObject*> onTap);
    void PointAt(const Vec2& frameSize);
    Vec2 PlaceOfTarget() const; // From the screen's middle.
    void Place(const Vec2& target);
    void FollowFreely(); // The finger of a hint.
    void ResetText(const Vec2& place);
    SceneObject& CloneTargetUI(SceneObject& target);
    std::string StepContent() const;

    void OnClickSkip();
    void ClickCloneUI();
    void OnClickWorldMapBuilding();
    void OnClickSpirit();
    void GoToNextStep();

    NoviceGuideConfig::StepRef m_currentStep;
    Ref<SceneObject> m_targetUIObj, m_cloneUIObj;
    Vec2 m_frameSize{0}; // Of a target that the player shall tap, and 0 while there is none.
    Vec2 m_place{0}; // Of the same target, when it was last pointed at.
    ImageSlot m_guider;
    Lifetime m_step; // It ends when the overlay is cleared.
};

} // namespace Modules::UI
