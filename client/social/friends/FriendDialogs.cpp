// The three small windows of friendship: an application, a remark, and the conditions of a search.

#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/FriendCell.h"
#include "client/social/friends/FriendCommonDef.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Letters.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIDropDown.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// Shows one application. It opens with the applicant's Shared<FriendInfo>.
class UI_FriendApplyBoxWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, cancleBtn);
    WIDGET(UIButton, okBtn);
    WIDGET(UILabel, contentLbl);
    WIDGET(FriendCell, m_applicant);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
};
WINDOW(UI_FriendApplyBoxWnd, ui_friend_apply_box, ui_society)

void UI_FriendApplyBoxWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Closing answers for the whole queue: the applicants still waiting are dropped and the shown
    // invitation is turned down. The handler is set before the data check, so the window can be
    // closed even when it opened without an applicant.
    closeBtn->OnClick(m_life([this] {
        ClientFriend::Singleton().ClearApplyQueue();
        Invitations::Singleton().TurnDownShown();
        Close();
    }));
    const auto data = wndData.Get<Shared<FriendInfo>>();
    if (!data || !*data)
        return;
    const FriendInfo& applicant = **data;
    m_applicant->Show(applicant);
    contentLbl->SetText(Format("[505050]{0}[-]", Format(Localization::Get("Friend_IsAcceptFriendApply"),
                                                     FriendCommonDef::ColoredName(applicant.m_Sex, applicant.m_Name))));
    // Both handlers copy the role ID, because the applicant reference ends with this method. They
    // only send the answer and leave the window open; it closes when one of the events in
    // RegisterMessage arrives.
    cancleBtn->OnClick(m_life([roleID = applicant.m_RoleID] { ClientFriend::Singleton().FriendRefuseApply(roleID); }));
    okBtn->OnClick(m_life([roleID = applicant.m_RoleID] { ClientFriend::Singleton().FriendAcceptApply(roleID); }));
}

void UI_FriendApplyBoxWnd::RegisterMessage()
{
    // Success and failure of an acceptance both close the window, since either one settles the
    // application shown here.
    Messenger::AddListener(ClientFriend::Str_FriendApplyBoxWndAccepySuc, {m_shown, this, &UI_FriendApplyBoxWnd::Close});
    Messenger::AddListener(ClientFriend::Str_FriendApplyBoxWndAccepyFail, {m_shown, this, &UI_FriendApplyBoxWnd::Close});
    Messenger::AddListener(
        ClientFriend::Str_FriendApplyBoxWndRefuseRes, m_shown([this](const GameMsg_S2C_RefuseApplicaion& reply) {
            // A nonzero result means the refusal failed, so its text is told first. The window
            // closes in both cases.
            if (reply.m_nResult != 0)
                TellResult(reply.m_strResult, Tell::Box);
            Close();
        }));
}

/// Sets or removes the remark for a friend. It opens with the friend's Shared<FriendInfo>.
class UI_ChangeFriendNameWnd : public QVNormalWnd {
    WIDGET(UIButton, m_CloseBtn);
    WIDGET(UIButton, m_CancelBtn);
    WIDGET(UIButton, m_OkBtn);
    WIDGET(UILabel, m_OldFriendName);
    WIDGET(UIInput, m_NewFriendName);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void Confirm();

    // OnShowWnd stores the ID here, so that Confirm knows whose remark to send.
    u32 m_friendId = 0;
};
WINDOW(UI_ChangeFriendNameWnd, ui_change_name, ui_society)

void UI_ChangeFriendNameWnd::InitWndOnAwake()
{
    m_CloseBtn->OnClick({this, &UI_ChangeFriendNameWnd::Close});
    m_CancelBtn->OnClick({this, &UI_ChangeFriendNameWnd::Close});
    m_OkBtn->OnClick({this, &UI_ChangeFriendNameWnd::Confirm});
    // Runs on every change of the input and cuts the text to the nickname limit, so the player
    // sees at once what fits.
    m_NewFriendName->m_onChange.Add([](UIInput* input) {
        input->SetValue(CommonFunc::GetStringByLength(input->Value(), ClientPlayer::NickNameLengthLimit));
    });
}

void UI_ChangeFriendNameWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const auto info = wndData.Get<Shared<FriendInfo>>()) {
        m_friendId = (*info)->m_RoleID;
        // This shows the friend's real name, not the present remark, with PlainText applied before
        // it reaches the label.
        m_OldFriendName->SetText(PlainText((*info)->m_Name));
    }
}

