/*
 * Joins the list of star signs, three tab pages and the boss around the current sign of
 * ClientStarSign. A tap on a sign goes to SelectStarSign, which holds a wait mask and sends the
 * change. The answer arrives in OnChangeCurrStarSignRes, which drops the mask and brings the
 * marks, the open page and the boss up to date. A star that was filled in the sand window comes
 * back through OnInjectStarSandFull, which may also open the next sign.
 */
#include "client/progress/stars/UI_ConstellationWnd.h"

#include "client/config/app/HelpTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/progress/stars/BossLook.h"
#include "client/progress/stars/BossWindows.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/progress/stars/UI_ConstellationInjectSandWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_ConstellationWnd, ui_constellation)

namespace {

using SubWindow = UI_ConstellationWnd::SubWindow;
// The position in this array is the page number used with m_pages.Add and Select, so both must
// keep the same order. The order of the enum differs and must not be used as an index.
constexpr SubWindow kTabs[] = {SubWindow::LightStar, SubWindow::StarPlate, SubWindow::ClothUpgrade}; // In the bar's order.

} // namespace

void UI_ConstellationWnd::InitWndOnAwake()
{
    OnClick(*m_BtnGoBack, {this, &UI_ConstellationWnd::OnClickClose});
    OnClick(*m_btnHelp, [] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::Constellation}); });
    OnClick(*m_btnBossInfo, [] { UI_ConstellationBossInfoWnd::Create(0); });
    m_starSigns.Make(*m_signGrid, *m_signPattern);
    m_pages.Bind(*m_Tags);
    // Copied into each page's callback, as this local is gone when they run. The gold star
    // currency is shown on page 0 and hidden on the other two.
    const auto onTab = [this](bool isChart) { m_currencies->ObjGoldStar()->SetActive(isChart); };
    m_pages.Add(0, m_life([this, onTab](Lifetime&) {
        onTab(true);
        m_lightStar->Reset();
    }));
    m_pages.Add(1, m_life([this, onTab](Lifetime&) {
        onTab(false);
        m_starPlate->Reset();
    }));
    m_pages.Add(2, m_life([this, onTab](Lifetime&) {
        onTab(false);
        m_clothUpgrade->Reset();
    }));
}

void UI_ConstellationWnd::RegisterMessage()
{
    Messenger::AddListener(
        ClientStarSign::Str_OnChangeCurrStarSignRes, {m_shown, this, &UI_ConstellationWnd::OnChangeCurrStarSignRes});
    Messenger::AddListener(
        UI_ConstellationInjectSandWnd::InjectStarSandFull, {m_shown, this, &UI_ConstellationWnd::OnInjectStarSandFull});
}

void UI_ConstellationWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    ShowSigns();
    // Missing data means LightStar, and a value that is not in kTabs, such as None, falls back to
    // page 0. StarPlate is found at position 1 and so selects page 1.
    const auto* const tab = std::ranges::find(kTabs, wndData.Number<SubWindow>().value_or(SubWindow::LightStar));
    m_pages.Select(tab == std::end(kTabs) ? 0 : static_cast<int>(tab - kTabs));
    ShowBoss();
}

void UI_ConstellationWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_pages.LeavePage();
    // A change that is still waiting for its answer lets go of its mask here.
    m_switching.reset();
    m_character->Clear();
}

void UI_ConstellationWnd::OnClickClose()
{
    // Read before Close, while the window still knows where it was opened from.
    const UIFlag previous = PreUIID();
    Close();
    if (previous == UIFlag::ui_task)
        UIManager::Open(previous);
}

// ---- The signs

