#pragma once
#include "client/ui/bricks/TurningBanner.h"

struct Item_t_blindbox_billboard;
struct Item_t_blindbox_series;

namespace Modules::UI {

/// The banner with the series that are advertised. A tap leads to the series' boxes.
class UI_BliendBox_Billboard : public TurningBanner {
public:
    Callback<const Row<Item_t_blindbox_series>&> m_onSeries; // It takes the place of the way to the boxes.

protected:
    std::vector<Page> MakePages() override;

private:
    void Follow(const Item_t_blindbox_billboard& banner);
};

} // namespace Modules::UI
