/*
 * Forwards a press to VOSNoteController with the button's number and the current clock time.
 */
#include "client/dance/lanes/UI_BtnClick.h"

#include "client/dance/lanes/VOSNoteController.h"
#include "engine/scene/Clock.h"

COMPONENT(UI_BtnClick)

void UI_BtnClick::OnClick() { Dance::MusicTool::VOSNoteController::BtnClick(btnNum, static_cast<float>(Clock::Time())); }
