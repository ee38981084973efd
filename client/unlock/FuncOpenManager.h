#pragma once
#include "client/core/Singleton.h"
#include "client/unlock/BtnCacheInfo.h"

enum class QVFuncJumpType : int;

/// Knows which functions the player's level has opened, and locks the buttons of the others.
class FuncOpenManager : public CSingleton<FuncOpenManager>, public Owner {
public:
    static u32 GetOpenLevel(eFuncOpenKey key); // 0 for a function that the table lacks.
    static bool IsEnabled(eFuncOpenKey key); // Nothing is open without a role.
    /// Returns whether the table keeps the function shut for everybody, with a level that no player can reach.
    static bool IsComingSoon(eFuncOpenKey key);
    /// Returns the caption of a padlock: the key's text with the function's level, or "Coming soon".
    static std::string LockCaption(eFuncOpenKey key, std::string_view textKey);
    static void PopLockTips(eFuncOpenKey key);
    /// What each door of a function asks. Returns whether the function is closed, and tells the player so.
    static bool Refuses(eFuncOpenKey key);
    static eFuncOpenKey GetFunOpenKeyByHandleType(HandleType type);
    static eFuncOpenKey GetFunOpenKeyByMapType(i32 buildingType); // Takes a WorldMapView::BuildingType.
    static eFuncOpenKey GetFunOpenKeyByJump(QVFuncJumpType target);

    /// Locks the button until its function opens. Give the button its click handler first.
    void UIRegisterBtn(eFuncOpenKey key, SceneObject* btn, LockUIType uiType = LockUIType::None);
    /// Frees every button that is locked under the key.
    void UIUnRegisterBtn(eFuncOpenKey key, SceneObject* btn);
    /// Returns whether the function is open, and frees its buttons if so.
    bool CheckBtn(eFuncOpenKey key);

    void AddEventListen();
    void RemoveEventListen() { m_life.End(); }

private:
    void DealBtnCaches();
    void Free(const std::function<bool(eFuncOpenKey)>& isFreed);

    std::vector<BtnCacheInfo> m_locked;
};
