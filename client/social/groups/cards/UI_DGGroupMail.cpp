/*
 * Lets the player write one mail to the holders of chosen posts in the own group. Each showing
 * builds a row with a check box per post, and the ok button checks both texts, gathers the ids of
 * the ticked rows and hands a single request to ClientDanceRegiment. The answer comes back as a
 * Messenger event, and of the answers only a success closes the window, so the text of a refused
 * mail stays on screen.
 */
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/record/Unfinished.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// A post whose holders can get the mail.
class MailBtnCtrl : public Component {
    WIDGET(UIToggle, checkBox);
    WIDGET(UILabel, titleLbl);

public:
    // Clears the tick too, so that a row which is filled again does not carry over a choice made
    // for another post.
    void InitInfo(const DanceGroupTitle& title)
    {
        TitleId = title.m_nID;
        checkBox->Set(false, false);
        titleLbl->SetText(PlainText(title.m_strName));
    }
    bool IsSelect() const { return checkBox->Value(); }

    u32 TitleId = 0;
};
COMPONENT(MailBtnCtrl)

/// An officer writes to all who hold the ticked posts.
class UI_DGGroupMail : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, cancelBtn);
    WIDGET(UIButton, okBtn);
    WIDGET(UIInput, inputTitle);
    WIDGET(UIInput, input);
    WIDGET(SceneObject, grid);
    WIDGET(SceneObject, m_rowPattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ClickOkBtn();
    void SendMsgDanceGroupSendMailRes(const GameMsg_S2C_DanceGroup_SendMailRes& reply);

    CellList<MailBtnCtrl> m_mailBtnCtrlList;
};
WINDOW(UI_DGGroupMail, ui_dance_regiment_group_mail, ui_dance_regiment)

void UI_DGGroupMail::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_DGGroupMail::Close});
    cancelBtn->OnClick({this, &UI_DGGroupMail::Close});
    okBtn->OnClick({this, &UI_DGGroupMail::ClickOkBtn});
    m_mailBtnCtrlList.Make(*grid, *m_rowPattern);
}

void UI_DGGroupMail::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const u32 group = ClientDanceRegiment::Singleton().SelfDGID();
    // The group's id is part of both keys, so a text begun for group 7 is not mixed up with one
    // for group 8.
    KeepUnfinished(m_shown, *inputTitle, Format("title of a mail to group {0}", group));
    KeepUnfinished(m_shown, *input, Format("mail to group {0}", group));
    std::vector<RedefineDanceGroupTitle> titles = ClientDanceRegiment::Singleton().GetTitleList();
    // Entries marked isLastItem get no row. They are erased from the local copy before the rows
    // are made, so that row i and titles[i] stay the same post.
    std::erase_if(titles, [](const RedefineDanceGroupTitle& entry) { return entry.isLastItem; });
    m_mailBtnCtrlList.Show(titles.size(), [&](MailBtnCtrl& row, int i) { row.InitInfo(titles[i].titleInfo); });
}

void UI_DGGroupMail::RegisterMessage()
{
    Messenger::AddListener(
        MessengerEventDef::SendMsgDanceGroupSendMailRes, {m_shown, this, &UI_DGGroupMail::SendMsgDanceGroupSendMailRes});
}

void UI_DGGroupMail::ClickOkBtn()
{
    if (Refused({{inputTitle->Value().empty(), "请输入邮件标题!"}, {input->Value().empty(), "DanceGroup_InputMailContent"}}))
        return;
    GameMsg_C2S_DanceGroup_SendMail msg;
    msg.m_strMailTitle = inputTitle->Value();
    msg.m_strMailContent = input->Value();
    // With rows for posts 2, 5 and 9 and the first and last ticked, the list becomes 2, 9.
    m_mailBtnCtrlList.Each([&](const MailBtnCtrl& row, int) {
        if (row.IsSelect())
            msg.m_listTitleID.push_back(row.TitleId);
    });
    ClientDanceRegiment::Singleton().SendMsgDanceGroupSendMail(msg);
}

void UI_DGGroupMail::SendMsgDanceGroupSendMailRes(const GameMsg_S2C_DanceGroup_SendMailRes& reply)
{
    // Any code but 0 is a failure: it is told and the window stays open for another try.
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Tip);
    TellKey("DanceGroup_MailSendSuc", Tell::Tip);
    Close();
}

} // namespace Modules::UI
