/*
 * Three web routes store, serve and delete one picture per group, with the group named by the
 * field groupid. The bytes are kept as Base64 text in the area's state, so an upload encodes them
 * and a download decodes them.
 */
#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "world/Area.h"
#include "world/data/DataServer.h"
#include "world/net/Limits.h"

namespace World {

/// The photo server's part for the badges of dance groups.
class GroupBadgeArea : public Area {
public:
    void Start() override
    {
        Route("/photo/downloaddancegrouptexture", [this](const WebRequest& request) -> WebAnswer {
            const auto badge = Badges().find(GroupOf(request));
            if (badge == Badges().end())
                return {"false", 404};
            return {FromBase64(badge->second).value_or("false")};
        });
        Route("/photo/uploaddancegrouptexture", [this](const WebRequest& request) -> WebAnswer {
            const WebFile* file = UploadedPicture(request);
            if (!file || !HasMembers(GroupOf(request)))
                return {"false", 400};
            // A second upload replaces the group's earlier picture.
            Badges()[GroupOf(request)] = Base64(file->m_bytes);
            return {"true"};
        });
        Route("/photo/deleteloaddancegrouptexture", [this](const WebRequest& request) -> WebAnswer {
            // Erasing a group without a badge changes nothing, and the answer is the same.
            Badges().erase(GroupOf(request));
            return {"true"};
        });
    }

private:
    struct Shelf {
        std::map<u32, std::string> m_badges; // Pictures in Base64 by group.
        FIELDS(m_badges)
    };

    bool HasMembers(u32 group) const
    {
        // Zero is what GroupOf falls back to, so it never counts as a group, even if a player
        // carries that number.
        return group != 0 &&
               std::ranges::any_of(Players(), [&](Player* player) { return player->Info().m_nDanceGroupId == group; });
    }
    static u32 GroupOf(const WebRequest& request) { return ParseOrZero<u32>(request.Field("groupid")); }
    std::map<u32, std::string>& Badges() { return State<Shelf>().m_badges; }
};
AREA(GroupBadgeArea)

} // namespace World