void UI_ConstellationWnd::ShowSigns()
{
    const std::vector<Shared<ClientStarSignData>>& signs = ClientStarSign::Singleton().ListAllSign();
    m_starSigns.Show(signs.size(), [&](UI_ConstellationStarSignWidget& button, int i) {
        button.Reset(*signs[i]);
        OnClick(button.Object(), m_life([this, i] { SelectStarSign(i); }));
    });
    MarkCurrentSign();
    // Scrolls so that the newest open signs are in view. With 4 of 6 signs open the position is (4
    // - 2) / (6 - 3), about 0.67; with all 6 open it would be 1.33 and is cut to 1. The test for
    // more than 3 signs also keeps the divisor above zero.
    const auto open = std::ranges::count_if(signs, [](const Shared<ClientStarSignData>& sign) { return sign->IsOpen; });
    if (open > 2 && signs.size() > 3) {
        m_signView->SetPosition({0, std::min(1.0f, static_cast<float>(open - 2) / static_cast<float>(signs.size() - 3))});
        m_signView->RestrictWithinBounds(true);
    }
}

void UI_ConstellationWnd::MarkCurrentSign()
{
    const ClientStarSign& signs = ClientStarSign::Singleton();
    m_starSigns.Each([&](UI_ConstellationStarSignWidget& button, int i) {
        button.SetSelectedState(i < std::ssize(signs.ListAllSign()) && signs.ListAllSign()[i]->ID() == signs.CurrStarSignID());
    });
}

void UI_ConstellationWnd::SelectStarSign(int index)
{
    ClientStarSign& signs = ClientStarSign::Singleton();
    // The index was captured when the cell was made, so it is checked against the list as it is
    // now.
    if (index >= std::ssize(signs.ListAllSign()))
        return;
    const Shared<ClientStarSignData> sign = signs.ListAllSign()[index];
    // An open sign is requested from the server unless it is current already. A closed one names
    // the sign before it, whose stars must be lit first; a closed sign with none before it points
    // to a fault in the table and is logged.
    if (sign->IsOpen) {
        if (sign->ID() == signs.CurrStarSignID())
            return;
        m_switching = Hold<WaitMask>(m_shown);
        signs.ChangeCurrStarSign(sign->ID());
    } else if (const Shared<ClientStarSignData> before = sign->PreSign()) {
        UIMessageMgr::ShowMessageTips(Format(Localization::Get("ENeedLightBeforeAllStars"), before->Config().f_StarSignName()));
    } else {
        Log::Error("front config is null, id:　{0}", sign->Config().f_FrontID);
    }
}

void UI_ConstellationWnd::OnChangeCurrStarSignRes(u32 code)
{
    // Comes before the check of the code, so that a refusal frees the screen too.
    m_switching.reset();
    if (code != 0)
        return TellCode(code, Tell::Box);
    MarkCurrentSign();
    // Selects the page that is already open once more, so that its callback resets it for the new
    // sign.
    m_pages.Select(m_pages.Selected().value_or(0));
    ShowBoss();
}

void UI_ConstellationWnd::OnInjectStarSandFull(u32 starID)
{
    m_lightStar->Reset(starID);
    const Shared<ClientStarData> star = ClientStarSign::Singleton().GetStarData(starID);
    const Shared<ClientStarSignData> sign = star ? star->SignData() : nullptr;
    // Unless this star completed its sign, redrawing the chart was enough.
    if (!sign || !sign->CheckFinished())
        return;
    ShowSigns();
    // The last sign has no successor, so nothing is announced for it.
    if (sign->PostSign())
        UI_ConstellationUnlockStarPlateWnd::Create();
}

// ---- The boss

void UI_ConstellationWnd::ShowBoss()
{
    const Shared<ClientStarSignData> sign = ClientStarSign::Singleton().CurrStarSign();
    const Row<Item_t_star_sign_boss> boss = sign ? sign->Boss() : nullptr;
    // Without a boss, the texts and the figure of the sign before stay in place.
    if (!boss)
        return;
    m_bossName->SetText(boss->f_BossName());
    m_bossCharacter->SetText(boss->f_Character());
    m_character->Show(LookOfBoss(*sign));
}

} // namespace Modules::UI
