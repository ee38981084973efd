/*
 * Shows the state of the group's facilities and steers the build window that stands beside it. On
 * showing, it switches the purse to points, fills the labels and opens the build window at the
 * base; the build, foster and clean buttons then turn that window to their facility. Hiding
 * reverses the purse and takes the build window along. While it is shown, each DanceGroupSyncInfo
 * event fills the labels again.
 */
#include "client/config/social/DanceGroupTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/packs/previews/UI_CommonRewardPreviewWnd.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/facilities/UI_BuildBaseWnd.h"
#include "client/social/groups/god/GuardianTabs.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

/// What the group has built, with the window to build on beside it.
class UI_DanceGroupFacilityWnd : public QVNormalWnd, public ILittleRedPointable {
    WIDGET(SceneObject, m_shade);
    WIDGET(SceneObject, m_frame);
    WIDGET(UIButton, closeBtn);
    WIDGET(UILabel, m_BaseLvLbl);
    WIDGET(UISlider, m_GroupExpSlider);
    WIDGET(UILabel, expLabel);
    WIDGET(UILabel, memberCountLbl);
    WIDGET(UILabel, treeCountReward);
    WIDGET(UILabel, hotExp_other);
    WIDGET(UIButton, buildBtn);
    WIDGET(UIButton, treeRewardBtn);
    WIDGET(UIButton, fosterBtn);
    WIDGET(UIButton, cleanBtn);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void ShowBaseInfo();
    static void ShowPointsInPurse(bool isBuilding);
};
WINDOW(UI_DanceGroupFacilityWnd, ui_dance_facility, ui_dance_regiment)

void UI_DanceGroupFacilityWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_DanceGroupFacilityWnd::Close});
    // The three buttons differ only in the facility they pass. Open turns an existing build window
    // to it or loads one, tied to m_shown.
    for (const auto& [button, facility] : {std::pair(buildBtn.Get(), eBaseBuildType::BaseBuild),
             {fosterBtn.Get(), eBaseBuildType::FosterTree}, {cleanBtn.Get(), eBaseBuildType::CleanHotSpring}})
        button->OnClick(m_life([this, facility] { UI_BuildBaseWnd::Open(facility, m_shown); }));
    // The rewards are fetched at the click, so the preview shows the list as it stands then.
    treeRewardBtn->OnClick([] {
        ParamCommonCommonRewardPreview preview;
        preview.m_itemDataList = GroupFacilities::Singleton().AllTreeRewardDataList();
        preview.rewardType = eCommonRewardPreview::DanceGroup;
        UIManager::Open(UIFlag::ui_common_reward_preview, {.data = preview});
    });
}

void UI_DanceGroupFacilityWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::DanceGroupSyncInfo, {m_shown, this, &UI_DanceGroupFacilityWnd::ShowBaseInfo});
}

void UI_DanceGroupFacilityWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    FitBelowGuardianTabs(*m_frame, *m_shade);
    ShowPointsInPurse(true);
    ShowBaseInfo();
    // The build window checks on showing whether this one is up, and if so moves aside and leaves
    // out its shade.
    UI_BuildBaseWnd::Open(eBaseBuildType::BaseBuild, m_shown);
}

void UI_DanceGroupFacilityWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    ShowPointsInPurse(false);
    // Its place and missing shade were chosen for standing beside this window, so it must not stay
    // behind alone.
    UIManager::HideUIWnd(UIFlag::ui_build_dg_base);
}

/// Building takes points, and elsewhere the group's coins count.
/* static */ void UI_DanceGroupFacilityWnd::ShowPointsInPurse(bool isBuilding)
{
    // The two flags are always opposite: true hides the coins and shows the points, false does the
    // reverse. OnShowWnd and OnHideWnd must therefore call this as a pair, or the purse stays
    // switched.
    Messenger::Broadcast(MessengerEventDef::TopSideCurrency_DanceGroypCoinStatus, !isBuilding);
    Messenger::Broadcast(MessengerEventDef::TopSideCurrency_PtStatus, isBuilding);
}

void UI_DanceGroupFacilityWnd::ShowBaseInfo()
{
    const ClientDanceRegiment& model = ClientDanceRegiment::Singleton();
    // Without a group the labels keep their last text.
    if (!model.CurrDanceGroupInfo())
        return;
    const DanceGroupBaseInfo& base = model.CurrDanceGroupInfo()->BaseInfo;
    const u32 value = GroupFacilities::Singleton().CurrLevelBuildVal(),
              needed = GroupFacilities::Singleton().CurrUpLevelNeedBuildVal();
    m_BaseLvLbl->SetText(Format("Lv.{0}", base.m_nLevel));
    // A need of 0 counts as a full bar, which also avoids dividing by zero. With 150 of 600 the
    // bar stands at 0.25 and the label reads 150/600.
    m_GroupExpSlider->Set(needed == 0 ? 1 : static_cast<float>(value) / static_cast<float>(needed));
    // Max appears when nothing more is needed and also when the value exactly meets the need, for
    // example 600 of 600.
    expLabel->SetText(needed == 0 || value == needed ? "Max" : Format("{0}/{1}", value, needed));
    treeCountReward->SetText(Format("[3FFFB4]{0}[-]", GroupFacilities::Singleton().AllTreeRewardIdList().size()));
    // If the table has no row for the spring's level, the label is left alone. The inner Format
    // colours the number only, not the words around it.
    if (const auto spring = Config_t_dance_company_hot_spring::Singleton().GetConfig(base.m_nSpringLv))
        hotExp_other->SetText(Format(Localization::Get("{0}exp/分钟"), Format("[3FFFB4]{0}[-]", spring->f_HotSpringExp)));
    memberCountLbl->SetText(Format("[3FFFB4]{0}[-]/{1}", model.CurrMemberCount(), model.MemberCountUpperLimit()));
}

std::vector<ILittleRedPoint*> UI_DanceGroupFacilityWnd::GetLittleRedPoint()
{
    // The condition is handed over as a function rather than a result, so it can be asked again as
    // the state changes.
    const auto onButton = [](UIButton& button, LittleRedPoint::Condition condition) {
        return LittleRedPoint::Create(eFuncOpenKey::DanceGroup, button.Object(), std::move(condition), 100, Vec3(66, 20, 0));
    };
    // Only fostering and cleaning get a red point; the build button has none.
    return {onButton(*fosterBtn, [] { return GroupFacilities::Singleton().CanGrowTree(); }),
        onButton(*cleanBtn, [] { return GroupFacilities::Singleton().CanCleanSpring(); })};
}

} // namespace Modules::UI
