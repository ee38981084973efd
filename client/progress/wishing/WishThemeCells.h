#pragma once
#include "client/config/ConfigTable.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UILabel.h"

struct Item_t_wish_pool;

namespace Modules::UI {

/// The name of a theme. The selected one is marked.
class UI_Cell_WishTheme : public UI_BaseWidget {
    WIDGET(SceneObject, m_SelectedMark);
    WIDGET(UILabel, m_LblName);

public:
    void Show(const Row<Item_t_wish_pool>& theme);
    void Hide();
    void SetSelected(u32 id); // Does nothing while it is hidden.
    u32 ID() const { return m_ID; }

private:
    u32 m_ID = 0;
};

/// A theme of a pool as a picture with its name. The object bears the theme's number as its name.
class UI_Cell_ThemeItem : public UI_BaseWidget {
    WIDGET(UITexture, m_TxTheme);
    WIDGET(UI_Cell_WishTheme, m_name);

public:
    void Reset(const Row<Item_t_wish_pool>& theme, Callback<UI_Cell_ThemeItem&> onClick);
    void SetSelected(u32 id) { m_name->SetSelected(id); }
    u32 ID() const;
    bool IsSprite() const;

private:
    Row<Item_t_wish_pool> m_data;
    ImageSlot m_picture;
};

} // namespace Modules::UI
