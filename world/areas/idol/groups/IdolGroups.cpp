/*
 * Keeps the idol groups, their members and applicants, and tells the clients about each change of
 * membership. The groups live in one GroupBook, where the first member of a group is its leader;
 * fans are kept with the player and outlast a group. Requests check everything through Require
 * before they pay or change the book, and then go through Found, Apply, Admit or Remove. A player
 * is in one group at most, which Create, Apply and Admit each check. Residents take part through
 * the same requests as persons, sent after a delay.
 */
#include "world/areas/idol/groups/IdolGroups.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/idol/groups/IdolTables.h"
#include "client/protocol/idol/IdolGroupMessages.h"
#include "client/role/record/GemPayment.h"
#include "engine/base/Letters.h"
#include "engine/base/Text.h"
#include "world/areas/idol/election/IdolElection.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/PayInPoints.h"

namespace World {

namespace {

// The number is raised before it is used, so the first group is 1001. It is not lowered when a
// group is dismissed, so no number is given twice.
struct GroupBook {
    OrderedMap<u32, IdolGroup> m_groups;
    u32 m_lastId = 1000;
    FIELDS(m_groups, m_lastId)
};

struct IdolCareer {
    u32 m_fans = 0;
    u32 m_banTime = 0; // Until then the player may not dance in the election.
    FIELDS(m_fans, m_banTime)
};

struct ResidentGroup {
    std::string_view m_name;
    std::vector<std::string_view> m_members; // The leader comes first.
};
// Mochi, Dante, 小雨, Remy and Ivy are free for the groups of persons.
const ResidentGroup kResidentGroups[] = {
    {"Moonlit Four", {"Luna", "Kai", "Saffron", "Orion"}}, {"Pixel Parade", {"Pixel", "Theo"}}, {"节奏街区", {"阿豪"}}};

/// The reply of a request that succeeded, with the number that it is about.
template <class Reply>
Reply Done(u32 Reply::*field, u32 value)
{
    Reply reply;
    reply.*field = value;
    return reply;
}

} // namespace

void IdolGroups::Start()
{
    Handle<GameMsg_C2S_Idol_Create, GameMsg_C2S_Idol_GetList, GameMsg_C2S_Idol_SearchGroup, GameMsg_C2S_Idol_Apply,
        GameMsg_C2S_Idol_AutoApply, GameMsg_C2S_Idol_CancelApply, GameMsg_C2S_Idol_ChangedLogo, GameMsg_C2S_Idol_Rename,
        GameMsg_C2S_Idol_ChangeLeader, GameMsg_C2S_Idol_Dismiss, GameMsg_C2S_Idol_KickMember, GameMsg_C2S_Idol_GetApplyList,
        GameMsg_C2S_Idol_ReplyApply, GameMsg_C2S_Idol_BatchReplyApply, GameMsg_C2S_Idol_Quit>(this);
    // The notice that Apply sends to a leader is also heard here, which lets a resident who leads
    // a group answer it.
    Hear<GameMsg_S2C_Idol_NotifyApply>(this);
}

// ---- The beginning

/// The rich accounts lead a group with residents, and others wait for an answer.
void IdolGroups::Prepare(Player& player, Preset preset)
{
    // The level is widened to u32 before it is squared. Level 20 gives 100 + 20 * 20 * 11 = 4500
    // fans, a new account 100.
    player.State<IdolCareer>().m_fans = 100 + (preset == Preset::New ? 0 : u32{player.Level()} * player.Level() * 11);
    const auto idOf = [this](std::string_view name) { return FindPlayer(name)->Id(); };
    // The first resident to be prepared founds the groups for all of them. The names must belong
    // to existing players by then, because idOf uses what it finds without a check.
    if (preset == Preset::Resident && All().empty())
        for (const auto& [name, members] : kResidentGroups) {
            std::vector<u32> ids;
            for (const std::string_view member : members)
                ids.push_back(idOf(member));
            Found(std::string(name), ids).m_isCustomLogo = true;
        }
    if (preset != Preset::Rich)
        return;
    std::vector<u32> members{player.Id()};
    // Both arms of the choice need the same type, so the shorter list is filled up with an empty
    // name, which the loop skips. A friend who already has a group is passed over, to keep to one
    // group for each player.
    for (const std::string_view friendly : player.Sex() == Sex_Type::Girl ? std::array{"Mochi", "Dante"} : std::array{"小雨", ""})
        if (!friendly.empty() && !Of(*FindPlayer(friendly)))
            members.push_back(idOf(friendly));
    IdolGroup& group = Found(FreeName(player.Sex() == Sex_Type::Girl ? "Stardust" : "Afterglow"), members);
    group.m_applicants = {idOf("Ivy"), idOf("Remy")};
    Get<IdolElection>().SignUp(group.m_id);
}

void IdolGroups::OnEnter(Player& player)
{
    SendRole(player);
    if (const IdolGroup* group = Of(player)) {
        SendGroup(player, *group);
        TellAboutMember(player);
    }
}

void IdolGroups::OnLeave(Player& player)
{
    // Put off until the leaving is done, so that the record sent to the group can show the player
    // as offline. The Player object must still exist then.
    Later(0, [this, &player] { TellAboutMember(player); });
}

void IdolGroups::OnNewInfo(Player& player) { TellAboutMember(player); }

// ---- Groups

std::vector<IdolGroup*> IdolGroups::All()
{
    std::vector<IdolGroup*> groups;
    for (auto& [id, group] : State<GroupBook>().m_groups.Entries())
        groups.push_back(&group);
    return groups;
}

IdolGroup* IdolGroups::Find(u32 groupId) { return State<GroupBook>().m_groups.Find(groupId); }

// Searches the members of one group after another and returns the first match, or null. That is
// enough as long as nobody is in two groups.
IdolGroup* IdolGroups::Of(const Player& player)
{
    for (IdolGroup* group : All())
        if (std::ranges::count(group->m_members, player.Id()) > 0)
            return group;
    return nullptr;
}

IdolGroup& IdolGroups::RequireGroup(const Player& player)
{
    IdolGroup* const group = Of(player);
    Require(group != nullptr);
    return *group;
}

IdolGroup& IdolGroups::RequireLed(const Player& leader)
{
    IdolGroup& group = RequireGroup(leader);
    Require(group.Leader() == leader.Id());
    return group;
}

std::vector<Player*> IdolGroups::MembersOf(const IdolGroup& group) const
{
    std::vector<Player*> members;
    EachOf(group.m_members, [&](u32 roleId) {
        if (Player* member = FindPlayer(roleId)) {
            member->State<IdolCareer>();
            members.push_back(member);
        }
    });
    return members;
}

// Checks nothing: the callers see to it that the name is free and the members have no group. The
// first member becomes the leader. The reference leads to the group in the book, so callers can go
// on to change it.
IdolGroup& IdolGroups::Found(const std::string& name, std::vector<u32> members)
{
    GroupBook& book = State<GroupBook>();
    const u32 id = ++book.m_lastId;
    book.m_groups.Set(id, {id, name, false, std::move(members), {}});
    return *book.m_groups.Find(id);
}

// With four groups in the book, a second "Stardust" becomes "Stardust 4". Create and Rename use it
// as a test instead: a name that comes back changed is taken.
std::string IdolGroups::FreeName(std::string_view name) const
{
    const auto& groups = State<GroupBook>().m_groups;
    const bool isTaken = std::ranges::any_of(groups, [&](const auto& entry) { return entry.second.m_name == name; });
    return isTaken ? Format("{0} {1}", name, groups.size()) : std::string(name);
}

// ---- What others see of an idol

IdolBaseInfo IdolGroups::ValuesOf(Player& player) const
{
    IdolBaseInfo values;
    values.fans = player.State<IdolCareer>().m_fans;
    values.idolLevel = 1;
    // Keeps the last row whose threshold is reached, so the table has to rise by f_IdolExp. With
    // thresholds of 0, 100 and 500, 250 fans give the second row. Below the first one the level
    // stays 1.
    for (const Item_t_idollevel& level : Table<Config_t_idollevel>().Array) {
        if (level.f_IdolExp > values.fans)
            break;
        values.idolLevel = static_cast<u16>(level.f_IdolLevel);
        values.feel = level.f_Attribute_Musicality;
        values.beat = level.f_Attribute_Rhythm;
        values.technique = level.f_Attribute_Skill;
        values.shape = level.f_Attribute_Body;
    }
    values.charm = values.feel + values.beat + values.technique + values.shape;
    return values;
}

template <class Record>
void IdolGroups::Describe(Player& player, Record& record) const
{
    static_cast<IdolBaseInfo&>(record) = ValuesOf(player);
    record.playerInfo = player.Info();
    record.isOnline = player.IsOnline();
    record.offlineTime = player.LastSeen();
    record.banTime = player.State<IdolCareer>().m_banTime;
}

IdolMemberInfo IdolGroups::RecordOf(Player& member, const IdolGroup& group) const
{
    IdolMemberInfo record;
    Describe(member, record);
    record.isLeader = group.Leader() == member.Id();
    return record;
}

IdolApplyInfo IdolGroups::ApplicationOf(Player& player) const
{
    IdolApplyInfo record;
    Describe(player, record);
    return record;
}

IdolGroupListInfo IdolGroups::ListingOf(const IdolGroup& group, const Player& viewer)
{
    IdolGroupListInfo listing{
        group.m_id, group.m_name, group.m_isCustomLogo, std::ranges::count(group.m_applicants, viewer.Id()) > 0, {}};
    for (Player* member : MembersOf(group))
        listing.memberList.push_back(RecordOf(*member, group));
    return listing;
}

// The group number is set for members alone, so the message also tells a player that the group is
// gone. It has to be sent after the book has changed.
void IdolGroups::SendRole(Player& player)
{
    GameMsg_S2C_Idol_SyncRoleInfo msg;
    static_cast<IdolBaseInfo&>(msg.roleInfo) = ValuesOf(player);
    msg.roleInfo.banTime = player.State<IdolCareer>().m_banTime;
    if (const IdolGroup* group = Of(player))
        msg.roleInfo.groupId = group->m_id;
    player.Send(msg);
}

void IdolGroups::SendGroup(Player& player, const IdolGroup& group)
{
    GameMsg_S2C_Idol_SyncGroupInfo msg;
    msg.groupInfo.groupId = group.m_id;
    msg.groupInfo.groupName = group.m_name;
    msg.groupInfo.isCustomLogo = group.m_isCustomLogo;
    for (Player* member : MembersOf(group))
        msg.groupInfo.memberDic.Set(member->Id(), RecordOf(*member, group));
    player.Send(msg);
}

void IdolGroups::TellAboutMember(Player& member)
{
    const IdolGroup* const group = Of(member);
    if (!group)
        return;
    GameMsg_S2C_Idol_UpdateMemberInfo msg;
    msg.menberInfo = RecordOf(member, *group);
    SendAll(*group, msg);
}

void IdolGroups::GiveFans(Player& player, u32 fans)
{
    player.State<IdolCareer>().m_fans += fans;
    GameMsg_S2C_Idol_UpdateBaseInfo msg;
    msg.baseInfo = ValuesOf(player);
    player.Send(msg);
    TellAboutMember(player);
}

// ---- Founding and finding

void IdolGroups::PayInPoints(Player& player, u32 setting)
{
    const Row<Item_t_system_config> row = Table<Config_t_system_config>().GetConfig(setting);
    // A price that is missing or cannot be read counts as 0. The qualified name is needed because
    // the method hides the free function of the same name.
    World::PayInPoints(player, row ? ParseOrZero<u32>(row->f_value) : 0, kFeaturePointsPerGem);
}

GameMsg_S2C_Idol_CreateRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_Create& request)
{
    // The checks stand before the payment, so that a refused request costs nothing. The player's
    // open applications are withdrawn before the group is founded.
    Require(!Of(player), kAlreadyDone);
    Require(IsSeen(request.groupName));
    Require(FreeName(request.groupName) == request.groupName, kNameTaken);
    PayInPoints(player, SystemSetting::kIdolGroupPrice);
    for (IdolGroup* other : All())
        Withdraw(*other, player.Id());
    const IdolGroup& group = Found(request.groupName, {player.Id()});
    SendGroup(player, group); // It comes first, because a client that first hears of the role takes it for an admission.
    SendRole(player);
    LetResidentsApply(group.m_id);
    return {};
}

