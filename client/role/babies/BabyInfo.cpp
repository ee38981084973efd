/*
 * Answers what a baby studies, what it has learnt and who carries it. Questions about study
 * compare finish times with the saved server time at each call. The lists start from the learnt
 * level, take a row of a study table, cut its cell at "|" and parse the pieces to numbers. They
 * are worked out at the first call and then kept in the record.
 */
#include "client/config/pets/BabyTables.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/draw/TextLayout.h"
#include "engine/script/Show.h"

// What the records of babies tell with the help of the player's data, the server's clock and the tables.

SHOW_TO_SCRIPTS = {
    script::Show<&GMClient::BabyInfo::CarriedBySelf>("GMClient.BabyInfo.CarriedBySelf()"),
    script::Show<&GMClient::BabyInfo::isStudy>("GMClient.BabyInfo.isStudy()"),
    script::Show<&GMClient::BabyInfo::studyingType>("GMClient.BabyInfo.studyingType()"),
    script::Show<&GMClient::BabyInfo::StudyRemainTime>("GMClient.BabyInfo.StudyRemainTime()"),
    script::Show<&GMClient::BabyInfo::languageList>("GMClient.BabyInfo.languageList()"),
    script::Show<&GMClient::BabyInfo::lockedActionList>("GMClient.BabyInfo.lockedActionList()"),
    script::Show<&GMClient::BabyInfo::unlockClothList>("GMClient.BabyInfo.unlockClothList()"),
};

namespace GMClient {

namespace {

// The type alone cannot tell that nothing is studied, since its zero value is returned then;
// m_secondsLeft above 0 can.
struct Study {
    EBabyAbilityType m_type{};
    i64 m_secondsLeft = 0;
};

/// What the baby studies now, of several the first; nothing, with no time left, when it does not.
Study CurrentStudy(const BabyInfo& baby)
{
    const i64 now = ServerClock::SavedServerTime();
    // An ability that finishes at this very second counts as done. With now at 940, a finish time
    // of 1000 leaves 60.
    for (const auto& [type, ability] : baby.m_mapAbility)
        if (ability.m_nFinishTime > now)
            return {type, ability.m_nFinishTime - now};
    return {};
}

/// The row of what the baby has learnt, or the first one when that is nothing. None where the table lacks it.
template <class Config>
auto StudyRow(const BabyInfo& baby, EBabyAbilityType type)
{
    const Config& table = Config::Singleton();
    const BabyAbility* ability = baby.m_mapAbility.Find(type);
    const auto row = ability ? table.GetConfig(ability->m_nLevel) : table.FirstRow();
    if (!row)
        Log::Error("the table {0} has no row for level {1} of a baby", Config::kName, ability ? ability->m_nLevel : 0);
    return row;
}

std::vector<std::string_view> Pieces(Cell cell) { return Split(cell, "|", Empty::Drop); }

std::vector<u32> Ids(const std::vector<std::string_view>& pieces)
{
    std::vector<u32> ids;
    for (std::string_view piece : pieces) {
        // A piece that is no number is logged and left out, so the rest of the cell still counts.
        if (const std::optional<u32> id = Parse<u32>(piece))
            ids.push_back(*id);
        else
            Log::Error("a table of what babies learn has \"{0}\" in the place of a number", piece);
    }
    return ids;
}

std::vector<u32> LockedActions(const BabyInfo& baby)
{
    const auto row = StudyRow<Config_t_baby_study2>(baby, EBabyAbilityType::EBabyAbilityType_Motion);
    if (!row)
        return {};
    // The last row stands for everything there is to learn. back() needs a table with rows, which
    // the row found above proves.
    std::vector<std::string_view> cards = Pieces(Config_t_baby_study2::Singleton().Array.back().f_AnimCardID);
    const std::vector<std::string_view> learnt = Pieces(row->f_AnimCardID);
    // Equal counts are taken as nothing locked without comparing the cards, which holds while the
    // cards of a level are all among those of the last row.
    if (cards.size() == learnt.size())
        return {};
    // Pieces are compared as text: "1|2|3" in the last row and "1|2" learnt leave 3 locked.
    std::erase_if(cards, [&](std::string_view card) { return std::ranges::find(learnt, card) != learnt.end(); });
    return Ids(cards);
}

} // namespace

bool BabyAbility::isStudying() const { return m_nFinishTime > ServerClock::SavedServerTime(); }

std::string BabyInfo::ColoredName() const
{
    return Format(EnumSex() == Sex_Type{} ? "[3ba5ff]{0}[-]" : "[ff458b]{0}[-]", PlainText(m_strName));
}

bool BabyInfo::CarriedBySelf() const
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo;
    // While the player's data is missing, the answer is false.
    return role && role->m_RoleID == m_nCarrierID;
}

bool BabyInfo::isStudy() const { return CurrentStudy(*this).m_secondsLeft > 0; }

EBabyAbilityType BabyInfo::studyingType() const { return CurrentStudy(*this).m_type; }

i64 BabyInfo::StudyRemainTime() const { return CurrentStudy(*this).m_secondsLeft; }

std::vector<u32> BabyInfo::languageList() const
{
    // The kept list is not renewed when the level grows; that needs a new record. A missing row is
    // kept as an empty list, so its error is logged once per record.
    if (!m_languageList) {
        const auto row = StudyRow<Config_t_baby_study1>(*this, EBabyAbilityType::EBabyAbilityType_Language);
        m_languageList = row ? Ids(Pieces(row->f_LanguageID)) : std::vector<u32>();
    }
    return *m_languageList;
}

std::vector<u32> BabyInfo::lockedActionList() const
{
    if (!m_lockedActionList)
        m_lockedActionList = LockedActions(*this);
    return *m_lockedActionList;
}

std::vector<u32> BabyInfo::unlockClothList() const
{
    if (!m_unlockClothList) {
        const auto row = StudyRow<Config_t_baby_study3>(*this, EBabyAbilityType::EBabyAbilityType_DIY);
        m_unlockClothList = row ? Ids(Pieces(BySex(EnumSex(), row->f_FormulaID_M, row->f_FormulaID_F))) : std::vector<u32>();
    }
    return *m_unlockClothList;
}

const Shared<ClientItemData>& DBBabyItem::ItemData() const
{
    if (!m_itemData)
        m_itemData = ClientItemData::CreateItem(*this);
    return m_itemData;
}

} // namespace GMClient
