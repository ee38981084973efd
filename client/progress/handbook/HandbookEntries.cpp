/*
 * Answers what the handbook's windows ask about an entry: how much of it is collected, whether its
 * coins can be claimed, and which stages belong to it. The rules are in Collector, which gets the
 * sex, the test for a held piece and the claimed list from outside; the free functions fill it by
 * Self with the own player's data. Stages are linked by f_Pre and f_Next, and a claim or a spirit
 * of a later stage also counts for the earlier ones.
 */
#include "client/progress/handbook/HandbookEntries.h"

#include "client/config/OtherSex.h"
#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/views/ChildSex.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/progress/handbook/ClientHandbook.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/OwnSex.h"
#include "engine/ui/Localization.h"

namespace Collection {

namespace {

// An ID of 0 stands for no stage in f_Pre and f_Next, so it gives an empty row without asking the
// table.
Row<Entry> RowOf(u32 id, const Config_t_Illustratedhandbook& book = Config_t_Illustratedhandbook::Singleton())
{
    return id == 0 ? Row<Entry>() : book.GetConfig(id);
}

// One copy is enough. Spirits, babies' things and the rest are kept in three different places, so
// the type decides where to look.
bool IsHeld(HandBookType type, u32 piece)
{
    if (type == HandBookType::Spirit)
        return std::ranges::any_of(ClientSpirit::Singleton().GetAllOwnedSpiritList(),
            [piece](const Shared<ClientSpiritData>& spirit) { return spirit->ConfigID() == piece; });
    return IsForBabies(type) ? ClientBaby::Singleton().GetOwnItemAllCount(piece) != 0
                             : ClientItem::Singleton().GetItemAllCount(piece) != 0;
}

// The claimed list is bound by reference, so the Collector sees the list as it is at the time of
// the question.
Collector Self(Sex_Type sex) { return {sex, &IsHeld, ClientHandbook::Singleton().FinishHandBookList}; }

} // namespace

bool IsForBabies(HandBookType type)
{
    // Relies on the order of HandBookType, where BabyBack to BabyRide stand together. BabyCloth is
    // far from them and needs its own test.
    return type == HandBookType::BabyCloth || (HandBookType::BabyBack <= type && type <= HandBookType::BabyRide);
}

u32 CoinItem() { return Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::IllustrationCion); }

// Any value other than Boy gets the girls' column, here and in the two functions below.
std::string NameOf(const Entry& entry, Sex_Type sex) { return sex == Sex_Type::Boy ? entry.f_MaleName() : entry.f_FemaleName(); }
Cell CoinsOf(const Entry& entry, Sex_Type sex) { return sex == Sex_Type::Boy ? entry.MaleReward() : entry.FeMaleReward(); }

const std::vector<u32>& PiecesOf(const Entry& entry, Sex_Type sex)
{
    // These lists leave out numbers for which no item could be created, so they can be shorter
    // than the m_pieces of ProgressOf, which counts PieceNumbers.
    return sex == Sex_Type::Boy ? entry.MaleComposeIDList() : entry.FeMaleComposeIDList();
}

Sex_Type SexFor(const Entry& entry, Sex_Type own, std::optional<Sex_Type> baby)
{
    if (!IsForBabies(entry.f_Type))
        return own;
    const Sex_Type sex = baby.value_or(own);
    // With no baby and an own sex of Boy, a male cell of 0 has no piece numbers, so the answer is
    // Girl. The other column isn't checked.
    return !entry.PieceNumbers(sex).empty() ? sex : OtherSex(sex);
}

Sex_Type SexFor(const Entry& entry) { return SexFor(entry, OwnSex(), OwnBabySex()); }

std::string SourceOf(const Entry& entry) { return Localization::Get(entry.f_ProvenanceDescription, false); }

/// Some entries list all stages of their spirit; the last one is theirs.
u32 SpiritOf(const Entry& entry)
{
    // Spirits are read from the girls' column for both sexes: 101,102 gives 102.
    const std::vector<u32>& ids = entry.PieceNumbers(Sex_Type::Girl);
    return ids.empty() ? 0 : ids.back();
}

