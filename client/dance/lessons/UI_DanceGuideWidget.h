#pragma once
#include "client/guide/novice/NoviceGuideConfig.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The tutor's overlay in a lesson window: a dialog, pointing hands with frames, a hint and a grey backdrop.
/// The kit part is <lesson-guide>.
class UI_DanceGuideWidget : public UI_BaseWidget {
    WIDGET(SceneObject, m_greyBackground);
    WIDGETS(SceneObject, m_fingers, 6); // They are in the order of FingerType.
    WIDGET(UISprite, m_frameOfTarget1);
    WIDGET(UISprite, m_frameOfTarget2);
    WIDGET(UISprite, m_spriteNearButton);
    WIDGET(UILabel, m_labelNearButton);
    WIDGETS(SceneObject, m_triangles, 4); // They serve a hint below, above, right and left of its target.
    WIDGET(BackAndForthWindow, m_actionDialog);
    WIDGET(UITexture, m_textureGuider);
    WIDGET(UILabel, m_labelDialog);
    OPTIONAL_WIDGET(UILabel, m_labelDialogAndGoods);
    OPTIONAL_WIDGET(RewardList, m_gridGoods);
    OPTIONAL_WIDGET(SceneObject, m_buttonDialog);

public:
    CLASS_ENUM(FingerType, i32, LeftClick, RightClick, RightHandRightSlide, RightPress, LeftHandUpSlide, LeftPress)
    using ContentPos = NoviceGuideConfig::ContentPos; // The two at the bottom corners are not supported.

    Callback<> OnClickDialogEvent;

    void Start() override;
    void SetActiveGreyBackground(bool isActive);
    /// Texts are given as keys.
    void ShowDialog(std::string_view content, GuiderActionType actionType, const std::vector<TableText::RewardItem>& goods = {});
    void HideDialog();
    void ShowTextAndFinger(
        FingerType fingerType, SceneObject& target, std::string_view content, ContentPos contentPos, bool useFrame1);
    void ShowFinger(FingerType fingerType, SceneObject& target, bool useFrame1);
    void HideTextAndFinger();
    void HideFinger();
    void ShowFrame2(const SceneObject& target);
    void HideFrame2();
    static void OffsetDepth(SceneObject* object, i32 offset);

private:
    Task<> AllowTaps();
    void OnClickDialog();
    void Highlight(SceneObject* target);

    Ref<SceneObject> m_target;
    Lifetime m_dialogDelay;
    ImageSlot m_guider;
    bool m_isDialogUp = false, m_hasDialogArrived = false;
};

} // namespace Modules::UI
