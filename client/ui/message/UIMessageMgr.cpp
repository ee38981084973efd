/*
 * Turns static calls into messenger broadcasts, so callers need no pointer to a window. The
 * shorter box calls all end in the ShowMessageBox with a title, which is the one place where a box
 * is counted in Tellings and broadcast. Tips are counted the same way, while masks and the loading
 * screen are not. Apart from the two counters nothing is kept here: what is on screen is known to
 * the windows alone.
 */
#include "client/ui/message/UIMessageMgr.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/Tellings.h"
#include "engine/base/Singleton.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

using namespace MessengerEventDef;

namespace {

struct WaitRounds {
    u32 m_count = 0;
};

} // namespace

/* static */ void UIMessageMgr::ShowMessageTips(std::string_view content)
{
    // Counted before the broadcast and whether or not a window is there to show it: the count says
    // that the player was addressed, not that something appeared.
    Tellings::Add();
    Messenger::Broadcast(ShowMsgTips, std::string(content));
}
/* static */ void UIMessageMgr::ShowMessageTipsById(std::string_view id)
{
    Tellings::Add();
    Messenger::Broadcast(ShowMsgTipsById, std::string(id));
}
/* static */ void UIMessageMgr::HideMessageTips() { Messenger::Broadcast(HideMsgTips); }
/* static */ void UIMessageMgr::ShowMsgWait(bool isShow) { Messenger::Broadcast(MessengerEventDef::ShowMsgWait, isShow); }
/* static */ void UIMessageMgr::ShowMsgEmptyMask(bool isShow, Callback<> action)
{
    Messenger::Broadcast(MessengerEventDef::ShowMsgEmptyMask, isShow, action);
}
/* static */ void UIMessageMgr::HideMsgWaitImmediate()
{
    // The round rises before the broadcast, so whatever runs in answer to it already reads the new
    // number. A holder that noted round 4 and now reads 5 knows that its mask was cleared with the
    // others.
    ++Single<WaitRounds>().m_count;
    Messenger::Broadcast(MessengerEventDef::HideMsgWaitImmediate);
}
/* static */ u32 UIMessageMgr::MsgWaitRound() { return Single<WaitRounds>().m_count; }

/* static */ void UIMessageMgr::ShowMessageBox(
    MsgBoxType type, std::string_view tip, std::string_view content, Callback<> ok, Callback<> cancel, SceneObject* customContent)
{
    Tellings::Add();
    Messenger::Broadcast(ShowMsgBox, type, std::string(tip), std::string(content), ok, cancel, customContent);
}

/* static */ void UIMessageMgr::ShowMessageBox(
    MsgBoxType type, std::string_view content, Callback<> ok, Callback<> cancel, SceneObject* customContent)
{
    // The empty title makes the box window use its default one, except for ScrollTip, where the
    // title stays empty.
    ShowMessageBox(type, std::string_view(), content, std::move(ok), std::move(cancel), customContent);
}

/* static */ void UIMessageMgr::ShowMessageBoxOnlyOK(std::string_view content, Callback<> ok, SceneObject* customContent)
{
    ShowMessageBox(MsgBoxType::OK, content, std::move(ok), {}, customContent);
}

/* static */ void UIMessageMgr::ShowMessageBoxOKCancel(
    std::string_view content, Callback<> ok, Callback<> cancel, SceneObject* customContent)
{
    ShowMessageBox(MsgBoxType::OKAndCancel, content, std::move(ok), std::move(cancel), customContent);
}

/* static */ void UIMessageMgr::ShowScrollMessageBox(std::string_view tip, std::string_view content)
{
    ShowMessageBox(MsgBoxType::ScrollTip, tip, content);
}

/* static */ void UIMessageMgr::HideMessageBoxImmediate() { Messenger::Broadcast(HideMsgBoxImmediate); }
/* static */ void UIMessageMgr::ShowSystemUnopenedMsgTip() { ShowMessageTips(Localization::Get("功能未开放，敬请期待！", true)); }
/* static */ void UIMessageMgr::ShowLoadingWnd(float rate, bool bAutoClose)
{
    Messenger::Broadcast(ShowLoading, rate, bAutoClose);
}
/* static */ void UIMessageMgr::HideLoadingWnd() { Messenger::Broadcast(HideLoading); }

} // namespace Modules::UI

/* static */ std::string_view CommonClass::GetCurrencySpriteName(MallCurrencyType type)
{
    switch (type) {
    case MallCurrencyType::MallCurrencyType_Gem: return "new/gem";
    case MallCurrencyType::MallCurrencyType_Pt: return "new/pt";
    case MallCurrencyType::MallCurrencyType_Gold: return "new/gold";
    case MallCurrencyType::MallCurrencyTYpe_Star: return "starStone";
    // A currency without a case gives an empty name, so a caller has to expect one.
    default: return {};
    }
}
