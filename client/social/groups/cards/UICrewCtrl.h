#pragma once
#include "client/role/record/ServerText.h"
#include "client/social/groups/badges/BadgeLoadHelp.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

/// The own dance group in the player's profile, or the way to one. An officer writes the announcement here too.
class UICrewCtrl : public Component {
    WIDGET(SceneObject, m_CrewRoot);
    WIDGET(SceneObject, m_DotCrewRoot);
    WIDGET(SceneObject, m_spriteJoinCrew);
    WIDGET(UILabel, m_labelCrewName);
    WIDGET(UILabel, m_labelCrewID);
    WIDGET(UILabel, m_labelLeaderName);
    WIDGET(UILabel, m_labelCrewNum);
    WIDGET(UILabel, m_labelCrewRank);
    WIDGET(UILabel, m_labelAnnouncement);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UIInput, m_inputCrewNotice);

public:
    void Awake() override;
    void Reset();

private:
    void ShowGroup();
    void OnCrewNoticeSubmit();

    BadgeSlot m_badge;
    ServerText m_notice;
};

} // namespace Modules::UI
