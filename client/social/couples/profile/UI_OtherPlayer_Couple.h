#pragma once
#include "client/protocol/social/CoupleRecords.h"
#include "client/social/couples/postures/AnimationCouple.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"

namespace GMClient {
struct GameMSG_S2C_GetCoupleInfoResult;
}

namespace Modules::UI {

/// The couple tab of another player's profile: both partners, their declarations, their intimacy and their wedding day. Two
/// single players see the way to a confession.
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
    WIDGET(UIButton, m_BtnDiary);
    WIDGET(UIButton, m_BtnExpressLove);

public:
    void Awake() override;
    /// Both partners take the place of the player's avatar on the stage.
    void Reset(const Shared<OtherPlayerInfo>& otherPlayerInfo, PreviewHolder& stage);
    /// The tab is left. Returns whether the stage needs the player's avatar again.
    bool Leave();

private:
    void AskForCouple(const Shared<OtherPlayerInfo>& partner);
    void ShowCouple(const GameMSG_S2C_GetCoupleInfoResult& reply);
    void ClickOpenDiary();
    void ClickExpressLove();

    Shared<OtherPlayerInfo> m_selfInfo; // The player whose profile is open.
    Shared<OtherPlayerInfo> m_otherInfo; // The partner.
    Shared<CCoupleInfo> m_CoupleInfo;
    Shared<CoupleDiary> m_CoupleDiary;
    Ref<PreviewHolder> m_stage;
    Ref<AnimationCouple> m_animCouple;
    Lifetime m_visit;
    EffectSlot m_effectRing;
};

} // namespace Modules::UI
