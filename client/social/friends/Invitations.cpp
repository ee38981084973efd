#include "client/social/friends/Invitations.h"

#include "client/app/messages/UI_LoadingWnd.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/Occupied.h"
#include "client/dance/round/DanceModule.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/net/CClientCore.h"
#include "client/role/others/Friends.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/RoomTrace.h"
#include "client/settings/Setting.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/UI_MessageBoxWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/ClosingClicks.h"

namespace ClientData {

using Modules::UI::UI_MessageBoxWnd;
using Modules::UI::UIManager;

CLIENT_DATA(Invitations)

namespace {

constexpr double kSecondsOfSilence = 60; // After a refusal.
constexpr double kSecondsToLeave = 2; // Between two questions, and after a round.
constexpr double kSecondsToWait = 30;

constexpr UIFlag kWindows[] = {UIFlag::ui_response_invite, UIFlag::ui_marry_letter, UIFlag::ui_yacht_invitation,
    UIFlag::ui_friend_apply_box, UIFlag::ui_present_gift_done, UIFlag::ui_marry_create_tips, UIFlag::ui_become_lovers};

/// The message box has other questions too, above all whether the player wants to leave.
bool IsSomethingAsked() { return UI_MessageBoxWnd::IsShowing() || std::ranges::any_of(kWindows, &Invitations::IsOpen); }

/// Whether the player is neither at a wedding nor at work in a window that covers the scene, such as the mall or a lobby.
bool IsFreeToRead()
{
    return ClientRoom::Singleton().CurrRoomInfo().roomType != CreateRoomType::MarryRoom &&
           std::ranges::none_of(UIManager::GetAllShowingUI(), [](UIFlag id) {
               const auto* wnd = UIManager::GetUIWnd<Modules::UI::QVFullScreenWnd>(id);
               return wnd && wnd->IsHide3DScene();
           });
}

/// Whether the player stands in one room with whoever wants her in another.
bool IsWithHost(const Invitations::Question& question)
{
    using enum Invitations::Kind;
    const auto isHere = [](u32 role) { return ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(role) != nullptr; };
    return (question.m_kind == Room && std::ranges::any_of(question.m_askers, isHere)) ||
           (question.m_kind == WeddingCall && isHere(Relation::CoupleId()));
}

} // namespace

bool Invitations::CanBeInvited() { return !AppInterface::GetDanceModule().DanceLogic() && !NoviceGuide::IsRunning(); }

bool Invitations::IsWayFree() const
{
    return ClientPlayer::Singleton().RoleInfo() && !Modules::UI::UI_LoadingWnd::IsShowing() && !IsSomethingAsked() &&
           Clock::UnscaledTime() - m_lastTaken >= kSecondsToLeave;
}

bool Invitations::IsTurnedDown(const Askers& askers) const
{
    return std::ranges::any_of(askers,
        [this](u32 role) { return m_turnedDown.contains(role) && !Friends::IsFriend(role) && role != Relation::CoupleId(); });
}

bool Invitations::IsOver(const Waiting& question) const
{
    const Kind kind = question.m_kind;
    if (!question.m_show || HaveMet(question) ||
        (kind != Kind::WeddingLetter && std::ranges::any_of(question.m_askers, &Friends::IsInBlackList)))
        return true;
    return (kind <= Kind::Card && Clock::UnscaledTime() - question.m_since > kSecondsToWait) ||
           (kind <= Kind::Friendship && IsTurnedDown(question.m_askers));
}

/// Both may have invited each other, and one of them has come.
/* static */ bool Invitations::HaveMet(const Waiting& question) { return question.m_isFromAfar && IsWithHost(question); }

bool Invitations::MayShow(const Waiting& question) const
{
    if (Clock::UnscaledTime() < question.m_notBefore)
        return false;
    return question.m_kind != Kind::WeddingLetter || (IsFreeToRead() && !IsTurnedDown(question.m_askers));
}

/// Whoever goes to a wedding leaves her own room, so what has waited is dropped if nobody holds the wedding any more.
Task<> Invitations::LookForHosts(Question question)
{
    Askers hosts = question.m_askers;
    if (question.m_kind == Kind::WeddingCall)
        hosts.push_back(Relation::CoupleId());
    std::erase(hosts, 0u);
    bool isHeld = hosts.empty(); // A letter may name nobody.
    for (const u32 host : hosts)
        if (!isHeld)
            isHeld = co_await RoomTrace::IsIn(host, CreateRoomType::MarryRoom);
    const auto same = std::ranges::find_if(
        m_waiting, [&](const Waiting& one) { return one.m_kind == question.m_kind && one.m_askers == question.m_askers; });
    if (same == m_waiting.end())
        co_return;
    if (isHeld)
        same->m_since = Clock::UnscaledTime();
    else
        m_waiting.erase(same);
}

void Invitations::TurnDown(const Askers& askers)
{
    for (const u32 role : askers)
        if (role != 0) // A party may have one host only.
            m_turnedDown[role] = Clock::UnscaledTime();
}

void Invitations::TurnDownShown()
{
    if (m_shown)
        TurnDown(std::exchange(m_shown, {})->m_askers);
}

void Invitations::AcceptShown() { m_shown.reset(); }

void Invitations::Ask(Question question)
{
    const auto isOlder = [&](const Question& other) {
        const bool isKnown = question.m_kind != Kind::News || (question.m_what != 0 && question.m_what == other.m_what);
        return isKnown && other.m_kind == question.m_kind && other.m_askers == question.m_askers;
    };
    std::erase_if(m_waiting, isOlder);
    if (m_shown && isOlder(*m_shown) && m_shown->m_what == question.m_what)
        return;
    const bool isFromAfar = !IsWithHost(question);
    m_waiting.push_back({std::move(question), Clock::UnscaledTime(), isFromAfar});
    Update();
}

void Invitations::TellNews(const std::string& text, Callback<> onRead, Askers from)
{
    const Callback<> read = m_lasting([this, onRead] {
        m_shown.reset();
        onRead();
    });
    const auto show = [text, read] { Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(text, read); };
    Ask({Kind::News, std::move(from), m_lasting(show), 0, onRead ? std::string() : text});
}

/// Whoever ends the game during a song, or at its results, is told at the next login what came meanwhile.
void Invitations::KeepUnread()
{
    constexpr Setting<std::string> kUnread("{0}_{1}_UnreadNews", {}, SettingScope::Role);
    constexpr char kEnd = '\x1f'; // Each piece of news ends with it.
    if (!ClientPlayer::Singleton().RoleInfo())
        return;
    if (const u32 self = ClientPlayer::Singleton().RoleID(); std::exchange(m_reader, self) != self) {
        const std::string last = m_kept = kUnread.Get(); // Each piece that is told changes what is kept.
        for (const std::string_view words : Split(last, {&kEnd, 1}, Empty::Drop))
            TellNews(std::string(words));
    }
    std::string unread;
    const auto add = [&](const Question& question) {
        if (!question.m_words.empty())
            unread += question.m_words + kEnd;
    };
    if (m_shown)
        add(*m_shown);
    std::ranges::for_each(m_waiting, add);
    if (unread != m_kept)
        kUnread.Set(m_kept = unread);
}

void Invitations::Update()
{
    KeepUnread();
    const double now = Clock::UnscaledTime();
    if (Occupied::IsNow() || (m_shown && HaveMet(*m_shown)))
        MakeWay();
    if (IsSomethingAsked() || Occupied::IsNow())
        m_lastTaken = now;
    if (m_shown && !IsSomethingAsked())
        EndShown();
    std::erase_if(m_turnedDown, [&](const auto& refusal) { return now - refusal.second > kSecondsOfSilence; });
    std::erase_if(m_waiting, [this](const Waiting& one) { return IsOver(one); });
    if (!IsWayFree())
        return;
    const auto next = std::ranges::find_if(m_waiting, [this](const Waiting& one) { return MayShow(one); });
    if (next == m_waiting.end())
        return;
    const bool isWedding = next->m_kind == Kind::WeddingLetter || next->m_kind == Kind::WeddingCall;
    if (isWedding && now - next->m_since > kSecondsToLeave) {
        if (!m_looking.IsRunning())
            m_looking = m_lasting.Run(LookForHosts(*next));
        return;
    }
    m_shown = *next;
    m_waiting.erase(next);
    const Callback<> show = m_shown->m_show;
    show();
    m_box = UI_MessageBoxWnd::Number();
}

/// What is open already does not stay over whatever needs the player's whole attention.
void Invitations::MakeWay() const
{
    UIManager::HideUIWnd({std::begin(kWindows), std::end(kWindows)});
    if (m_shown && UI_MessageBoxWnd::Number() == m_box)
        Modules::UI::UIMessageMgr::HideMessageBoxImmediate();
}

/* static */ bool Invitations::IsOpen(UIFlag window)
{
    const Modules::UI::UIWndBase* wnd = UIManager::GetUIWnd(window);
    return UIManager::IsUICaching(window) || (UIManager::IsUIShowing(window) && !(wnd && IsOnItsWayOut(wnd->Object())));
}

/* static */ bool Invitations::IsInterrupted() { return Occupied::IsNow() || Modules::UI::UI_LoadingWnd::IsShowing(); }

/// What goes unanswered because the link is lost or it had to make way comes again.
void Invitations::EndShown()
{
    Waiting shown = *std::exchange(m_shown, {});
    shown.m_since = Clock::UnscaledTime();
    if (!AppInterface::ClientHandle().IsConnected() || (IsInterrupted() && shown.m_kind > Kind::Card))
        m_waiting.insert(m_waiting.begin(), shown);
}

void Invitations::ForgetRole()
{
    MakeWay(); // Nobody else reads what is open.
    m_looking.Stop();
    m_reader = 0;
    m_shown.reset();
    m_waiting.clear();
    m_turnedDown.clear();
}

} // namespace ClientData
