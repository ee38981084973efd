#pragma once
#include "client/assets/CommonTemplate.h"

/// The dot on a button with news. So far only its template is loaded: making and showing dots comes here.
class LittleRedPointWidget {
public:
    static void LoadPrefab() { CommonTemplate::Load(kTemplate); }
    static Shared<const engine::Template> Template() { return CommonTemplate::Get(kTemplate); }

private:
    static constexpr std::string_view kTemplate = "little_red_point";
};
