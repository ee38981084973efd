/*
 * Lets the player pour star sand into one star by tapping or holding a button. The batch button
 * reports the count, which ShowBatch turns into labels and a limit, and then calls Send with the
 * total. Send takes a wait mask and passes the request to ClientStarSign; the reply releases it,
 * fetches the star afresh and empties the batch. If the star is now lit, the rewards are shown,
 * and once they have been seen the window announces the full star and closes. m_StarData is null
 * whenever no star is on show, and the handlers test for it.
 */
#include "client/progress/stars/UI_ConstellationInjectSandWnd.h"

#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/protocol/progress/StarSignMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

namespace Modules::UI {

WINDOW(UI_ConstellationInjectSandWnd, ui_constellation_inject_sand, ui_constellation)

void UI_ConstellationInjectSandWnd::InitWndOnAwake()
{
    // The button only starts the hiding. The window itself closes when the animated window reports
    // that it is hidden.
    OnClick(*m_btnClose, {m_animWindow.Get(), &BackAndForthWindow::Hide});
    m_animWindow->SetOnHide({this, &UI_ConstellationInjectSandWnd::Close});
    // The three callbacks are the whole link to the batch: a piece is asked for, the new count is
    // shown, and the total is sent.
    m_batch.Bind(m_btnInject->Object(), BatchButton::Pace::Pouring);
    m_batch.m_onPiece.Set({this, &UI_ConstellationInjectSandWnd::InjectOneStar});
    m_batch.m_onCount.Set({this, &UI_ConstellationInjectSandWnd::ShowBatch});
    m_batch.m_onSend.Set({this, &UI_ConstellationInjectSandWnd::Send});
}

void UI_ConstellationInjectSandWnd::RegisterMessage()
{
    Messenger::AddListener(
        ClientStarSign::Str_OnInjectStarSandRes, {m_shown, this, &UI_ConstellationInjectSandWnd::OnInjectStarSandRes});
    Messenger::AddListener(MessengerEventDef::OnBagChanged, m_shown([this] {
        if (!m_sending) // Else the answer empties the batch, and then counts what is left.
            ShowBatch(m_InjectStarCount);
    }));
}

void UI_ConstellationInjectSandWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Without content the former one stays, so a window shown again without data returns to the
    // same star.
    if (const Content* content = wndData.Get<Content>())
        m_content = *content;
    m_StarData = ClientStarSign::Singleton().GetStarData(m_content.StarID);
    // An unknown star closes the window before anything below reads its row.
    if (!m_StarData)
        return Close();
    m_blurredScreen->SetTexture(UI_VagueBackgroundWnd::GetVagueScreenShot());
    m_labelStarName->SetText(m_StarData->Config().f_StarName());
    m_rewards->ShowBySex(m_StarData->Config().f_LightRewardM, m_StarData->Config().f_LightRewardF);
    // Whether the star takes sand was settled by the caller when the window was opened. ShowBatch
    // sets the limit but does not switch the button.
    m_btnInject->SetOn(m_content.CanClick);
    ShowBatch(0);
}

void UI_ConstellationInjectSandWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Releases the wait mask even if no answer has come. Clearing the star makes a late ShowBatch
    // or Send return early.
    m_sending.reset();
    m_StarData = nullptr;
    m_blurredScreen->SetTexture(nullptr);
}

void UI_ConstellationInjectSandWnd::ResetUIData()
{
    // Clears the way for the next Send. The star is looked up again because a sync from the server
    // makes new records, and the old pointer would keep the old count.
    m_sending.reset();
    m_StarData = ClientStarSign::Singleton().GetStarData(m_content.StarID);
    if (!m_StarData)
        return Close();
    ShowBatch(0);
}

// ---- Tapping and holding

void UI_ConstellationInjectSandWnd::InjectOneStar() { m_batch.AddPiece(); }

void UI_ConstellationInjectSandWnd::ShowBatch(u32 grains)
{
    m_InjectStarCount = grains;
    if (!m_StarData) // The window has been closed under the finger.
        return;
    const u32 owned = ClientItem::Singleton().GetItemNum(eConsumeItemType::GoldStar);
    const u32 filled = m_StarData->CurrentCount(), needed = m_StarData->Config().f_StarSandNum;
    // The limit is the smaller of the sand owned and the room left. With 30 owned and 80 of 100
    // filled it is 20. The inner min keeps the unsigned subtraction from wrapping: 120 of 100
    // leaves 0.
    m_batch.SetMost(std::min(owned, needed - std::min(needed, filled)));
    RefreshLabel();
}

void UI_ConstellationInjectSandWnd::RefreshLabel()
{
    const u32 owned = ClientItem::Singleton().GetItemNum(eConsumeItemType::GoldStar);
    // The amount shown includes the grains not yet sent. With 80 filled and a batch of 15 out of
    // 100, the label reads 95/100 and the fill is 0.95; the stock is lowered by the same 15. A
    // star that needs no sand is shown full instead of dividing by zero.
    const u32 needed = m_StarData->Config().f_StarSandNum, amount = m_StarData->CurrentCount() + m_InjectStarCount;
    m_labelStock->SetText(ToText(owned - std::min(owned, m_InjectStarCount)));
    m_labelAmount->SetText(Format(amount < needed ? "[0000CD]{0}[-][ff4040]/{1}[-]" : "[ff4040]{0}/{1}", amount, needed));
    m_starFill->SetFillAmount(needed == 0 ? 1 : static_cast<float>(amount) / static_cast<float>(needed));
}

void UI_ConstellationInjectSandWnd::Send(u32 grains)
{
    const bool hasSand = ClientItem::Singleton().GetItemNum(eConsumeItemType::GoldStar) != 0;
    // The order matters. A closed window or a pending request ends this without a refusal. Missing
    // sand is tested before an empty batch, because without sand the limit is 0 and the player
    // would otherwise get no message.
    if (!m_StarData || m_sending || Refused({{!hasSand, "EStarSignError_ResourceNotEnough"}}) || grains == 0)
        return;
    // Taken before the request goes out. It also blocks a second Send until ResetUIData or
    // OnHideWnd lets it go.
    m_sending = Hold<WaitMask>(m_shown);
    ClientStarSign::Singleton().InjectStarSand(m_content.StarID, grains);
}

// ---- The answer

void UI_ConstellationInjectSandWnd::OnInjectStarSandRes(const GameMsg_S2C_StarSign_InjectSandRes& reply)
{
    // Done first and for every result code, so that a refused request also frees the button and
    // empties the batch. It may close the window, hence the test after it.
    ResetUIData();
    if (!m_StarData)
        return;
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Box);
    // A star that is only partly filled stays open for more sand, and so does one that the reply
    // does not concern.
    if (!reply.m_record.bFinished || reply.m_record.nStarID != m_content.StarID)
        return;
    // Switched off before the rewards appear, since a lit star takes no more sand.
    m_btnInject->SetOn(false);
    UI_ItemRewardWnd::Create(reply.m_listRewards, {m_shown, this, &UI_ConstellationInjectSandWnd::OnRewardSeen});
}

void UI_ConstellationInjectSandWnd::OnRewardSeen()
{
    // The listeners are told before the window closes. The ID comes from m_content, which
    // OnHideWnd does not clear.
    Messenger::Broadcast(InjectStarSandFull, m_content.StarID);
    Close();
}

} // namespace Modules::UI
