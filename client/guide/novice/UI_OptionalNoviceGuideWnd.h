#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

struct Item_t_novice_guide_premium;

namespace Modules::UI {

/// A short tour that a feature's window opens on request: a text box for each page, and a frame around what it speaks of.
class UI_OptionalNoviceGuideWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_textureBackground);
    WIDGET(UIWidget, m_frameOfTarget);
    WIDGET(SceneObject, m_objDialog);
    WIDGET(UIWidget, m_TextBg);
    WIDGET(UILabel, m_labelContent);
    WIDGET(SceneObject, m_buttonFullScreen);
    WIDGET(SceneObject, m_BtnClose);

public:
    using Pages = std::vector<Row<Item_t_novice_guide_premium>>;

    /// Without pages it opens nothing.
    static void Create(Pages data);

    // The window below is what the pages speak of.
    bool IsHide3DScene() const override { return false; }
    bool IsHideAllPreWnd() const override { return false; }

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void Update() override;

private:
    void StartStepDelay();
    void ShowFingerInUI(const Item_t_novice_guide_premium& page);
    void FollowTarget();
    void OnClickFullScreenButton();
    void ClickClose();

    Pages m_currentStep;
    std::size_t m_Index = 0;
    Vec3 m_TextPos{0};
    Ref<UIWidget> m_target; // Of the page, unless it speaks of no single thing.
};

} // namespace Modules::UI
