#include "client/social/friends/Invitations.h"

#include "client/social/friends/Friends.h"
#include "client/ui/message/UI_MessageBoxWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Clock.h"

namespace ClientData {

using Modules::UI::UIManager;

CLIENT_DATA(Invitations)

namespace {

constexpr double kSecondsOfSilence = 60; // After a refusal.
constexpr double kSecondsToLeave = 2; // Between two questions.
constexpr double kSecondsToWait = 30;

/// The message box has other questions too, above all whether the player wants to leave.
bool IsSomethingAsked()
{
    constexpr UIFlag kWindows[] = {
        UIFlag::ui_response_invite, UIFlag::ui_marry_letter, UIFlag::ui_yacht_invitation, UIFlag::ui_friend_apply_box};
    return Modules::UI::UI_MessageBoxWnd::IsShowing() || std::ranges::any_of(kWindows, [](UIFlag window) {
        return UIManager::IsUIShowing(window) || UIManager::IsUICaching(window);
    });
}

} // namespace

bool Invitations::Hears(const Askers& askers) const
{
    return std::ranges::none_of(askers, [this](u32 role) { return Friends::IsInBlackList(role) || m_turnedDown.contains(role); });
}

void Invitations::TurnDown(const Askers& askers)
{
    for (const u32 role : askers)
        if (role != 0) // A party may have one host only.
            m_turnedDown[role] = Clock::UnscaledTime();
}

void Invitations::TurnDownShown() { TurnDown(m_asking); }

void Invitations::Ask(Question question)
{
    if (!question.m_askers.empty() && question.m_askers == m_asking)
        return;
    std::erase_if(m_waiting, [&](const Waiting& other) { return other.m_askers == question.m_askers; });
    m_waiting.push_back({std::move(question), Clock::UnscaledTime()});
    Update();
}

void Invitations::Update()
{
    const double now = Clock::UnscaledTime();
    if (IsSomethingAsked())
        m_lastAsked = now;
    else
        m_asking.clear();
    std::erase_if(m_turnedDown, [&](const auto& refusal) { return now - refusal.second > kSecondsOfSilence; });
    std::erase_if(m_waiting, [&](const Waiting& one) {
        return !one.m_show || !Hears(one.m_askers) || (!one.m_mayShow && now - one.m_since > kSecondsToWait);
    });
    const auto next = std::ranges::find_if(m_waiting, [](const Waiting& one) { return !one.m_mayShow || one.m_mayShow(); });
    if (next == m_waiting.end() || now - m_lastAsked < kSecondsToLeave)
        return;
    const Waiting question = std::move(*next);
    m_waiting.erase(next);
    m_asking = question.m_askers;
    question.m_show();
}

void Invitations::ClearData() { m_waiting.clear(); }
void Invitations::ForgetRole() { m_turnedDown.clear(); }

} // namespace ClientData
