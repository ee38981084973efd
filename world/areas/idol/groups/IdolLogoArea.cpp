#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "world/DemoWorld.h"
#include "world/areas/idol/groups/IdolGroups.h"
#include "world/data/DataServer.h"
#include "world/net/Limits.h"

namespace World {

/// The photo server's pages for the logos of idol groups. A dismissed group's logo is of no use to anybody.
class IdolLogoArea : public Area {
public:
    void Start() override
    {
        Route("/photo/downloadidolicon", [this](const WebRequest& request) -> WebAnswer {
            const std::string logo = LogoOf(ParseOrZero<u32>(request.Field("groupid")));
            return logo.empty() ? WebAnswer{"false", 400} : WebAnswer{logo};
        });
        Page("deleteidolicon", [](std::string& logo, const WebRequest&) {
            logo.clear();
            return "true";
        });
        Page("uploadidolicon", [](std::string& logo, const WebRequest& request) {
            const WebFile* file = UploadedPicture(request);
            Require(file != nullptr);
            logo = Base64(file->m_bytes);
            return "true";
        });
    }

private:
    struct Logos {
        OrderedMap<u32, std::string> m_pictures; // In Base64, by group.
        FIELDS(m_pictures)
    };

    /// The content has logos for the groups of residents and for the guests of the election.
    std::string LogoOf(u32 groupId)
    {
        const std::string* const stored = State<Logos>().m_pictures.Find(groupId);
        if (stored && !stored->empty())
            return FromBase64(*stored).value_or("");
        return Files::Read(Format("{0}/image/idollogos/{1}.png", GetWorld().ContentFolder(), groupId)).value_or("");
    }

    void Page(const std::string& name, std::function<std::string(std::string&, const WebRequest&)> act)
    {
        Route("/photo/" + name, [this, act](const WebRequest& request) -> WebAnswer {
            const u32 groupId = ParseOrZero<u32>(request.Field("groupid"));
            try {
                Require(Get<IdolGroups>().Find(groupId) != nullptr);
                return {act(State<Logos>().m_pictures[groupId], request)};
            } catch (const Refusal&) {
                return {"false", 400};
            }
        });
    }
};
AREA(IdolLogoArea)

} // namespace World
