#pragma once
#include "client/role/record/ServerText.h"
#include "client/social/couples/postures/AnimationCouple.h"
#include "client/social/couples/profile/UI_SearchCouple.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/ui/UIInput.h"

namespace GMClient {
struct CCoupleInfo;
}

namespace Modules::UI {

/// The player's own couple: both partners, their declarations, their intimacy and the worn ring.
class UI_CoupleInfo : public Component {
    WIDGET(PersonCell, m_playerHeadLeft);
    WIDGET(PersonCell, m_playerHeadRight);
    WIDGET(UIInput, m_inputLoveDeclaration1);
    WIDGET(UIButton, m_btnDeclare);
    WIDGET(UILabel, m_labelLoveDeclaration2);
    WIDGET(UILabel, m_labelIntimacyLevel);
    WIDGET(UISlider, m_barIntimacyExp);
    WIDGET(UILabel, m_labelExp);
    WIDGET(UILabel, m_labelDay);
    WIDGET(SceneObject, m_ownRing);
    WIDGET(UIButton, m_addRing);
    WIDGET(UIButton, m_breakUP);
    WIDGET(UIButton, m_selectAnim);
    WIDGET(UIButton, m_Diary);

public:
    /// A partner who has declared nothing gets the usual words.
    static std::string GetDeclaration(const CCoupleInfo& coupleInfo, u32 roleId);
    static void ShowIntimacy(i32 intimacy, std::string_view levelFormat, UILabel& level, UISlider& bar, UILabel& exp);

    void Awake() override;
    void Reset(const Shared<OtherPlayerInfo>& partner, const Ref<AnimationCouple>& animCouple);

private:
    void OnDeclared();

    Ref<AnimationCouple> m_animCouple;
    EffectSlot m_effectRing;
    ServerText m_declaration;
};

/// The couple tab of the player's own profile. A single player finds the search for a partner there.
class UICoupleCtrl : public Component {
    WIDGET(UI_CoupleInfo, m_coupleInfoRoot);
    WIDGET(UI_SearchCouple, m_searchCoupleRoot);

public:
    void Awake() override;
    /// Shows the tab. A couple takes the place of the player's avatar on the stage. onAlone is called when a player who has
    /// just parted stands there again.
    void Reset(PreviewHolder& stage, const Callback<>& onAlone);
    /// The tab is left. Returns whether the stage needs the player's own avatar again.
    bool Leave();
    void Dispose();

private:
    void OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& partner);
    void RefreshCoupleCards();

    Ref<PreviewHolder> m_stage;
    Ref<AnimationCouple> m_animCouple;
    ProfileRequest m_request;
    u32 m_shownPartner = 0;
    bool m_wasSingle = false;
    Lifetime m_visit;
};

} // namespace Modules::UI
