#pragma once
#include "client/ui/bricks/TurningBanner.h"

struct Item_t_mall_billboard;

namespace Modules::UI {

/// The banner above the hot goods. A tap leads to what a page advertises.
class UI_Mall_Hot : public TurningBanner {
public:
    Callback<u32> m_onGiftPack; // The mall shall show this pack.

protected:
    std::vector<Page> MakePages() override;

private:
    void Jump(const Item_t_mall_billboard& row);
};

} // namespace Modules::UI
