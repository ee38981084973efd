#pragma once
#include "client/core/Core.h"

/// What a guide character can act out. The three xiuxian actions are its pastimes.
ENUM(GuiderActionType, i32, Idle, Shy, ComeOn, Surprise, Happy, Cry, MaiMeng, Entrace, Angry, Lose, Question, YongQiIdle,
    CreateRole, xiuxian_01, xiuxian_02, xiuxian_03, DragIdolAnnunciatePanel)