Progress Collector::ProgressOf(const Entry& entry) const
{
    if (entry.f_Type == HandBookType::Spirit) {
        const Stages stages = StagesOf(&entry, m_book);
        const auto has = [this](const Row<Entry>& stage) { return stage && m_has(HandBookType::Spirit, SpiritOf(*stage)); };
        // Looks from the asked stage onwards. For the second of three, places 1 and 2 are tested,
        // so holding the third gives 1/1, while holding just the first gives 0/1. Empty places are
        // skipped.
        return {std::any_of(stages.m_rows.begin() + stages.m_given, stages.m_rows.end(), has) ? 1 : 0, 1};
    }
    const std::vector<u32>& pieces = entry.PieceNumbers(m_sex);
    // Counts places in the list: 101,102 with 101 held gives 1/2, and a number listed twice counts
    // twice.
    const auto held = std::ranges::count_if(pieces, [&](u32 piece) { return m_has(entry.f_Type, piece); });
    return {static_cast<int>(held), static_cast<int>(pieces.size())};
}

bool Collector::HasClaimed(const Entry& entry) const { return std::ranges::count(m_claimed, entry.f_IllustratedHandbookID) != 0; }

bool Collector::HasClaimedLater(const Entry& entry) const
{
    // Two steps forward reach the end of a chain of three stages, the most that Stages can hold.
    const Row<Entry> next = RowOf(entry.f_Next, m_book), last = next ? RowOf(next->f_Next, m_book) : Row<Entry>();
    return (next && HasClaimed(*next)) || (last && HasClaimed(*last));
}

bool Collector::CanClaim(const Entry& entry) const
{
    const Progress progress = ProgressOf(entry);
    // An entry without pieces is 0/0 and would pass IsComplete, hence the first test. An entry at
    // 1/2 can still be claimed if a later stage was, since its pieces may have gone into that one.
    return progress.m_pieces > 0 && !HasClaimed(entry) && (progress.IsComplete() || HasClaimedLater(entry));
}

Progress ProgressOf(const Entry& entry, Sex_Type sex) { return Self(sex).ProgressOf(entry); }
// Claims are recorded by entry and not by sex, so the sex given here and in IsLaterClaimed has no
// effect. CanClaim counts pieces and needs the right one.
bool IsClaimed(const Entry& entry) { return Self(OwnSex()).HasClaimed(entry); }
bool IsLaterClaimed(const Entry& entry) { return Self(OwnSex()).HasClaimedLater(entry); }
bool CanClaim(const Entry& entry) { return Self(SexFor(entry)).CanClaim(entry); }

std::string CollectedText(const Entry& entry, Sex_Type sex)
{
    const Progress progress = ProgressOf(entry, sex);
    // A claimed entry counts as collected even if its pieces have left the bag: 1 of 3 held is
    // then shown as 3/3.
    const bool isCollected = progress.IsComplete() || IsClaimed(entry), isComplete = isCollected || IsLaterClaimed(entry);
    if (isComplete && !isCollected && entry.f_Type != HandBookType::Spirit) // The pieces are part of a later stage.
        return Format("[F94545FF]{0}/{0}[-]", progress.m_pieces);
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
    // Goes through the claims and not the table, which keeps the order of claiming. IDs without a
    // row are left out.
    for (const u32 id : ClientHandbook::Singleton().FinishHandBookList)
        if (const Row<Entry> entry = RowOf(id); entry && std::ranges::count(types, entry->f_Type) != 0)
            kept.push_back(entry);
    return kept;
}

Stages StagesOf(const Row<Entry>& entry, const Config_t_Illustratedhandbook& book)
{
    // The entry must not be empty. In a chain A, B, C all three give {A, B, C}, with m_given 0, 1
    // or 2. In a chain A, B, asking for B gives {empty, A, B} and 2, but asking for A gives {A, B,
    // empty} and 0, so callers have to test each place.
    const Row<Entry> before = RowOf(entry->f_Pre, book), next = RowOf(entry->f_Next, book);
    if (before && next)
        return {{before, entry, next}, 1};
    if (before)
        return {{RowOf(before->f_Pre, book), before, entry}, 2};
    return {{entry, next, next ? RowOf(next->f_Next, book) : Row<Entry>()}, 0};
}

} // namespace Collection
