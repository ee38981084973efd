/*
 * Draws the score of a running round as a bar whose scale is the score needed for S. OnShowWnd
 * fixes that scale and places the grade marks, and then each score message refills the bar.
 */
#include "client/dance/theatre/UI_StarlightTheatreDanceWnd.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/StarlightTheatreDance.h"

namespace Modules::UI {

WINDOW(UI_StarlightTheatreDanceWnd, ui_starlight_theatre_dance, ui_starlight_theatre)

void UI_StarlightTheatreDanceWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr float kPlaceOfS = 611;
    QVNormalWnd::OnShowWnd(wndData);
    const Content* content = wndData.Get<Content>();
    if (!content)
        return;
    const auto scoreOf = [content](eSettlementLevel level) {
        return Dance::StarlightTheatreDance::GetLevelScore(level, *content->ConfigMusic, *content->MusicData);
    };
    // ShareOfS divides by this, so it is kept at 1 or more. It has to be set before the marks are
    // placed.
    m_scoreOfS = std::max(scoreOf(eSettlementLevel::S), 1);
    m_nodeS->SetLocalPosition({kPlaceOfS, 0, 0});
    // A grade that needs 80% of the S score stands at 611 * 0.8 = 488.8.
    for (const auto& [node, level] : {std::pair(&*m_nodeA, eSettlementLevel::A), std::pair(&*m_nodeB, eSettlementLevel::B),
             std::pair(&*m_nodeC, eSettlementLevel::C)})
        node->SetLocalPosition({kPlaceOfS * std::clamp(ShareOfS(scoreOf(level)), 0.0f, 1.0f), 0, 0});
    OnScoreChange(0);
}

void UI_StarlightTheatreDanceWnd::RegisterMessage()
{
    Messenger::AddListener(
        MessengerEventDef::OnDanceScoreSyncToServer, {m_shown, this, &UI_StarlightTheatreDanceWnd::OnScoreChange});
}

float UI_StarlightTheatreDanceWnd::ShareOfS(i32 score) const
{
    return static_cast<float>(score) / static_cast<float>(m_scoreOfS);
}

void UI_StarlightTheatreDanceWnd::OnScoreChange(i32 score)
{
    constexpr float kFillAtS = 0.97f;
    m_root->SetActive(true);
    // The bar is 97% full at S, and the clamp holds it full from about 1.031 times that score.
    m_textureForeground->SetFillAmount(std::clamp(ShareOfS(score) * kFillAtS, 0.0f, 1.0f));
    m_labelScore->SetText(ToText(score));
}

} // namespace Modules::UI
