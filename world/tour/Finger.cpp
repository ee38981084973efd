/*
 * Drives the client as a player's finger, keyboard and eyes would, in frames of a fixed length.
 * Waiting advances the game through Frames, which lets background work finish before and after
 * each step, so that the speed of threads matters little. A touch on an object first passes
 * through Await, which holds until the object is in reach and at rest; Stroke then plays it and
 * gives the game time to answer. LaunchClient has to come first, and LogIn before any step in the
 * city.
 */
#include "world/tour/Finger.h"

#include <ctime>
#include <thread>

#include "client/app/Launch.h"
#include "client/app/login/ClientLogin.h"
#include "client/app/login/LoginAttempt.h"
#include "client/config/app/StartupTables.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/BackgroundWork.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SteppedTime.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIKeyTouch.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UITouch.h"
#include "engine/window/Application.h"
#include "world/tour/harness/Reach.h"
#include "world/tour/harness/Words.h"

namespace World {

namespace {

/// Of waiting for threads. They take five seconds, and longer on a busy machine, where the threads are slower too.
constexpr int kMostTurns = 50'000;
constexpr double kSecondsForUnknownWords = 5;
constexpr int kFramesAtRest = 3; // A window that is still unfolding would slip away under the finger.

double s_secondsOfWaiting = 0;

// Counts the processor time of this thread alone. The sleeps in AwaitThreads hardly add to it, so
// the sum shows what the polling costs and not how long it lasted.
double ThreadSeconds()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// Rounds up, but forgives the error of the division: 15.0000001 gives 15 frames and 15.2 gives 16.
// Zero seconds give no frame.
int FramesOf(double seconds) { return static_cast<int>(std::ceil(seconds / Finger::kFrameSeconds - 1e-6)); }

// Each name in the path may lie at any depth below the one before it. For "a/b", an "a" without a
// "b" below it does not end the search; the walk goes on to the next "a".
SceneObject* SeekBelow(const SceneObject& parent, std::string_view path)
{
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    const auto follow = [&](const SceneObject& object) {
        return slash == path.npos ? const_cast<SceneObject*>(&object) : SeekBelow(object, path.substr(slash + 1));
    };
    // "#2" is the second active direct child. Inactive children are not counted, and "#0" or a
    // number that cannot be parsed finds nothing, because the countdown never meets zero.
    if (first.starts_with('#')) {
        int left = ParseOrZero<int>(first.substr(1));
        for (int i = 0; i < parent.ChildCount(); ++i)
            if (parent.ChildAt(i).IsActive() && --left == 0)
                return follow(parent.ChildAt(i));
        return nullptr;
    }
    SceneObject* found = nullptr;
    parent.Walk(Inactive::Skip, [&](const SceneObject& object) {
        if (!found && &object != &parent && object.Name() == first)
            found = follow(object);
        return !found;
    });
    return found;
}

// With a screen 1280 pixels high and an active height of 640, one unit is 2 pixels.
float PixelsPerUnit() { return Screen::Size().y / UIRoot::Current()->ActiveHeight(); }

std::string WhyUnreachable(const SceneObject* object)
{
    if (!object || !object->IsActive())
        return "it is not shown";
    // Await asks for the reason after its time has run out. If the object can be reached even so,
    // it was rest that it lacked.
    if (IsInReach(*object))
        return "it keeps moving";
    const SceneObject* hit = UITouches::Raycast(Finger::PlaceOf(*object));
    if (!hit)
        return "nothing takes a touch there";
    std::string path = hit->Name();
    while ((hit = hit->Parent()))
        path = hit->Name() + "/" + path;
    return "the touch would go to " + path;
}

} // namespace

void Finger::AwaitThreads(const std::function<bool()>& areDone)
{
    if (areDone())
        return;
    const double begin = ThreadSeconds();
    // Running out of turns raises no error: the caller goes on while the work may still be
    // pending.
    for (int turn = 0; turn < kMostTurns && !areDone(); ++turn)
        std::this_thread::sleep_for(std::chrono::microseconds(50));
    s_secondsOfWaiting += ThreadSeconds() - begin;
}

double Finger::SecondsOfWaiting() { return s_secondsOfWaiting; }

void Finger::Frames(int count)
{
    const auto isIdle = [] { return !BackgroundWork::IsPending(); };
    while (count-- > 0) {
        // Work that the caller has started since the last frame ends here, before the step that
        // may use its result.
        AwaitThreads(isIdle);
        NoteWindows();
        BeforeFrame();
        Single<Loop>().Step(kFrameSeconds);
        AwaitThreads(isIdle); // The caller may change the world next, which web requests read on a thread of their own.
        if (m_afterFrame)
            m_afterFrame();
    }
}

/// The second frame brings the reply to a request that has just been sent.
void Finger::AwaitAnswer() { Frames(2 + FramesOf(m_patience)); }

void Finger::Wait(double seconds) { Frames(FramesOf(seconds)); }

void Finger::Until(const std::string& what, const std::function<bool()>& holds, double seconds)
{
    // The condition is tested before the first frame, so one that already holds costs no time.
    // With a limit of 3 frames it is tested four times, the last time after the third frame.
    for (int frame = 0; !holds(); ++frame) {
        if (frame >= FramesOf(seconds))
            throw std::runtime_error("waited in vain for " + what);
        // When m_whileWaiting returns true, it takes the place of the frame. The turn still
        // counts, so the wait stays bounded.
        if (!m_whileWaiting || !m_whileWaiting())
            Frames(1);
    }
}

void Finger::Read(const std::string& text)
{
    if (Words::AreTranslated() && Words::For(text).size() == 1) { // Nobody knows how this game says it, so it may be there.
        // Ends as soon as the text shows up, and without an error if it never does.
        for (double left = kSecondsForUnknownWords; left > 0 && !Reads(text); left -= kFrameSeconds)
            Frames(1);
        return;
    }
    Until("the text '" + text + "'", [&] { return Reads(text); });
}

void Finger::ReadKey(const std::string& key)
{
    // The key is looked up again on each turn, as its table may arrive during the wait. Has comes
    // first, so Get is not asked for a missing key.
    Until("the text of '" + key + "'", [&] { return Localization::Has(key) && Reads(StripMarkup(Localization::Get(key))); });
}

void Finger::UntilGone(const std::string& path)
{
    Until("'" + path + "' to go", [&] { return !Sees(path); });
}

SceneObject* Finger::Seek(const std::string& path)
{
    const UIRoot* root = UIRoot::Current();
    return root ? SeekBelow(root->Object(), path) : nullptr;
}

bool Finger::Sees(const std::string& path) { return Seek(path) != nullptr; }

bool Finger::Reaches(const std::string& path)
{
    const SceneObject* found = Seek(path);
    return found && IsInReach(*found);
}

// A part of a label is enough here, in any of the known wordings, whereas TouchText wants the
// whole label.
bool Finger::Reads(const std::string& text)
{
    const std::vector<std::string> words = Words::For(text);
    for (const UILabel* label : Single<Scene>().FindComponents<UILabel>())
        if (label->IsVisible())
            if (const std::string shown = StripMarkup(label->Text());
                std::ranges::any_of(words, [&](const std::string& word) { return shown.find(word) != std::string::npos; }))
                return true;
    return false;
}

// An empty result can mean that the object is missing or that it shows no text.
std::string Finger::TextOf(const std::string& path)
{
    std::string text;
    if (const SceneObject* found = Seek(path))
        for (const UILabel* label : found->AllBelow<UILabel>())
            if (label->IsVisible())
                text += (text.empty() ? "" : " ") + StripMarkup(label->Text());
    return text;
}

Vec2 Finger::PlaceOf(const SceneObject& object) { return PlaceOnScreen(object); }

SceneObject& Finger::Await(const std::string& what, const std::function<const SceneObject*()>& seek)
{
    Vec2 last(-1);
    int resting = 0;
    const auto isAtRest = [&] {
        const SceneObject* object = seek();
        const Vec2 place = object && IsInReach(*object) ? PlaceOf(*object) : Vec2(-1);
        // Shifts of less than one unit count as rest. An object first in reach at (300, 200) is
        // compared with (-1, -1) and stays at 0; three more checks at the same place bring it to
        // 3. Losing reach starts the count again.
        resting = place.x >= 0 && glm::distance(place, last) < PixelsPerUnit() ? resting + 1 : 0;
        last = place;
        return resting >= kFramesAtRest;
    };
    try {
        Until("'" + what + "'", isAtRest);
    } catch (const std::runtime_error& error) {
        throw std::runtime_error(Format("{0}: {1}", error.what(), WhyUnreachable(seek())));
    }
    // No frame has passed since the last check, so this finds the same object.
    return const_cast<SceneObject&>(*seek());
}

SceneObject& Finger::Find(const std::string& path)
{
    return Await(path, [&] { return Seek(path); });
}

void Finger::Press(const Vec2& place, int finger) { UITouches::Press(finger, place); }
void Finger::Move(const Vec2& place, int finger) { UITouches::Move(finger, place); }
void Finger::Release(const Vec2& place, int finger) { UITouches::Release(finger, place); }

void Finger::Stroke(const Vec2& from, const Vec2& to, double seconds)
{
    Press(from);
    Frames(1);
    // With 4 frames the finger goes to 1/4, 1/2, 3/4 and the end of the way. With none, the loop
    // is skipped, which also avoids a division by zero, and the stroke is a tap of one frame.
    for (int frame = 1, frames = FramesOf(seconds); frame <= frames; ++frame) {
        // A finger that stays in place sends no moves.
        if (from != to)
            Move(glm::mix(from, to, static_cast<float>(frame) / static_cast<float>(frames)));
        Frames(1);
    }
    Release(to);
    AwaitAnswer();
}

void Finger::Touch(const std::string& path) { Hold(path, 0); }

void Finger::Touch(const SceneObject& object)
{
    // The reference is asked on each turn. Once it is empty, the wait runs out with "it is not
    // shown".
    const Ref<SceneObject> target(const_cast<SceneObject*>(&object));
    Touch(PlaceOf(Await(std::string(object.Name()), [&] { return target ? target.Get() : nullptr; })));
}

void Finger::TouchText(const std::string& text)
{
    const std::vector<std::string> words = Words::For(text);
    Touch(PlaceOf(Await(text, [&]() -> const SceneObject* {
        for (const UILabel* label : Single<Scene>().FindComponents<UILabel>())
            if (label->IsVisible() && std::ranges::find(words, StripMarkup(label->Text())) != words.end() &&
                IsInReach(label->Object()))
                return &label->Object();
        return nullptr;
    })));
}

void Finger::Touch(const Vec2& place) { Stroke(place, place, 0); }

void Finger::Hold(const std::string& path, double seconds)
{
    const Vec2 place = PlaceOf(Find(path));
    Stroke(place, place, seconds);
}

void Finger::Drag(const std::string& path, const Vec2& way, double seconds)
{
    const Vec2 place = PlaceOf(Find(path));
    Stroke(place, place + way * PixelsPerUnit(), seconds);
}

void Finger::DragTo(const std::string& path, const std::string& target, double seconds)
{
    const Vec2 place = PlaceOf(Find(path));
    // The target only has to be seen; unlike the start, it need not take a touch or be at rest.
    Until("'" + target + "'", [&] { return Sees(target); });
    Stroke(place, PlaceOf(*Seek(target)), seconds);
}

void Finger::Type(const std::string& path, const std::string& text)
{
    const Ref<UIInput> input(Find(path).GetBelow<UIInput>());
    Touch(path);
    // Checked after the touch, because it is the touch that should select the field.
    if (!input || !input->IsSelected())
        throw std::runtime_error("'" + path + "' takes no text");
    // The cursor goes to the end first, so that the Backspaces meet the whole old text.
    UIKeyboard::Press(UIKey::End);
    for (std::size_t i = input->Value().size(); i > 0; --i)
        UIKeyboard::Press(UIKey::Backspace);
    // Types only the last of the known wordings, while Reads accepts each of them.
    UIKeyboard::Type(Words::For(text).back());
    AwaitAnswer();
}

void Finger::Key(UIKey key)
{
    UIKeyboard::Press(key);
    AwaitAnswer();
}

void Finger::HoldKey(const std::string& key, double seconds)
{
    UIKeyTouch::Press(key);
    // The extra frame lets the game notice the key even when it is held for 0 seconds.
    Frames(1 + FramesOf(seconds));
    UIKeyTouch::Release(key);
    Frames(2);
}

void Finger::SavePicture(const std::string& file)
{
    // A client launched without a window has no renderer yet, so the first picture opens one at
    // the size of the screen.
    if (!Renderer::Current())
        Application::Open({.m_width = Screen::Width(), .m_height = Screen::Height(), .m_drawsFrames = false});
    const Bytes png = EncodePng(*Screen::Capture());
    Files::Write(file, {reinterpret_cast<const char*>(png.data()), png.size()});
}

// ---- The game

void Finger::LaunchClient(bool hasWindow, const Vec2& screen)
{
    const int width = static_cast<int>(screen.x), height = static_cast<int>(screen.y);
    // Time, sound and random numbers are set up before the launch, so that the client's first
    // frame already runs on them.
    SteppedTime::Begin();
    SoundDevice::FollowFrames(true);
    Random::Seed(kStartTime);
    Screen::SetSize(width, height);
    if (hasWindow)
        Application::Open({.m_width = width, .m_height = height, .m_drawsFrames = false});
    Quovella::LaunchWithoutWindow();
    // The guide would cover the screen of every new account. Whoever wants it switches it on again.
    Config_t_qv_game_config::Singleton().IsOpenNoviceGuide = false;
}

void Finger::LogIn(std::string_view account, const std::string& password)
{
    UntilShown(UIFlag::ui_login);
    const Own<LoginAttempt> attempt = New<LoginAttempt>(LoginAttempt::kOnce);
    // Set before Start, so that the link cannot come up unheard. The callback refers to the
    // account and the password of this call, which remain valid while the function waits for the
    // role.
    attempt->m_onLink.Set(attempt->GetLife()([&] { ClientLogin::Singleton().VoskLogin(account, password); }));
    attempt->Start();
    Until("the role", [] { return static_cast<bool>(ClientPlayer::Singleton().RoleInfo()); });
    ClientSetting::Singleton().SetOpenNewFlashStatus(false); // The player has read today's news.
    Until("the main city", IsInCity);
    AwaitAnswer();
}

bool Finger::IsInCity()
{
    const Ref<Quovella::Director_QVMainCity> city = Quovella::Director_QVMainCity::Current();
    // A loaded city is not enough: the loading screen or the wait mask may still lie over it.
    return city && city->IsLoaded() && !Sees(kLoadingScreen) && !Sees(kWaitMask);
}

void Finger::NoteWindows()
{
    using Modules::UI::UIManager;
    // A window opened directly does not count as reached while it exists or is being cached. Once
    // it is gone it is forgotten here, and a later opening by touch counts.
    std::erase_if(
        m_openedDirectly, [](UIFlag window) { return !UIManager::GetUIWnd(window) && !UIManager::IsUICaching(window); });
    for (const auto& [window, wnd] : UIManager::SingleUIMgr().AllUIWnd())
        if (wnd && wnd->Object().IsActive() && !m_openedDirectly.contains(window))
            m_reached.insert(window);
}

void Finger::Open(UIFlag window, Modules::UI::OpenOptions options)
{
    // Must come before the opening, because the frames run by UntilShown call NoteWindows, which
    // would otherwise note the window as reached.
    m_openedDirectly.insert(window);
    Modules::UI::UIManager::Open(window, std::move(options));
    UntilShown(window);
}

void Finger::UntilPreviews()
{
    // Gives windows that have just opened a frame to start on their avatars. Without any busy
    // holder the wait below ends at once.
    Frames(1);
    Until("the avatars in the windows",
        [] { return std::ranges::none_of(UIRoot::Current()->Object().AllBelow<PreviewHolder>(), &PreviewHolder::IsBusy); });
    AwaitAnswer();
}

void Finger::UntilShown(UIFlag window)
{
    using Modules::UI::UIManager;
    Until(Format("the window {0}", window), [&] {
        // The window is looked up on each turn, since it may not exist yet when the wait begins.
        Modules::UI::UIWndBase* wnd = UIManager::GetUIWnd(window);
        return wnd && UIManager::IsUIShowing(window) && wnd->ReadyShow();
    });
    // Leaves time for the replies to requests that the window sends as it opens.
    AwaitAnswer();
}

} // namespace World
