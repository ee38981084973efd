/*
 * Declares three tabs of another player's profile: personal info, received presents and dance
 * group. UI_OtherPlayerInfoNewWnd calls a tab's Reset whenever that tab is chosen, so Reset is the
 * way in and can run many times on one object, also for a different player. The info tab takes the
 * profile as a shared pointer, the other two as a plain reference.
 */
#pragma once
#include "client/items/presents/UIGiftCtrl.h"
#include "client/player/profile/ProfileSheet.h"
#include "client/protocol/player/RoleRecords.h"
#include "client/protocol/social/DanceGroupRecords.h"
#include "client/social/groups/badges/BadgeLoadHelp.h"
#include "client/ui/bricks/EffectSlot.h"

namespace Modules::UI {

/// The info tab of another player's profile.
class UI_OtherPlayer_Info : public ProfileSheet {
    WIDGET(UISprite, m_spriteSex);
    WIDGET(SceneObject, m_labelOnLine);
    WIDGET(SceneObject, m_labelOffLine);
    WIDGET(UILabel, m_labelSign);
    WIDGET(SceneObject, m_RingEffect);

public:
    void Reset(const Shared<OtherPlayerInfo>& info);

private:
    void ShowRing();
    void ResetPhoto();
    void ClickMorePhoto();

    // Holding a share keeps the profile alive for the private methods that run after Reset has
    // returned.
    Shared<OtherPlayerInfo> m_roleInfo;
    EffectSlot m_effectRing;
};

/// The presents that another player has received.
class UI_OtherPlayer_Gift : public ReceivedPresents {
public:
    void Reset(const OtherPlayerInfo& info);

private:
    void ShowAllPresents() override;

    std::vector<PresentDB> m_CurrAllPresentInfo;
};

/// The dance group of another player, which the local player may apply to.
class UI_OtherPlayer_Crew : public Component {
    WIDGET(SceneObject, m_CrewRoot);
    WIDGET(SceneObject, m_noFamily);
    WIDGET(SceneObject, m_spriteJoinCrew);
    WIDGET(UILabel, m_labelCrewName);
    WIDGET(UILabel, m_labelCrewID);
    WIDGET(UILabel, m_labelCrewRank);
    WIDGET(UILabel, m_labelCrewNum);
    WIDGET(UILabel, m_labelLeaderName);
    WIDGET(UILabel, m_labelAnnouncement);
    WIDGET(UITexture, m_TxIcon);

public:
    void Reset(const OtherPlayerInfo& info);

private:
    void ListenForGroup();
    void ShowGroup(const DanceGroupListInfo& group, i32 rank);
    void OnJoinCrewClick();
    void OnApplied();

    // Empty means that no group is held, so it has to be tested before it is read.
    std::optional<DanceGroupListInfo> m_currData;
    u32 m_groupId = 0;
    BadgeSlot m_badge;
    Lifetime m_answers;
};

} // namespace Modules::UI