GameMsg_S2C_Idol_GetListRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_GetList& request)
{
    constexpr std::size_t kRows = 5; // One more shows that there is a next page.
    std::vector<IdolGroup*> groups = All();
    std::erase_if(groups, [&](const IdolGroup* group) {
        return (request.type == EIdolGroupSearchType::EIdolGroupSearchType_Idle && group->IsFull()) ||
               (!request.isIncludeMine && group == Of(player));
    });
    GameMsg_S2C_Idol_GetListRes reply;
    reply.pageNum = request.pageNum;
    reply.type = request.type;
    reply.allCount = static_cast<u32>(groups.size());
    // Pages count from 0. With 12 groups, page 0 holds the entries 0 to 5, page 1 the entries 5 to
    // 10 and page 2 the last two; the extra row comes again as the first of the next page. A page
    // past the end is empty.
    for (std::size_t i = request.pageNum * kRows; i < std::min(groups.size(), (request.pageNum + 1) * kRows + 1); ++i)
        reply.groupList.push_back(ListingOf(*groups[i], player));
    return reply;
}

GameMsg_S2C_Idol_SearchGroupRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_SearchGroup& request)
{
    GameMsg_S2C_Idol_SearchGroupRes reply;
    if (const IdolGroup* group = Find(request.groupId)) {
        reply.isFind = true;
        reply.groupListInfo = ListingOf(*group, player);
    }
    return reply;
}

