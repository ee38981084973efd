/*
 * Holds the Fields bodies of the feature messages and records that contain maps, and the unlocking
 * of beautify items. Maps whose values repeat their own key go through Values, which sends a plain
 * list and rebuilds the map from it.
 */
#include "client/protocol/player/PlayerFeatureMessages.h"

#include <algorithm>

namespace GMClient {

namespace {

/// Of a map whose values know their keys, only the values travel.
template <class K, class V>
void Values(Archive& archive, const char* name, OrderedMap<K, V>& map, K V::*key)
{
    // Record may fill this list on reading, so the map is rebuilt from it afterwards. A present
    // with PresentID 7 travels without a separate key and lands under 7 again.
    std::vector<V> values;
    for (const auto& [_, value] : map)
        values.push_back(value);
    archive.Record(name, values);
    // Writing passes here too: the map is emptied and filled again from the same values.
    map.Clear();
    for (const V& value : values)
        map.Set(value.*key, value);
}

} // namespace

FIELDS_OF(BeautifyInfo, m_decoratedDic, m_unlockedDic)
FIELDS_OF(CWishingWellExchangeRecord, m_RefreshTimes, m_DicExchangeData)
FIELDS_OF(GameMsg_C2S_BeautifySetting, m_dic)
FIELDS_OF(GameMsg_S2C_PurchaseShopInfo, mapItem)

void BeautifyInfo::AddUnlockItem(EBeautifySetting type, u16 id)
{
    // A reference into the map, so the push_back below changes m_unlockedDic itself.
    std::vector<u16>& items = m_unlockedDic[type];
    if (std::ranges::find(items, id) == items.end())
        items.push_back(id);
}

void CRolePresentInfo::Fields(Archive& archive) { Values(archive, "MapPresent", MapPresent, &CPresentInfo::PresentID); }

void GameMsg_S2C_WishingWellInfo::Fields(Archive& archive)
{
    archive.Record("m_ExchangeData", m_ExchangeData);
    Values(archive, "m_WishRecord", m_WishRecord, &CWishingWellRecord::m_WishingWellType);
}

} // namespace GMClient
