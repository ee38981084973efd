#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The tip beside a currency's icon: what it is called, how many the player has, and what it is for.
class UI_LittleTipsWnd : public Component {
    WIDGET(SceneObject, m_body);
    WIDGET(UISprite, m_SpriteBack);
    WIDGET(UISprite, m_SpriteIcon);
    WIDGET(UILabel, m_LabelTitle);
    WIDGET(UILabel, m_LabelTips);
    WIDGET(TweenAlpha, m_TweenAlpha);

public:
    void Awake() override;

private:
    void OnShowLittleTips(UISprite* icon, const std::string& title, const std::string& tips, const Vec3& position);
    void OnHideLittleTips();
    void CopyIcon(const UISprite& icon);
};

} // namespace Modules::UI
