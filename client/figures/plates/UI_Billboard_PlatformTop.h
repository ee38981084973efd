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
    static std::string_view FlagOf(ERankType type); // The sprite that stands for a ranking.
};

} // namespace Modules::UI
