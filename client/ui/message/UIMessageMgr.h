#pragma once
#include "client/protocol/items/Prices.h"
#include "client/ui/requests/Ask.h"
#include "engine/scene/SceneObject.h"

ENUM(MsgBoxType, int, OK, OKAndCancel, None, ScrollTip)

namespace Modules::UI {

/// Shows tips, message boxes, masks and the loading screen. Each call broadcasts one event to the message windows, so it does
/// nothing before they are loaded. Actions and the custom content are optional.
class UIMessageMgr {
public:
    static void ShowMessageTips(std::string_view content);
    static void ShowMessageTipsById(std::string_view id); // the text of a key
    static void HideMessageTips();
    // These two are for the tokens of Masks.h and for scripts. Features hold a token instead.
    static void ShowMsgWait(bool isShow);
    static void ShowMsgEmptyMask(bool isShow, Callback<> action = {});
    static void HideMsgWaitImmediate(); // whatever its count; masks raised before no longer matter
    static u32 MsgWaitRound(); // how often that happened
    static void ShowMessageBox(MsgBoxType type, std::string_view tip, std::string_view content, Callback<> ok = {},
        Callback<> cancel = {}, SceneObject* customContent = nullptr);
    static void ShowMessageBox(
        MsgBoxType type, std::string_view content, Callback<> ok, Callback<> cancel = {}, SceneObject* customContent = nullptr);
    static void ShowMessageBoxOnlyOK(std::string_view content, Callback<> ok = {}, SceneObject* customContent = nullptr);
    static void ShowMessageBoxOKCancel(
        std::string_view content, Callback<> ok = {}, Callback<> cancel = {}, SceneObject* customContent = nullptr);
    static void ShowScrollMessageBox(std::string_view tip, std::string_view content);
    static void HideMessageBoxImmediate();
    static void ShowSystemUnopenedMsgTip();
    static void ShowLoadingWnd(float rate, bool bAutoClose); // 0 to 100
    static void HideLoadingWnd();
};

} // namespace Modules::UI

struct CommonClass {
    static constexpr std::string_view YellowStarName_Big = "staryellow_b";
    static constexpr std::string_view BlueStarName_Big = "starblue_b";
    static std::string_view GetCurrencySpriteName(MallCurrencyType type);
};
