/*
 * Runs the growth guide: a row of groups and the suggestions of the chosen group. A tap on a group
 * broadcasts GuideGrowth_SelectTag; GuideCtrl hears it, remembers the group in CommonFunJump,
 * marks the tag and lists the entries. Refresh makes the tags anew and sends the same event for
 * the remembered group, so both ways end in SelectTag. The guide's own window clears that memory
 * when its close button is used.
 */
#include "client/progress/growth/GuideCtrl.h"

#include "client/jumps/CommonFunJump.h"
#include "client/progress/growth/ClientGrowthLine.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(GuideGrowthTagItem)
COMPONENT(GuideItem)
COMPONENT(GuideCtrl)

void GuideGrowthTagItem::Awake()
{
    // Just the unchosen look reacts to taps, so tapping the current group does nothing. The type
    // is read at the tap, which lets a reused cell work after a new InitInfo.
    OnClick(*tagF, m_life([this] { Messenger::Broadcast(MessengerEventDef::GuideGrowth_SelectTag, m_currType); }));
}

void GuideGrowthTagItem::InitInfo(const Config_t_guidance_of_growth::UpGuideGrowthTagItemData& data)
{
    m_currType = data.typeEnum;
    tagNameLbl1->SetText(data.typeName);
    tagNameLbl2->SetText(data.typeName);
}

void GuideGrowthTagItem::SetTagStateByType(u32 type)
{
    // Exactly one of the two looks is active after this.
    tagT->SetActive(type == m_currType);
    tagF->SetActive(type != m_currType);
}

void GuideItem::Awake()
{
    // The row is read at the tap, so this one handler serves whichever row InitInfo set last. A
    // row must be set before the button can be used.
    goBtn->OnClick(m_life([this] { CommonFunJump::FunctionJump(static_cast<i32>(m_currConfig->f_TraceID)); }));
}

void GuideItem::InitInfo(const Row<Item_t_guidance_of_growth>& row)
{
    m_currConfig = row;
    const bool isOpen = ClientPlayer::Singleton().RoleInfo()->Level() >= row->f_Level;
    titleLbl->SetText(row->f_FunctionName());
    descLbl->SetText(row->f_FunctionDescribe());
    openLvLbl->SetText(Format(Localization::Get("GuideGrowthOpenLv"), row->f_Level));
    openLvLbl->Object().SetActive(!isOpen);
    // The button needs both the level and a target. For f_Level 12, a player at level 10 sees the
    // level label and no button; at level 12 the label goes, and the button appears unless
    // f_TraceID is 0.
    goBtn->Object().SetActive(isOpen && row->f_TraceID != 0);
}

void GuideCtrl::Awake()
{
    m_allTag.Make(*tagGrid, *tagItem);
    m_entries.Make(*guideGrid, *guidePattern);
    Messenger::AddListener(MessengerEventDef::GuideGrowth_SelectTag, {this, &GuideCtrl::SelectTag});
    // This runs after the growth line info has been asked for, so the flag that all rewards are
    // taken is fresh. If it is set, the player gets the refusal text instead of the window.
    const auto open = [] {
        if (!Refused({{ClientGrowthLine::Singleton().GrowthLineGetAll(), "GrowthLine_AllTaken"}}))
            UIManager::Open(UIFlag::ui_lock_level);
    };
    m_BtnGrowthLine->OnClick(
        m_life([this, open] { ClientGrowthLine::Singleton().SendMsgGetGrowthLineInfo(ActiveLife()(open)); }));
}

void GuideCtrl::ChooseHandle()
{
    // No group counts as listed now, so SelectTag sees a change even if the same group comes back.
    m_shownType = 0; // It begins at the top.
    Refresh();
}

void GuideCtrl::Refresh()
{
    const Config_t_guidance_of_growth& table = Config_t_guidance_of_growth::Singleton();
    const std::vector<Config_t_guidance_of_growth::UpGuideGrowthTagItemData> tags = table.tagDataList();
    // The tags need their types before the broadcast below, because SelectTag compares them to
    // find the one to mark.
    m_allTag.Show(tags.size(), [&](GuideGrowthTagItem& tag, int i) { tag.InitInfo(tags[i]); });
    const u32 last = CommonFunJump::Singleton().guideGrowthTagIndex;
    // An index of 0 means that no group is remembered, so the lowest type is taken. A remembered
    // group survives a jump away and back.
    Messenger::Broadcast(MessengerEventDef::GuideGrowth_SelectTag, last == 0 ? table.minTagType() : last);
}

void GuideCtrl::SelectTag(u32 type)
{
    CommonFunJump::Singleton().guideGrowthTagIndex = type;
    m_allTag.Each([type](GuideGrowthTagItem& tag, int) { tag.SetTagStateByType(type); });
    const Rows<Item_t_guidance_of_growth> entries = Config_t_guidance_of_growth::Singleton().GetConfigListByType(type);
    m_entries.Show(entries.size(), [&](GuideItem& cell, int i) { cell.InitInfo(entries[i]); });
    // The exchange stores the new type and returns the old one. Going from 0 to 3 or from 3 to 5
    // scrolls to the start; 3 to 3 leaves the player's place in the list.
    if (std::exchange(m_shownType, type) != type) // The same entries are shown anew when a quest goes on.
        m_entries.ScrollToStart();
}

/// The growth guide in a window of its own.
class UI_GuideGrowthWnd : public QVFullScreenWnd, public LanguageFollower {
    WIDGET(UIButton, closeBtn);
    WIDGET(GuideCtrl, guideCtrl);

public:
    void InitWndOnAwake() override
    {
        closeBtn->OnClick(m_life([this] {
            CommonFunJump::Singleton().guideGrowthTagIndex = 0; // A "go" button keeps the group.
            Close();
        }));
    }
    void OnShowWnd(const UIWndData& wndData) override
    {
        QVFullScreenWnd::OnShowWnd(wndData);
        guideCtrl->ChooseHandle();
    }
    // Refresh rather than ChooseHandle, so that the texts change while the group and the scroll
    // position stay.
    void OnLanguageSwitched() override { guideCtrl->Refresh(); }
};
WINDOW(UI_GuideGrowthWnd, ui_guide_growth)

} // namespace Modules::UI
