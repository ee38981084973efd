#include <map>
#include <nlohmann/json.hpp>

#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/protocol/player/RoleRecords.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "world/Area.h"
#include "world/DemoWorld.h"
#include "world/areas/social/chat/Talk.h"
#include "world/data/DataServer.h"
#include "world/net/Limits.h"

namespace World {

/// The photo server. It stores the players' albums with their accounts.
class PhotoArea : public Area {
public:
    void Start() override
    {
        Action("downloadjson", [this](Album& album, const WebRequest& request) {
            NoteLanguage(request);
            Json digests = Json::array();
            for (u32 slot = 1; slot <= kSlots; ++slot)
                digests.push_back(DigestOf(album.m_photos[slot]));
            return Json{{"data", digests}, {"headicon", DigestOf(album.Head())}, {"photomax", kSlots}}.dump();
        });
        Action("downloadphoto", [](Album& album, const WebRequest& request) { return BodyOf(PhotoOf(album, request)); });
        Action("downloadheadphoto", [](Album& album, const WebRequest&) { return BodyOf(album.Head()); });
        Action("downloadbigheadphoto", [this](Album& album, const WebRequest& request) {
            if (Player* player = PlayerOf(request))
                album.m_look = Base64(LookOf(*player, "_large"));
            return BodyOf(album.Head());
        });
        Change("deletephoto", [](Album& album, const WebRequest& request) {
            PhotoOf(album, request).clear();
            return "true";
        });
        Change("setheadicon", [](Album& album, const WebRequest& request) {
            Require(!PhotoOf(album, request).empty());
            album.m_head = PhotoOf(album, request);
            return "true";
        });
        Change("upload", [](Album& album, const WebRequest& request) {
            const WebFile* file = UploadedPicture(request);
            Require(file && Md5Hex(file->m_bytes) == request.Field("textureMD5"));
            PhotoOf(album, request) = Base64(file->m_bytes);
            return "true";
        });
    }

private:
    static constexpr u32 kSlots = 12, kCardBackground = 100;

    /// The pictures are in Base64, so that they can be saved as text. An empty text is no picture.
    struct Album {
        OrderedMap<u32, std::string> m_photos;
        std::string m_head; // The photo that the player has chosen as head icon.
        std::string m_look; // The avatar's own head, which is shown until then. It is not saved.
        FIELDS(m_photos, m_head)

        const std::string& Head() const { return m_head.empty() ? m_look : m_head; }
    };

    static std::string BodyOf(const std::string& photo) { return photo.empty() ? "false" : FromBase64(photo).value_or("false"); }
    static std::string DigestOf(const std::string& photo) { return photo.empty() ? "0" : Md5Hex(BodyOf(photo)); }

    static std::string& PhotoOf(Album& album, const WebRequest& request)
    {
        const u32 slot = ParseOrZero<u32>(request.Field("index"));
        Require((slot >= 1 && slot <= kSlots) || slot == kCardBackground);
        return album.m_photos[slot];
    }

    /// The content has a head for each pair of hair and skin, and more for those whose eyes are not the usual ones.
    std::string LookOf(Player& player, std::string_view size = "") const
    {
        constexpr u16 kHair = 0, kFace = 11, kSkin = 23; // Values of t_item's f_Type2.
        std::map<u16, u32> bySlot;
        if (const Row<Item_t_default_fashion> body = Table<Config_t_default_fashion>().GetConfig(player.Role().m_nModelIndex))
            bySlot = {{kHair, body->f_Hair}, {kFace, body->f_face}, {kSkin, body->f_skin}}; // An outfit may leave them out.
        for (const auto& worn : player.Worn())
            if (const Row<Item_t_item> item = Table<Config_t_item>().GetConfig(worn.first))
                bySlot[item->f_Type2] = item->f_ItemID;
        const std::string head = Format("{0}/image/heads/{1}_{2}", GetWorld().ContentFolder(), bySlot[kHair], bySlot[kSkin]);
        const auto withOwnEyes = Files::Read(Format("{0}_{1}{2}.png", head, bySlot[kFace], size));
        return withOwnEyes ? *withOwnEyes : Files::Read(Format("{0}{1}.png", head, size)).value_or("");
    }

    /// Every resident shows two to four pictures of the content.
    Album AlbumOfResident(Player& resident) const
    {
        constexpr const char* kPictures[] = {"beach", "concert", "garden", "night", "party"};
        const u32 id = resident.Id();
        Album album;
        for (u32 slot = 1; slot <= 2 + id % 3; ++slot)
            album.m_photos[slot] = Base64(Files::Read(
                Format("{0}/image/album/{1}.png", GetWorld().ContentFolder(), kPictures[(id + slot) % std::size(kPictures)]))
                                              .value_or(""));
        return album;
    }

    /// A client asks for its own player's album right after the login and after each switch of the language. The request does not
    /// say who asks: it may also come from somebody who has opened the player's profile.
    void NoteLanguage(const WebRequest& request)
    {
        Player* owner = PlayerOf(request);
        const bool isChinese = request.m_language.starts_with("zh");
        if (!owner || owner->IsResident() || owner->State<Tongue>().m_isChinese == isChinese)
            return;
        constexpr i64 kProfileLife = 61; // So long a client shows a profile without asking again.
        std::map<u32, i64>& onlookers = owner->State<Onlookers>().m_since;
        const auto onlooker = std::ranges::find_if(onlookers, [&](const std::pair<const u32, i64>& one) {
            return Now() - one.second <= kProfileLife && RequirePlayer(one.first).State<Tongue>().m_isChinese == isChinese;
        });
        if (onlooker != onlookers.end())
            return void(onlookers.erase(onlooker));
        owner->State<Tongue>().m_isChinese = isChinese;
        Later(0, [this, owner] {
            for (const auto& rewrite : State<Rewriters>().m_onSwitch)
                rewrite(*owner);
        });
    }

    Player* PlayerOf(const WebRequest& request) { return FindPlayer(ParseOrZero<u32>(request.Field("playerid"))); }

    /// Only players who are in the game change their albums.
    void Change(const std::string& name, std::function<std::string(Album&, const WebRequest&)> act)
    {
        Action(name, [this, act](Album& album, const WebRequest& request) {
            const Player* player = PlayerOf(request);
            Require(player && player->IsOnline());
            return act(album, request);
        });
    }

    void Action(const std::string& name, std::function<std::string(Album&, const WebRequest&)> act)
    {
        Route("/photo/" + name, [this, act](const WebRequest& request) -> WebAnswer {
            Player* player = PlayerOf(request);
            try {
                Album stock = player && player->IsResident() ? AlbumOfResident(*player) : Album();
                Album& album = player && !player->IsResident() ? player->State<Album>() : stock;
                album.m_look = player ? Base64(LookOf(*player)) : "";
                return {act(album, request)};
            } catch (const Refusal&) {
                return {"false", 400};
            }
        });
    }
};
AREA(PhotoArea)

} // namespace World
