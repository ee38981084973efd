#pragma once
#include "client/protocol/social/CoupleRecords.h"
#include "client/ui/bricks/CellList.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"

namespace GMClient {
struct GameMSG_S2C_RequestSingleListResult;
} // namespace GMClient

namespace Modules::UI {

/// A single player whom the local player can confess to.
class UI_SearchLoverTargetWidget : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UISprite, m_spriteBackground);
    WIDGET(UILabel, m_labelStar);
    WIDGET(UILabel, m_labelPos);
    WIDGET(UIButton, m_btnConfess);

public:
    void Reset(const CSinglesInfo& info);
};

/// Lists single players whom the server has picked.
class UI_SearchCouple : public Component {
    WIDGET(SceneObject, m_start);
    WIDGET(UIButton, m_btnSayLove);
    WIDGET(SceneObject, m_listRoot);
    WIDGET(SceneObject, m_singlesGrid);
    WIDGET(SceneObject, m_targetTemp);
    WIDGET(UIButton, m_btnSearchAgain);
    WIDGET(SceneObject, m_nobodyFound);

public:
    void Awake() override;
    void Reset();
    void ShowList(const std::vector<CSinglesInfo>& list);

private:
    void OnClickSayLove();
    void OnAnswer(const GameMSG_S2C_RequestSingleListResult& reply);
    void ShowOnly(const SceneObject* view);

    CellList<UI_SearchLoverTargetWidget> m_widgets;
};

/// Some layouts know it by this name.
class UI_SearchCoupleWidget : public UI_SearchCouple {};

} // namespace Modules::UI
