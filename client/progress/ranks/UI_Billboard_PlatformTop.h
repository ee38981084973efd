#pragma once
#include "client/ui/plates/UI_Billboard.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

enum class ERankType : int;

namespace Modules::UI {

/// The sign of a platform in the hall of fame. It names the ranking.
class UI_Billboard_PlatformTop : public UI_Billboard {
    WIDGET(UISprite, sprTypeFlag);
    WIDGET(UILabel, m_rankName);

public:
    void Show(ERankType type);
    void Hide() override; // for good
};

/// A smaller sign, which floats right behind its platform.
class RankGeneralCtrl : public UI_Billboard {
    WIDGET(UISprite, rankNameSpr);

public:
    void Init(ERankType type, SceneObject& platform);
    void Hide() override; // for good
};

} // namespace Modules::UI
