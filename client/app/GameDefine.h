#pragma once
#include "client/app/GameApp.h"
#include "client/app/QVGameMain.h"

struct GameDefine {
    /// Lasts as long as the program: what belongs to nobody else runs on its life and hangs below its object.
    static Quovella::QVGameMain& Runner() { return Quovella::GameApp::Singleton().GameMain(); }
};
