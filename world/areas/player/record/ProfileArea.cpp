/*
 * Stores what players change about themselves and fills in what others see of them. Short values
 * such as signature, mood and head frame stand in the role, the decoration in Profile, and changed
 * faces in the private state Faces. The handlers write these places, and Describe and
 * DescribeProfile read them again when a player is shown to others. A look at another player's
 * profile also leaves a time in that player's Onlookers, which the photo server uses to tell whose
 * request it gets.
 */
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/role/bag/ClothSlot.h"
#include "client/role/look/OwnShape.h"
#include "client/ui/helpers/GameHelper.h"
#include "world/areas/player/record/Profile.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/chat/Talk.h"

namespace World {

/// Changes a player's own profile and shows other players' profiles.
class ProfileArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_ChangeSignature, GameMsg_C2S_ChangeBirthday, GameMsg_C2S_ChangeRoleCity, GameMsg_C2S_ChangeHeadFrame,
            GameMsg_C2S_ChangeMood, GameMsg_C2S_ChangeTheme, GameMsg_C2S_ChangeBackground, GameMsg_C2S_SetHorseCardID,
            GameMsg_C2S_ChangePinchFace, GameMSG_C2S_GetPopularityRank, GameMsg_C2S_GetPlayerInfo>(this);
    }

    void OnEnter(Player& player) override
    {
        GameMsg_S2C_InitQVPinchFaceNtf faces;
        faces.m_mapPinchFaces = player.State<Faces>().m_byItem;
        // An empty map means that no face has been changed yet, and then the client is told
        // nothing.
        if (!faces.m_mapPinchFaces.empty())
            player.Send(faces);
    }

    GameMsg_S2C_ChangeSignature On(Player& player, const GameMsg_C2S_ChangeSignature& request)
    {
        GameMsg_S2C_ChangeSignature reply;
        // The assignment runs from right to left, so the reply repeats the text that has just been
        // stored. Several handlers below use the same form.
        reply.m_str = player.Role().m_strSignature = request.m_strChangeSignature;
        return reply;
    }

    GameMsg_S2C_ChangeRoleCityRes On(Player& player, const GameMsg_C2S_ChangeRoleCity& request)
    {
        GameMsg_S2C_ChangeRoleCityRes reply;
        reply.m_str = player.Role().m_strCity = request.m_strChangeCity;
        return reply;
    }

    /// A refusal carries the birthday that stays in force.
    GameMsg_S2C_ChangeBirthdayRes On(Player& player, const GameMsg_C2S_ChangeBirthday& request)
    {
        RoleAttribute& role = player.Role();
        const std::string birthday = Format("{0}-{1}-{2}", request.m_szYear, request.m_szMonth, request.m_szDay);
        GameMsg_S2C_ChangeBirthdayRes reply;
        // Parsing decides whether the three parts make a date. Parts of 2001, 3 and 7 are joined
        // to 2001-3-7 and stored as 20010307, with month and day padded to two digits. The
        // constellation follows from the same date, so both are written together or not at all.
        if (const std::optional<DateTime> date = DateTime::Parse(birthday)) {
            role.m_strBirthday = Format("{0}{1:D2}{2:D2}", date->Year(), date->Month(), date->Day());
            role.m_nConstellation = static_cast<u8>(GameHelper::GetConstellation(date->Month(), date->Day()));
        } else {
            // The failure goes into the result code and not through Require, so that control still
            // reaches the lines that fill in the birthday and constellation in force.
            reply.m_nRes = kNotPossible;
        }
        reply.m_birthday = role.m_strBirthday;
        reply.m_constellation = role.m_nConstellation;
        return reply;
    }

    GameMsg_S2C_ChangeHeadFrameRes On(Player& player, const GameMsg_C2S_ChangeHeadFrame& request)
    {
        GameMsg_S2C_ChangeHeadFrameRes reply;
        reply.m_nItemType = player.Role().m_HeadFrame = Owned(player, request.m_nItemType);
        return reply;
    }

    GameMsg_S2C_ChangeMoodRes On(Player& player, const GameMsg_C2S_ChangeMood& request)
    {
        // Unlike a head frame or a theme, a mood of 0 is not exempt: it needs a row in the table
        // like the others.
        Require(bool(Table<Config_t_mood>().GetConfig(request.m_nMoodID)));
        GameMsg_S2C_ChangeMoodRes reply;
        reply.m_nMoodID = player.Role().m_Mood = request.m_nMoodID;
        return reply;
    }

    GameMsg_S2C_ChangeThemeRes On(Player& player, const GameMsg_C2S_ChangeTheme& request)
    {
        GameMsg_S2C_ChangeThemeRes reply;
        reply.m_nThemeID = player.State<Profile>().m_theme = Owned(player, request.m_nThemeID);
        return reply;
    }

    GameMsg_S2C_ChangeBackgroundRes On(Player& player, const GameMsg_C2S_ChangeBackground& request)
    {
        GameMsg_S2C_ChangeBackgroundRes reply;
        reply.m_nBackgroundID = player.State<Profile>().m_background = Owned(player, request.m_nBackgroundID);
        return reply;
    }

    GameMsg_S2C_SetHorseCardIDRes On(Player& player, const GameMsg_C2S_SetHorseCardID& request)
    {
        // A 0 stands for no card and passes without a row in the table.
        Require(request.m_nHorseCardID == 0 || Table<Config_t_animation_card>().GetConfig(request.m_nHorseCardID));
        GameMsg_S2C_SetHorseCardIDRes reply;
        reply.m_nHorsetCardID = player.State<Profile>().m_horseCard = request.m_nHorseCardID;
        return reply;
    }

    GameMsg_S2C_ChangePinchFaceRet On(Player& player, const GameMsg_C2S_ChangePinchFace& request)
    {
        // The shape is a copy put together from the role and Faces. Store works the request into
        // it for the face that the player wears, and the two assignments after it write the halves
        // back to where ShapeOf reads them.
        Quovella::PinchValues shape = ShapeOf(player);
        Quovella::OwnShape::Store(shape, request.m_mapQVPinchFace, FaceOf(player));
        player.Role().m_dicPinchFace = shape.PinchData;
        // Without face data an empty map is stored, which ShapeOf turns into nullopt again next
        // time.
        player.State<Faces>().m_byItem = shape.FaceData.value_or(FaceDetails());
        // Both halves are stored before the look is shown, because Describe builds the look from
        // the stored values.
        Get<Rooms>().ShowLook(player);
        GameMsg_S2C_ChangePinchFaceRet reply;
        reply.m_mapQVPinchFace = request.m_mapQVPinchFace;
        return reply;
    }

    GameMSG_S2C_GetPopularityRankRes On(Player& player, const GameMSG_C2S_GetPopularityRank&)
    {
        GameMSG_S2C_GetPopularityRankRes reply;
        reply.m_setPopularityRank = player.State<Profile>().m_admirers;
        return reply;
    }

    /// The reply has no result code, so an unknown role gets a profile that holds only its id.
    GameMsg_S2C_GetPlayerInfoRes On(Player& player, const GameMsg_C2S_GetPlayerInfo& request)
    {
        GameMsg_S2C_GetPlayerInfoRes reply;
        // The id is set first for the case that nobody is found. If the role exists, PublicProfile
        // replaces the whole of m_Info.
        reply.m_Info.basePlayerInfo.m_nRoleID = request.m_nRoleID;
        if (Player* other = FindPlayer(request.m_nRoleID)) {
            reply.m_Info = other->PublicProfile();
            // PhotoArea compares this time when a picture request arrives in another language:
            // with a look at 100, requests up to 161 can still be put down to the onlooker and not
            // the owner. A second look renews the time. Residents, and players who look at
            // themselves, leave no entry.
            if (other != &player && !player.IsResident())
                other->State<Onlookers>().m_since[player.Id()] = Now();
        }
        return reply;
    }

    void Describe(Player& player, BasePlayerInfo& info) override
    {
        info.m_dataPinchFace = Quovella::OwnShape::ForOthers(ShapeOf(player), FaceOf(player));
    }

    void DescribeProfile(Player& player, COtherRoleInfo& info) override
    {
        const Profile& profile = player.State<Profile>();
        info.m_nTheme = profile.m_theme;
        info.m_nBackground = profile.m_background;
        info.m_nHorseCardID = profile.m_horseCard;
        // The admirers are added to whatever the list already holds, so it has to be sorted again,
        // highest value first. The sort is stable: with 5 in the list and admirers of 9 and 5, the
        // order is 9, the earlier 5, then the admirer's 5.
        info.m_setPopularityRank.insert(info.m_setPopularityRank.end(), profile.m_admirers.begin(), profile.m_admirers.end());
        std::ranges::stable_sort(info.m_setPopularityRank, std::greater(), &PlayerPopularity::m_nPopularityValue);
        using enum EBeautifySetting;
        // Only cards in use from CardUp to CardMerge belong on the profile card; a 0 is an empty
        // place and is left out.
        for (const auto& [type, card] : profile.m_cards.m_decoratedDic)
            if (type >= CardUp && type <= CardMerge && card != 0)
                info.m_listBeautifyCard.push_back(card);
        // The client gets bare numbers, so their position tells the axis: always X, Y, Z. An axis
        // that was never set therefore adds a 0 instead of being skipped.
        for (const EBeautifySetting axis : {PersonPosXInCardBg, PersonPosYInCardBg, PersonPosZInCardBg}) {
            const u16* place = profile.m_cards.m_decoratedDic.Find(axis);
            info.m_personPosInCardBg.push_back(place ? *place : u16(0));
        }
    }

