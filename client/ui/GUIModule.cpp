#include "client/ui/GUIModule.h"

#include "client/app/ClientDataManager.h"

namespace Modules::UI {

void GUIModule::Update() { ClientDataManager::Singleton().Update(); }

} // namespace Modules::UI
