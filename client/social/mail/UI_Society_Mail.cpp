/*
 * Draws the mail tab and the reader of a single mail on top of ClientMail. The tab shows a row of
 * envelopes, and UnfoldMail picks the one whose text appears in a gap below it. The views do not
 * change mails themselves: they send requests through ClientMail and redraw on its events.
 * Listeners hang on a Lifetime, which is the visit for the tab and m_reading for an open mail.
 */
#include "client/social/mail/UI_Society_Mail.h"

#include "client/ui/bricks/LowerEnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/base/Letters.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(UI_Cell_Mail)
COMPONENT(UI_MailDetailView)
COMPONENT(UI_MailInfoView)
COMPONENT(UI_Society_Mail)

void UI_Cell_Mail::Show(const ClientMailData& mail)
{
    constexpr std::size_t kExcerptLength = 15;
    m_sender->Show(Person{
        mail.SenderID(), static_cast<Sex_Type>(mail.SenderSexType()), mail.SenderName(), mail.SenderLevel(), mail.VipLevel()});
    // Kept for UpdateSelected, which picks its sprites by it. Show therefore has to come first
    // when a cell gets another mail.
    m_isSystemMail = mail.SenderID() == 0;
    m_LabelTitle->SetText(mail.Title());
    m_LabelSenderName->SetText(PlainText(mail.SenderName()));
    m_LabelSenderTime->SetText(mail.StrSendTime());
    if (m_SpriteRead)
        m_SpriteRead->SetSprite(mail.IsRead()    ? "mail/envelop_read"
                                : mail.HasItem() ? "mail/envelop_unread_goods"
                                                 : "mail/envelop_unread");
    // Markup goes before the cut, so that no tag is split. A text of 20 letters shows its first 15
    // and the dots, while one of 10 is shown whole and without dots.
    const std::string text = StripMarkup(mail.Content());
    const std::string_view excerpt = Beginning(text, kExcerptLength);
    if (m_LabelExcerpt)
        m_LabelExcerpt->SetText(PlainText(excerpt) + (excerpt.size() < text.size() ? " . . ." : ""));
}

// The arrow and the check box are optional widgets but are used here without a test, so the cell's
// pattern must have both. The reader's envelope is only given Show.
void UI_Cell_Mail::UpdateSelected(bool isUnfolded, bool isTicked, Callback<UIToggle*> onCheckBoxChange)
{
    UISprite& background = Object().Need<UISprite>();
    if (isUnfolded || isTicked)
        background.SetSprite(m_isSystemMail ? "mail/top_unfold_system" : "mail/top_unfold_common");
    else
        background.SetSprite(m_isSystemMail ? "system_mail_bg" : "common_mail_bg");
    m_SprArrow->Object().SetActive(isUnfolded);
    m_SprArrow->SetSprite(m_isSystemMail ? "mail/arrow_system" : "mail/arrow_common");
    m_CheckBox->Set(isTicked, false);
    // Rows are reused for other mails, so the handler is replaced; an added one would leave the
    // former mail's handler active too.
    m_CheckBox->m_onChange.Set(std::move(onCheckBoxChange));
}

// ---- One mail

void UI_MailDetailView::ShowUI(i64 mailID)
{
    m_MailData = ClientMail::Singleton().GetMail(mailID);
    // Ends the listeners of the mail shown before, which would otherwise pile up with those added
    // below. For 0 or an unknown id the view simply stays hidden.
    Hide();
    if (!m_MailData)
        return;
    Object().SetActive(true);
    m_BtnGetGoods->OnClick({this, &UI_MailDetailView::OnClickGetGoods});
    m_BtnDelete->OnClick({this, &UI_MailDetailView::OnClickDelete});
    Messenger::AddListener(ClientMail::Str_OnMailGetAllRes, {m_reading, this, &UI_MailDetailView::RefreshGoodsStatus});
    Messenger::AddListener(ClientMail::Str_OnMailGetItemRes, m_reading([this](bool isTaken, i64 id) {
        // The answer may belong to another mail, and then only the goods are refreshed.
        if (isTaken && id == m_MailData->MailID())
            UI_ItemRewardWnd::Create(m_MailData->ListItems());
        RefreshGoodsStatus();
    }));
    m_LabelContent->SetText(m_MailData->Content());
    m_LabelContent->Object().GetAbove<UIScrollView>()->ResetPosition();
    RefreshGoodsStatus();
    // ClientMail marks the mail as read when the answer comes, and its event then redraws the
    // tab's list with the opened envelope.
    if (!m_MailData->IsRead())
        ClientMail::Singleton().SendMsgMailOpen(mailID);
}

void UI_MailDetailView::Hide()
{
    m_reading.End();
    Object().SetActive(false);
}

