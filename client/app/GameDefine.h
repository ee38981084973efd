#pragma once
#include "client/app/GameApp.h"
#include "client/app/QVGameMain.h"

struct GameDefine {
    /// Lives as long as the program. Tasks and objects that have no other owner belong to it.
    static Quovella::QVGameMain& Runner() { return Quovella::GameApp::Singleton().GameMain(); }
};
