/*
 * Shows one group's details from the record handed over at opening. It sends no request, so the
 * numbers are as old as the list from which the record was taken. ShowInfo() fills all the widgets
 * from that one record.
 */
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/badges/BadgeLoadHelp.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The card of a group in a list. It opens with the group's DanceGroupListInfo.
class UI_DanceGroupInfoWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UILabel, dgNameLbl);
    WIDGET(UILabel, annContentLbl);
    WIDGET(PersonCell, m_leader);
    WIDGET(UILabel, memberCountLbl);
    WIDGET(UILabel, treeLvLbl);
    WIDGET(UILabel, baseLvLbl);
    WIDGET(UILabel, springLvLbl);
    WIDGET(UITexture, badgeIcon);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void ShowInfo(const DanceGroupListInfo& info);

private:
    BadgeSlot m_badge;
};
WINDOW(UI_DanceGroupInfoWnd, ui_dg_info, ui_dance_regiment)

void UI_DanceGroupInfoWnd::InitWndOnAwake() { closeBtn->OnClick({this, &UI_DanceGroupInfoWnd::Close}); }

void UI_DanceGroupInfoWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Data of another type, or none, gives a null pointer here; the widgets then keep their former
    // contents.
    if (const auto* info = wndData.Get<DanceGroupListInfo>())
        ShowInfo(*info);
}

void UI_DanceGroupInfoWnd::ShowInfo(const DanceGroupListInfo& info)
{
    m_badge.Show(*badgeIcon, info.m_nDanceGroupID, info.m_nIsCustomPhoto);
    dgNameLbl->SetText(PlainText(info.m_strName));
    annContentLbl->SetText(PlainText(info.m_strAnnouncement));
    m_leader->Show(info.m_leaderPlayer);
    // The upper limit is not part of the record but is worked out from the group's level, giving a
    // text such as 12/50. The same level is shown in baseLvLbl.
    memberCountLbl->SetText(
        Format("{0}/{1}", info.m_nMemberCount, ClientDanceRegiment::GetMemberCountUpperLimitByLevel(info.m_nLevel)));
    treeLvLbl->SetText(std::to_string(info.m_nTreeLv));
    baseLvLbl->SetText(std::to_string(info.m_nLevel));
    springLvLbl->SetText(std::to_string(info.m_nSpringLv));
}

} // namespace Modules::UI