// ---- Applications

void IdolGroups::Apply(IdolGroup& group, Player& player)
{
    Require(!Of(player) && !group.IsFull());
    Require(std::ranges::count(group.m_applicants, player.Id()) == 0, kAlreadyDone);
    // The application is in the book before the leader hears of it, and it stands even if no
    // leader can be found.
    group.m_applicants.push_back(player.Id());
    GameMsg_S2C_Idol_NotifyApply news;
    news.isApply = true;
    news.info = ApplicationOf(player);
    if (Player* leader = FindPlayer(group.Leader()))
        leader->Send(news);
}

// Does nothing without an application, so callers can sweep through all groups. isApply keeps its
// default here, which is how the receiver tells a withdrawal from an application.
void IdolGroups::Withdraw(IdolGroup& group, u32 applicant)
{
    if (std::erase(group.m_applicants, applicant) == 0)
        return;
    GameMsg_S2C_Idol_NotifyApply news;
    news.info = ApplicationOf(RequirePlayer(applicant));
    if (Player* leader = FindPlayer(group.Leader()))
        leader->Send(news);
}

GameMsg_S2C_Idol_ApplyRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_Apply& request)
{
    IdolGroup* const group = Find(request.groupId);
    Require(group != nullptr);
    Apply(*group, player);
    return Done(&GameMsg_S2C_Idol_ApplyRes::groupId, request.groupId);
}

