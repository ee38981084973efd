#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

struct Item_t_world_jigsaw_piece;

namespace Modules::UI {

/// A jigsaw piece from the bag, with its name and how many of it there are.
class FragmentCell : public UI_BaseWidget {
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelCount);
    WIDGET(UITexture, m_textureIcon);

public:
    using Piece = Row<Item_t_world_jigsaw_piece>;

    /// Returns the pieces that the bag holds, in the order of their table. Those without a row in t_item are left out.
    static std::vector<Piece> Held();
    static u32 CountOf(Piece piece);

    void Reset(Piece row);
    Piece ConfigFrag() const { return m_configFrag; }
    u32 ItemCount() const { return CountOf(m_configFrag); }

private:
    ImageSlot m_asset;
    Piece m_configFrag;
};

/// It can be chosen for an exchange.
class UI_Cell_ExchangFrag : public FragmentCell {
    WIDGET(SceneObject, m_objSelectedFlag);

public:
    void SetSelected(bool value) { m_objSelectedFlag->SetActive(value); }
};

/// It can be given to a friend.
class UI_Cell_PresentFrag : public FragmentCell {
public:
    WIDGET(UIButton, m_btnPresent);
};

} // namespace Modules::UI
