#pragma once
#include "client/core/IClentDataProcesser.h"

struct Item_t_beautify_card;

namespace ClientData {

/// The parts from which a profile card is put together, by their place on the card.
class ClientBeautify : public CSingleton<ClientBeautify>, public IClentDataProcesser {
public:
    using Cards = std::vector<Row<Item_t_beautify_card>>;
    static constexpr u32 kMergedCard = 5; // The f_Type of a whole card.

    static Cards topList() { return OfType(0); }
    static Cards bottomList() { return OfType(1); }
    static Cards leftList() { return OfType(2); }
    static Cards borderList() { return OfType(3); }
    static Cards bgList() { return OfType(4); }

private:
    static Cards OfType(u32 type);
};

} // namespace ClientData
