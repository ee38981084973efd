#pragma once
#include "client/assets/CommonTemplate.h"

/// A button whose function is still locked. So far only its padlock is loaded: locking comes here.
class BtnCacheInfo {
public:
    static void InitLockPrefab() { CommonTemplate::Load(kTemplate); }
    static Shared<const engine::Template> lockPrefab() { return CommonTemplate::Get(kTemplate); }

private:
    static constexpr std::string_view kTemplate = "ui_fun_lock";
};
