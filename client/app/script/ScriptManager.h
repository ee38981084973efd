#pragma once
#include <string_view>

#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// Runs the client's scripts; they come here. Until then there are none.
class ScriptManager : public CSingleton<ScriptManager> {
public:
    void Initialize(Callback<> /*callback*/) {}                // loads them; the callback runs when they are there
    void LoadLuaTable(std::string_view /*name*/) {}
    void DoString(std::string_view /*text*/, std::string_view /*chunkName*/) {}
    static void TestLuaHotfix() {}
};
