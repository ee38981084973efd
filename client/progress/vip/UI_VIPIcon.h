#pragma once
#include "client/assets/CommonTemplate.h"

/// The badge of a VIP's level. So far only its template is loaded: making and showing badges comes here.
class UI_VIPIcon {
public:
    static void LoadTemplate() { CommonTemplate::Load(kTemplate); }
    static Shared<const engine::Template> Template() { return CommonTemplate::Get(kTemplate); }

private:
    static constexpr std::string_view kTemplate = "VIPIcon";
};