GameMsg_S2C_Idol_AutoApplyRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_AutoApply&)
{
    Require(!Of(player));
    GameMsg_S2C_Idol_AutoApplyRes reply;
    for (IdolGroup* group : All())
        if (!group->IsFull() && std::ranges::count(group->m_applicants, player.Id()) == 0) {
            Apply(*group, player);
            reply.groupIdList.push_back(group->m_id);
        }
    Require(!reply.groupIdList.empty(), kAlreadyDone);
    return reply;
}

GameMsg_S2C_Idol_CancelApplyRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_CancelApply& request)
{
    if (IdolGroup* group = Find(request.groupId))
        Withdraw(*group, player.Id());
    return Done(&GameMsg_S2C_Idol_CancelApplyRes::groupId, request.groupId);
}

GameMsg_S2C_Idol_GetApplyListRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_GetApplyList&)
{
    GameMsg_S2C_Idol_GetApplyListRes reply;
    for (const u32 roleId : RequireLed(player).m_applicants)
        reply.applyList.push_back(ApplicationOf(RequirePlayer(roleId)));
    return reply;
}

GameMsg_S2C_Idol_ReplyApplyRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_ReplyApply& request)
{
    constexpr u32 kNoSuchApplication = 24006; // in groups.txt
    IdolGroup& group = RequireLed(player);
    // A refusal needs neither an application nor a free place, so it also succeeds when the
    // applicant has withdrawn just before.
    Require(!request.isAllow || std::ranges::count(group.m_applicants, request.roleId) > 0, kNoSuchApplication);
    Require(!request.isAllow || !group.IsFull());
    // Taken out before Admit, whose withdrawals would otherwise send the leader a notice about the
    // very application that was accepted.
    std::erase(group.m_applicants, request.roleId);
    if (request.isAllow)
        Admit(group, RequirePlayer(request.roleId));
    return Done(&GameMsg_S2C_Idol_ReplyApplyRes::roleId, request.roleId);
}

