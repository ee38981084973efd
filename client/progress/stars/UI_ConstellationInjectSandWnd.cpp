#include "client/progress/stars/UI_ConstellationInjectSandWnd.h"

#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/bag/ClientItem.h"
#include "client/items/goods/UI_ItemRewardWnd.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/protocol/progress/StarSignMessages.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/scene/Clock.h"

namespace Modules::UI {

WINDOW(UI_ConstellationInjectSandWnd, ui_constellation_inject_sand, ui_constellation)

namespace {

constexpr float kFirstGrain = 0.8f, kFastestGrain = 0.02f; // Seconds until a held button pours the next grain.

} // namespace

void UI_ConstellationInjectSandWnd::InitWndOnAwake()
{
    OnClick(*m_btnClose, {m_animWindow.Get(), &BackAndForthWindow::Hide});
    m_animWindow->SetOnHide({this, &UI_ConstellationInjectSandWnd::Close});
    UIEventListener::Get(m_btnInject->Object()).m_onPress.Set({this, &UI_ConstellationInjectSandWnd::OnPressInject});
    m_btnInject->OnClick({this, &UI_ConstellationInjectSandWnd::OnClickInject});
}

void UI_ConstellationInjectSandWnd::RegisterMessage()
{
    Messenger::AddListener(
        ClientStarSign::Str_OnInjectStarSandRes, {m_shown, this, &UI_ConstellationInjectSandWnd::OnInjectStarSandRes});
}

void UI_ConstellationInjectSandWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const Content* content = wndData.Get<Content>())
        m_content = *content;
    m_StarData = ClientStarSign::Singleton().GetStarData(m_content.StarID);
    if (!m_StarData)
        return Close();
    m_blurredScreen->SetTexture(UI_VagueBackgroundWnd::GetVagueScreenShot());
    m_labelStarName->SetText(m_StarData->Config().f_StarName());
    m_rewards->ShowBySex(m_StarData->Config().f_LightRewardM, m_StarData->Config().f_LightRewardF);
    m_btnInject->SetOn(m_content.CanClick);
    m_InjectStarCount = 0;
    RefreshLabel();
}

void UI_ConstellationInjectSandWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_rewardShown.End();
    m_sending.reset();
    m_beginInject = false;
    m_StarData = nullptr;
    m_blurredScreen->SetTexture(nullptr);
}

void UI_ConstellationInjectSandWnd::ResetUIData() { m_sending.reset(); }

void UI_ConstellationInjectSandWnd::RefreshLabel()
{
    m_GoldStarSandCount = ClientItem::Singleton().GetItemNum(eConsumeItemType::GoldStar);
    const u32 amount = m_InjectStarCount + m_StarData->CurrentCount(), needed = m_StarData->Config().f_StarSandNum;
    m_labelStock->SetText(ToText(m_GoldStarSandCount - std::min(m_GoldStarSandCount, m_InjectStarCount)));
    m_labelAmount->SetText(Format(amount < needed ? "[0000CD]{0}[-][ff4040]/{1}[-]" : "[ff4040]{0}/{1}", amount, needed));
    m_starFill->SetFillAmount(needed == 0 ? 1 : static_cast<float>(amount) / static_cast<float>(needed));
}

bool UI_ConstellationInjectSandWnd::HasStarSand() const
{
    return !Refused({{m_GoldStarSandCount == 0, "EStarSignError_ResourceNotEnough"}});
}

void UI_ConstellationInjectSandWnd::InjectOneStar()
{
    const u32 next = m_InjectStarCount + 1;
    if (next > m_GoldStarSandCount || m_StarData->CurrentCount() + next > m_StarData->Config().f_StarSandNum)
        return;
    m_InjectStarCount = next;
    RefreshLabel();
}

// ---- Tapping and holding

void UI_ConstellationInjectSandWnd::OnPressInject(SceneObject* button, bool isDown)
{
    (void)button;
    if (!m_StarData || !m_btnInject->IsOn() || m_sending)
        return;
    m_beginInject = isDown;
    if (isDown) {
        m_InjectStarCount = 0;
        m_isOnClick = true;
        m_pressTime = 0;
        m_timeOfAdd = kFirstGrain;
    } else if (m_InjectStarCount != 0) {
        m_isOnClick = false;
        Send();
    }
}

void UI_ConstellationInjectSandWnd::Update()
{
    if (!m_beginInject || !m_StarData)
        return;
    m_pressTime += Clock::Delta();
    if (m_pressTime < m_timeOfAdd)
        return;
    m_timeOfAdd = std::max(m_timeOfAdd / 2, kFastestGrain);
    m_pressTime = 0;
    InjectOneStar();
}

/// A hold has sent its sand already when its click comes.
void UI_ConstellationInjectSandWnd::OnClickInject()
{
    if (!m_isOnClick || !m_StarData || m_sending || !HasStarSand())
        return;
    InjectOneStar();
    if (m_InjectStarCount != 0)
        Send();
}

void UI_ConstellationInjectSandWnd::Send()
{
    m_sending = Hold<WaitMask>(m_shown);
    ClientStarSign::Singleton().InjectStarSand(m_content.StarID, std::exchange(m_InjectStarCount, 0));
}

// ---- The answer

void UI_ConstellationInjectSandWnd::OnInjectStarSandRes(const GameMsg_S2C_StarSign_InjectSandRes& reply)
{
    m_sending.reset();
    m_InjectStarCount = 0;
    m_StarData = ClientStarSign::Singleton().GetStarData(m_content.StarID);
    if (!m_StarData)
        return Close();
    RefreshLabel();
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Box);
    if (!reply.m_record.bFinished || reply.m_record.nStarID != m_content.StarID)
        return;
    m_btnInject->SetOn(false);
    if (reply.m_listRewards.empty())
        return OnRewardSeen();
    Messenger::AddListener(
        MessengerEventDef::ItemRewardWndClose, {m_rewardShown, this, &UI_ConstellationInjectSandWnd::OnRewardSeen});
    UI_ItemRewardWnd::Create(reply.m_listRewards);
}

void UI_ConstellationInjectSandWnd::OnRewardSeen()
{
    m_rewardShown.End();
    Messenger::Broadcast(InjectStarSandFull, m_content.StarID);
    Close();
}

} // namespace Modules::UI
