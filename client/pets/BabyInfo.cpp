#include "client/items/ClientItemData.h"
#include "client/player/ClientPlayer.h"
#include "client/protocol/BabyRecords.h"
#include "engine/draw/TextLayout.h"

// What the records of babies tell with the help of the player's data, the server's clock and the tables.

namespace GMClient {

namespace {

struct Study {
    EBabyAbilityType m_type{};
    i64 m_secondsLeft = 0;
};

/// What the baby studies now, of several the first; nothing, with no time left, when it does not.
Study CurrentStudy(const BabyInfo& baby)
{
    const i64 now = ClientPlayer::Singleton().SavedServerTime();
    for (const auto& [type, ability] : baby.m_mapAbility)
        if (ability.m_nFinishTime > now)
            return {type, ability.m_nFinishTime - now};
    return {};
}

} // namespace

bool BabyAbility::isStudying() const { return m_nFinishTime > ClientPlayer::Singleton().SavedServerTime(); }

std::string BabyInfo::ColoredName() const
{
    return Format(EnumSex() == Sex_Type{} ? "[3ba5ff]{0}[-]" : "[ff458b]{0}[-]", PlainText(m_strName));
}

bool BabyInfo::CarriedBySelf() const
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo;
    return role && role->m_RoleID == m_nCarrierID;
}

bool BabyInfo::isStudy() const { return CurrentStudy(*this).m_secondsLeft > 0; }

EBabyAbilityType BabyInfo::studyingType() const { return CurrentStudy(*this).m_type; }

i64 BabyInfo::StudyRemainTime() const { return CurrentStudy(*this).m_secondsLeft; }

const Shared<ClientItemData>& DBBabyItem::ItemData() const
{
    if (!m_itemData)
        m_itemData = ClientItemData::CreateItem(m_nType, m_nCount, static_cast<i32>(m_nExpiredTime));
    return m_itemData;
}

} // namespace GMClient
