/*
 * Lists the fields of a baby's record and turns its raw stage and sex bytes into checked enums and
 * a model id.
 */
#include "client/protocol/pets/BabyRecords.h"

#include "client/protocol/Names.h"

namespace GMClient {

// Both times are i64 in memory but pass through the archive as u32. isTravel is left out.
NAMES_AND_FIELDS_OF(BabyInfo, (m_strName), m_nID, As<u32>(m_nTime), As<u32>(m_nForgetTime), m_nCarrierID, m_nValue, m_nStage,
    m_nSex, m_strName, m_mapIntimacy, m_listClothes, m_listClothTypes, m_mapAbility)

BabyInfo::Stage BabyInfo::EnumStage() const
{
    // Child is the last stage, so a byte of 3 or more is logged and treated as Child.
    if (m_nStage <= static_cast<u8>(Stage::Child))
        return static_cast<Stage>(m_nStage);
    Log::Error("Unexpected stage: {0}", m_nStage);
    return Stage::Child;
}

Sex_Type BabyInfo::EnumSex() const
{
    // An embryo keeps a percentage in m_nSex: 50 would be logged here and come back as value 0, a
    // boy. Ask only after birth.
    constexpr u8 kLastSex = 2;
    if (m_nSex <= kLastSex)
        return static_cast<Sex_Type>(m_nSex);
    Log::Error("Unexpected sex type: {0}", m_nSex);
    return {};
}

// Baby boy 1, baby girl 2, child boy 3, child girl 4. Any stage but Baby counts as a child, the
// embryo too.
u32 BabyInfo::ModelIdOf(Stage stage, Sex_Type sex) { return (stage == Stage::Baby ? 1 : 3) + (sex == Sex_Type{} ? 0 : 1); }

} // namespace GMClient
