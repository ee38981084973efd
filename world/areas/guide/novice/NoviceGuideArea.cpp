/*
 * Records the last guide step that each player reported per system, and pays the rewards of steps
 * found in a table read at start. A reported step and a skip both go through Save, which replaces
 * the system's old position, and RewardOnce, which remembers what was paid. AddRoleData hands the
 * saved positions over with the rest of the role's data.
 */
#include <fstream>
#include <sstream>

#include "client/guide/novice/NoviceGuideConfig.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "world/Area.h"
#include "world/DemoWorld.h"
#include "world/core/RoleData.h"

namespace World {

/// Keeps how far each player has come in each system of the novice guide, and gives the rewards that its steps announce.
class NoviceGuideArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_NewPlayerGuide, GameMsg_C2S_SkipGuide>(this);
        std::ostringstream table;
        table << std::ifstream(Format("{0}/{1}.txt", GetWorld().ContentFolder(), NoviceGuideConfig::FileName)).rdbuf();
        // If the file can't be read, the text is empty and the table stays as it is. Progress is
        // still saved then, but no step is found to reward.
        if (!table.view().empty())
            m_table.DecodeCSV(table.view());
    }

    void Prepare(Player& player, Preset preset) override
    {
        // Accounts that aren't new start with both systems finished.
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
        // The position is saved as it was sent, even if the table has no such step. The reward
        // alone depends on the table.
        Save(player, request.m_systemId, request.m_moduleId, request.m_stepId);
        if (const NoviceGuideConfig::StepRef step = m_table.GetStep(request.m_systemId, request.m_moduleId, request.m_stepId))
            RewardOnce(player, *step);
    }

    /// A skip leaves out the rest of the system, but not its rewards.
    GameMsg_S2C_Item_SkipGuideRes On(Player& player, const GameMsg_C2S_SkipGuide& request)
    {
        Save(player, request.m_systemId, kPastTheEnd, 0);
        GameMsg_S2C_Item_SkipGuideRes reply;
        reply.m_systemId = request.m_systemId;
        reply.m_moduleId = kPastTheEnd;
        // Steps that were already paid add nothing to the list, so the reply shows just what this
        // skip brought.
        for (const NoviceGuideConfig::StepRef& step : m_table.Items())
            if (step->SystemID == request.m_systemId)
                std::ranges::copy(RewardOnce(player, *step), std::back_inserter(reply.m_listSkipRewards));
        return reply;
    }

private:
    static constexpr u8 kSystems = 2, kPastTheEnd = 255;

    struct GuideProgress {
        std::vector<RoleProgress::GuideStep> m_steps;
        std::vector<std::string> m_rewarded; // The steps whose rewards were given.
        FIELDS(m_steps, m_rewarded)
    };

    static void Save(Player& player, u8 system, u8 module, u8 step)
    {
        std::vector<RoleProgress::GuideStep>& steps = player.State<GuideProgress>().m_steps;
        // Removing the old entry first keeps one position per system.
        std::erase_if(steps, [&](const RoleProgress::GuideStep& saved) { return saved.m_nSystemId == system; });
        steps.push_back({0, system, module, step});
    }

    static std::vector<RewardItemElem> RewardOnce(Player& player, const NoviceGuideConfig::Step& step)
    {
        std::vector<std::string>& rewarded = player.State<GuideProgress>().m_rewarded;
        // Steps that show no reward are neither paid nor remembered.
        if (!step.ShowReward || std::ranges::count(rewarded, step.ToString()) != 0)
            return {};
        rewarded.push_back(step.ToString());
        return player.Give(player.Sex() == Sex_Type::Boy ? step.BoyRewards : step.GirlRewards);
    }

    NoviceGuideConfig m_table;
};
AREA(NoviceGuideArea)

} // namespace World
