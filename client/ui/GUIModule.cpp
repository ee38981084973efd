#include "client/ui/GUIModule.h"

#include "client/app/ClientDataManager.h"
#include "client/guide/LittleRedPointManager.h"

namespace Modules::UI {

void GUIModule::Update()
{
    ClientDataManager::Singleton().Update();
    LittleRedPointManager::Singleton().Update();
}

void GUIModule::DestoryPlayerManagerGameObject() {}            // avatars inside windows have their place here
void GUIModule::DestroyBillboardUI() {}                        // and so have the plates over heads

void GUIModule::ShowSelfUIPlayer(Callback<NewPlayer::UIPlayer*> callback) { callback(nullptr); }
void GUIModule::DestroyUICharacter(u32 number) { (void)number; }

} // namespace Modules::UI
