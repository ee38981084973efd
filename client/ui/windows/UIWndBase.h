#pragma once
#include "client/core/Core.h"
#include "client/core/UIFlag.h"
#include "client/core/events/Messenger.h"
#include "engine/scene/SceneObject.h"

#include <any>

/// WINDOW(UI_BagWnd, ui_bag), in the window's .cpp file and namespace, gives the class its identifier.
/// WINDOW(UI_MallWnd, ui_mall, ui_bag) says as well that its layout lies in the package (the folder) ui_bag; otherwise it lies in
/// the package of the window's own name.
/// The symbol that it defines makes the build fail when a second class claims the same identifier.
#define WINDOW(Class, Id, ...)                                                                                                   \
    COMPONENT_KIND(Class, WINDOW_FLAG(Id))                                                                                       \
    __VA_OPT__(static constinit const Modules::UI::LayoutPackage kLayoutPackageOf##Class                                         \
               __attribute__((section("layout_packages"), used)) = {WINDOW_FLAG(Id), WINDOW_FLAG(__VA_ARGS__)};)                 \
    extern "C" const char kOnlyOneWindowMayClaim_##Id = 0;

/// An identifier of the list or a declared one.
#define WINDOW_FLAG(Id)                                                                                                          \
    [] {                                                                                                                         \
        using enum UIFlag;                                                                                                       \
        return Id;                                                                                                               \
    }()

namespace Modules::UI {

/// Where a window's layout lies when that is not the package of its own name.
struct LayoutPackage {
    UIFlag m_window, m_package;
};

/// What a window gets when it is shown.
class UIWndData {
public:
    UIWndData(UIFlag preID, bool bReturn, std::any exData);

    UIFlag PreUIID() const;
    bool IsReturn() const;
    const std::any& ExData() const;

    /// The caller's data as T; null when the caller sent something else.
    template <class T>
    const T* Get() const
    {
        return std::any_cast<T>(&m_ExData);
    }

    /// The same for a whole number or a value of an enumeration, which scripts send as a number of any width.
    template <class T>
    std::optional<T> Number() const
    {
        if (const T* exact = Get<T>())
            return *exact;
        const std::optional<i64> number = WholeNumber();
        if (!number || static_cast<i64>(static_cast<T>(*number)) != *number)
            return std::nullopt;
        return static_cast<T>(*number);
    }

private:
    std::optional<i64> WholeNumber() const;

    UIFlag m_PreUIID;
    bool m_bReturn;
    std::any m_ExData;
};

/// Base of every window. The manager loads it, hands it its data, shows it once it is ready, and destroys it when closed.
class UIWndBase : public Component {
public:
    UIFlag UIID();
    UIFlag PreUIID() const;

    /// A window that waits for data sets this to false in OnShowWnd, and to true when it has what it needs.
    bool ReadyShow() const;
    void SetReadyShow(bool ready);

    void Close();

    void Awake() override;
    void Start() override;
    bool Receive(std::string_view operation, std::string_view argument) override;

    virtual void OnShowWnd(const UIWndData& wndData);
    virtual void OnReadShow();
    /// Somebody has asked for the window while it is open, and brings data. Most windows stay as the player has left them. One
    /// that can show something else without closing does so here.
    virtual void OnAskedAgain(const UIWndData& wndData);
    virtual void OnHideWnd();
    virtual void InitWndOnAwake(); // bind clicks and handlers here
    virtual void InitWndOnStart();
    virtual void RegisterMessage(); // subscribe here, with {m_shown, this, &X::Operation}
    virtual void RemoveMessage(); // what hangs on m_shown needs nothing here
    virtual void SetActiveByRoot(bool state);
    virtual void ResetUIData(); // show the data anew: after a reconnect
    virtual void SetWndFlag() = 0;

protected:
    UIFlag m_UIID = UIFlag::none;
    UIFlag m_PreUIID = UIFlag::none;
    Lifetime m_shown; // ends whenever the window is hidden

private:
    friend class UIManager;

    bool m_bReadyShow = false;
    std::optional<UIWndData> m_shownWith;
    UIFlag m_package = UIFlag::none;
};

/// A window that comes up above all others.
class QVWnd : public UIWndBase {
public:
    virtual UIFlag GetUIFlag() const; // Returns the identifier that WINDOW gave the class.
    virtual bool IsNeedSortDepth() const; // false: keeps its template's depths
    virtual void SetIsShow(bool show);

    void OnShowWnd(const UIWndData& wndData) override;
    void SetWndFlag() override;

    static void FixDepth(SceneObject& root, UIFlag selfUIFlag);
    static int GetMaxDepthOfAllUI(UIFlag exceptUI, const Component* exceptLuaWnd);
    static void SetUIDepth(SceneObject& root, int depth);
    static int GetUIMaxDepth(const SceneObject& root);
    static void TryFixLuaWndDepth(Component* luaLoader);
};

class QVNormalWnd : public QVWnd {};

/// Hides the windows below it while it is shown.
class QVFullScreenWnd : public QVWnd {
public:
    virtual bool IsHide3DScene() const;
    virtual bool IsHideAllPreWnd() const;
    virtual void SetIsHideAllPreWnd(bool hide);

    void OnEnable() override { ShowScene(true); }
    void OnDisable() override { ShowScene(false); }
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

protected:
    /// What stands behind the window, or its camera, is drawn only with it.
    void SetScene(SceneObject* scene);

private:
    void ShowScene(bool isShown);
    void HideAllPreWnd();
    void Revert_HideAllPreWnd();

    bool m_isHideAllPreWnd = true;
    std::vector<Ref<UIWndBase>> m_hidedPreWnds;
    Ref<SceneObject> m_scene;
};

} // namespace Modules::UI
