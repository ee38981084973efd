#pragma once
#include "client/assets/LoadState.h"
#include "client/core/Singleton.h"
#include "client/ui/windows/OpenOptions.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/assets/Assets.h"
#include "engine/base/Task.h"

namespace Modules::UI {

/// Opens, switches and closes windows by identifier. Windows are loaded when they are opened and destroyed when closed.
class UIManager : public Owner, public TextureFolders {
public:
    static UIManager& SingleUIMgr();

    /// Open(UIFlag::ui_mall, {.data = pack, .hides = UIFlag::ui_bag}): the window appears when it is loaded and ready. One that
    /// is shown already, or is loading, is not opened again.
    static void Open(UIFlag window, OpenOptions options = {});
    /// The same as a task, which ends when the window is shown or has failed.
    static Task<> OpenAsync(UIFlag window);
    static Task<> OpenAsync(UIFlag window, OpenOptions options);

    // The same for scripts, which know these names. Without a packageID the layout lies in the package of the window's own name.
    static void ShowUISync(UIFlag showID, std::any exData = {});
    static void ShowUISync(UIFlag showID, UIFlag preID, std::any exData, UIFlag hideID = UIFlag::none);
    static void ShowUISync(UIFlag showID, UIFlag preID, bool bReturn, std::any exData, UIFlag hideID = UIFlag::none);
    static void ShowUISync(
        UIFlag packageID, UIFlag showID, UIFlag preID, bool bReturn, std::any exData, UIFlag hideID = UIFlag::none);
    static void QVShowUI(UIFlag packageID, UIFlag showID, std::any exData, Callback<UIWndBase*> callback);
    static Task<> ShowUIAsync(UIFlag showID, std::any exData, UIFlag hideID = UIFlag::none);
    static Task<> ShowUIAsync(UIFlag packageID, UIFlag showID, UIFlag preID, bool bReturn, std::any exData, UIFlag hideID);

    // Closing
    static void HideUIWnd(UIFlag hideID);
    static void HideUIWnd(std::vector<UIFlag> arHideID);
    static void DestroyWnd(UIFlag uiID);
    static void GoToWorldWnd();
    static void CleanAllWnd();
    static void CleanLuaWnd();
    static void ResetDataByShowUI();

    // Queries
    static bool IsUICaching(UIFlag uiID);
    static bool IsUIShowing(UIFlag uiID);
    static std::vector<UIFlag> GetAllShowingUI();
    static UIWndBase* GetUIWnd(UIFlag uiID); // null when it is not there
    template <class T>
    static T* GetUIWnd(UIFlag uiID)
    {
        return dynamic_cast<T*>(GetUIWnd(uiID));
    }
    static int GetUIMaxDepth(const SceneObject& root);

    static void LoadMsgUI(); // those that are not there yet
    static LoadState MsgUIState();
    static void RegisterUI(UIWndBase& uiWnd);

    const std::vector<UIFlag>& CurShowUIIDs() const;
    const OrderedMap<UIFlag, Ref<UIWndBase>>& AllUIWnd() const;
    std::vector<UIFlag> DataCollectUIID() const; // the windows whose use scripts keep count of

    // The system message windows, once loaded.
    Ref<SceneObject> MsgWaitObj, MessageTipsObj, MessageBoxObj, LoadingObj, MarqueeObj, LittleTipObj, MessageBoxAcceptObj;
    Shared<const Template> PrefabBillboardRankPlatformTop;

private:
    class Caching;
    enum class Preparation { Done, Failed, Abandoned };
    /// What somebody asks of a window that is not there yet.
    struct Wish {
        UIWndData m_data;
        std::vector<UIFlag> m_hides;
        bool m_isAnswered = false;
    };

    Task<> ShowWndAsync(UIFlag packageID, UIFlag showID, UIFlag preID, bool bReturn, std::any exData, std::vector<UIFlag> hideId,
        Callback<UIWndBase*> callback);
    Wish AnswerAll(UIFlag id, const Wish& speaker);
    Task<Preparation> PrepareUIAsync(UIFlag packageID, UIFlag uiID);
    Task<> SwitchWndAsync(UIFlag targetID, UIFlag preID, bool bReturn, std::any exData, std::vector<UIFlag> hideId);
    void HideWndSync(std::vector<UIFlag> arHideID);
    void HideAllBut(UIFlag keptID);
    static void TellHidden(UIWndBase& wnd);
    void DestroyWndSync(UIFlag uiID);
    void RegisterWnd(UIWndBase& uiWnd);
    void LoadMsg();
    void LoadUIObj(std::string_view name, Callback<SceneObject*> onLoaded);

    OrderedMap<UIFlag, Ref<UIWndBase>> m_mapAllUIWnd;
    std::vector<std::shared_ptr<LoadBase>> m_assets;
    std::vector<UIFlag> m_CurCacheUIID;
    std::map<UIFlag, std::vector<std::weak_ptr<Wish>>> m_wishes; // A wish counts for as long as somebody waits.
    std::vector<UIFlag> m_CurShowUIID;
    u32 m_cleanings = 0; // how often all windows were cleaned away
    std::array<bool, 7> m_isMsgLoading{};
};

} // namespace Modules::UI
