#pragma once
#include "client/room/parts/RoomPart.h"
#include "engine/base/Task.h"

namespace ClientData {
enum class eSpiritSkillType : int;
}

namespace Room {

/// The spirits that participants lead, and the skills that these lend them.
class RoomSpirits : public RoomPart {
public:
    using RoomPart::RoomPart;

    void Listen() override;
    void OnPlaced(RoomPlayer& leader) override;
    bool OnTap(SceneObject& tapped) override;
    void Update() override;

    /// Whether the player's spirit walks beside him. Otherwise it rests, or lends him a skill.
    bool Accompanies(const RoomPlayer& leader) const;

    /// What the local player's spirit has found waits over its head.
    void ShowFind();

private:
    /// Ends one skill and begins another, which takes up to four seconds. Either may be None.
    void SwitchSkill(RoomPlayer& leader, eSpiritSkillType origin, eSpiritSkillType current);
    Task<> SwitchOwnSkill(Ref<RoomPlayer> self, eSpiritSkillType origin, eSpiritSkillType current);
    static Task<> SwitchBehindMask(Ref<RoomPlayer> leader, eSpiritSkillType origin, eSpiritSkillType current);
    void RenewOwnSpirit();
    void OnPlayerChangeLeadingSprite(u32 roleID, bool isChangeSprite);
    void OnFindTaken(u32 id, u16 count);

    float m_mountAskedFor = 0; // Seconds.
};

} // namespace Room
