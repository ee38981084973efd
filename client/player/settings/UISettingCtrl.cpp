#include "client/player/settings/UISettingCtrl.h"

#include "client/jumps/CommonFunJump.h"
#include "client/player/settings/UISettingCtrl_Adjust.h"

namespace Modules::UI {

COMPONENT(UISettingCtrl)

void UISettingCtrl::Awake() { m_SettingTag->onChooseHandle.Add({this, &UISettingCtrl::OnTagChoose}); }

void UISettingCtrl::OnEnable() { ActiveLife().Run(ShowChosenPage()); }

// The tab bar and the pages awake after this component, and the opener may choose a page before any of them has.
Task<> UISettingCtrl::ShowChosenPage()
{
    co_await EndOfFrame();
    const bool canTeach = !CommonFunJump::GetCurrentRoomUIWnd();
    m_SettingTag->SetTagStatus(static_cast<int>(TagType::DanceTeaching), canTeach);
    if (m_selectedTag == TagType::DanceTeaching && !canTeach)
        m_selectedTag = TagType::BaseSetting;
    m_SettingTag->SetSelectedIndex(static_cast<int>(m_selectedTag));
    OnTagChoose(static_cast<int>(m_selectedTag));
}

void UISettingCtrl::SetDefaultSelect(TagType tag)
{
    m_selectedTag = tag;
    if (Object().IsActive())
        ActiveLife().Run(ShowChosenPage());
}

void UISettingCtrl::OnTagChoose(int tagIndex)
{
    m_selectedTag = static_cast<TagType>(tagIndex);
    if (m_selectedTag == TagType::AdjustSetting)
        m_SettingAdjust->Need<UISettingCtrl_Adjust>().OnShow();
}

} // namespace Modules::UI
