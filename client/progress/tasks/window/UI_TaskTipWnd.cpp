/*
 * Opens a short note about a quest, slides it in, and takes it away again after a few seconds or
 * on a tap. CreateTaskTipWnd() decides whether the note may appear and passes the quest as window
 * data. OnShowWnd() fills the note and starts the timer. The timer and both buttons end in
 * SlideOut(), which closes the window once the slide has had time to run back.
 */
#include "client/progress/tasks/window/UI_TaskTipWnd.h"

#include "client/config/progress/QuestTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/progress/tasks/window/UI_TaskWndNew.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

WINDOW(UI_TaskTipWnd, ui_tasktipwnd, common)

/* static */ void UI_TaskTipWnd::CreateTaskTipWnd(const Shared<ClientQuestData>& quest)
{
    constexpr u32 kDanceStage = 2;
    ClientRoom& rooms = ClientRoom::Singleton();
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(rooms.CurrRoomInfo().roomSceneId);
    // Either sign is enough: a running dance, or a room whose scene is a dance stage. The scene
    // may have no row in the table, so it is tested before its type is read.
    const bool isDancing = AppInterface::GetDanceModule().DanceLogic() || (scene && scene->f_SceneType == kDanceStage);
    const bool isInTheWay =
        std::ranges::any_of(std::array{UIFlag::ui_tasktipwnd, UIFlag::ui_task, UIFlag::ui_wedding}, UIManager::IsUIShowing);
    if (isInTheWay || isDancing || NoviceGuide::IsRunning() || rooms.isNewGuid)
        return;
    UIManager::Open(UIFlag::ui_tasktipwnd, {.data = quest});
}

void UI_TaskTipWnd::InitWndOnAwake()
{
    m_Btn_Close->OnClick({this, &UI_TaskTipWnd::SlideOut});
    m_Btn_Sure->OnClick(m_life([this] {
        SlideOut();
        UIManager::Open(UIFlag::ui_task, {.data = TaskExtendData{UI_TaskWndNew::Active}});
    }));
}

void UI_TaskTipWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr float kSecondsShown = 4;
    QVNormalWnd::OnShowWnd(wndData);
    const Shared<ClientQuestData>* quest = wndData.Get<Shared<ClientQuestData>>();
    if (!quest)
        return Close();
    m_quest = *quest;
    m_Label_Task->SetText(m_quest->ConfigData()->f_TaskName());
    m_Sprite_Task->SetSprite(std::to_string(m_quest->ConfigData()->f_TaskIcon));
    // Puts the slide at its start before playing it, wherever it stood before.
    m_slide->Sample(0, false);
    m_slide->PlayForward();
    After(kSecondsShown, {m_shown, this, &UI_TaskTipWnd::SlideOut});
}

void UI_TaskTipWnd::SlideOut()
{
    constexpr float kSecondsToLeave = 1;
    // The timer still fires after a tap on a button. Only the first call passes, so the slide is
    // not reversed twice and Close() is not scheduled twice.
    if (std::exchange(m_isClick, true))
        return;
    m_slide->PlayReverse();
    After(kSecondsToLeave, {m_shown, this, &UI_TaskTipWnd::Close});
}

} // namespace Modules::UI
