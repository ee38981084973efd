/*
 * Leads from the main page of the honour window to its inner panels and back. Every change of page
 * goes through Show, which keeps the visible node, the help topic and the heading in step with
 * m_panel. The handbook is the exception: it opens by its own call and leaves m_panel as it is.
 * The function switches decide whether the achievements open and which red dots are made.
 */
#include "client/progress/honours/UI_HonorWnd.h"

#include "client/progress/handbook/ClientHandbook.h"
#include "client/progress/handbook/UI_Illustration.h"
#include "client/progress/honours/ClientHonor.h"
#include "client/progress/honours/HonorPokedex.h"
#include "client/progress/honours/HonorTitles.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_HonorWnd, ui_honor)

namespace {

bool IsOpen(EFunctionSwitch function) { return FunctionSwitches::isSystemOpen(function); }

} // namespace

void UI_HonorWnd::InitWndOnAwake()
{
    OnClick(*closeBtn, {this, &UI_HonorWnd::OnClickClose});
    OnClick(*BtnHelp, m_life([this] { UIManager::Open(UIFlag::ui_help, {.data = m_curHelpType}); }));
    OnClick(*m_titleEntry, m_life([this] { Show(Panel::Titles); }));
    OnClick(*m_achievementEntry, {this, &UI_HonorWnd::OpenAchievements});
    OnClick(*m_pokedexEntry, [] { UI_Illustration::Create(); });
    OnClick(*m_suitEntry, m_life([this] { Show(Panel::Pokedex); }));
}

void UI_HonorWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The grey is only a sign. The entry still takes taps, and OpenAchievements then gives the
    // reason for the refusal.
    if (!IsOpen(EFunctionSwitch::EFunctionSwitch_Achievement))
        m_achievementEntry->Get<UIWidget>()->SetColor(Color(0.5f, 0.5f, 0.5f, 1));
    Show(Panel::Main);
}

void UI_HonorWnd::Show(Panel panel)
{
    m_panel = panel;
    // The main page and the suits share the general honour help.
    m_curHelpType = panel == Panel::Titles         ? HelpType::TitleNode
                    : panel == Panel::Achievements ? HelpType::Achievement
                                                   : HelpType::Honor;
    mainRunner->SetActive(panel == Panel::Main);
    achievementNode->Object().SetActive(panel == Panel::Achievements);
    titleCtrl->SetNodeState(panel == Panel::Titles);
    pokedexCtrl->Object().SetActive(panel == Panel::Pokedex);
    // The number of the panel is part of the text key, so a change in the order of Panel also
    // changes the headings.
    titleFlagLbl->SetKey(Format("HonorTitleFlag_{0}", static_cast<i32>(panel)));
}

void UI_HonorWnd::OnClickClose()
{
    // The button goes back one level at a time. With a group of suits open, the first tap returns
    // to the groups through GoBack, the second to the main page, and the third closes the window.
    if (m_panel == Panel::Main)
        Close();
    else if (m_panel != Panel::Pokedex || !pokedexCtrl->GoBack())
        Show(Panel::Main);
}

void UI_HonorWnd::OpenAchievements()
{
    if (Refused({{!IsOpen(EFunctionSwitch::EFunctionSwitch_Achievement), "All_SystemUnopened"}}))
        return;
    // The panel is shown first, and the window for newly completed achievements opens after it,
    // only if there are some. The list is moved into the window's data, as it is not needed here
    // again.
    Show(Panel::Achievements);
    if (ClientHonor::AchievementList completed = ClientHonor::Singleton().TakeUncelebrated(); !completed.empty())
        UIManager::Open(UIFlag::ui_achievement_achieve, {.data = std::move(completed)});
}

std::vector<ILittleRedPoint*> UI_HonorWnd::GetLittleRedPoint()
{
    std::vector<ILittleRedPoint*> dots;
    const auto add = [&](eFuncOpenKey key, SceneObject& entry, const LittleRedPoint::Condition& holds) {
        dots.push_back(
            LittleRedPoint::Create(key, *entry.Get<UIWidget>(), holds, LittleRedPointWidget::Location::RightTop, {-20, -20, 0}));
    };
    const ClientHonor& honours = ClientHonor::Singleton();
    // The switches are read once, when the dots are made, while the conditions are passed on as
    // callbacks.
    if (IsOpen(EFunctionSwitch::EFunctionSWitch_HandBook))
        add(eFuncOpenKey::Illustration, *m_pokedexEntry, [] { return ClientHandbook::Singleton().ShowHandBookRP(); });
    if (IsOpen(EFunctionSwitch::EFunctionSwitch_Achievement))
        add(eFuncOpenKey::Honor, *m_achievementEntry, [&] { return honours.CanReceiveAchievementRewards(); });
    add(eFuncOpenKey::Honor, *m_suitEntry, [&] { return HonorPokedex::Singleton().CanReceivePakedexRewards(); });
    add(eFuncOpenKey::Honor, *m_titleEntry, [&] { return HonorTitles::Singleton().HadNewTitle(); });
    return dots;
}

} // namespace Modules::UI
