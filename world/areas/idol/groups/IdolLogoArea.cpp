#include "engine/base/Text.h"
#include "engine/draw/Texture.h"
#include "engine/io/Digest.h"
#include "world/areas/idol/groups/IdolGroups.h"
#include "world/data/DataServer.h"

namespace World {

/// The photo server's pages for the logos of idol groups. A dismissed group's logo is of no use to anybody.
class IdolLogoArea : public Area {
public:
    void Start() override
    {
        Page("downloadidolicon", [](std::string& logo, const WebRequest&) { return FromBase64(logo).value_or(""); });
        Page("deleteidolicon", [](std::string& logo, const WebRequest&) {
            logo.clear();
            return "true";
        });
        Page("uploadidolicon", [](std::string& logo, const WebRequest& request) {
            const WebFile* file = request.m_files.Find("file");
            Require(file && DecodePicture(file->m_bytes));
            logo = Base64(file->m_bytes);
            return "true";
        });
    }

private:
    struct Logos {
        OrderedMap<u32, std::string> m_pictures; // In Base64, by group.
        FIELDS(m_pictures)
    };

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
