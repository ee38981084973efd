#pragma once
#include "client/assets/AssetItems.h"
#include "client/assets/Loads.h"
#include "client/dance/round/ICoreGame.h"

namespace Dance {

/// Shows the grades that the server relays over the heads of the other dancers.
class OtherPlayerGradeController : public Owner {
public:
    ~OtherPlayerGradeController() override;

    /// Gives each dancer but the local one and the NPC dancers the five effects. The list must outlast the task.
    Task<> Init(const Dancers* dancers);
    /// Grades 2 to 5 are cool, great, perfect and super perfect; every other is a miss.
    void ShowGrade(u32 roleId, i32 grade);

private:
    struct PlayerGrade {
        Ref<SceneObject> m_anchor;
        std::vector<Ref<SceneObject>> m_effects; // from the miss upwards
    };

    Loads m_loads;
    std::map<u32, PlayerGrade> m_playerGradeList;
};

} // namespace Dance
