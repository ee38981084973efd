#pragma once
#include "engine/script/Border.h"

namespace engine::script {

/// What scripts can do with the objects they hold: obj:Operation(…), obj.m_member, obj.m_member = value.
void OpenObjects(lua_State* lua);

} // namespace engine::script
