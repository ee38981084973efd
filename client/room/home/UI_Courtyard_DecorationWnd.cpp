/*
 * Provides the decoration window, which on its own can only close, and the furniture cell, whose
 * look depends on the values passed to Refresh.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/room/HomeTables.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

// The server takes no request to decorate a house, so only scripts open this window and fill its cells.

namespace Modules::UI {

class UI_Courtyard_DecorationWnd : public QVNormalWnd {
    WIDGET(UIButton, m_BtnBack);

public:
    void InitWndOnAwake() override;
};
WINDOW(UI_Courtyard_DecorationWnd, ui_courtyard_decoration, ui_courtyard)

void UI_Courtyard_DecorationWnd::InitWndOnAwake() { m_BtnBack->OnClick({this, &UI_Courtyard_DecorationWnd::Close}); }

/// A piece of furniture.
class UI_Cell_Courtyard_Decoration : public Component {
    WIDGET(UISprite, m_SpriteBg);
    WIDGET(UILabel, m_ItemName);
    OPTIONAL_WIDGET(SceneObject, m_Unlock);

public:
    void Refresh(Row<Item_t_home_furniture> furniture, bool locked, i32 hasCount);
};
COMPONENT(UI_Cell_Courtyard_Decoration)

void UI_Cell_Courtyard_Decoration::Refresh(Row<Item_t_home_furniture> furniture, bool locked, i32 hasCount)
{
    // Ownership outranks the lock: a count of 1 gives the blue background even when locked is
    // true. With a count of 0, a locked piece is gray and an unlocked one purple.
    m_SpriteBg->SetSprite(hasCount >= 1 ? "bg_item_bule" : locked ? "bg_item_gray" : "bg_item_purple");
    if (m_Unlock)
        m_Unlock->SetActive(true);
    // The furniture row must exist, since it is read unchecked. A missing item row just leaves the
    // name empty.
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(furniture->f_ItemID);
    m_ItemName->SetText(item ? item->f_Name() : std::string());
}

} // namespace Modules::UI
