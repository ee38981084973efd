#include "client/app/login/Director_Login.h"

namespace Quovella {

void Director_Login::Enter() { DirectorBase::Enter(); }
void Director_Login::Exit() { DirectorBase::Exit(); }

} // namespace Quovella
