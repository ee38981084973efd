#pragma once
#include "client/social/couples/postures/AnimationCouple.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// Presents a lovers' outfit: two models in its clothes play the outfit's animation once.
class UI_LoversClothsShowWnd : public QVNormalWnd {
    WIDGET(PreviewHolder, txCtrl);
    WIDGET(UIButton, btnClose);

public:
    static void CreateUI(u32 index); // A row of t_lovers_intimacy.

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void OnStanding();
    Task<> FollowProp();
    void OnFinished();

    Own<Dance::AnimationCard> m_animCard;
    PropCamera m_propCamera;
};

} // namespace Modules::UI
