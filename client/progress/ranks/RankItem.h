#pragma once
#include "client/progress/ranks/ClientRank.h"
#include "client/views/person/PersonCell.h"

namespace Modules::UI {

/// A place in a ranking, held by one player or by two lovers. A tap selects the row; in a selected row, a tap on a player opens
/// the player's board.
class RankItem : public Component {
    WIDGET(UISprite, bgSpr);
    WIDGET(UISprite, valBgSpr);
    WIDGET(SceneObject, crownObj);
    WIDGET(UILabel, rankLbl);
    WIDGET(PersonCell, singleNode);
    WIDGET(UILabel, nickNameLbl1);
    WIDGET(SceneObject, doubleNode);
    WIDGETS(PersonCell, m_lovers, 2);
    WIDGETS(UILabel, m_loverNames, 2);
    WIDGET(UILabel, valTypeLbl);
    WIDGET(UILabel, rankValueLbl);
    WIDGET(SceneObject, gemFlag);

public:
    void Awake() override;
    /// Without a name for what the value counts, the ranking's own is shown.
    void InitInfo(const Shared<RankItemData>& row, std::string_view valueName = {});
    void RefreshItemBG();
    void Select(); // Tells the window, unless the row is selected.

    static std::string GetRankTypeName(ERankType type); // What the ranking counts.

private:
    void OnClickPlayer(u32 roleID);
    void SetRankVal(u16 rank);

    Shared<RankItemData> m_data;
};

} // namespace Modules::UI
