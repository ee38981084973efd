/*
 * Builds the look of a ranked player from the dyed items, the face data and a model that
 * KnownModel picks by model ID and sex.
 */
#include "client/figures/preview/RankedLook.h"

#include "client/config/items/KnownModel.h"
#include "client/protocol/SharedRecords.h"

NewPlayer::UIPlayerLook LookOf(const CRankPlayerInfo& ranked)
{
    OrderedMap<u32, ItemDiscolor> worn;
    for (const auto& [item, dye] : ranked.m_ListEquip)
        worn.Set(item, dye);
    return NewPlayer::UIPlayerLook::Of(
        KnownModel(ranked.m_ModelID, static_cast<Sex_Type>(ranked.m_Info.m_nSex)), worn, ranked.m_Info.m_dataPinchFace);
}
