#pragma once
#include "client/dance/settlement/SettlementInfo.h"
#include "client/views/photos/PhotoSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// One row of the settlement window. It shows either the score or the counts of the judgements.
class UI_SettlementCellInfo : public Component {
    WIDGET(UITexture, m_icon);
    WIDGET(UILabel, m_NameLbl);
    WIDGET(UILabel, m_ScoreLbl);
    WIDGET(UILabel, m_labelRank);
    WIDGET(UISprite, m_LvSp);
    WIDGET(SceneObject, spLove);
    WIDGET(UILabel, lblLoveValue);
    WIDGET(SceneObject, addFriendBtn);
    WIDGET(SceneObject, APSpirit);
    WIDGET(SceneObject, ACSpirit);
    WIDGET(SceneObject, baseInfoNode);
    WIDGET(SceneObject, lblNode);
    WIDGET(SceneObject, m_numInfor);
    // The labels of Perfect, Great, Cool, Bad and Miss, in this order.
    WIDGET(UILabel, s_perfectLbl);
    WIDGET(UILabel, perfect);
    WIDGET(UILabel, great);
    WIDGET(UILabel, cool);
    WIDGET(UILabel, missLbl);
    WIDGET(UILabel, comboLbl);

public:
    void InitInfo(const SettlementPlayer& data, bool isCoupleDance);
    /// Shows a player who assisted in the starlight theatre. Null hides the row.
    void InitInfo(const RoomPlayerData* info);
    void AddListener();
    void RemoveListener();
    void SetWidgetState(bool isBaseInfo);

private:
    void OfferFriendship();
    void ShowCounts(const SettlementPlayer& data);
    void OnClickAddFriend();

    std::optional<SettlementPlayer> m_currPlayerData; // It is empty in an assisting player's row.
    PhotoSlot m_photo;
    Lifetime m_listening;
};

} // namespace Modules::UI
