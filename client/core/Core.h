#pragma once
// What every header of the client begins with. The engine's names are used as they are; so are those of the
// namespaces that the game's classes live in, except the two whose operations scripts can replace.

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Format.h"
#include "engine/base/Life.h"
#include "engine/base/Log.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Types.h"

namespace Common {}
namespace ClientData {}
namespace GMClient {}
namespace GMClient::Network {}
namespace GMClient::Network::Utility {}
namespace Modules::UI {}
namespace Quovella {}

using namespace engine;
using namespace Common;
using namespace ClientData;
using namespace GMClient;
using namespace GMClient::Network;
using namespace GMClient::Network::Utility;
