#pragma once
#include "client/core/Core.h"
#include "client/ui/message/CountedWait.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

/// Keeps touches away: the wait mask while a request is pending, the empty mask while an effect plays.
class UI_MsgWaitWnd : public Component {
    WIDGET(SceneObject, m_ObjRoot); // the wait mask
    WIDGET(SceneObject, m_goPoint); // what moves in it when it takes long
    WIDGET(SceneObject, m_EmptyMask);
    WIDGET(SceneObject, m_BoxEmpty); // where the empty mask can be clicked

public:
    static constexpr float AutoBreakTime = 45; // then the connection counts as lost
    static constexpr float ActiveRootDelayTime = 3;

    static bool IsShowing();
    static bool IsWaiting(); // The wait mask is up.

    void Awake() override;
    void Update() override;

private:
    void OnShowMsgWait(bool isShow);
    void OnHideMsgWaitImmediate();
    void OnShowMsgEmptyMask(bool isShow, const Callback<>& action);
    void OnClickBoxEmpty();
    void Refresh();

    CountedWait m_wait{ActiveRootDelayTime, AutoBreakTime};
    Callback<> m_onClickEmptyMask;
};

} // namespace Modules::UI
