#pragma once
#include <functional>

#include "client/config/SexType.h"
#include "client/progress/handbook/HandbookTables.h"

/// What the windows of the handbook ask about an entry. The sex is that of the figure that shows it.
namespace Collection {

using Entry = Item_t_Illustratedhandbook;
using Entries = Rows<Entry>;

u32 CoinItem(); // The currency that entries pay and the handbook's shop takes.

std::string NameOf(const Entry& entry, Sex_Type sex);
const std::vector<u32>& PiecesOf(const Entry& entry, Sex_Type sex);
Cell CoinsOf(const Entry& entry, Sex_Type sex);
/// The sex whose pieces are collected for an entry's coins: the player's own, but for babies' clothes that of the first baby, or
/// the only one for which there are some.
Sex_Type SexFor(const Entry& entry, Sex_Type own, std::optional<Sex_Type> baby);
Sex_Type SexFor(const Entry& entry); // For the own player.
u32 SpiritOf(const Entry& entry);
std::string SourceOf(const Entry& entry); // Where it can be had. Tables hold the text itself or its key.

/// How many pieces there are and how many of them somebody has. A spirit is one piece, and its later stages count too.
struct Progress {
    int m_held = 0, m_pieces = 0;
    bool IsComplete() const { return m_held >= m_pieces; } // Also where there is nothing to collect.
};

/// Whose collection it is: that of the own player, or in the demo world anybody's.
struct Collector {
    Sex_Type m_sex{};
    std::function<bool(HandBookType type, u32 piece)> m_has;
    const std::vector<u32>& m_claimed; // The entries whose coins were taken.
    const Config_t_Illustratedhandbook& m_book = Config_t_Illustratedhandbook::Singleton();

    Progress ProgressOf(const Entry& entry) const;
    bool HasClaimed(const Entry& entry) const;
    bool HasClaimedLater(const Entry& entry) const; // The coins of a later stage.
    bool CanClaim(const Entry& entry) const;
};

// The same for the own player.
Progress ProgressOf(const Entry& entry, Sex_Type sex);
bool IsClaimed(const Entry& entry);
bool IsLaterClaimed(const Entry& entry);
bool CanClaim(const Entry& entry);

/// Says how many pieces were collected, in the colour that tells whether all were.
std::string CollectedText(const Entry& entry, Sex_Type sex);
u32 LoversLookOf(const std::vector<u32>& pieces); // A row of t_lovers_intimacy; 0 if no piece belongs to a couple's look.
bool IsForBabies(HandBookType type);

Entries OfGrade(const Entries& entries, u16 grade);
/// The entries of these kinds whose coins were taken, in the order in which they were taken.
Entries Claimed(std::initializer_list<HandBookType> types);

/// The stages of a suit or a spirit, at most three. The last one is always in the last place if there is an earlier one.
struct Stages {
    std::array<Row<Entry>, 3> m_rows;
    int m_given = 0; // The place of the entry that was asked for.
};
Stages StagesOf(const Row<Entry>& entry, const Config_t_Illustratedhandbook& book = Config_t_Illustratedhandbook::Singleton());

} // namespace Collection
