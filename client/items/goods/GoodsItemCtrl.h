#pragma once
#include "client/assets/CommonTemplate.h"

/// An item's icon. So far only its template is loaded: making and filling icons comes here.
class GoodsItemCtrl {
public:
    static void LoadTemplate() { CommonTemplate::Load(kTemplate); }
    static Shared<const engine::Template> Template() { return CommonTemplate::Get(kTemplate); }

private:
    static constexpr std::string_view kTemplate = "ui_goods_item";
};