GameMsg_S2C_Idol_BatchReplyApplyRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_BatchReplyApply& request)
{
    IdolGroup& group = RequireLed(player);
    // The list is moved out first, because Admit would erase from it during the loop. Applicants
    // come in the order of their requests; with two places left and five of them without a group,
    // the first two get in and the others are dropped.
    for (const u32 roleId : std::exchange(group.m_applicants, {}))
        if (request.isAllow && !group.IsFull())
            Admit(group, RequirePlayer(roleId));
    GameMsg_S2C_Idol_BatchReplyApplyRes reply;
    reply.m_bAllow = request.isAllow;
    return reply;
}

/// A resident who leads a group takes everybody.
void IdolGroups::On(Player& resident, const GameMsg_S2C_Idol_NotifyApply& application)
{
    if (!application.isApply)
        return;
    // The number is copied because the answer outlives the message. It goes through the usual
    // request, so an application withdrawn in the meantime is refused there.
    Later(4, [&resident, roleId = application.info.roleId()] {
        GameMsg_C2S_Idol_ReplyApply answer;
        answer.isAllow = true;
        answer.roleId = roleId;
        resident.Ask(answer);
    });
}

void IdolGroups::LetResidentsApply(u32 groupId)
{
    // The residents without a group apply one after another, with delays of 5, 10, 15 and so on.
    // The group is captured by number, as it may be gone when a request runs; the request checks
    // everything again.
    double delay = 0;
    for (Player* resident : Residents())
        if (!Of(*resident))
            Later(delay += 5, [resident, groupId] {
                GameMsg_C2S_Idol_Apply request;
                request.groupId = groupId;
                resident->Ask(request);
            });
}

// ---- Members

void IdolGroups::Admit(IdolGroup& group, Player& newcomer)
{
    // An applicant may have found a group since, for instance through another leader's answer.
    if (Of(newcomer))
        return;
    for (IdolGroup* other : All())
        Withdraw(*other, newcomer.Id());
    group.m_members.push_back(newcomer.Id());
    GameMsg_S2C_Idol_NotifyMemberIn news;
    news.menberInfo = RecordOf(newcomer, group);
    SendAll(group, news, &newcomer);
    // The role goes out before the group, the other way round than in Create, because here the
    // client should take it for an admission.
    SendRole(newcomer);
    SendGroup(newcomer, group);
}

