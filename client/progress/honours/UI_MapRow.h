#pragma once
#include "client/progress/handbook/ePokedexType.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// A page of the pokedex. Whosever pages are listed, the share is the local player's own.
class UI_CellMapItemCtrl : public UI_BaseWidget {
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, pokedexNameLbl);
    WIDGET(UILabel, valLbl);

public:
    void ShowUI(const PersonalShowPokedexItem& data);
    void HideUI();
    void ClearTex();

private:
    ImageSlot m_picture;
};

/// Some pages side by side, as many as the layout has cells.
class UI_MapRow : public Component {
public:
    /// The first cell shows the page at min.
    void InitData(i32 min, i32 max, const std::vector<PersonalShowPokedexItem>& list);
    void HideAllItem();
};

} // namespace Modules::UI
