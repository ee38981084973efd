#pragma once
#include <functional>
#include <set>
#include <string>

#include "client/core/Core.h"
#include "client/ui/windows/OpenOptions.h"

enum class UIFlag : int;

namespace engine {
class SceneObject;
enum class UIKey : u8;
} // namespace engine

namespace World {

/// Plays the client as a person would: it waits until something is in reach, then touches it. It throws when it cannot.
///
/// A path names an active object of the interface. In "ui_bag/m_btnClose" each name may lie at any depth below the one
/// before it, and "m_grid/#2" is the second active child. A window's root bears its identifier.
class Finger {
public:
    static constexpr double kFrameSeconds = 1.0 / 30;
    static constexpr i64 kStartTime = 1'798'264'800; // Saturday, 2026-12-26, 14:00 on the server's clock.
    static constexpr i32 kTimeZone = 8; // The server's, whatever the machine's.
    static constexpr Vec2 kScreen{1280, 720};
    static constexpr const char* kTip = "UI_MessageTips/m_Conent";
    static constexpr const char* kLoadingScreen = "UI_Loading/m_Root";
    static constexpr const char* kWaitMask = "UI_MsgWait/m_ObjRoot";

    virtual ~Finger() = default;

    // Time is the game's. The loads and web requests that are under way are awaited before each frame and after it.
    void Frames(int count);
    void Wait(double seconds);
    void AwaitAnswer(); // Until the world has answered what has just been sent, or has brought what it has just pushed.
    /// Runs frames until the condition holds. After so many seconds it throws an error that names what was awaited.
    void Until(const std::string& what, const std::function<bool()>& holds, double seconds = 60);
    void Read(const std::string& text); // Waits until some label shows the text.
    void ReadKey(const std::string& key); // The same for the text of a key, which must have one.
    void UntilGone(const std::string& path);

    static SceneObject* Seek(const std::string& path); // It returns null when no such object is active.
    static bool Sees(const std::string& path);
    static bool Reaches(const std::string& path); // Whether a touch would get to it.
    static bool Reads(const std::string& text); // Whether some visible label contains the text.
    static std::string TextOf(const std::string& path); // All visible labels at or below it, without markup.
    static Vec2 PlaceOf(const SceneObject& object); // Its middle, in pixels from the bottom left.

    SceneObject& Find(const std::string& path); // Waits until it is in reach and has stopped moving.
    void Touch(const std::string& path);
    void Touch(const SceneObject& object);
    void TouchText(const std::string& text); // Touches a label that shows exactly this text.
    void Touch(const Vec2& place); // Touches a place of the screen, in pixels from the bottom left, whatever lies there.
    void Hold(const std::string& path, double seconds);
    void Drag(const std::string& path, const Vec2& way, double seconds = 0.3); // In widget units; y points up.
    void DragTo(const std::string& path, const std::string& target, double seconds = 0.3);
    void Type(const std::string& path, const std::string& text); // Replaces the text of an input field.
    void Key(UIKey key); // A key for the input field, or Escape for the phone's back key.
    void HoldKey(const std::string& key, double seconds = 0); // A key that stands for a touch (UIKeyTouch), such as "Left".

    // These act at once on a place of the screen, for scenes and notes. The next frame delivers them.
    static void Press(const Vec2& place, int finger = 0);
    static void Move(const Vec2& place, int finger = 0);
    static void Release(const Vec2& place, int finger = 0);

    /// Starts the client on a screen of this size. From now on its clocks follow the finger's frames.
    static void LaunchClient(bool hasWindow, const Vec2& screen = kScreen);
    void LogIn(std::string_view account, const std::string& password); // It waits for the city.
    static bool IsInCity(); // Whether the main city has loaded, with no loading screen or wait mask up.
    /// Opens a window directly and waits until it is shown.
    void Open(UIFlag window, Modules::UI::OpenOptions options = {});
    void UntilShown(UIFlag window);
    /// Waits until the avatars in the shown windows stand in their clothes.
    void UntilPreviews();
    /// The windows that have been shown so far, apart from those that only Open has opened.
    const std::set<UIFlag>& ReachedWindows() const { return m_reached; }

    /// Draws the screen into a PNG file. Nothing is drawn at any other time.
    static void SavePicture(const std::string& file);

    /// The processor time that this thread has spent in waiting for others. No player's frame waits like that.
    static double SecondsOfWaiting();

    double m_patience = 0; // An answer may take so many seconds. Whoever has touched something waits for it.
    std::function<void()> m_afterFrame;
    std::function<bool()> m_whileWaiting; // It returns true when it has run frames itself.

protected:
    virtual void BeforeFrame() {}
    static void AwaitThreads(const std::function<bool()>& areDone); // Waits in real time, for a few seconds at most.

private:
    SceneObject& Await(const std::string& what, const std::function<const SceneObject*()>& seek);
    void Stroke(const Vec2& from, const Vec2& to, double seconds);
    void NoteWindows();

    std::set<UIFlag> m_reached;
    std::set<UIFlag> m_openedDirectly; // They leave this set when they are hidden.
};

} // namespace World
