#pragma once
#include "client/player/person/PersonCell.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/ui/UIControls.h"

namespace GMClient {
struct GameMSG_S2C_GetCoupleInfoResult;
}

namespace Modules::UI {

/// The couple tab of another player's profile: both partners, their declarations, their intimacy and their wedding day.
/// TODO(social): The scene of both avatars, and the buttons to the diary and to the confession.
class UI_OtherPlayer_Couple : public Component {
    WIDGET(SceneObject, m_CoupleRoot);
    WIDGET(SceneObject, m_SearchCouple);
    WIDGET(PersonCell, m_PlayerHeadLeft);
    WIDGET(PersonCell, m_PlayerHeadRight);
    WIDGET(UILabel, m_labelLoveDeclarationLeft);
    WIDGET(UILabel, m_labelLoveDeclarationRight);
    WIDGET(UILabel, m_labelIntimacyLevel);
    WIDGET(UISlider, m_BarIntimacyExp);
    WIDGET(UILabel, m_labelIntimacyExp);
    WIDGET(SceneObject, m_weddingLine);
    WIDGET(UILabel, m_labelMarryDate);
    WIDGET(SceneObject, m_coupleRing);

public:
    void Reset(const Shared<OtherPlayerInfo>& otherPlayerInfo);

private:
    void AskForCouple();
    void ShowCouple(const GameMSG_S2C_GetCoupleInfoResult& reply);

    Shared<OtherPlayerInfo> m_selfInfo; // The player whose profile is open.
    EffectSlot effectRing;
};

} // namespace Modules::UI
