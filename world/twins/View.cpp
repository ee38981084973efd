/*
 * Writes what one client knows and shows of a room into a map from paths to texts, and compares
 * two such maps. ViewOfRoom fills the map through Sheets, one for each heading; Save and LoadView
 * carry it through a JSON file; Differences lists the paths on which the two sides disagree.
 * Writers and comparison are tied together by the paths alone: the beginning tells when a path may
 * be skipped, and the ending tells how far its values may lie apart. Whoever renames a key has to
 * keep both in step.
 */
#include "world/twins/View.h"

#include <sstream>

#include <nlohmann/json.hpp>

#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/hud/panels/UI_DancerHeadInfo.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/ICoreGame.h"
#include "client/figures/costume/Discolor.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/pinch/QVPinchFace.h"
#include "client/figures/pinch/QVPinchFaceHelper.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/figures/states/AnimationCard.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "engine/base/Json.h"
#include "engine/draw/TextLayout.h"
#include "engine/io/Files.h"
#include "engine/navigation/NavMesh.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "world/tour/Finger.h"
#include "world/tour/harness/Promises.h"

namespace World {

namespace {

using Room::Activity;

// How the end of a path tells what is compared. All other values are equal or not.
constexpr std::string_view kPlace = "@", kDirection = "~";
// AddCompany's keys "spirit at" and "baby at" get this ending once PutPlace has added the "@".
constexpr std::string_view kCompanion = " at@"; // Companions walk about a little.
// It matches "place on the ride", the key that AddAvatar uses for somebody on a prop.
constexpr std::string_view kRide = " ride@"; // Those of the yacht go by the server's clock, which has whole seconds.

constexpr std::string_view kInSight = "in sight/"; // So begin the paths that are compared only while no window covers a scene.
// Stands for a path that one side does not have, which is not the same as an empty text.
constexpr std::string_view kNothing = "(nothing)";
// Whether this path exists also tells Differences which side is looking at the results.
constexpr std::string_view kResults = "round/results"; // The other one may have gone back to the room.
constexpr std::string_view kPromises = "room/broken promises"; // There shall be none.

/// Writes values below one name.
class Sheet {
public:
    // The sheet writes straight into the view and keeps no values, so several sheets can share one
    // view.
    Sheet(View& view, std::string name) : m_view(view), m_name(std::move(name)) {}

