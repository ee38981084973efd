/*
 * Carries a baby from embryo to child and serves its daily care, lessons, ranking and acting.
 * Babies live in the BabyFamily that Nursery returns and both parents change them, so a typical
 * handler finds the baby, checks whether the partner has already acted, takes the price, changes
 * the baby, tells the partner and replies. What a parent does alone, such as the daily game or the
 * baby view, sits in Parent. Two fields change their meaning with the stage: m_nTime and m_nSex at
 * birth, and m_nValue when the baby becomes a child.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/role/record/GemPayment.h"
#include "engine/base/Letters.h"
#include "world/DemoWorld.h"
#include "world/areas/pets/babies/Nursery.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/LastChange.h"
#include "world/core/PayInPoints.h"

namespace World {

/// What parents do for their babies: from the wish for one to its lessons.
class BabyCareArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_GetBaby, GameMsg_C2S_BabyBreed, GameMsg_C2S_BabyBreedSpeed, GameMsg_C2S_BabyBreedSex,
            GameMsg_C2S_BabyBorn, GameMsg_C2S_BabyChangeName, GameMsg_C2S_BabyForget, GameMsg_C2S_BabyCarry, GameMsg_C2S_BabyFeed,
            GameMsg_C2S_BabyGame, GameMsg_C2S_BabyStudy, GameMsg_C2S_BabyStudySpeed, GameMsg_C2S_GetBabyRank,
            GameMsg_C2S_BabyExecuteAction, GameMsg_C2S_ChangeBabyView>(this);
    }

    // There is no reply object here; the answer goes out through TellBabies.
    void On(Player& player, const GameMsg_C2S_GetBaby&) { Home().TellBabies(player); }

    // ---- Before the birth

    GameMsg_S2C_BabyBreedRes On(Player& player, const GameMsg_C2S_BabyBreed&)
    {
        constexpr std::size_t kMostBabies = 2;
        constexpr u32 kSecondChildCertificate = 126;
        constexpr u8 kEvenChance = 50;
        BabyFamily& family = Home().Require(player);
        GameMsg_S2C_BabyBreedRes reply;
        // An embryo on its way is returned as it is, so two parents asking at once get one baby
        // and pay at most once.
        for (const BabyInfo& baby : family.m_babies)
            if (baby.EnumStage() == BabyInfo::Stage::Embryo) { // The partner was faster.
                reply.m_baby = baby;
                return reply;
            }
        // The limit is checked before the certificate is taken, so a full family doesn't lose one.
        // The first baby needs no certificate.
        Require(family.m_babies.size() < kMostBabies);
        if (!family.m_babies.empty())
            player.Take(kSecondChildCertificate);
        BabyInfo& embryo = Home().Add(family, BabyInfo::Stage::Embryo, {}, {});
        // For an embryo m_nTime is the moment when it may be born.
        embryo.m_nTime = Now() + Home().Rules().f_PregnancyTime;
        // Until birth m_nSex is the chance of a boy in percent, not a sex.
        embryo.m_nSex = kEvenChance;
        Home().TellPartner(player, embryo);
        reply.m_baby = embryo;
        return reply;
    }

    GameMsg_S2C_BabyBreedSpeedRes On(Player& player, const GameMsg_C2S_BabyBreedSpeed& request)
    {
        BabyInfo* baby = Home().Require(player).Find(request.m_nBabyID);
        Require(baby != nullptr);
        if (baby->EnumStage() == BabyInfo::Stage::Embryo && baby->m_nTime > Now()) { // Else the partner was faster.
            // Hours are rounded up, so a begun hour costs a full one: 3600 seconds left make 1
            // hour, 3601 make 2.
            const i64 hours = (baby->m_nTime - Now() + 3599) / 3600;
            player.Pay(eConsumeItemType::Gem, static_cast<u64>(hours) * Home().Rules().f_AcceleratePregnancyCost);
            // One second in the past, because the birth requires m_nTime to be strictly less than
            // Now(). With Now() itself a birth in the same second would be refused.
            baby->m_nTime = Now() - 1;
            Home().TellPartner(player, *baby);
        }
        GameMsg_S2C_BabyBreedSpeedRes reply;
        reply.m_nBabyID = baby->m_nID;
        reply.m_nTime = static_cast<u32>(baby->m_nTime);
        return reply;
    }

    GameMsg_S2C_BabyBreedSexRes On(Player& player, const GameMsg_C2S_BabyBreedSex& request)
    {
        constexpr u32 kForBoys = 127;
        BabyInfo& embryo = Embryo(player, request.m_nBabyID);
        const bool isForBoys = request.m_nItemID == kForBoys;
        // A chance already at the end the item pushes towards is refused before UseItem, so that
        // no item is spent without effect.
        Require(embryo.m_nSex != (isForBoys ? 100 : 0), kDoneByPartner);
        // Item 127 raises the chance of a boy; another item of the same use lowers it.
        const int share = static_cast<int>(UseItem(player, request.m_nItemID, request.m_nNum, Use::Sex));
        const int rate = embryo.m_nSex + (isForBoys ? share : -share);
        // The sum is kept within 0 to 100: a chance of 95 with a share of 10 ends at 100, and the
        // surplus is lost.
        embryo.m_nSex = static_cast<u8>(std::clamp(rate, 0, 100));
        Home().TellPartner(player, embryo);
        GameMsg_S2C_BabyBreedSexRes reply;
        reply.m_nBabyID = embryo.m_nID;
        reply.m_nMaleRate = embryo.m_nSex;
        return reply;
    }

    GameMsg_S2C_BabyBornRes On(Player& player, const GameMsg_C2S_BabyBorn& request)
    {
        constexpr std::string_view kNames[2][4] = {{"Bobo", "Leo", "Pip", "Toto"}, {"Mimi", "Coco", "Nini", "Fay"}};
        GameMsg_S2C_BabyBornRes reply;
        // This must precede the call of Embryo, which refuses a baby that has already been born.
        if (const BabyInfo* born = Home().Require(player).Find(request.m_nBabyID);
            born && born->EnumStage() != BabyInfo::Stage::Embryo) { // The partner was faster.
            reply.m_baby = *born;
            return reply;
        }
        BabyInfo& baby = Embryo(player, request.m_nBabyID);
        Require(baby.m_nTime < Now());
        // The chance is replaced by the sex, 0 for a boy and 1 for a girl. With a chance of 70,
        // rolls 0 to 69 give a boy; 100 makes a boy certain and 0 a girl. The name is drawn
        // afterwards because it needs the final value as its row.
        baby.m_nSex = Roll(100) < baby.m_nSex ? 0 : 1;
        baby.m_strName = kNames[baby.m_nSex][Roll(4)];
        baby.m_nStage = static_cast<u8>(BabyInfo::Stage::Baby);
        // From here on m_nTime is the time of birth instead of the due time.
        baby.m_nTime = Now();
        Home().TellPartner(player, baby);
        reply.m_baby = baby;
        return reply;
    }

    // ---- Every day

    GameMsg_S2C_BabyChangeNameRes On(Player& player, const GameMsg_C2S_BabyChangeName& request)
    {
        BabyInfo& baby = Home().RequireAtHome(player, request.m_nBabyID);
        Require(IsSeen(request.m_strName));
        // Sending the present name again costs nothing and isn't recorded as a renaming.
        if (baby.m_strName != request.m_strName) { // Else the partner has had the same idea.
            // The first renaming of a baby creates its entry here. It is filled in only after the
            // payment.
            LastChange& renaming = m_renamings[baby.m_nID];
            Require(!renaming.Crosses(player), kDoneByPartner);
            PayInPoints(player, Home().Rules().f_ChangeNameCost, kFeaturePointsPerGem);
            baby.m_strName = request.m_strName;
            renaming = LastChange::By(player);
            Home().TellPartner(player, baby);
        }
        GameMsg_S2C_BabyChangeNameRes reply;
        reply.m_nBabyID = baby.m_nID;
        reply.m_strName = baby.m_strName;
        return reply;
    }

    GameMsg_S2C_BabyForgetRes On(Player& player, const GameMsg_C2S_BabyForget& request)
    {
        BabyInfo& baby = Home().RequireAtHome(player, request.m_nBabyID);
        const u32 hours = Home().Rules().f_ForgetTime;
        // True when the request would change something. With a countdown running, false == false
        // lets a parent cancel it, while asking to leave again gives false == true and keeps the
        // earlier deadline. Zero means that the baby isn't leaving.
        if ((baby.m_nForgetTime == 0) == request.m_bForget) { // Else the partner was faster.
            // The setting is in hours and is widened before it becomes seconds: 24 hours are
            // 86400.
            baby.m_nForgetTime = request.m_bForget ? Now() + i64{hours} * 3600 : 0;
            Home().TellPartner(player, baby);
            // A mail goes out only when the countdown starts. Cancelling it reaches the partner
            // through TellPartner alone.
            if (request.m_bForget)
                SendMail(*Get<Couples>().PartnerOf(player), MailAbout::LeavingBaby,
                    {player.Name(), baby.m_strName, std::to_string(hours)});
        }
        GameMsg_S2C_BabyForgetRes reply;
        reply.m_nBabyID = baby.m_nID;
        reply.m_nForgetTime = static_cast<u32>(baby.m_nForgetTime);
        return reply;
    }

    GameMsg_S2C_BabyCarryRes On(Player& player, const GameMsg_C2S_BabyCarry& request)
    {
        BabyInfo& baby = Home().RequireAtHome(player, request.m_nBabyID);
        // A baby in the partner's arms can be neither taken over nor put down.
        Require(baby.m_nCarrierID == 0 || baby.m_nCarrierID == player.Id(), kDoneByPartner);
        // Picking up one baby puts down the other that this player carries, and the partner hears
        // of both changes.
        for (BabyInfo& other : Home().Require(player).m_babies)
            if (request.m_bCarry && &other != &baby && other.m_nCarrierID == player.Id()) { // Nobody carries two.
                other.m_nCarrierID = 0;
                Home().TellPartner(player, other);
            }
        baby.m_nCarrierID = request.m_bCarry ? player.Id() : 0;
        // Putting the baby down ends the baby view; picking one up leaves the view as it was.
        player.State<Parent>().m_isBabyView &= request.m_bCarry;
        Home().TellPartner(player, baby);
        // The carrier must be settled before this call, which shows the result.
        Home().ShowCarried(player);
        GameMsg_S2C_BabyCarryRes reply;
        reply.m_nBabyID = baby.m_nID;
        reply.m_bCarry = request.m_bCarry;
        return reply;
    }

    GameMsg_S2C_BabyFeedRes On(Player& player, const GameMsg_C2S_BabyFeed& request)
    {
        constexpr u32 kFeeding = 1;
        BabyInfo& baby = Home().RequireAtHome(player, request.m_nBabyID);
        const bool isChild = baby.EnumStage() == BabyInfo::Stage::Child;
        const Item_t_baby_constant& rules = Home().Rules();
        // A child with full vitality is refused before the item is taken.
        Require(!isChild || baby.m_nValue < rules.f_VitalityValue, kDoneByPartner);
        // m_nValue counts growth until the baby is a child and vitality after that, so the stage
        // decides which kind of food is accepted. The sum is kept in 32 bits and compared before
        // it is narrowed.
        const u32 fed = baby.m_nValue + UseItem(player, request.m_nItemID, request.m_nNum, isChild ? Use::Vitality : Use::Growth);
        const bool grows = !isChild && fed >= rules.f_GrowthValue;
        // A baby that reaches the growth limit starts its next stage with full vitality, and
        // surplus growth is dropped: with a limit of 100, 90 plus 20 grows. A child is capped, so
        // 95 plus 10 with a maximum of 100 gives 100.
        baby.m_nValue = static_cast<u16>(grows ? rules.f_VitalityValue : std::min(fed, isChild ? rules.f_VitalityValue : fed));
        baby.m_nStage += grows ? 1 : 0;
        Home().AddIntimacy(player, baby, kFeeding);
        GameMsg_S2C_BabyFeedRes reply;
        reply.m_nBabyID = baby.m_nID;
        reply.m_nTotalValue = baby.m_nValue;
        reply.m_nStage = baby.m_nStage;
        // The delayed call keeps the id instead of a reference and looks up family and baby again,
        // since either may be gone by then.
        if (grows) // The client must hear the reply first, which tells it that the baby has grown.
            Later(0, [this, &player, id = baby.m_nID] {
                if (BabyFamily* family = Home().Of(player); family && family->Find(id))
                    Home().Tell(*family, *family->Find(id));
            });
        else
            Home().TellPartner(player, baby);
        return reply;
    }

    GameMsg_S2C_BabyGameRes On(Player& player, const GameMsg_C2S_BabyGame& request)
    {
        Home().Require(player);
        Parent& parent = player.State<Parent>();
        // One game a day for each parent, whatever the number of babies. The day is used up before
        // the prize is drawn.
        Require(!GetWorld().IsToday(parent.m_gameTime), kAlreadyDone);
        parent.m_gameTime = static_cast<u32>(Now());
        parent.m_game = request.m_nGameID;
        const std::vector<u32> prizes = TableText::ParseUIntArray(Home().Rules().f_Preview_Game);
        GameMsg_S2C_BabyGameRes reply;
        reply.m_nGameTime = parent.m_gameTime;
        reply.m_nGameID = parent.m_game;
        // One entry of the list is drawn with equal chance and given once. An empty list brings no
        // prize, and the game id has no influence on the draw.
        if (!prizes.empty())
            reply.m_listReward.push_back({prizes[Roll(static_cast<u32>(prizes.size()))], 1, 0});
        player.Give(reply.m_listReward);
        return reply;
    }

    // ---- Lessons

    GameMsg_S2C_BabyStudyRes On(Player& player, const GameMsg_C2S_BabyStudy& request)
    {
        using enum EBabyAbilityType;
        BabyInfo& baby = Home().RequireAtHome(player, request.m_nBabyID);
        const Item_t_baby_constant& rules = Home().Rules();
        // The last branch also catches types that are no ability; the Contains check below refuses
        // those the baby doesn't have.
        const u32 cost = request.studyType == EBabyAbilityType_Language ? rules.f_VitalityCost_Language
                         : request.studyType == EBabyAbilityType_Motion ? rules.f_VitalityCost_Motion
                                                                        : rules.f_VitalityCost_DIY;
        Require(baby.EnumStage() == BabyInfo::Stage::Child && baby.m_mapAbility.Contains(request.studyType));
        // A finish time of 0 means that no lesson is running. One running lesson blocks all
        // abilities, so a baby learns one thing at a time.
        Require(std::ranges::none_of(baby.m_mapAbility, [](const auto& entry) { return entry.second.m_nFinishTime != 0; }),
            kDoneByPartner);
        Require(baby.m_nValue >= cost);
        baby.m_nValue = static_cast<u16>(baby.m_nValue - cost);
        // Contains has already proved the entry exists, so the index operator doesn't add an
        // ability here.
        baby.m_mapAbility[request.studyType].m_nFinishTime = Now() + rules.f_StudyTime;
        Home().TellPartner(player, baby);
        GameMsg_S2C_BabyStudyRes reply;
        reply.m_nBabyID = baby.m_nID;
        reply.m_nFinishTime = static_cast<u32>(baby.m_mapAbility[request.studyType].m_nFinishTime);
        reply.m_nValue = static_cast<i16>(baby.m_nValue);
        reply.m_nType = request.studyType;
        return reply;
    }

    GameMsg_S2C_BabyStudySpeedRes On(Player& player, const GameMsg_C2S_BabyStudySpeed& request)
    {
        BabyInfo& baby = Home().RequireAtHome(player, request.m_nBabyID);
        BabyAbility* ability = baby.m_mapAbility.Find(request.studyType);
        Require(ability != nullptr);
        // Without a running lesson no item is taken, and the reply shows the ability as it stands.
        if (ability->m_nFinishTime != 0) { // Else the partner was faster.
            // The item's effect is in seconds. With 600 left and an item worth 900, the finish
            // time falls 300 into the past and the lesson ends at once below.
            ability->m_nFinishTime -= UseItem(player, request.m_nItemID, 1, Use::Lesson);
            if (ability->m_nFinishTime <= Now())
                Home().FinishStudy(baby, request.studyType);
            Home().TellPartner(player, baby);
        }
        GameMsg_S2C_BabyStudySpeedRes reply;
        reply.m_nBabyID = baby.m_nID;
        reply.m_nType = request.studyType;
        // Read after FinishStudy, so the client sees the outcome and not the state before it.
        reply.m_ability = *ability;
        return reply;
    }

    GameMsg_S2C_GetBabyRankRes On(Player& player, const GameMsg_C2S_GetBabyRank& request)
    {
        struct Place {
            BabyFamily* m_family;
            const BabyInfo* m_baby;
            u32 m_experience;
        };
        // The ranking is built anew for each request. The pointers in Place refer to the families'
        // own babies and are used only within this call.
        std::vector<Place> places;
        for (BabyFamily* family : Home().All())
            for (const BabyInfo& baby : family->m_babies)
                if (baby.EnumStage() == BabyInfo::Stage::Child)
                    places.push_back({family, &baby, Experience(baby, request.type)});
        // Highest experience first; equal babies keep the order in which the families were
        // gathered.
        std::ranges::stable_sort(places, std::greater(), &Place::m_experience);
        // Ranks and the total travel as u8, hence the limit of 255 beside the configured one.
        places.resize(std::min<std::size_t>({places.size(), Home().Rules().f_BabyRankNum, 255}));

        GameMsg_S2C_GetBabyRankRes reply;
        reply.page = request.page;
        reply.allCount = static_cast<u8>(places.size());
        const std::size_t first = std::size_t{request.page} * request.count;
        // The loop covers all places and not just the page, because the player's own rank may lie
        // elsewhere. Ranks count from 1: page 1 with 10 rows covers indexes 10 to 19, which are
        // ranks 11 to 20.
        for (std::size_t i = 0; i < places.size(); ++i) {
            // The first match wins, so a family with two ranked children sees the better one. The
            // rank stays 0 for a player without a place in the shortened list.
            if (reply.myRank == 0 && places[i].m_family == Home().Of(player))
                reply.myRank = static_cast<u8>(i + 1);
            if (i < first || i >= first + request.count)
                continue;
            CBabyRankClientInfo row;
            row.value = places[i].m_experience;
            row.babyList = {*places[i].m_baby};
            for (const u32 id : places[i].m_family->m_parents) {
                Player& parent = RequirePlayer(id);
                row.coupleList.push_back({parent.Info(), parent.Role().m_nModelIndex, parent.Worn()});
            }
            reply.rankDic.Set(static_cast<u8>(i + 1), row);
        }
        return reply;
    }

    // ---- Acting

    GameMsg_S2C_BabyExecuteActionRes On(Player& player, const GameMsg_C2S_BabyExecuteAction& request)
    {
        using enum EExecuteActionRes;
        const BabyInfo& baby = Home().RequireAtHome(player, request.m_nBabyID);
        const auto card = Table<Config_t_animation_card>().GetConfig(request.m_nActionID);
        constexpr int kBabyCard = 6, kChildCard = 7;
        const bool isChild = baby.EnumStage() == BabyInfo::Stage::Child;
        // Cards are split by stage: type 7 for a child, type 6 before that.
        Require(card && static_cast<int>(card->f_type) == (isChild ? kChildCard : kBabyCard), EExecuteActionRes_WrongAction);
        // Applies to both kinds of card below. An item of 0 means that the card needs none.
        Require(card->f_item == 0 || player.Count(card->f_item) >= card->f_cost, EExecuteActionRes_NotEnoughItem);
        if (card->f_player_count > 1) { // The parent who carries the baby takes part, and the room looks on.
            GameRoom& room = Get<Rooms>().Require(player, EExecuteActionRes_NotInRoom);
            Require(baby.m_nCarrierID == player.Id(), EExecuteActionRes_BabyNotCarry);
            Require(!room.m_isDancing, EExecuteActionRes_InDancing);
            Get<Rooms>().PlayCard(room, player, *card, 0);
        } else if (card->f_item != 0 && card->f_cost > 0) {
            player.Take(card->f_item, card->f_cost);
        }
        GameMsg_S2C_BabyExecuteActionRes reply;
        reply.m_nActionID = request.m_nActionID;
        reply.m_nBabyID = request.m_nBabyID;
        return reply;
    }

    std::optional<GameMsg_S2C_ChangeBabyViewRes> On(Player& player, const GameMsg_C2S_ChangeBabyView& request)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        // The view can be changed only while carrying a baby, which matches BabyCarry ending it
        // when the baby is put down.
        Require(Home().CarriedBy(player).IsCarried());
        player.State<Parent>().m_isBabyView = request.m_bBabyView;
        GameMsg_S2C_ChangeBabyViewRes change;
        change.m_nRoleID = player.Id();
        change.m_bBabyView = request.m_bBabyView;
        // The change goes to the room as a message, so the handler returns no reply of its own.
        room.Send(change);
        return std::nullopt;
    }

private:
    // The values run on from 4, so Growth is 5, Vitality 6 and Lesson 7. Inserting an entry would
    // shift the later ones away from the table.
    enum class Use : u16 { Sex = 4, Growth, Vitality, Lesson }; // Values of t_item's f_AssignmentType.

    Nursery& Home() const { return Get<Nursery>(); }

    /// In one ability, or in all together for the type Default.
    static u32 Experience(const BabyInfo& baby, EBabyAbilityType wanted)
    {
        u32 sum = 0;
        for (const auto& [type, ability] : baby.m_mapAbility)
            if (wanted == EBabyAbilityType::EBabyAbilityType_Default || wanted == type)
                sum += ability.m_nExp;
        return sum;
    }

    // Serves the steps before birth, where m_nTime and m_nSex still mean due time and chance. An
    // unknown id and a born baby are both refused.
    BabyInfo& Embryo(Player& player, u32 id) const
    {
        BabyInfo* baby = Home().Require(player).Find(id);
        Require(baby && baby->EnumStage() == BabyInfo::Stage::Embryo);
        return *baby;
    }

    /// Takes the items and returns what they do together.
    u32 UseItem(Player& player, u32 item, u32 count, Use use) const
    {
        const Row<Item_t_item> row = Table<Config_t_item>().GetConfig(item);
        // The item must be meant for this very use, so food can't shorten a lesson. A count of 0
        // is refused before anything is taken.
        Require(row && row->f_AssignmentType == static_cast<u16>(use) && count >= 1);
        player.Take(item, count);
        // The effect grows with the count: 3 items worth 20 each return 60. What the number means,
        // percent, points or seconds, is up to the caller.
        return row->f_Assignment * count;
    }

    // Kept in this area and not in the family. BabyChangeName compares the last renaming with the
    // player asking now.
    std::map<u32, LastChange> m_renamings; // By baby.
};
AREA(BabyCareArea)

} // namespace World
