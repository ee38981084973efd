#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// A button of the city's HUD. It only names its picture and its caption, so that scripts can reach them.
class UI_Cell_WorldBtn : public Component {
    WIDGET(UISprite, m_Sprite_Icon);
    WIDGET(UILabel, m_Label_Name);
};
COMPONENT(UI_Cell_WorldBtn)

} // namespace Modules::UI
