#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Dance {
class AnimationCard;
}

/// A baby to show, and what it wears.
struct BabyLook {
    u32 modelID = 0;
    std::vector<u32> equips;
};

/// A baby in a scene. TODO(pets): its model; until then it never loads.
class Baby : public Owner {
public:
    Baby(u32 babyID, u32 ownerID) : m_babyID(babyID), m_ownerID(ownerID) {}

    Ref<SceneObject> gameObject; // none until it has loaded

    void BeginLoad(const std::vector<u32>& /*putOnItems*/, Callback<u32> callback) { m_onLoaded = std::move(callback); }
    // TODO(pets): the baby's card states follow its carrier's.
    void PlayCardAnimMoveState(Dance::AnimationCard&, SceneObject& /*followed*/) {}
    void PlayCardAnimIdleState(Dance::AnimationCard&) {}

    u32 BabyID() const { return m_babyID; }

    /// The model has come: tells who began the load.
    void OnLoaded(SceneObject& model)
    {
        gameObject = &model;
        m_onLoaded(m_ownerID);
    }

private:
    const u32 m_babyID, m_ownerID;
    Callback<u32> m_onLoaded;
};
