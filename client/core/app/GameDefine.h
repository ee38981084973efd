#pragma once
#include "client/core/app/GameApp.h"
#include "client/core/app/QVGameMain.h"

struct GameDefine {
    /// Lives as long as the program. Tasks and objects that have no other owner belong to it.
    static Quovella::QVGameMain& Runner() { return Quovella::GameApp::Singleton().GameMain(); }
};
