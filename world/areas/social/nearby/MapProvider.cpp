/*
 * Answers the web requests of a map service from a fixed table of districts and a changeable table
 * of rows. Start gives each request a handler, and Answer wraps it, so that a handler only fills
 * in JSON while the status and failures are dealt with in one place. Create, update and delete
 * change the rows in the Cloud state. The search around a point reads them through AllRows, which
 * adds the residents near the last row. The two district requests read only kAreas, and they
 * depend on its order.
 */
#include <limits>

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "world/Area.h"
#include "world/data/DataServer.h"

namespace World {

/// The web map provider: a table with the players' positions, and the districts. The residents live around whoever has told a
/// position last.
class MapProvider : public Area {
public:
    void Start() override
    {
        Answer("datamanage/data/create", [this](const WebRequest& request, Json& answer) {
            const Json row = ParseJson(request.Field("data"));
            Cloud& cloud = State<Cloud>();
            // Counts up before use, so the first row is number 1 and a deleted number is not given
            // out again. Thus 0 can stand for an id that cannot be read.
            answer["_id"] = ++cloud.m_lastRow;
            cloud.m_rows[cloud.m_lastRow] = {JsonText(row, "_name"), JsonText(row, "_location")};
        });
        Answer("datamanage/data/update", [this](const WebRequest& request, Json&) {
            const Json row = ParseJson(request.Field("data"));
            Row* const known = State<Cloud>().m_rows.Find(ParseOrZero<i32>(JsonText(row, "_id")));
            Require(known);
            *known = {JsonText(row, "name"), JsonText(row, "location")};
        });
        Answer("datamanage/data/delete", [this](const WebRequest& request, Json& answer) {
            answer["success"] = State<Cloud>().m_rows.Remove(ParseOrZero<i32>(request.Field("ids"))) ? 1 : 0;
            answer["fail"] = 1 - answer["success"].get<int>();
        });
        Answer("datasearch/around", [this](const WebRequest& request, Json& answer) {
            const Vec2 center = PositionOf(request.Field("center"));
            // Distances are measured flat in degrees and then scaled. A row 0.006 degrees away is
            // about 668 metres off and lies within a radius of 1000, while one 0.01 degrees away,
            // at 1113 metres, does not.
            const float radius = ParseOrZero<float>(request.Field("radius"));
            answer["datas"] = Json::array();
            for (const Row& row : AllRows(center))
                if (const float metres = glm::distance(PositionOf(row.m_location), center) * kMetresPerDegree; metres <= radius)
                    answer["datas"].push_back({{"_name", row.m_name}, {"_location", row.m_location}, {"_distance", metres}});
            answer["count"] = answer["datas"].size();
        });
        Answer("v3/config/district", [](const WebRequest& request, Json& answer) {
            Json found = Json::array();
            // Gives only the next level down: the country yields the two cities, and a city yields
            // its one urban area, not the districts inside it.
            for (const District& area : kAreas)
                if (area.m_above == request.Field("keywords"))
                    found.push_back({{"name", area.m_name}, {"center", area.m_center}, {"citycode", area.m_code}});
            answer["districts"] = Json::array({Json{{"districts", found}}});
            answer["count"] = 1;
        });
        Answer("v3/geocode/regeo", [](const WebRequest& request, Json& answer) {
            const Vec2 place = PositionOf(request.Field("location"));
            const District* nearest = std::begin(kAreas);
            float least = std::numeric_limits<float>::max();
            for (const District& area : kAreas) {
                // Only areas that are nobody's parent can be nearest. A city and its urban area
                // share one center, so without this they could win over a real district.
                const bool isDivided = std::ranges::count(kAreas, area.m_name, &District::m_above) > 0;
                const float distance = glm::distance(PositionOf(area.m_center), place);
                if (!isDivided && distance < least) {
                    nearest = &area;
                    least = distance;
                }
            }
            // Cannot fail, as nearest is itself in the table. For code 010 the first entry is the
            // city of Beijing, even when the nearest area is one of its districts.
            const District* province =
                std::ranges::find(kAreas, nearest->m_code, &District::m_code); // It comes before its parts.
            Json& found = answer["regeocode"]["addressComponent"];
            found["province"] = province->m_name;
            found["citycode"] = nearest->m_code;
            found["district"] = nearest->m_name;
        });
    }

private:
    static constexpr float kMetresPerDegree = 111'320;

    /// A province, a city or a district, with the name of what it belongs to.
    struct District {
        // The center is written as longitude, then latitude, the order in which PositionOf fills x
        // and y.
        std::string_view m_above, m_name, m_center, m_code;
    };
    static constexpr District kAreas[] = {{"中国", "北京市", "116.407,39.904", "010"},
        {"中国", "上海市", "121.474,31.230", "021"}, {"上海市", "上海城区", "121.474,31.230", "021"},
        {"上海城区", "黄浦区", "121.485,31.232", "021"}, {"上海城区", "静安区", "121.447,31.227", "021"},
        {"北京市", "北京城区", "116.407,39.904", "010"}, {"北京城区", "东城区", "116.416,39.929", "010"}};

    struct Row {
        std::string m_name, m_location;
        FIELDS(m_name, m_location)
    };
    struct Cloud {
        i32 m_lastRow = 0;
        OrderedMap<i32, Row> m_rows;
        FIELDS(m_lastRow, m_rows)
    };

    void Answer(const std::string& path, std::function<void(const WebRequest&, Json&)> fill)
    {
        Route("/lbs/" + path, [fill = std::move(fill)](const WebRequest& request) {
            Json answer{{"status", 1}, {"info", "OK"}, {"infocode", "10000"}};
            try {
                fill(request, answer);
            } catch (const std::exception& error) {
                // Replaces the whole answer, so nothing that the handler had filled in before it
                // failed gets out.
                answer = {{"status", 0}, {"info", error.what()}, {"infocode", "20000"}};
            }
            return WebAnswer{answer.dump()};
        });
    }

    static Vec2 PositionOf(std::string_view text)
    {
        const std::vector<std::string_view> parts = Split(text, ",");
        // Text without a comma gives the point 0,0 instead of a failure.
        return parts.size() < 2 ? Vec2(0) : Vec2(ParseOrZero<float>(parts[0]), ParseOrZero<float>(parts[1]));
    }

    /// The residents stand on a spiral, from a few streets away to the edge of the town.
    std::vector<Row> AllRows(const Vec2& center) const
    {
        std::vector<Row> rows;
        Vec2 home = center;
        for (const auto& [id, row] : State<Cloud>().m_rows) {
            rows.push_back(row);
            home = PositionOf(row.m_location);
        }
        // The first resident is 0.006 degrees from home and each further one 0.0015 more, so the
        // tenth is at 0.0195. The factor 0.75 flattens the spiral from north to south.
        float turn = 0.4f, degrees = 0.006f;
        for (const Player* resident : Residents()) {
            const Vec2 place = home + Vec2(std::cos(turn), std::sin(turn) * 0.75f) * degrees;
            // Written as text like a stored row, so that the search reads both alike. Three
            // decimals round a place to steps of about 111 metres.
            rows.push_back({ToText(resident->Id()), Format("{0:F3},{1:F3}", place.x, place.y)});
            turn += 2.4f; // The golden angle spreads them evenly.
            degrees += 0.0015f;
        }
        return rows;
    }
};
AREA(MapProvider)

} // namespace World
