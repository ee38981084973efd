#include "client/pets/city/UI_DeerQuickActionCtrl.h"

#include "client/config/progress/WorldTables.h"
#include "client/pets/city/Deer.h"
#include "client/pets/city/SpiritCityEvents.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_DeerQuickActionCtrl)

void UI_DeerQuickActionCtrl::Awake()
{
    namespace Events = MessengerEventDef;
    m_btnDaut->OnClick(m_life([this] { InteractDeer(false); }));
    m_btnFeed->OnClick(m_life([this] { InteractDeer(true); }));
    Messenger::AddListener(Events::JapanDeerClicked, {this, &UI_DeerQuickActionCtrl::TryShow});
    Messenger::AddListener(Events::JapanDeerInFeedDistance, m_life([this] { m_inFeedDistance = true; }));
    Messenger::AddListener(Events::JapanDeerOutFeedDistance, m_life([this] {
        SetIsShow(false);
        m_inFeedDistance = false;
    }));
    Messenger::AddListener(Events::JapanDeer_FinishedInteraction, {this, &UI_DeerQuickActionCtrl::OnInteractionFinished});
    UI_BaseWidget::SetIsShow(false);
}

void UI_DeerQuickActionCtrl::SetIsShow(bool value)
{
    if (value && !IsShow())
        ClientWorld::Singleton().GetDeerAndFragSendInfo();
    UI_BaseWidget::SetIsShow(value);
}

void UI_DeerQuickActionCtrl::TryShow(SceneObject* clicked)
{
    if (IsShow() || !m_inFeedDistance)
        return SetIsShow(false);
    m_deer = clicked && clicked->Parent() ? clicked->Parent()->GetBelow<Room::Deer>() : nullptr;
    if (!m_deer)
        return Log::Error("Cann't find deer.");
    SetIsShow(true);
}

void UI_DeerQuickActionCtrl::InteractDeer(bool isFeeding)
{
    const auto& constants = Config_t_world_constant::Singleton().Array;
    const i32 limit = constants.empty() ? 0 : static_cast<i32>(constants.front().f_InteractionTimes);
    if (!m_deer || Refused({{!m_deer->CanInteract(), "回复到正常状态才能够交互哦"}}))
        return;
    if (ClientWorld::Singleton().m_deerInteractCount >= limit)
        return UIMessageMgr::ShowMessageTipsById(Format(Localization::Get("每天只能跟小鹿交互{0}次"), limit));
    ClientWorld::Singleton().InteractDeer(m_life([this, isFeeding](const std::vector<RewardItemElem>& rewards) {
        SetIsShow(false);
        m_isDeerDone = !m_deer;
        m_life.Run(AwaitDeer(UnseenRewards(rewards)));
        if (m_deer)
            isFeeding ? m_deer->WeiShi() : m_deer->FuMo();
    }));
}

void UI_DeerQuickActionCtrl::OnInteractionFinished() { m_isDeerDone = true; }

Task<> UI_DeerQuickActionCtrl::AwaitDeer(UnseenRewards rewards)
{
    co_await Until([this] { return m_isDeerDone; });
    if (std::vector<RewardItemElem> received = rewards.Take(); !received.empty())
        UI_ItemRewardWnd::Create(std::move(received));
}

} // namespace Modules::UI
