#pragma once
#include "client/items/presents/ClientPresent.h"
#include "client/ui/bricks/CellList.h"
#include "client/views/person/PersonCell.h"

struct Item_t_present;
namespace ClientData {
struct PopularityRankData;
}
namespace GMClient {
struct PresentDB;
}

namespace Modules::UI {

/// One kind of received present. The kit part is <received-present>.
class UI_CellGiftItem : public Component {
    WIDGET(UITexture, m_textureIcon);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelCount);

public:
    /// Returns the item's name in bold, or an empty text if a row is missing.
    static std::string GetGiftName(Row<Item_t_present> present);

    void ShowAndReset(Row<Item_t_present> present, u32 count);
    void ShowUI(const PresentDB& entry); // An unknown present is logged and hides the cell.

private:
    ImageSlot m_imgAsset;
};

/// One of the players who have given most. The kit part is <present-giver>.
class UI_CellSpecialItem : public Component {
    WIDGET(PersonCell, m_playerHead);
    WIDGET(UISprite, m_spriteRank);
    WIDGET(UILabel, m_labelFriendExp);
    WIDGETS(SceneObject, obj_bg, 4);

public:
    /// The callback gets the giver's profile once it is known.
    void Show(const PopularityRankData& entry, Callback<const Shared<OtherPlayerInfo>&> onShown = {});
};

/// What a player has received, and the players who gave most. The kit part is <received-presents>.
class ReceivedPresents : public Component {
    WIDGET(SceneObject, m_giftGrid);
    WIDGET(SceneObject, m_giftTemp);
    WIDGET(SceneObject, m_labelNoGifts);
    WIDGET(SceneObject, m_spriteMoreGift);
    WIDGET(SceneObject, m_SpecialGrid);
    WIDGET(SceneObject, m_SpecialTemp);
    WIDGET(UILabel, m_labelSpecial);

public:
    int m_MaxGiftShowCount = 6;
    SETTINGS(m_MaxGiftShowCount)

    void Awake() override;

protected:
    /// The presents come with the most numerous first.
    void Show(std::vector<PresentDB> presents, const std::vector<PopularityRankData>& givers);
    virtual void ShowAllPresents() = 0;

private:
    void ShowCaption(const Shared<OtherPlayerInfo>& firstGiver);

    CellList<UI_CellGiftItem> m_giftItemList;
    CellList<UI_CellSpecialItem> m_specialItemList;
};

/// The panel of the local player's presents. It follows the tally while it is active. The kit part is <presents-panel>.
class UIGiftCtrl : public ReceivedPresents {
public:
    void OnEnable() override;
    void Refresh();

private:
    void ShowKnown();
    void ShowAllPresents() override;
};

} // namespace Modules::UI
