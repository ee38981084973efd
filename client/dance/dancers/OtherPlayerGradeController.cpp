/*
 * Hangs a set of grade effects on an anchor that follows a remote dancer's head, and restarts one
 * of them when a grade event names that dancer. Init loads the effects, builds the anchors and
 * only then listens, so grades sent earlier are not shown. A dancer's effects keep the order of
 * kGradeEffects, which ShowGrade relies on for its index.
 */
#include "client/dance/dancers/OtherPlayerGradeController.h"

#include "client/assets/EffectNameDefine.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/dancers/PlaceEffect.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/ui/widgets/motion/Movers.h"

namespace Dance {

namespace {

constexpr std::array<std::string_view, 5> kGradeEffects{EffectNameDefine::Scene_Dance_Miss, EffectNameDefine::Scene_Dance_Cool,
    EffectNameDefine::Scene_Dance_Great, EffectNameDefine::Scene_Dance_Perfect, EffectNameDefine::Scene_Dance_SPerfect};

} // namespace

OtherPlayerGradeController::~OtherPlayerGradeController()
{
    // The effects were placed under the anchors and go with them.
    for (const auto& [roleId, grade] : m_playerGradeList)
        Destroy(grade.m_anchor.Get());
}

Task<> OtherPlayerGradeController::Init(const Dancers* dancers)
{
    std::vector<const EffectAssetItem*> items;
    for (const std::string_view name : kGradeEffects)
        items.push_back(&m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene_Dance, name)));
    m_loads.Start();
    co_await m_loads.Ended();

    for (const Own<DancerController>& dancer : *dancers) {
        if (dancer->IsLocal() || dancer->playerData->isNpc || m_playerGradeList.contains(dancer->RoleId()))
            continue;
        PlayerGrade& grade = m_playerGradeList[dancer->RoleId()];
        grade.m_anchor = &SceneObject::Create(std::to_string(dancer->RoleId()), dancer->ModelTrans());
        auto& follower = grade.m_anchor->Add<FollowPosition>();
        follower.targetTrans = dancer->BoneHead();
        follower.offsetPos = {0, 0.3f, 0};
        follower.x = follower.y = follower.z = true;
        // An effect without a prefab keeps its place as null, or the indices of the later grades
        // would shift; RestartEffect skips it.
        for (const EffectAssetItem* item : items)
            grade.m_effects.emplace_back(item->Prefab() ? &PlaceEffect(*item->Prefab(), *grade.m_anchor) : nullptr);
    }
    Messenger::AddListener(MessengerEventDef::ShowOtherPlayerGrade, {this, &OtherPlayerGradeController::ShowGrade});
}

void OtherPlayerGradeController::ShowGrade(u32 roleId, i32 grade)
{
    // Grade 4 gives index 3, the perfect effect; 1 or 9 gives 0, the miss.
    if (const auto found = m_playerGradeList.find(roleId); found != m_playerGradeList.end())
        RestartEffect(found->second.m_effects.at(grade >= 2 && grade <= 5 ? grade - 1 : 0));
}

} // namespace Dance