// The others are told first. The member is erased before SendRole, which would otherwise still
// report the old group. tellsMember is false for a player who quits, as the reply to that request
// is news enough.
void IdolGroups::Remove(IdolGroup& group, Player& member, bool tellsMember)
{
    GameMsg_S2C_Idol_NotifyMemberOut news;
    news.roleId = member.Id();
    SendAll(group, news, &member);
    if (tellsMember)
        SendOrMail(member, news, MailAbout::RemovalFromGroup, {group.m_name});
    std::erase(group.m_members, member.Id());
    SendRole(member);
}

void IdolGroups::On(Player& player, const GameMsg_C2S_Idol_ChangedLogo& request)
{
    RequireLed(player).m_isCustomLogo = request.isCustom;
}

GameMsg_S2C_Idol_RenameRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_Rename& request)
{
    IdolGroup& group = RequireLed(player);
    Require(IsSeen(request.newName));
    // The group's own name counts as taken too, so renaming it to the same name is refused before
    // anything is paid.
    Require(FreeName(request.newName) == request.newName, kNameTaken);
    PayInPoints(player, SystemSetting::kIdolGroupRenamePrice);
    group.m_name = request.newName;
    GameMsg_S2C_Idol_NotifyRename news;
    news.newName = group.m_name;
    SendAll(group, news, &player);
    GameMsg_S2C_Idol_RenameRes reply;
    reply.newName = group.m_name;
    return reply;
}

GameMsg_S2C_Idol_ChangeLeaderRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_ChangeLeader& request)
{
    IdolGroup& group = RequireLed(player);
    const auto successor = std::ranges::find(group.m_members, request.newLeaderId);
    Require(successor != group.m_members.end(), kHasLeft);
    // The first place makes the leader, so the two trade places: members 7, 8 and 9 with the
    // successor 9 become 9, 8 and 7.
    std::iter_swap(group.m_members.begin(), successor);
    GameMsg_S2C_Idol_NotifyChangeLeader news;
    news.newLeaderId = request.newLeaderId;
    news.oldLeaderId = player.Id();
    SendAll(group, news, &player);
    return Done(&GameMsg_S2C_Idol_ChangeLeaderRes::newLeaderId, request.newLeaderId);
}

GameMsg_S2C_Idol_DismissRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_Dismiss&)
{
    // A copy, because the name and the members are needed after the group has left the book. It
    // leaves first, so that SendRole finds no group for the members.
    const IdolGroup group = RequireLed(player);
    State<GroupBook>().m_groups.Remove(group.m_id);
    for (Player* member : MembersOf(group)) {
        if (member != &player)
            SendOrMail(*member, GameMsg_S2C_Idol_NotifyDismiss(), MailAbout::EndOfGroup, {group.m_name});
        SendRole(*member);
    }
    return {};
}

GameMsg_S2C_Idol_KickMemberRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_KickMember& request)
{
    IdolGroup& group = RequireLed(player);
    Require(request.roleId != player.Id());
    if (std::ranges::count(group.m_members, request.roleId) > 0) // Else the member has left just now.
        Remove(group, RequirePlayer(request.roleId), true);
    return Done(&GameMsg_S2C_Idol_KickMemberRes::roleid, request.roleId);
}

GameMsg_S2C_Idol_QuitRes IdolGroups::On(Player& player, const GameMsg_C2S_Idol_Quit&)
{
    IdolGroup* const group = Of(player);
    if (!group) // She has been removed just now, or the group has ended.
        return {};
    // A leader has to hand over the group or dismiss it, so that a group is not left without one.
    Require(group->Leader() != player.Id());
    Remove(*group, player, false);
    return {};
}

AREA(IdolGroups)

} // namespace World
