/*
 * Opens the mall and picks goods in it by name; PickGoods needs the mall that EnterMall has
 * opened, since its first tap is there.
 */
#include "world/tour/windows/ShoppingSteps.h"

#include "client/core/UIFlag.h"
#include "world/tour/Tour.h"

namespace World {

void EnterMall(Tour& tour)
{
    tour.Touch("ui_world_up_button/m_BtnShop");
    tour.UntilShown(UIFlag::ui_mall);
    tour.UntilPreviews();
}

void PickGoods(Tour& tour, const std::string& name)
{
    tour.Touch("ui_mall/m_BtnFind");
    tour.Type("ui_mall_filtrate/input", name);
    tour.Touch("ui_mall_filtrate/btnFiltrate");
    tour.Touch("ui_mall/m_TxIcon");
}

} // namespace World
