#pragma once
#include "client/core/app/AppHooks.h"
#include "engine/script/ScriptValue.h"

/// Returns a function of a script's global table, or nil if the scripts lack either. The script host logs a failed load.
inline engine::ScriptValue ScriptFunction(std::string_view table, std::string_view name)
{
    try {
        const engine::ScriptValue functions = AppHooks::ScriptTable(table);
        return functions ? functions.Get(name) : engine::ScriptValue();
    } catch (const engine::ScriptError&) {
        return {};
    }
}
