/*
 * Lists the posts that a member can be given and asks the server for the chosen one. OnShowWnd
 * filters the group's posts and fills one row for each that remains. A row's button sends the
 * request itself, and the window only waits for the reply: success closes it, while a refusal
 * leaves it open for another choice.
 */
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// A post that a member can get.
class TransferItemCtrl : public Component {
    WIDGET(UIButton, btn);
    WIDGET(UILabel, titleLbl);

public:
    void ShowUI(u32 roleId, const DanceGroupTitle& title)
    {
        titleLbl->SetText(PlainText(title.m_strName));
        // Both ids are copied into the handler, because title refers to an element of a list that
        // is local to OnShowWnd and gone by the time of a click.
        btn->OnClick(
            m_life([roleId, id = title.m_nID] { ClientDanceRegiment::Singleton().SendMsgDanceGroupAssignTitle(roleId, id); }));
    }
};
COMPONENT(TransferItemCtrl)

/// Gives a member another post. It opens with the member's RedefineDanceGroupMember.
class UI_AssignTitleWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(SceneObject, grid);
    WIDGET(SceneObject, m_rowPattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void SendMsgAssignTitleRes(const GameMsg_S2C_DanceGroup_AssignTitleRes& reply);

    CellList<TransferItemCtrl> m_rows;
};
WINDOW(UI_AssignTitleWnd, ui_transfor_post, ui_dance_regiment)

void UI_AssignTitleWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_AssignTitleWnd::Close});
    m_rows.Make(*grid, *m_rowPattern);
}

void UI_AssignTitleWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    std::vector<RedefineDanceGroupTitle> offers = ClientDanceRegiment::Singleton().GetTitleList();
    // The leader's post is not given away here, and an entry flagged isLastItem is not offered
    // either. Erasing before the rows are shown keeps row i and offers[i] together.
    std::erase_if(offers, [](const RedefineDanceGroupTitle& entry) {
        return entry.isLastItem || entry.titleInfo.m_nID == ClientDanceRegiment::Leader_TitleId;
    });
    if (const auto* member = wndData.Get<RedefineDanceGroupMember>())
        m_rows.Show(
            offers.size(), [&](TransferItemCtrl& row, int i) { row.ShowUI(member->memberInfo.m_nRoleID, offers[i].titleInfo); });
}

void UI_AssignTitleWnd::RegisterMessage()
{
    Messenger::AddListener(
        MessengerEventDef::DanceGroupAssignTitleRes, {m_shown, this, &UI_AssignTitleWnd::SendMsgAssignTitleRes});
}

void UI_AssignTitleWnd::SendMsgAssignTitleRes(const GameMsg_S2C_DanceGroup_AssignTitleRes& reply)
{
    // Returning here skips the success tip and the closing.
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Tip);
    TellKey("DanceGroup_SucTransferTitle", Tell::Tip);
    Close();
}

} // namespace Modules::UI
