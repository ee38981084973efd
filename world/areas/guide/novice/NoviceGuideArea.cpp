#include "client/protocol/player/PlayerFeatureMessages.h"
#include "world/Area.h"
#include "world/core/RoleData.h"

namespace World {

/// Keeps how far each player has come in each system of the novice guide.
class NoviceGuideArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_NewPlayerGuide, GameMsg_C2S_SkipGuide>(this); }

    void Prepare(Player& player, Preset preset) override
    {
        if (preset != Preset::New)
            for (u8 system = 1; system <= kSystems; ++system)
                Save(player, system, kPastTheEnd, 0);
    }

    void AddRoleData(Player& player, RoleData& data) override
    {
        data.m_progress.m_listGuide = player.State<GuideProgress>().m_steps;
    }

    void On(Player& player, const GameMsg_C2S_NewPlayerGuide& request)
    {
        Save(player, request.m_systemId, request.m_moduleId, request.m_stepId);
    }

    /// A skip leaves out the rest of the system.
    GameMsg_S2C_Item_SkipGuideRes On(Player& player, const GameMsg_C2S_SkipGuide& request)
    {
        Save(player, request.m_systemId, kPastTheEnd, 0);
        GameMsg_S2C_Item_SkipGuideRes reply;
        reply.m_systemId = request.m_systemId;
        reply.m_moduleId = kPastTheEnd;
        return reply;
    }

private:
    static constexpr u8 kSystems = 2, kPastTheEnd = 255;

    struct GuideProgress {
        std::vector<RoleProgress::GuideStep> m_steps;
        FIELDS(m_steps)
    };

    static void Save(Player& player, u8 system, u8 module, u8 step)
    {
        std::vector<RoleProgress::GuideStep>& steps = player.State<GuideProgress>().m_steps;
        std::erase_if(steps, [&](const RoleProgress::GuideStep& saved) { return saved.m_nSystemId == system; });
        steps.push_back({0, system, module, step});
    }
};
AREA(NoviceGuideArea)

} // namespace World
