#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

ENUM(MsgBoxType, int, OK, OKAndCancel, None, ScrollTip)

ENUM(MallCurrencyType, int, Min, MallCurrencyType_Gem, MallCurrencyType_Pt, MallCurrencyType_Gold, MallCurrencyTYpe_Star, Max)

namespace Modules::UI {

/// Tips, message boxes, masks and the loading screen. Each call is one event that the message windows hear;
/// before they are loaded it does nothing. Actions and the custom content may be left out.
class UIMessageMgr {
public:
    static void ShowMessageTips(std::string_view content);
    static void ShowMessageTipsById(std::string_view id); // the text of a key
    static void HideMessageTips();
    static void ShowMsgWait(bool isShow); // counted: each true wants its false
    static void ShowMsgEmptyMask(bool isShow, Callback<> action = {});
    static void HideMsgWaitImmediate(); // whatever its count; masks raised before no longer matter
    static u32 MsgWaitRound(); // how often that happened
    static void ShowMessageBox(MsgBoxType type, std::string_view tip, std::string_view content, Callback<> ok = {},
                               Callback<> cancel = {}, SceneObject* customContent = nullptr);
    static void ShowMessageBox(MsgBoxType type, std::string_view content, Callback<> ok, Callback<> cancel = {},
                               SceneObject* customContent = nullptr);
    static void ShowMessageBoxOnlyOK(std::string_view content, Callback<> ok = {}, SceneObject* customContent = nullptr);
    static void ShowMessageBoxOKCancel(std::string_view content, Callback<> ok = {}, Callback<> cancel = {},
                                       SceneObject* customContent = nullptr);
    static void ShowScrollMessageBox(std::string_view tip, std::string_view content);
    static void HideMessageBoxImmediate();
    static void ShowSystemUnopenedMsgTip();
    static void ShowLoadingWnd(float rate, bool bAutoClose); // 0 to 100
    static void HideLoadingWnd();
};

/// Holds the wait mask up; lets it down once, however often it is told to.
class WaitMask final : public Endable {
public:
    WaitMask() { UIMessageMgr::ShowMsgWait(true); }
    ~WaitMask() override { End(); }
    WaitMask(const WaitMask&) = delete;
    void End() override
    {
        if (std::exchange(m_isUp, false) && m_round == UIMessageMgr::MsgWaitRound())
            UIMessageMgr::ShowMsgWait(false);
    }

private:
    const u32 m_round = UIMessageMgr::MsgWaitRound();
    bool m_isUp = true;
};

/// A reply's handler under the wait mask: client.SendMsg…(msg, Masked(this, &X::OnAnswer)). The mask comes down with
/// the reply, with the owner's end, or when a later request takes the reply's place.
template <class T, class U, class Msg>
Callback<const Msg&> Masked(T* owner, void (U::*operation)(const Msg&))
{
    const auto mask = std::make_shared<WaitMask>();
    owner->GetLife().AtEnd(std::weak_ptr<Endable>(mask));
    return {owner->GetLife(), [mask, answer = Callback<const Msg&>(owner, operation)](const Msg& msg) {
                mask->End();
                answer(msg);
            }};
}

} // namespace Modules::UI

struct CommonClass {
    static constexpr std::string_view YellowStarName_Big = "staryellow_b";
    static constexpr std::string_view BlueStarName_Big = "starblue_b";
    static std::string_view GetCurrencySpriteName(MallCurrencyType type);
};