void UI_MailDetailView::RefreshGoodsStatus()
{
    m_GridGoods->Show(m_MailData->ListItems(), m_MailData->IsGetItem());
    // The quiet sprite does not disable the button: a click still reaches OnClickGetGoods, which
    // tells that there is nothing to take.
    m_BtnGetGoods->Object().Need<UISprite>().SetSprite(m_MailData->HasItemToTake() ? "button" : "button_quiet");
}

void UI_MailDetailView::OnClickGetGoods()
{
    if (!Refused({{!m_MailData->HasItemToTake(), "Mail_HasNotItem", Tell::Box}}))
        ClientMail::Singleton().SendMsgMailGetItem(m_MailData->MailID());
}

void UI_MailDetailView::OnClickDelete()
{
    // A mail with items left to take is refused before any question is asked. The id is copied for
    // the answer, and m_reading binds the answer to this reading of the mail.
    if (!Refused({{m_MailData->HasItemToTake(), "Mail_Delete_HasItem", Tell::Box}}))
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("Mail_Delete_AllItem"),
            m_reading([id = m_MailData->MailID()] { ClientMail::Singleton().SendMsgMailDelete({id}); }));
}

void UI_MailInfoView::Show(i64 mailID)
{
    // This has to come before the listener below is added, because ShowUI ends m_reading and would
    // drop it.
    ShowUI(mailID);
    if (const Shared<ClientMailData> mail = ClientMail::Singleton().GetMail(mailID))
        m_envelope->Show(*mail);
    m_BtnBack->OnClick({this, &UI_MailInfoView::GoBack});
    Messenger::AddListener(ClientMail::Str_OnMailDeleteRes, m_reading([this](bool isDeleted) {
        if (!isDeleted)
            return;
        TellKey("Mail_Delete_Suc", Tell::Box);
        GoBack();
    }));
}

void UI_MailInfoView::GoBack()
{
    Hide();
    callBack();
}

// ---- The list

void UI_Society_Mail::Show(Lifetime& visit)
{
    // Show runs on every visit, but the rows are made and the scroll handler is added only on the
    // first. A second Add would make one stop of the list load several portions.
    if (!m_newMailList.IsMade()) {
        m_newMailList.Make(*m_MailGrid, *m_mailPattern);
        m_MailGrid->GetAbove<UIScrollView>()->m_onStoppedMoving.Add({this, &UI_Society_Mail::ShowMoreAtTheEnd});
    }
    m_shownMails = kMailsAtOnce;
    m_BtnGetAll->OnClick({this, &UI_Society_Mail::OnClickGetAll});
    m_CheckAll->m_onChange.Set({this, &UI_Society_Mail::OnCheckAll});
    m_BtnDel->OnClick([] {
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("Mail_Delete_ReadedNoGoodsMail"), [] { ClientMail::Singleton().SendMsgMailDeleteAll(); });
    });
    Messenger::AddListener(ClientMail::Str_OnMailOpenRes, {visit, this, &UI_Society_Mail::RefreshMailList});
    Messenger::AddListener(ClientMail::Str_OnMailSynced, {visit, this, &UI_Society_Mail::RefreshMailList});
    Messenger::AddListener(ClientMail::Str_OnMailReceiveNew, {visit, this, &UI_Society_Mail::RefreshMailList});
    Messenger::AddListener(ClientMail::Str_OnMailGetAllRes, {visit, this, &UI_Society_Mail::OnMailGetAllRes});
    // The deleted mails may have been ticked or unfolded, so both the ticks and the open mail are
    // reset. A refused request leaves them alone.
    Messenger::AddListener(ClientMail::Str_OnMailDeleteRes, visit([this](bool isDeleted) {
        if (!isDeleted)
            return;
        TellKey("Mail_Delete_Suc", Tell::Box);
        ClearTicks();
        UnfoldMail(0);
    }));
    // ClientMail answers this by clearing IsGetNewMail.
    Messenger::Broadcast(ClientMail::Str_OnMailClicked);
    ClearTicks();
    UnfoldMail(0);
    m_MailGrid->GetAbove<UIScrollView>()->ResetPosition();
}

// The order matters. RefreshMailList needs the new m_MailID to find the row and reads the height
// of the detail view, so both are set before it. The gap changes the size of the list, so its
// bounds are renewed before it is pulled back within them and scrolled to the opened mail.
void UI_Society_Mail::UnfoldMail(i64 mailID)
{
    m_MailID = mailID;
    m_DetailView->ShowUI(mailID);
    RefreshMailList();
    UIScrollView& list = *m_MailGrid->GetAbove<UIScrollView>();
    list.InvalidateBounds();
    list.RestrictWithinBounds(false);
    if (m_DetailView->Object().ActiveSelf())
        ScrollToLowerEnd(list, m_DetailView->Object().Need<UIWidget>());
}

bool UI_Society_Mail::IsSelected(i64 mailID) const { return m_DicChecked.contains(mailID); }

