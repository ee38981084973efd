/*
 * Reads the shape values of a default model from the fashion table; a model without a row gives an
 * empty map.
 */
#include "client/player/pinch/QVPinchFace.h"

#include "client/config/items/CostumeTables.h"
#include "client/core/GameHelper.h"

namespace Quovella {

/* static */ OrderedMap<u32, u32> QVPinchFace::GetDefaultFashionData(u32 modelIndex)
{
    const Row<Item_t_default_fashion> fashion = Config_t_default_fashion::Singleton().GetConfig(modelIndex);
    return fashion ? GameHelper::ParseDic(fashion->f_PinchFace) : OrderedMap<u32, u32>();
}

} // namespace Quovella
