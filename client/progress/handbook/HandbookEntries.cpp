#include "client/progress/handbook/HandbookEntries.h"

#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/items/bag/ClientItem.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/player/record/ClientPlayer.h"
#include "engine/ui/Localization.h"

namespace Collection {

namespace {

Row<Entry> RowOf(u32 id) { return id == 0 ? Row<Entry>() : Config_t_Illustratedhandbook::Singleton().GetConfig(id); }

bool IsHeld(const Entry& entry, u32 piece)
{
    return IsForBabies(entry.f_Type) ? ClientBaby::Singleton().GetOwnItemAllCount(piece) != 0
                                     : ClientItem::Singleton().GetItemAllCount(piece) != 0;
}

} // namespace

bool IsForBabies(HandBookType type)
{
    return type == HandBookType::BabyCloth || (HandBookType::BabyBack <= type && type <= HandBookType::BabyRide);
}

u32 CoinItem() { return Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::IllustrationCion); }

std::string NameOf(const Entry& entry, Sex_Type sex) { return sex == Sex_Type::Boy ? entry.f_MaleName() : entry.f_FemaleName(); }
Cell CoinsOf(const Entry& entry, Sex_Type sex) { return sex == Sex_Type::Boy ? entry.MaleReward() : entry.FeMaleReward(); }

const std::vector<u32>& PiecesOf(const Entry& entry, Sex_Type sex)
{
    return sex == Sex_Type::Boy ? entry.MaleComposeIDList() : entry.FeMaleComposeIDList();
}

std::string SourceOf(const Entry& entry) { return Localization::Get(entry.f_ProvenanceDescription, false); }

/// Some entries list all stages of their spirit; the last one is theirs.
u32 SpiritOf(const Entry& entry)
{
    const std::vector<u32> ids = TableText::ParseUIntArray(entry.f_FemaleComposeID);
    return ids.empty() ? 0 : ids.back();
}

Progress ProgressOf(const Entry& entry, Sex_Type sex)
{
    if (entry.f_Type == HandBookType::Spirit) {
        const Stages stages = StagesOf(&entry);
        const auto isStage = [&](const Shared<ClientSpiritData>& spirit) {
            return std::any_of(stages.m_rows.begin() + stages.m_given, stages.m_rows.end(),
                [&](const Row<Entry>& stage) { return stage && SpiritOf(*stage) == spirit->ConfigID(); });
        };
        return {std::ranges::any_of(ClientSpirit::Singleton().GetAllOwnedSpiritList(), isStage) ? 1 : 0, 1};
    }
    const std::vector<u32>& pieces = PiecesOf(entry, sex);
    const auto held = std::ranges::count_if(pieces, [&](u32 piece) { return IsHeld(entry, piece); });
    return {static_cast<int>(held), static_cast<int>(pieces.size())};
}

bool IsClaimed(const Entry& entry)
{
    return std::ranges::count(ClientItem::Singleton().FinishHandBookList, entry.f_IllustratedHandbookID) != 0;
}

bool IsLaterClaimed(const Entry& entry)
{
    const Row<Entry> next = RowOf(entry.f_Next), last = next ? RowOf(next->f_Next) : Row<Entry>();
    return (next && IsClaimed(*next)) || (last && IsClaimed(*last));
}

std::string CollectedText(const Entry& entry, Sex_Type sex)
{
    const Progress progress = ProgressOf(entry, sex);
    const bool isComplete = progress.IsComplete() || IsClaimed(entry) || IsLaterClaimed(entry);
    return Format(Localization::Get("已集齐{0}{1}{2}"), isComplete ? "[F94545FF]" : "[49FFC5FF]",
        Format("{0}/{1}", isComplete ? progress.m_pieces : progress.m_held, progress.m_pieces), "[-]");
}

u32 LoversLookOf(const std::vector<u32>& pieces)
{
    for (const u32 piece : pieces)
        if (const u32 look = Config_t_lovers_intimacy::Singleton().GetLoversClothsIndex(piece))
            return look;
    return 0;
}

Entries OfGrade(const Entries& entries, u16 grade)
{
    Entries kept;
    std::ranges::copy_if(
        entries, std::back_inserter(kept), [grade](const Row<Entry>& entry) { return entry->f_ItemLevel == grade; });
    return kept;
}

Entries Claimed(std::initializer_list<HandBookType> types)
{
    Entries kept;
    for (const u32 id : ClientItem::Singleton().FinishHandBookList)
        if (const Row<Entry> entry = RowOf(id); entry && std::ranges::count(types, entry->f_Type) != 0)
            kept.push_back(entry);
    return kept;
}

Stages StagesOf(const Row<Entry>& entry)
{
    const Row<Entry> before = RowOf(entry->f_Pre), next = RowOf(entry->f_Next);
    if (before && next)
        return {{before, entry, next}, 1};
    if (before)
        return {{RowOf(before->f_Pre), before, entry}, 2};
    return {{entry, next, next ? RowOf(next->f_Next) : Row<Entry>()}, 0};
}

} // namespace Collection
