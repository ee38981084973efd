/*
 * Brings players together by love letters and takes them through marriage, shared cards and
 * intimacy to separation or divorce. The couples stand in one CoupleRegister, while letters and
 * rings lie in the state of each player. Write puts a letter into the reader's tray, Answer checks
 * whether it still counts, and Join makes the couple and settles the other letters; Part ends it.
 * Of and PartnerOf tell who belongs to whom by searching the register, so a partner must be looked
 * up before Part is called. Residents write and answer letters through the same functions.
 */
#include "world/areas/social/couples/Couples.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/time/Spans.h"
#include "client/figures/states/AnimationCard.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Text.h"
#include "world/areas/pets/babies/Nursery.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/chat/Talk.h"
#include "world/areas/social/family/Kinship.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Doings.h"

namespace World {

AREA(Couples)

namespace {

struct CoupleRegister {
    std::vector<Couple> m_couples;
    // It only grows, so a new couple does not get the id of one that has parted.
    u32 m_lastId = 0;
    FIELDS(m_couples, m_lastId)
};

struct LoveLetter {
    u32 m_sender = 0;
    u8 m_style = 0;
    std::string m_words;
    u32 m_partners = 0; // How many its writer had had by then. Once he has found another, the letter no longer counts.
    FIELDS(m_sender, m_style, m_words, m_partners)
};
struct LetterTray {
    std::vector<LoveLetter> m_letters; // They wait for the player's answer.
    // Join raises it for both lovers, which outdates the letters they have sent to others.
    u32 m_partners = 0; // How many the player has had.
    FIELDS(m_letters, m_partners)
};

/// A resident has written to this player without being asked.
struct Noticed {
    bool m_isNoticed = false;
    FIELDS(m_isNoticed)
};

struct Pair {
    std::size_t m_girl, m_boy; // Indexes of residents.
    i32 m_intimacy;
    bool m_isMarried;
    std::size_t m_words; // Her declaration. His comes next.
};
// The first pair joins residents 6 and 9 with declarations 0 and 1, the second residents 4 and 7
// with 2 and 3. A further pair needs its two lines before kWordsToPerson, and that constant moved
// up by two.
constexpr Pair kPairs[] = {{6, 9, 3200, true, 0}, {4, 7, 520, false, 2}};
constexpr std::size_t kWordsToPerson = 4;
constexpr Line kDeclarations[] = {{"He never misses my beat.", "他从不错过我的节拍。"},
    {"Every last dance is hers.", "最后一支舞永远属于她。"}, {"I want every dance with you.", "想和你跳每一支舞。"},
    {"You're my rhythm.", "你就是我的节奏。"}, {"You're my favourite song.", "你是我最喜欢的一首歌。"},
    {"Save every last dance for me.", "最后一支舞要留给我哦。"}};
constexpr Line kConfession{
    "I saw you on the dance floor. Shall we dance together from now on?", "在舞池里看到你的那一刻，我就想和你一直跳下去。"};

// A letter written with the writer's number at 2 counts while it is 2. Once Join has made it 3,
// the letter stays outdated, even if the writer parts again.
bool Counts(const LoveLetter& letter, Player& writer) { return letter.m_partners == writer.State<LetterTray>().m_partners; }

void TellRefusal(Player& writer, const Player& reader)
{
    GameMSG_S2C_LoveLetterReply no;
    no.m_replyLoveLetter.m_nSenderID = writer.Id();
    no.m_replyLoveLetter.m_nTargetID = reader.Id();
    SendOrMail(writer, no, MailAbout::NoToLetter, {reader.Name()});
}

// The name and sex are read at the moment of sending, so sending a stored letter again brings the
// writer's present name. TellNewName relies on it.
GameMsg_S2C_ReceiveCoupleRequest Packet(Player& sender, const LoveLetter& letter)
{
    GameMsg_S2C_ReceiveCoupleRequest msg;
    msg.m_nSenderID = sender.Id();
    msg.m_nSex = static_cast<u8>(sender.Sex());
    msg.m_strSenderName = sender.Name();
    msg.m_nConfessionType = letter.m_style;
    msg.m_strConfession = letter.m_words;
    return msg;
}

GameMSG_S2C_NotifyChangeLoveDeclaration DeclarationOf(const Couple& couple, u32 writer)
{
    const CCoupleInfo& info = couple.m_info;
    GameMSG_S2C_NotifyChangeLoveDeclaration news;
    news.m_nDBIndexID = info.m_nDBIndexID;
    news.m_nRoleID = writer;
    news.m_strLoveDeclaration = info.IsMale(writer) ? info.m_strMaleDeclaration : info.m_strFemaleDeclaration;
    return news;
}

bool IsForCouples(const Item_t_animation_card& card) { return card.f_type == static_cast<u8>(eAnimationCardType::Couple); }

} // namespace

void Couples::Start()
{
    Handle<GameMsg_C2S_GetCoupleInfo, GameMSG_C2S_RequestSingleList, GameMSG_C2S_SendCoupleRequest, GameMSG_C2S_ProcessLoveLetter,
        GameMsg_C2S_CoupleSeparateRequest, GameMsg_C2S_ApplyForDivorce, GameMSG_C2S_ChangeLoveDeclaration,
        GameMsg_C2S_CoupleAction_ChangeState>(this);
    Hear<GameMsg_S2C_ReceiveCoupleRequest>(this);
    // The ring shows on a player without a partner too, while its effect and the pair id belong to
    // the couple and are 0 then.
    Get<Rooms>().m_describers.push_back([this](Player& player, RoomPlayerInfo& info) {
        const Couple* couple = Of(player);
        info.m_nRingID = player.State<RingBox>().m_worn;
        info.m_nRingEffectID = couple ? couple->m_ringEffect : 0;
        info.m_nCouplePairID = couple ? couple->m_info.m_nDBIndexID : 0;
    });
    State<Rewriters>().m_onSwitch.push_back([this](Player& player) {
        if (const Couple* couple = Of(player))
            for (const u32 writer : {couple->m_info.m_nMaleID, couple->m_info.m_nFemaleID})
                player.Send(DeclarationOf(*couple, writer));
    });
    // This must run after the name has changed, since TellNewName reads the new one from the
    // player.
    State<Doings>().After<GameMsg_C2S_ChangeRoleName>([this](Player& player, const auto&) { TellNewName(player); });
    State<Doings>().After<GameMsg_C2S_AddBlacklist>([this](Player& player, const GameMsg_C2S_AddBlacklist& request) {
        Player& blocked = RequirePlayer(request.m_nRoleID);
        // Letters are dropped in both directions. An answer to one that is gone finds nothing in
        // the tray, and Answer treats it as outdated.
        for (const auto& [reader, writer] : {std::pair(&player, &blocked), {&blocked, &player}})
            std::erase_if(reader->State<LetterTray>().m_letters,
                [id = writer->Id()](const LoveLetter& letter) { return letter.m_sender == id; });
    });
}

// ---- Who belongs to whom

Couple* Couples::Of(const Player& player) const
{
    // The pointer leads into the register's vector. It holds only until the next couple is added
    // or removed.
    std::vector<Couple>& couples = State<CoupleRegister>().m_couples;
    const auto found = std::ranges::find_if(couples,
        [&](const Couple& couple) { return couple.m_info.m_nMaleID == player.Id() || couple.m_info.m_nFemaleID == player.Id(); });
    return found == couples.end() ? nullptr : &*found;
}

// Null stands for two cases: the player is single, or the partner's id leads to no player.
Player* Couples::PartnerOf(const Player& player) const
{
    const Couple* couple = Of(player);
    u32 partner = 0;
    return couple && couple->m_info.TryGetCoupleId(player.Id(), partner) ? FindPlayer(partner) : nullptr;
}

Couple& Couples::RequireCouple(const Player& player) const
{
    Couple* couple = Of(player);
    Require(couple != nullptr);
    return *couple;
}

// Both must be single and two different players, or it refuses. The reference lasts no longer than
// a pointer from Of.
Couple& Couples::Join(Player& one, Player& other)
{
    Require(&one != &other && !Of(one) && !Of(other), kAlreadyDone);
    // A boy takes the male place. Two players of one sex still need both places: of two boys, the
    // first argument gets it, and of two girls, the second.
    Player& first = one.Sex() == Sex_Type::Boy ? one : other;
    Player& second = &first == &one ? other : one;
    CoupleRegister& all = State<CoupleRegister>();
    Couple& couple = all.m_couples.emplace_back();
    couple.m_day = Today();
    CCoupleInfo& info = couple.m_info;
    info.m_nDBIndexID = info.m_nCoupleID = ++all.m_lastId;
    info.m_nMaleID = first.Id();
    info.m_nFemaleID = second.Id();
    info.m_nCoupleSex = one.Sex() == other.Sex();
    info.m_nCoupleDate = static_cast<u32>(Now());
    // The couple already stands in the register with both ids, so Of finds the two lovers here.
    // That keeps either from getting a refusal for a letter to the other.
    for (Player* lover : {&one, &other}) {
        LetterTray& tray = lover->State<LetterTray>();
        std::set<u32> told; // One no is enough for all letters of the same writer.
        for (const LoveLetter& letter : std::exchange(tray.m_letters, {}))
            if (Player* writer = FindPlayer(letter.m_sender);
                writer && !Of(*writer) && Counts(letter, *writer) && told.insert(letter.m_sender).second)
                TellRefusal(*writer, *lover);
        ++tray.m_partners;
    }
    return couple;
}

void Couples::Marry(Couple& couple)
{
    couple.m_info.m_nMarriageDate = static_cast<u32>(Now());
    const Row<Item_t_marry_ring> first = Table<Config_t_marry_ring>().FirstRow();
    for (const u32 roleId : {couple.m_info.m_nMaleID, couple.m_info.m_nFemaleID})
        if (Player* partner = FindPlayer(roleId)) {
            RingBox& box = partner->State<RingBox>(); // After a divorce, the church asks now what becomes of the old rings.
            // Whoever has rings from before keeps them and gets no new one; the first ring of the
            // table is for those without.
            if (box.m_owned.empty() && first)
                box.m_owned.push_back(first->f_IndexID);
        }
}

void Couples::Part(Player& player)
{
    Couple& parting = RequireCouple(player);
    // The cards go first, while the register still names the two who are to hear of it.
    RemoveCards(parting, [](const CoupleAction&) { return true; });
    // PartnerOf needs the couple, so this too has to come before the erasing.
    for (Player* partner : {&player, PartnerOf(player)})
        EndKinshipWithPartner(*partner);
    // The id is copied because parting refers to an element of the vector that erase_if is moving
    // about.
    std::erase_if(State<CoupleRegister>().m_couples,
        [id = parting.m_info.m_nDBIndexID](const Couple& couple) { return couple.m_info.m_nDBIndexID == id; });
}

void Couples::AddIntimacy(Player& player, i32 points)
{
    Couple& couple = RequireCouple(player);
    couple.m_info.m_nIntimacy += points;
    GameMSG_S2C_UpdateCoupleIntimacy news;
    news.m_nIntimacy = static_cast<u32>(couple.m_info.m_nIntimacy);
    player.Send(news);
    if (Player* partner = PartnerOf(player))
        partner->Send(news);
}

/// With the names that the two bear now.
CCoupleInfo Couples::RecordOf(const Couple& couple) const
{
    CCoupleInfo record = couple.m_info;
    for (const auto& [roleId, name] :
        {std::pair(record.m_nMaleID, &record.m_strMaleName), {record.m_nFemaleID, &record.m_strFemaleName}})
        if (const Player* partner = FindPlayer(roleId))
            *name = partner->Name();
    return record;
}

void Couples::Tell(const Couple& couple) const
{
    GameMSG_S2C_PushCoupleInfo msg;
    msg.m_haveCouple = true;
    msg.m_coupleInfo = RecordOf(couple);
    SendToBoth(couple, msg);
}

/// Her partner hears of it, whoever has parted from her, and the readers of her letters.
void Couples::TellNewName(Player& player)
{
    GameMSG_S2C_UpdateCoupleName news;
    news.m_strNewName = player.Name();
    if (Player* partner = PartnerOf(player))
        partner->Send(news);
    EachPlayer([&](Player& other) {
        if (RingBox& box = other.State<RingBox>(); box.m_formerPartnerId == player.Id()) {
            box.m_formerPartner = player.Name();
            TellRings(other);
        }
        for (const LoveLetter& letter : other.State<LetterTray>().m_letters)
            if (letter.m_sender == player.Id() && !other.IsResident()) // A resident would answer it twice.
                other.Send(Packet(player, letter));
    });
}

// ---- The couples of the preset

void Couples::ArrangeResidents()
{
    const std::vector<Player*> residents = Residents();
    for (const Pair& pair : kPairs) {
        Player &girl = *residents.at(pair.m_girl), &boy = *residents.at(pair.m_boy);
        // Prepare comes here for each resident, so from the second time on the pairs are found
        // joined and are passed over.
        if (Of(girl) || Of(boy))
            continue;
        Couple& couple = Join(girl, boy);
        if (pair.m_isMarried)
            Marry(couple);
        couple.m_info.m_strFemaleDeclaration = kDeclarations[pair.m_words].ForEverybody();
        couple.m_info.m_strMaleDeclaration = kDeclarations[pair.m_words + 1].ForEverybody();
        couple.m_info.m_nIntimacy = pair.m_intimacy;
        // The couple counts from ten days after the girl's creation and, if married, the wedding
        // from forty days later. These lines must follow Marry, which enters the present time.
        couple.m_info.m_nCoupleDate = girl.Role().m_CreateTime + 10 * kDay;
        couple.m_info.m_nMarriageDate = pair.m_isMarried ? couple.m_info.m_nCoupleDate + 40 * kDay : 0;
    }
}

/// A veteran is married: to another one whose partner is a resident, or else to a resident.
void Couples::ArrangeFor(Player& player)
{
    for (const Item_t_animation_card& card : Table<Config_t_animation_card>().Array)
        if (const u64 count = IsForCouples(card) ? player.Count(card.f_item) : 0)
            player.Take(card.f_item, count); // A full bag would bring all cards and leave none to buy.
    RingBox& box = player.State<RingBox>();
    box.m_owned = {4, 12};
    box.m_worn = 12;
    // A veteran who comes after another of the other sex takes the place of that one's resident,
    // so that the two persons end up married to each other. Only couples marked as arranged are
    // open to this.
    for (Player* other : Players())
        if (const Couple* couple = Of(*other); !other->IsResident() && other->Sex() != player.Sex() && couple &&
                                               couple->m_isArranged && PartnerOf(*other)->IsResident())
            return TakePlace(player, *PartnerOf(*other));

    const std::vector<Player*> residents = Residents();
    const auto resident =
        std::ranges::find_if(residents, [&](const Player* one) { return one->Sex() != player.Sex() && !Of(*one); });
    if (resident == residents.end()) {
        box = {}; // Nobody is left for her.
        return;
    }
    (*resident)->State<RingBox>() = box;
    Couple& couple = Join(player, **resident);
    Marry(couple);
    couple.m_isArranged = true;
    CCoupleInfo& info = couple.m_info;
    // The couple has been together for 120 days and married for 80.
    info.m_nCoupleDate = static_cast<u32>(Now()) - 120 * kDay;
    info.m_nMarriageDate = info.m_nCoupleDate + 40 * kDay;
    info.m_nIntimacy = 2600;
    info.m_strFemaleDeclaration = kDeclarations[kWordsToPerson].ForEverybody();
    info.m_strMaleDeclaration = kDeclarations[kWordsToPerson + 1].ForEverybody();
    couple.m_diary = {.m_nCheckInCount = 48, .m_nAccumIntimacy = 480};
    couple.m_ringEffect = 1;
    // At most three cards are given. The size before each insertion is 0, 1 and 2, so the first
    // two are in use and the third is not.
    for (const Item_t_animation_card& card : Table<Config_t_animation_card>().Array)
        if (IsForCouples(card) && card.f_anim_type == static_cast<u8>(eCardAnimType::Once) && couple.m_cards.size() < 3)
            couple.m_cards.push_back({card.f_item, couple.m_cards.size() < 2, static_cast<u32>(Now() + 25 * kDay)});
}

/// What the couple has, it keeps.
void Couples::TakePlace(Player& player, Player& resident)
{
    // The nursery gets its turn while the register still names the resident, whose id is replaced
    // below.
    Get<Nursery>().TakePlace(player, resident);
    resident.State<RingBox>() = {};
    // The couple must be found through the resident before that id is overwritten; afterwards Of
    // gives null for the resident.
    CCoupleInfo& info = Of(resident)->m_info;
    (info.IsMale(resident.Id()) ? info.m_nMaleID : info.m_nFemaleID) = player.Id();
    // PartnerOf already works for the new player here. A partner who is away gets the change on
    // entering.
    if (Player& partner = *PartnerOf(player); partner.IsOnline()) {
        OnEnter(partner);
        SendDay(partner);
    }
}

void Couples::Prepare(Player& player, Preset preset)
{
    if (preset == Preset::Resident)
        ArrangeResidents();
    else if (preset == Preset::Rich)
        ArrangeFor(player);
}

// ---- What a player gets on entering

void Couples::OnEnter(Player& player)
{
    if (!player.IsResident())
        Later(0, [this, &player] { SendAll(player); }); // After a line switch the client first empties its records.
}

/// Somebody may have saved them in his own language.
void Couples::KeepDeclarations()
{
    for (Couple& couple : State<CoupleRegister>().m_couples)
        for (std::string* words : {&couple.m_info.m_strFemaleDeclaration, &couple.m_info.m_strMaleDeclaration})
            KeepForEverybody(*words, kDeclarations);
}

void Couples::SendAll(Player& player)
{
    GameMSG_S2C_PushCoupleInfo record;
    GameMsg_S2C_CoupleAction_Sync cards;
    // This must precede RecordOf, which copies the declarations.
    KeepDeclarations();
    if (const Couple* couple = Of(player)) {
        record.m_haveCouple = true;
        record.m_coupleInfo = RecordOf(*couple);
        cards.m_listActions = couple->m_cards;
    }
    player.Send(record);
    player.Send(cards);
    TellRings(player);
    std::vector<LoveLetter>& letters = player.State<LetterTray>().m_letters;
    // Outdated letters and those of unknown writers go before the rest are sent, so RequirePlayer
    // finds each writer below.
    std::erase_if(letters, [&](const LoveLetter& letter) {
        Player* writer = FindPlayer(letter.m_sender);
        return !writer || !Counts(letter, *writer);
    });
    for (const LoveLetter& letter : letters)
        player.Send(Packet(RequirePlayer(letter.m_sender), letter));
}

void Couples::OnNewDay(Player& player)
{
    // The exchange returns the day that stood there before. The first partner to reach day 8 finds
    // 7 and resets the count; the second finds 8 and leaves it alone.
    if (Couple* couple = Of(player); couple && std::exchange(couple->m_day, Today()) != Today())
        couple->m_published = 0; // The partner may have written since.
}

void Couples::SendDay(Player& player)
{
    const Couple* couple = Of(player);
    if (!couple)
        return;
    GameMsg_S2C_CoupleDiary_SynInfo diary;
    diary.m_nPublishCount = couple->m_published;
    diary.m_coupleDairy = couple->m_diary;
    player.Send(diary);
}

u32 Couples::StarsOf(Player& player) const
{
    u32 stars = 0;
    // All rings owned count, not just the worn one; an id that the table lacks adds nothing.
    for (const u16 index : player.State<RingBox>().m_owned)
        if (const Row<Item_t_marry_ring> row = Table<Config_t_marry_ring>().GetConfig(index))
            stars += row->f_RingStar;
    return stars;
}

void Couples::TellRings(Player& player) const
{
    const RingBox& box = player.State<RingBox>();
    const Couple* couple = Of(player);
    Player* partner = PartnerOf(player);
    GameMsg_S2C_Ring_SyncInfo msg;
    // The stars are those of the partner's rings. The name and time of a divorce lie in the box
    // and are sent without a couple too.
    msg.m_ringInfo = {.m_nEquipRingID = box.m_worn,
        .m_nEquipEffectID = couple ? couple->m_ringEffect : u8(0),
        .m_nCoupleRingStar = static_cast<u16>(partner ? StarsOf(*partner) : 0),
        .m_bRequestDivorce = box.m_hasAskedForDivorce,
        .m_nDivorceTime = box.m_divorceTime,
        .m_strCoupleName = box.m_formerPartner,
        .m_setRingID = box.m_owned};
    player.Send(msg);
}

void Couples::DescribeProfile(Player& player, COtherRoleInfo& profile)
{
    const Couple* couple = Of(player);
    const Player* partner = PartnerOf(player);
    if (!couple || !partner)
        return;
    profile.m_nCoupleID = partner->Id();
    profile.m_strCoupleName = partner->Name();
    profile.m_nCoupleSex = static_cast<u8>(partner->Sex());
    profile.m_nCoupleDate = couple->m_info.m_nCoupleDate;
    profile.m_nMarriageDate = couple->m_info.m_nMarriageDate;
    const RingBox& box = player.State<RingBox>();
    // With no ring worn but 4 and 12 owned, the profile shows 4. With none owned it shows 0.
    profile.m_nRingID = box.m_worn != 0 || box.m_owned.empty() ? box.m_worn : box.m_owned.front();
    for (const CoupleAction& card : couple->m_cards)
        if (card.m_bUsed)
            profile.m_listCoupleActions.push_back(card.m_nID);
}

GameMSG_S2C_GetCoupleInfoResult Couples::On(Player&, const GameMsg_C2S_GetCoupleInfo& request)
{
    GameMSG_S2C_GetCoupleInfoResult reply;
    const Player* player = FindPlayer(request.m_targetId);
    // A single or unknown target gets an empty reply, not a refusal.
    if (const Couple* couple = player ? Of(*player) : nullptr) {
        reply.m_coupleInfo = RecordOf(*couple);
        reply.m_coupleDiary = couple->m_diary;
    }
    return reply;
}

// ---- Letters

/// Whoever looks for a partner is noticed: a single resident writes soon after, once for each player.
GameMSG_S2C_RequestSingleListResult Couples::On(Player& player, const GameMSG_C2S_RequestSingleList&)
{
    constexpr std::size_t kShown = 8;
    GameMSG_S2C_RequestSingleListResult reply;
    for (Player* other : Players()) {
        if (other == &player || Of(*other) || !other->IsOnline() || reply.m_listSingles.size() == kShown)
            continue;
        CSinglesInfo info;
        static_cast<BasePlayerInfo&>(info) = other->Info();
        info.m_nModelID = other->Role().m_nModelIndex;
        info.m_nCurLine = other->Role().m_nCurLineID;
        reply.m_listSingles.push_back(info);
    }
    // The flag is set only for a single player, because the test on the left comes first. Somebody
    // with a partner can still be noticed later.
    if (!Of(player) && !std::exchange(player.State<Noticed>().m_isNoticed, true))
        Later(8, [this, &player] {
            // Eight seconds later either side may have found somebody, so both are checked again.
            // The first fitting resident writes and ends the loop.
            for (Player* resident : Residents())
                if (resident->Sex() != player.Sex() && !Of(*resident) && !Of(player))
                    return Write(*resident, player, 0, kConfession.ForEverybody());
        });
    return reply;
}

void Couples::Write(Player& writer, Player& reader, u8 style, const std::string& words)
{
    std::vector<LoveLetter>& tray = reader.State<LetterTray>().m_letters;
    // The same words sent twice leave one letter, with the newer count; different words from one
    // writer stand side by side.
    std::erase_if(tray, [&](const LoveLetter& letter) { return letter.m_sender == writer.Id() && letter.m_words == words; });
    tray.push_back({writer.Id(), style, words, writer.State<LetterTray>().m_partners});
    reader.Send(Packet(writer, tray.back()));
}

void Couples::On(Player& player, const GameMSG_C2S_SendCoupleRequest& request)
{
    constexpr std::size_t kLongestLetter = 600;
    // The client expects its own failure message, so a refusal from these steps is caught and its
    // code sent as text.
    try {
        Player& other = RequirePlayer(request.m_nTargetID);
        Require(!Of(player), kHasPartner);
        Require(&other != &player && !other.State<FriendBook>().Blocks(player.Id()));
        Require(!Of(other), kIsTaken);
        // The limit is in bytes: 600 hold 200 Chinese characters of three bytes each.
        Require(!request.m_strConfession.empty() && request.m_strConfession.size() <= kLongestLetter);
        const Row<Item_t_sundry> price = Table<Config_t_sundry>().GetConfig(
            request.m_nConfessionType == 1 ? SundryType::SpecialLoveLetterPrice : SundryType::LoveLetterPrice);
        // The payment follows the checks and precedes the letter, so a request that fails them
        // costs nothing, and a refused payment leaves no letter.
        player.Pay(static_cast<MallCurrencyType>(price->f_CurrencyType), ParseOrZero<u32>(price->f_Value));
        Write(player, other, request.m_nConfessionType, request.m_strConfession);
        player.Send(GameMSG_S2C_SendCoupleRequestSuc());
    } catch (const Refusal& refusal) {
        GameMsg_S2C_SendCoupleRequestFail fail;
        fail.m_strError = std::to_string(refusal.m_code);
        player.Send(fail);
    }
}

void Couples::On(Player& player, const GameMSG_C2S_ProcessLoveLetter& request)
{
    Answer(player, request.m_nTargetID, request.m_bAccept);
}

/// Friends say yes, and strangers too if the letter is a special one.
void Couples::On(Player& resident, const GameMsg_S2C_ReceiveCoupleRequest& letter)
{
    const bool isAccepted = letter.m_nConfessionType == 1 || resident.State<FriendBook>().m_friends.contains(letter.m_nSenderID);
    Later(3, [this, &resident, sender = letter.m_nSenderID, isAccepted] { Answer(resident, sender, isAccepted); });
}

void Couples::Answer(Player& player, u32 sender, bool isAccepted)
{
    Player& writer = RequirePlayer(sender);
    if (PartnerOf(player) == &writer) // Each has said yes to the other's letter, and the first yes was enough.
        return;
    std::vector<LoveLetter>& tray = player.State<LetterTray>().m_letters;
    // A yes is meant for a letter that still counts, so the outdated ones of this writer must not
    // be found first. A no takes them one by one.
    if (isAccepted) // She may have turned past an outdated letter to his next one.
        std::erase_if(tray, [&](const LoveLetter& letter) { return letter.m_sender == sender && !Counts(letter, writer); });
    const auto letter = std::ranges::find(tray, sender, &LoveLetter::m_sender); // Each of his letters gets its answer.
    const bool counts = letter != tray.end() && Counts(*letter, writer);
    if (letter != tray.end())
        tray.erase(letter);
    if (!isAccepted) {
        // A no to an outdated letter is not passed on; its writer has found somebody since.
        if (counts)
            TellRefusal(writer, player);
        return;
    }
    GameMSG_S2C_LoveLetterReply reply;
    CLoveLetterReply& answer = reply.m_replyLoveLetter;
    answer.m_nSenderID = sender;
    answer.m_nTargetID = player.Id();
    answer.m_bAccept = true;
    if (!counts) { // One of the two has found somebody else since, or has blocked the other.
        answer.m_strError = "Couple_LetterTooLate";
        return player.Send(reply);
    }
    // The accepted letter has already left the tray, and Join refuses the others that still count.
    answer.m_CoupleInfo = RecordOf(Join(writer, player));
    SendOrMail(writer, reply, MailAbout::YesToLetter, {player.Name()});
    player.Send(reply);
}

// ---- The end

void Couples::On(Player& player, const GameMsg_C2S_CoupleSeparateRequest& request)
{
    const Couple* couple = Of(player);
    Player* partner = PartnerOf(player);
    if (!couple) // The other one was faster.
        return player.Send(GameMsg_S2C_CoupleSeparateRequestSuc());
    // A married couple has to go through the divorce instead, which costs something.
    if (!partner || partner->Id() != request.m_nTargetID || couple->IsMarried()) {
        GameMsg_S2C_CoupleSeparateRequestFail fail;
        fail.m_strError = std::to_string(kNotPossible);
        return player.Send(fail);
    }
    Part(player);
    player.Send(GameMsg_S2C_CoupleSeparateRequestSuc());
    GameMsg_S2C_NotifydHasBeenSeparated news;
    news.m_nSeparatedBy = player.Id();
    news.m_strSeparatedBy = player.Name();
    SendOrMail(*partner, news, MailAbout::EndOfRelationship, {player.Name()});
}

GameMsg_S2C_ApplyForDivorceRes Couples::On(Player& player, const GameMsg_C2S_ApplyForDivorce&)
{
    const auto tellRings = [this](Player& one) { Later(0, [this, &one] { TellRings(one); }); }; // The answer clears them.
    if (!Of(player)) { // The other one was faster.
        tellRings(player);
        return {};
    }
    Require(RequireCouple(player).IsMarried());
    // The setting holds the currency first and the amount second; at() throws if one is missing.
    const std::vector<u32> price =
        TableText::ParseUIntArray(Table<Config_t_system_config>().GetConfig(SystemSetting::kDivorcePrice)->f_value);
    // Nothing has changed yet, so a refused payment leaves the marriage as it was.
    player.Pay(static_cast<MallCurrencyType>(price.at(0)), price.at(1));
    Player* partner = PartnerOf(player);
    // Each box keeps the other's id and name and the time, which the register forgets with the
    // couple. Only the applicant is marked as having asked. The rings stay owned; they are just
    // taken off.
    for (const auto& [one, other] : {std::pair(&player, partner), {partner, &player}}) {
        RingBox& box = one->State<RingBox>();
        box.m_worn = 0;
        box.m_formerPartnerId = other->Id();
        box.m_formerPartner = other->Name();
        box.m_divorceTime = static_cast<u32>(Now());
        box.m_hasAskedForDivorce = one == &player;
        // Both messages name the role and leave the ring and the effect at their defaults, to take
        // them off in the eyes of the room.
        if (GameRoom* room = Get<Rooms>().Of(*one)) {
            GameMsg_S2C_UpdateEquipedRing ring;
            GameMsg_S2C_UpdateEquipedRingEffect glow;
            ring.m_nRoleID = glow.m_nRoleID = one->Id();
            room->Send(ring);
            room->Send(glow);
        }
    }
    Part(player);
    SendOrMail(*partner, GameMsg_S2C_NotifyDivorced(), MailAbout::EndOfRelationship, {player.Name()});
    tellRings(player);
    tellRings(*partner);
    return {};
}

// ---- Declarations and posture cards

void Couples::On(Player& player, const GameMSG_C2S_ChangeLoveDeclaration& request)
{
    constexpr std::size_t kLongest = 240;
    Couple& couple = RequireCouple(player);
    // The id ties the request to this couple, so one written for an earlier partner does not pass.
    // The limit is in bytes: 240 hold 80 Chinese characters. An empty text is accepted.
    Require(couple.m_info.m_nDBIndexID == request.m_nDBIndexID && request.m_strLoveDeclaration.size() <= kLongest);
    (couple.m_info.IsMale(player.Id()) ? couple.m_info.m_strMaleDeclaration : couple.m_info.m_strFemaleDeclaration) =
        request.m_strLoveDeclaration;
    const GameMSG_S2C_NotifyChangeLoveDeclaration news = DeclarationOf(couple, player.Id());
    player.Send(news);
    PartnerOf(player)->Send(news);
}

GameMsg_S2C_CoupleAction_ChangeStateRes Couples::On(Player& player, const GameMsg_C2S_CoupleAction_ChangeState& request)
{
    Couple& couple = RequireCouple(player);
    const auto card = std::ranges::find(couple.m_cards, request.m_nActionID, &CoupleAction::m_nID);
    Require(card != couple.m_cards.end());
    card->m_bUsed = request.m_bUse;
    // The partner gets just the changed card; the player's own client has the reply.
    GameMsg_S2C_CoupleAction_Sync news;
    news.m_listActions = {*card};
    PartnerOf(player)->Send(news);
    return {};
}

void Couples::SendCards(const Couple& couple) const
{
    GameMsg_S2C_CoupleAction_Sync sync;
    sync.m_listActions = couple.m_cards;
    SendToBoth(couple, sync);
}

void Couples::RemoveCards(Couple& couple, const std::function<bool(const CoupleAction&)>& isOver) const
{
    // The ids are collected before the erasing, because the message needs them afterwards. When
    // nothing is over, nothing is sent, which matters as each Step comes here for the players with
    // a partner.
    GameMsg_S2C_CoupleAction_Remove news;
    for (const CoupleAction& card : couple.m_cards)
        if (isOver(card))
            news.m_setIDs.push_back(card.m_nID);
    if (news.m_setIDs.empty())
        return;
    std::erase_if(couple.m_cards, isOver);
    SendToBoth(couple, news);
}

void Couples::Step()
{
    EachPerson([this](Player& player) {
        if (Couple* couple = Of(player))
            CollectCards(player, *couple);
    });
}

/// A posture card that one of the two has bought leaves the bag and belongs to both. It lasts as long as the item says.
void Couples::CollectCards(Player& player, Couple& couple)
{
    constexpr u32 kUsualSeconds = 30 * kDay;
    bool hasNew = false;
    for (const Item_t_animation_card& card : Table<Config_t_animation_card>().Array) {
        if (!IsForCouples(card) || player.Count(card.f_item) == 0)
            continue;
        player.Take(card.f_item);
        const std::vector<u32> gene = TableText::ParseUIntArray(Table<Config_t_item>().GetConfig(card.f_item)->f_Gene);
        // The third number is the duration in seconds; an item with fewer numbers gives 30 days.
        const u32 seconds = gene.size() > 2 ? gene[2] : kUsualSeconds;
        auto held = std::ranges::find(couple.m_cards, card.f_item, &CoupleAction::m_nID);
        // A new card starts as expiring now, so that the sum below gives it exactly its duration.
        // The position is taken from insert, as the old one may no longer hold.
        if (held == couple.m_cards.end())
            held = couple.m_cards.insert(held, {card.f_item, true, static_cast<u32>(Now())});
        // A card with 5 days left that is bought again for 30 lasts 35 days. For one that ran out
        // 2 days ago, the time counts from now and gives 30.
        held->m_nExpiredTime = std::max(held->m_nExpiredTime, static_cast<u32>(Now())) + seconds;
        hasNew = true;
    }
    // This comes after the extension, so a card bought again just in time is not taken away first.
    RemoveCards(couple, [this](const CoupleAction& card) { return card.m_nExpiredTime <= Now(); });
    if (hasNew)
        SendCards(couple);
}

} // namespace World
