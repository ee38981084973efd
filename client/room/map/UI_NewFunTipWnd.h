#pragma once
#include "client/room/map/NewFunItemCtrl.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITweens.h"

struct Item_t_levellock;

namespace Modules::UI {

/// Announces the oldest function in NewFunManager's list, and closes itself. The player cannot close it.
class UI_NewFunTipWnd : public QVNormalWnd {
    WIDGET(SceneObject, objBG);
    WIDGET(UILabel, titleLabel);
    WIDGET(SceneObject, sprTitle);
    WIDGET(TweenScale, bgTs);
    WIDGET(TweenPosition, lTitleFlagAni);
    WIDGET(TweenPosition, rTitleFlagAni);
    WIDGET(SceneObject, itemGridCenter);
    WIDGET(NewFunItemCtrl, m_iconCell); // It stands in for a building that cannot be copied.

public:
    void InitWndOnAwake() override;
    void OnReadShow() override;

private:
    /// The copy of what has opened, and the place to which the light flies.
    struct Exhibit {
        Ref<SceneObject> m_original, m_copy;
        float m_scale = 0;
    };

    Task<> AsyncShowInfo();
    Exhibit CopyBuilding(const Item_t_levellock& function);
    Vec3 PlaceOf(const Item_t_levellock& function, const SceneObject& original) const;
    Task<> LoadEffect(std::string name, Vec3 position);
    void PlayTitleFlagAnimation();
    void SetTitleFlagStatus(bool isShown);

    EffectSlot m_effect;
};

} // namespace Modules::UI