private:
    using FaceDetails = OrderedMap<u32, OrderedMap<u32, u32>>;
    // The map stays empty until the first change of a face, and both ShapeOf and OnEnter rely on
    // that to recognise an untouched one.
    struct Faces {
        FaceDetails m_byItem;
        FIELDS(m_byItem)
    };

    /// Returns the item if it is the default, 0, or one that the player holds.
    static u32 Owned(Player& player, u32 item)
    {
        // Callers use this inside their assignment, so a refusal leaves the old value in place.
        // Possession is tested only at the moment of the change.
        Require(item == 0 || player.Count(item) != 0, kNotEnoughItems);
        return item;
    }

    /// The body stands in the role, and so does the face until it is changed for the first time.
    static Quovella::PinchValues ShapeOf(Player& player)
    {
        const FaceDetails& faces = player.State<Faces>().m_byItem;
        // The nullopt tells OwnShape that there is no separate face data, which an empty map would
        // not make clear.
        return {player.Role().m_dicPinchFace, faces.empty() ? std::nullopt : std::optional(faces)};
    }

    std::optional<u32> FaceOf(Player& player) const
    {
        // The first worn item of the type Face wins. Without one, the face of the player's model
        // counts, and if the model has no row or its f_face is 0, there is no face item at all.
        for (const auto& [item, dye] : player.Worn())
            if (const Row<Item_t_item> row = Table<Config_t_item>().GetConfig(item);
                row && row->f_Type2 == static_cast<u16>(ItemCloth_3rdType::Face))
                return item;
        const Row<Item_t_default_fashion> model = Table<Config_t_default_fashion>().GetConfig(player.Role().m_nModelIndex);
        return model && model->f_face != 0 ? std::optional(model->f_face) : std::nullopt;
    }
};
AREA(ProfileArea)

} // namespace World