void UI_Society_Mail::SetCellCheckBox(i64 mailID, bool isSelected)
{
    // An id without a mail cannot be ticked; asking for it removes any old tick.
    if (isSelected && ClientMail::Singleton().GetMail(mailID))
        m_DicChecked.insert(mailID);
    else
        m_DicChecked.erase(mailID);
    RefreshMailList();
}

void UI_Society_Mail::OnCheckAll()
{
    m_DicChecked.clear();
    // This ticks mails beyond the shown rows too: with 120 mails and 50 rows, 120 ids are stored.
    if (m_CheckAll->Value())
        for (const Shared<ClientMailData>& mail : ClientMail::Singleton().ListMailData())
            m_DicChecked.insert(mail->MailID());
    RefreshMailList();
}

void UI_Society_Mail::ClearTicks()
{
    m_DicChecked.clear();
    m_CheckAll->Set(false, false);
}

void UI_Society_Mail::ShowMoreAtTheEnd()
{
    constexpr float kNearTheEnd = 0.95f;
    // Nothing happens while rows remain below or once each mail has a row. With 120 mails the
    // limit grows from 50 to 100 and then to 150, and RefreshMailList caps the rows at 120.
    if (m_shownMails >= ClientMail::Singleton().ListMailData().size() ||
        m_MailGrid->GetAbove<UIScrollView>()->Position().y < kNearTheEnd)
        return;
    m_shownMails += kMailsAtOnce;
    RefreshMailList();
}

void UI_Society_Mail::RefreshMailList()
{
    const std::vector<Shared<ClientMailData>> mails = ClientMail::Singleton().ListMailData();
    m_NomailTip->SetActive(mails.empty());
    m_BtnDel->Object().SetActive(!mails.empty());
    m_BtnGetAll->Object().SetActive(!mails.empty());
    m_CheckAll->Object().SetActive(!mails.empty());
    m_newMailList.Show(std::min(mails.size(), m_shownMails), [&](UI_Cell_Mail& cell, int i) {
        const i64 id = mails[i]->MailID();
        cell.Show(*mails[i]);
        // The handlers keep the id and not the index, since a new mail shifts the rows.
        cell.UpdateSelected(
            id == m_MailID, IsSelected(id), m_life([this, id](UIToggle* box) { SetCellCheckBox(id, box->Value()); }));
        // A click on the unfolded mail passes 0 and so folds it.
        UIEventListener::Get(cell.Object()).m_onClick.Set(m_life([this, id] { UnfoldMail(id == m_MailID ? 0 : id); }));
    });

    SceneObject& detail = m_DetailView->Object();
    const float gap = detail.Need<UIWidget>().m_height;
    bool isBelowTheGap = false;
    // A second pass opens the gap once the rows are in place, and it relies on Show having put
    // them back, or the shifts would add up. With the third of five rows open and a height of 300,
    // the last two move down by 300. The open row stays, as the flag is set only after its own
    // test.
    m_newMailList.Each([&](UI_Cell_Mail& cell, int i) {
        SceneObject& envelope = cell.Object();
        if (isBelowTheGap)
            envelope.SetLocalPosition(envelope.LocalPosition() - Vec3(0, gap, 0));
        if (mails[i]->MailID() == m_MailID) {
            isBelowTheGap = true;
            // The detail view goes half its height below the envelope's lower edge: with an edge
            // at -40 and a height of 300 it lands at -190.
            detail.SetPosition(envelope.ToWorld({0, envelope.Need<UIWidget>().LocalMin().y - gap / 2, 0}));
        }
    });
}

void UI_Society_Mail::OnClickGetAll()
{
    const bool hasAny = std::ranges::any_of(
        ClientMail::Singleton().ListMailData(), [](const Shared<ClientMailData>& mail) { return mail->HasItemToTake(); });
    if (!Refused({{!hasAny, "Mail_HasNotItem", Tell::Box}}))
        ClientMail::Singleton().SendMsgMailGetAll();
}

void UI_Society_Mail::OnMailGetAllRes(const std::vector<i64>& ids)
{
    std::vector<RewardItemElem> rewards;
    // ClientMail has marked these mails already, but they still list their items, so the rewards
    // can be gathered here into one window.
    for (const i64 id : ids)
        if (const Shared<ClientMailData> mail = ClientMail::Singleton().GetMail(id))
            rewards.insert(rewards.end(), mail->ListItems().begin(), mail->ListItems().end());
    // No ids means that there was nothing to take. Ids without any items still count as a success
    // and are told in a box.
    TellKey(ids.empty() ? "Mail_HasNotItem" : "Mail_GetItemSuc",
        rewards.empty() ? Tell::Box : Tell::Tip); // A box would hide the rewards.
    if (!rewards.empty())
        UI_ItemRewardWnd::Create(std::move(rewards));
    ClearTicks();
    RefreshMailList();
}

} // namespace Modules::UI