void UI_ChangeFriendNameWnd::RegisterMessage()
{
    Messenger::AddListener(ClientFriend::Str_ChangeCommentRes, m_shown([this](u32 code) {
        // After a failure the window stays open with the typed text, so the player can try again.
        // Only code 0 closes it.
        if (code != 0)
            return TellKey("修改备注失败,未知原因", Tell::Tip);
        TellKey("修改备注成功", Tell::Tip);
        Close();
    }));
}

void UI_ChangeFriendNameWnd::Confirm()
{
    const std::string& remark = m_NewFriendName->Value();
    // An empty remark is not among the faults listed here. Text that IsSeen rejects is sent as an
    // empty string, which removes the remark, and FriendCell then shows the real name again.
    if (!NameRefused(remark, {{NameFault::Sensitive, "ContainSensitiveWords"},
                                 {NameFault::TooLong, "昵称过长", ClientPlayer::NickNameLengthLimit}}))
        ClientFriend::Singleton().SendMsgChangeComment(m_friendId, IsSeen(remark) ? remark : "");
}

/// Asks for recommended players of a sex, an age and a star sign.
class UI_FriendFiltrateWnd : public QVNormalWnd {
    WIDGET(UIButton, m_BtnClose);
    WIDGET(UIButton, m_BtnOK);
    WIDGET(UIDropDown, m_ViewSex);
    WIDGET(UIDropDown, m_ViewMinAge);
    WIDGET(UIDropDown, m_ViewMaxAge);
    WIDGET(UIDropDown, m_ViewConstellation);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;

private:
    void Search();

    // Search takes the mask before it sends the request, and holds it through m_shown.
    std::shared_ptr<Endable> m_searching; // The wait mask.
};
WINDOW(UI_FriendFiltrateWnd, ui_friend_filtrate, ui_society)

void UI_FriendFiltrateWnd::InitWndOnAwake()
{
    m_BtnClose->OnClick({this, &UI_FriendFiltrateWnd::Close});
    m_BtnOK->OnClick({this, &UI_FriendFiltrateWnd::Search});
    // Search computes with the positions in these lists, so their order matters. Position 0 of the
    // ages is MinFiltrateAge and each step adds a year: 15 to 70 makes 56 entries, and position 5
    // is 20. Among the signs, position 0 means no limit and positions 1 to 12 equal the sign
    // numbers.
    std::vector<std::string> ages, signs{"All_Unlimit"};
    for (int age = FriendCommonDef::MinFiltrateAge; age <= FriendCommonDef::MaxFiltrateAge; ++age)
        ages.push_back(Format(Localization::Get("All_PlayerAge"), age));
    for (int sign = 1; sign <= 12; ++sign)
        signs.push_back(Format("All_Constell_{0}", sign));
    m_ViewSex->SetChoices({"All_Unlimit", "All_Sex_Boy", "All_Sex_Girl"});
    m_ViewMinAge->SetChoices(ages);
    // The upper age starts at the last entry, position 55 or age 70, so the untouched window
    // covers the full range.
    m_ViewMaxAge->SetChoices(ages, std::ssize(ages) - 1);
    m_ViewConstellation->SetChoices(signs);
}

void UI_FriendFiltrateWnd::RegisterMessage()
{
    // The window closes on any result of a recommendation request and does not read the players in
    // it; showing them is left to other listeners.
    Messenger::AddListener(ClientFriend::Str_OnGetRecommendFriendsRes, {m_shown, this, &UI_FriendFiltrateWnd::Close});
}

void UI_FriendFiltrateWnd::Search()
{
    // This is the birth year of somebody who reaches the minimum age this year, so subtracting a
    // list position gives the birth year for that age. In 2024 it is 2009.
    const int youngestYear = ServerClock::CurDtServerTime().Year() - FriendCommonDef::MinFiltrateAge;
    CFindRecommondCondition condition;
    // Position 0 leaves the condition's own default for the sex. Otherwise the positions shift
    // down by one, so boy is sent as 0 and girl as 1.
    if (m_ViewSex->Chosen() > 0)
        condition.m_nSex = m_ViewSex->Chosen() - 1;
    // The bounds swap, because the oldest players have the earliest birth years. In 2024, ages 20
    // to 30 are positions 5 and 15, which gives the years 1994 to 2004.
    condition.m_nYearMin = youngestYear - m_ViewMaxAge->Chosen();
    condition.m_nYearMax = youngestYear - m_ViewMinAge->Chosen();
    condition.m_nConstellation = m_ViewConstellation->Chosen();
    m_searching = Hold<WaitMask>(m_shown);
    ClientFriend::Singleton().GetRecommendFriend(condition);
}

} // namespace Modules::UI