    template <class T>
    void Put(std::string_view key, const T& value)
    {
        // A key that is put twice keeps its last value.
        m_view[Format("{0}/{1}", m_name, key)] = Format("{0}", value);
    }
    void PutPlace(std::string_view key, const SceneObject& room, const SceneObject& object)
    {
        // Places are taken relative to the room's root, so that they can be compared even if the
        // two clients have put the room elsewhere in their worlds. PlaceIn reads the three numbers
        // back.
        const Vec3 at = room.ToLocal(object.Position());
        Put(Format("{0}{1}", key, kPlace), Format("{0} {1} {2}", at.x, at.y, at.z));
    }

private:
    // Only a reference, so the view has to outlive the sheet.
    View& m_view;
    const std::string m_name;
};

std::string LabelsOf(const SceneObject& object)
{
    // Empty labels leave no gap. AddWindows relies on the bar between the texts when it cuts off
    // the last one.
    std::vector<std::string> texts;
    for (const UILabel* label : object.AllBelow<UILabel>())
        if (!label->Text().empty())
            texts.push_back(StripMarkup(label->Text()));
    return Join(texts, " | ");
}

std::string PicturesOf(const SceneObject& object)
{
    std::vector<std::string> names;
    // Sprites without a picture are left out, even if they carry a name.
    for (const UISprite* sprite : object.AllBelow<UISprite>())
        if (sprite->Sprite())
            names.push_back(sprite->m_spriteName);
    return Join(names, " ");
}

// Makes lists comparable whose order may differ between the clients. The texts are sorted, not the
// numbers: 9, 10 and 2 become "10 2 9", which does no harm as both sides do the same.
template <class List>
std::string Sorted(const List& items)
{
    std::vector<std::string> texts;
    for (const auto& item : items)
        texts.push_back(Format("{0}", item));
    std::ranges::sort(texts);
    return Join(texts, " ");
}

// ---- A participant

void AddRecord(Sheet& sheet, const RoomPlayerData& record)
{
    const ClientPlayer& self = ClientPlayer::Singleton(); // One's own level stands elsewhere.
    sheet.Put("seat", record.rolePos);
    sheet.Put("host", record.isHost);
    sheet.Put("state", NameOf(record.roleState));
    sheet.Put("type", NameOf(record.roleRoomType));
    sheet.Put("team", NameOf(record.TeamColor));
    sheet.Put("moves", NameOf(record.moveType));
    // Somebody who stands gets 0, whatever the chair's field still holds.
    sheet.Put("chair", record.isSitDown ? static_cast<int>(record.chairIndex) : 0);
    sheet.Put("level", record.roleId == self.RoleID() ? self.RoleInfo()->Level() : record.roleLevel);
    sheet.Put("group", record.danceGroupName);
    sheet.Put("frame", record.FrameID);
    sheet.Put("ring", record.m_nRingID);
    sheet.Put("poses", Sorted(std::array{record.m_nAnimCardIndexStand, record.m_nAnimCardIndexIdle, record.m_nAnimCardIndexWalk,
                           record.m_nAnimCardIndexRun, record.m_nAnimCardIndexDanceStart, record.m_nAnimCardIndexEnterRoom}));
    // Without a carried baby the text is empty but the path remains, so a baby that only one side
    // knows shows up as a different value.
    const Shared<RoomBaby> baby = record.IsCarryBaby() ? record.roomBaby : nullptr;
    sheet.Put("baby",
        baby ? Format("{0} {1} {2}: {3}", baby->m_nBabyID, baby->m_strName, baby->m_bBabyView, Sorted(baby->m_listCothType))
             : "");
}

/// Some poses alternate by chance or take their time.
eCharState PoseOf(eCharState state)
{
    // One client may still play the beginning of a card while the other has come to its resting
    // pose, so both are told as the resting one.
    switch (state) {
    case eCharState::OptionalAnim: return eCharState::Idle;
    case eCharState::AskerCardAnimBegin: return eCharState::AskerCardAnimIdle;
    case eCharState::ReceiveCardAnimBegin: return eCharState::ReceiveCardAnimIdle;
    default: return state;
    }
}

/// The clothes, the shape and the dyes that really show on a body.
void AddLook(Sheet& sheet, const NewPlayer::Player& avatar, const SceneObject& body)
{
    std::vector<u32> worn, seen, shape;
    // What should be worn and what can be seen are kept apart: a piece that is in the costume but
    // has no active object is missing only from the second list.
    for (const auto& [slot, item] : avatar.OriginCostumeDic())
        worn.push_back(item);
    for (const auto& [slot, part] : avatar.CurrentCostumeDic())
        if (part && part->CostumeObj && part->CostumeObj->IsActive())
            seen.push_back(part->ItemID);
    sheet.Put("clothes", Sorted(worn));
    sheet.Put("clothes in sight", Sorted(seen));
    // These values are not sorted, because the position in the list is all that tells which detail
    // a value belongs to.
    for (const Quovella::QVPinchFace* pinch : body.AllBelow<Quovella::QVPinchFace>())
        for (const EnumTable::Entry& detail : TableOf<Quovella::PartDetail>().Entries())
            shape.push_back(pinch->GetDetail(static_cast<Quovella::PartDetail>(detail.m_value)));
    std::string details;
    for (const u32 detail : shape)
        details += Format("{0} ", detail);
    sheet.Put("shape", details);
    std::vector<std::string> dyes;
    for (Modules::UI::Discolor* dye : body.AllBelow<Modules::UI::Discolor>()) {
        std::string colors = dye->Object().Name() + ":";
        for (int material = 0; material < static_cast<int>(dye->AllMaterial().size()); ++material)
            for (int channel = 0; channel < Modules::UI::Discolor::channelStep; ++channel) {
                // Rounding to hundredths keeps tiny differences in the floats from counting: 0.236
                // becomes 24.
                const Vec4 color = glm::round(dye->GetColor(material, channel) * 100.0f);
                colors += Format("{0},{1},{2};", color.x, color.y, color.z);
            }
        dyes.push_back(colors);
    }
    sheet.Put("dyes", Sorted(dyes));
}

void AddCompany(Sheet& sheet, const Room::RoomBase& room, const Room::RoomPlayer& who)
{
    const Shared<Dance::CharacterSpirit> spirit = who.player->CurrSpirit;
    // Wherever each screen has seen him last.
    const bool waitsForHim = room.Doings().Of(who) == Activity::Prop || !NavMesh::SurfaceAt(who.Body().Position());
    // A spirit whose configuration is missing is told as 0, like no spirit at all.
    sheet.Put("spirit", spirit && spirit->config ? spirit->config->f_SpiritID : 0);
    // Places are left out while he is on a prop or off the navigation mesh, as the companions then
    // stay where they were.
    if (spirit && spirit->gameObject && spirit->gameObject->IsActive() && !waitsForHim)
        sheet.PutPlace("spirit at", room.RoomRoot(), *spirit->gameObject);
    const Room::RoomBabyInfo* baby = room.BabyControl().GetRoomBabyInfo(who.roleId);
    sheet.Put("baby", baby != nullptr);
    // The baby may be known before it has a body; until then only its presence is told.
    if (baby && baby->baby->gameObject) {
        if (!waitsForHim)
            sheet.PutPlace("baby at", room.RoomRoot(), *baby->baby->gameObject);
        sheet.Put("baby rides", baby->baby->IsRideOnVehicle());
        sheet.Put("baby plays", baby->baby->IsPlayCardAnim());
    }
}

void AddAvatar(Sheet& sheet, const Room::RoomBase& room, const Room::RoomPlayer& who)
{
    const NewPlayer::Player& avatar = *who.player;
    const Activity activity = room.Doings().Of(who);
    // The key picks the tolerance: "place on the ride@" allows 2 and "place@" 0.5. If the clients
    // disagree about the ride, the two keys differ and each is reported as missing on the other
    // side.
    sheet.PutPlace(activity == Activity::Prop ? "place on the ride" : "place", room.RoomRoot(), who.Body());
    // Fishing is told as walking, and its pose as idle, so that the one who fishes and the one who
    // watches write the same.
    const bool fishes = activity == Activity::Fish; // No message tells who does.
    const bool isPoseSeen = !fishes && activity != Activity::Dance; // Only those who dance on a stage see the others move there.
    if (activity == Activity::Seat || activity == Activity::Prop) { // Elsewhere, nobody is told which way the others turn.
        const Vec3 ahead = who.Body().Forward();
        // Measured from the z axis towards x, in degrees from -180 to 180: facing (1, 0, 0) gives
        // 90. Agree takes care of the jump at the ends.
        sheet.Put(Format("faces{0}", kDirection), glm::degrees(std::atan2(ahead.x, ahead.z)));
    }
    sheet.Put("does", NameOf(fishes ? Activity::Walk : activity));
    sheet.Put("pose", NameOf(isPoseSeen ? PoseOf(avatar.CurrentState()) : eCharState::Idle));
    sheet.Put("shown", who.Body().IsActive());
    // In whole hundredths, so 1.004 counts as 100.
    sheet.Put("size", std::round(who.Body().Scale().y * 100));
    sheet.Put("rides", avatar.IsRideVehicle());
    // Role ids stand for the partners, and 0 for nobody, because the objects themselves mean
    // nothing to the other client.
    sheet.Put("rides with", avatar.AskerVehicle && avatar.AskerVehicle->Rider() ? avatar.AskerVehicle->Rider()->RoleId : 0);
    sheet.Put("flies", avatar.IsInFlight);
    sheet.Put("hovers", avatar.IsFly());
    sheet.Put("in the sea", avatar.IsInSea);
    sheet.Put("is a spirit", avatar.IsSpiritAvatar());
    sheet.Put("card", avatar.PlayingCard ? avatar.PlayingCard->CardID() : 0);
    sheet.Put("card with", avatar.PlayingCardPartner ? avatar.PlayingCardPartner->RoleId : 0);
    sheet.Put("card with baby", static_cast<bool>(avatar.PlayingCardBaby));
    if (!avatar.IsSpiritAvatar() && !who.roomPlayer->IsBabyView()) { // Nobody sees them now. New clothes are put on afterwards.
        const NewPlayer::PlayerVehicle* mount = avatar.CurrentVehicle();
        sheet.Put("mount", mount ? mount->ItemID : 0);
        AddLook(sheet, avatar, who.Body());
    }
    AddCompany(sheet, room, who);
    // The plates are searched for in the whole scene and matched by role id, not looked up below
    // the body.
    for (const auto* plate : Single<Scene>().FindComponents<Modules::UI::UI_Billboard_CharacterTop>())
        if (plate->RoleID == who.roleId) {
            sheet.Put("plate", LabelsOf(plate->Object()));
            sheet.Put("plate's pictures", PicturesOf(plate->Object()));
        }
}

// ---- The room

void AddRoom(Sheet& sheet, const ClientRoomInfo& info)
{
    // The order of the list is kept, so the same people in another order count as a difference.
    const auto names = [](const RoomPlayers& players) {
        std::string text;
        for (const Shared<RoomPlayerData>& player : players)
            text += player->roleName + ", ";
        return text;
    };
    sheet.Put("number", info.roomNum);
    sheet.Put("name", info.roomName);
    sheet.Put("password", info.roomHasPwd);
    sheet.Put("type", NameOf(info.roomType));
    sheet.Put("scene", info.roomSceneId);
    sheet.Put("teams", NameOf(info.teamType));
    sheet.Put("boss", info.bossId);
    if (RoomCommonDef::IsWaitingRoom(info.roomType))
        sheet.Put("dance", Format("stage {0}, song {1}, {2}, level {3}, {4} reverse keys", info.chooseSceneId, info.chooseSongId,
                               NameOf(info.chooseGameMode), info.chooseGameLevel, info.reverseKeyCount));
    sheet.Put("people", names(info.AllPlayer()));
    sheet.Put("dancers", names(info.GetListDancer()));
    sheet.Put("audience", names(info.GetListAudience()));
    std::string seats;
    // Eight words, two for each seat: first the dancer's place, then the one in the audience.
    for (i32 seat = 0; seat < 4; ++seat)
        for (const RoleRoomType type : {RoleRoomType::Dancer, RoleRoomType::Audience})
            seats += info.GetRoomPosState(type, seat) == RoomPosState::Open ? "open " : "closed ";
    sheet.Put("seats", seats);
    std::vector<int> chairs;
    // Only taken chairs are written, by number, from 0 to 59.
    for (int chair = 0; chair < 60; ++chair)
        if (!info.CheckPosIsFree(static_cast<u8>(chair)))
            chairs.push_back(chair);
    sheet.Put("taken chairs", Sorted(chairs));
    // The set drops a card that is listed more than once for the same pair.
    std::set<std::string> cards;
    for (const RoomPlayerAniCardInfo& card : info.GetPlayerAniCardInfo())
        cards.insert(Format("{0} of {1} with {2};", card.CardID, card.AskerID, card.RecvID));
    sheet.Put("cards", Sorted(cards));
}

/// The waiting room's own window, and the panels of a round.
void AddWindows(View& view)
{
    Sheet window(view, Format("{0}window", kInSight)), round(view, "round");
    if (Finger::Sees("ui_waite_room"))
        for (const char* name : {"m_labelRoomInfo", "m_SongName", "playerListItemArray0", "playerListItemArray1",
                 "playerListItemArray2", "playerListItemArray3"}) {
            const std::string text = Finger::TextOf(std::string("ui_waite_room/") + name);
            // "Mira  5" becomes "Mira". Without a gap, find returns npos and the whole text stays.
            window.Put(name, text.substr(0, text.find("  "))); // Behind a gap, a new name shows the level until the next change.
        }
    std::vector<const Modules::UI::UI_DancerHeadInfo*> heads;
    // Without the dance window the list stays empty, and no dancers are written.
    if (const SceneObject* panels = Finger::Seek("ui_dance"))
        heads = panels->AllBelow<const Modules::UI::UI_DancerHeadInfo>();
    for (const auto* head : heads) {
        const std::string text = LabelsOf(head->Object()); // The place comes last. In a tie everybody sees himself ahead.
        // The count includes the head itself, so a tie begins at 2. With scores of 500, 500 and
        // 300 the first two lose their last label, and the third keeps it.
        const bool isTied = std::ranges::count(heads, head->CurrentScore, &Modules::UI::UI_DancerHeadInfo::CurrentScore) > 1;
        round.Put(Format("dancer {0}", head->RoleID), isTied ? text.substr(0, text.rfind('|')) : text);
    }
    // There is a game only during a round, so outside one these paths do not exist at all.
    if (const Dance::ICoreGame* game = AppInterface::GetDanceModule().DanceLogic()) {
        round.Put("mode", NameOf(game->Mode()));
        // Not every round shows all of these, so only the visible ones are written.
        for (const char* name : {"m_bossScore", "lblHeartValue", "leftExitTag", "rightExitTag"})
            if (const std::string part = std::string("ui_dance/") + name; Finger::Sees(part))
                round.Put(name, Finger::TextOf(part));
        for (const Shared<RoomPlayerData>& player : ClientRoom::Singleton().CurrRoomInfo().AllPlayer())
            round.Put(Format("{0} has left", player->roleName), game->HasLeft(player->roleId));
    }
    if (Finger::Sees("ui_wedding"))
        round.Put("wedding", Finger::TextOf("ui_wedding"));
    // The four rows are appended to one entry, which comes into being only while the results are
    // open.
    if (Finger::Sees("ui_settlement"))
        for (int row = 0; row < 4; ++row)
            view[std::string(kResults)] += Finger::TextOf(Format("ui_settlement/m_DancersArray{0}", row)) + "; ";
}

// ---- The comparison

Vec3 PlaceIn(const std::string& text)
{
    // Reads what PutPlace has written: three numbers with spaces between them.
    Vec3 place(0);
    std::istringstream(text) >> place.x >> place.y >> place.z;
    return place;
}

bool Agree(const std::string& path, const std::string& hers, const std::string& his)
{
    constexpr float kNear = 0.5f, kBeside = 2.5f, kSecondsOfRide = 2, kSameWay = 20;
    // This has to come before the numbers are read, as "(nothing)" is none and stof would throw.
    // Equal texts agree, except that broken promises are reported even when both sides have the
    // same ones.
    if (hers == his || hers == kNothing || his == kNothing)
        return hers == his && (path != kPromises || hers.empty());
    // The special endings also end in "@", so they are told apart within this case, and the narrow
    // distance is left for the rest.
    if (path.ends_with(kPlace))
        return glm::distance(PlaceIn(hers), PlaceIn(his)) < (path.ends_with(kCompanion) ? kBeside
                                                                : path.ends_with(kRide) ? kSecondsOfRide
                                                                                        : kNear);
    // The remainder takes the short way round: 175 and -175 differ by 350, which becomes -10 and
    // is within the 20 degrees.
    if (path.ends_with(kDirection))
        return std::abs(std::remainder(std::stof(hers) - std::stof(his), 360.0f)) < kSameWay;
    return false;
}

} // namespace

// The basic facts, the promises and the windows are written in any case; people and figures follow
// only for somebody who has entered a room.
View ViewOfRoom()
{
    View view;
    Sheet sheet(view, "room");
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    const ClientRoomInfo& info = ClientRoom::Singleton().CurrRoomInfo();
    // The room may be absent or still loading, and both are told as false.
    sheet.Put("stands", room && room->IsAllLoadComplete());
    sheet.Put("is entered", info.isInRoom);
    view[std::string(kPromises)] = Join(BrokenPromises(), "; ");
    AddWindows(view);
    if (!info.isInRoom)
        return view;
    AddRoom(sheet, info);
    // With the player's own body hidden or missing, no figures are written for anybody.
    // Differences skips all paths in sight when one of the views has none.
    const bool isInSight = room && room->LocalPlayer() && room->LocalPlayer()->Body().IsActive(); // Some windows cover it.
    for (const Shared<RoomPlayerData>& player : info.AllPlayer()) {
        // The headings are names and not ids, which makes the differences readable but needs names
        // that differ within the room.
        Sheet record(view, player->roleName);
        AddRecord(record, *player);
        Sheet figure(view, Format("{0}{1}", kInSight, player->roleName));
        // Somebody may be on the list before his figure is in the room; then only the record is
        // written.
        if (const Room::RoomPlayer* avatar = isInSight ? room->GetRoomPlayer(player->roleId) : nullptr)
            AddAvatar(figure, *room, *avatar);
    }
    return view;
}

// The indent puts each entry on a line of its own.
void Save(const View& view, const std::string& file) { Files::Write(file, Json(view).dump(1)); }
View LoadView(const std::string& file) { return ParseJson(Files::Read(file).value()).get<View>(); }

std::map<std::string, std::string> Differences(const View& hers, const View& his)
{
    // Paths from both sides are gathered, so that something that only one of them has is found
    // too.
    std::set<std::string> paths;
    for (const View* view : {&hers, &his})
        for (const auto& [path, text] : *view)
            paths.insert(path);
    const auto seesScene = [](const View& view) {
        // The map is sorted, so the first key that is not below the prefix is either one that
        // begins with it or proof that there is none.
        const auto first = view.lower_bound(std::string(kInSight));
        return first != view.end() && first->first.starts_with(kInSight);
    };
    const auto textIn = [](const View& view, const std::string& path) {
        const auto found = view.find(path);
        return found == view.end() ? std::string(kNothing) : found->second;
    };
    const bool bothSee = seesScene(hers) && seesScene(his);
    const bool oneLooksAtResults = hers.contains(std::string(kResults)) != his.contains(std::string(kResults));
    std::map<std::string, std::string> found;
    const std::string isEntered = "room/is entered";
    // With only one of them in a room, nearly everything would differ, so this single cause is
    // reported alone.
    if (textIn(hers, isEntered) != textIn(his, isEntered)) // Then there is nothing else to compare.
        return {{isEntered, Format("she has '{0}', he has '{1}'", textIn(hers, isEntered), textIn(his, isEntered))}};
    for (const std::string& path : paths) {
        // While just one looks at the results, the other's round may be gone and the room loaded
        // anew, so the round, the room's standing and the chosen dance are left out. This covers
        // the results themselves, whose path also begins with "round/".
        const bool isOfRound = path.starts_with("round/") || path == "room/stands" || path == "room/dance";
        if ((path.starts_with(kInSight) && !bothSee) || (isOfRound && oneLooksAtResults))
            continue;
        const std::string a = textIn(hers, path), b = textIn(his, path);
        if (!Agree(path, a, b))
            found[path] = Format("she has '{0}', he has '{1}'", a, b);
    }
    return found;
}

} // namespace World
