/*
 * Shows the boxes on the sea bed and opens them when the world tour reports it. Begin finds the
 * two models and the points, listens for the reports, and leaves the placing to WorldFinds, which
 * asks ModelOf for each box's model. The player's own openings arrive in OnSelfOpenBox and other
 * reports go straight to Open, which plays the animation and removes the box.
 */
#include "client/room/beach/TreasureBoxes.h"

#include "client/config/progress/WorldTables.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Localization.h"

namespace Room {

namespace {

void PlayOnBox(const SceneObject& box, std::string_view clip)
{
    if (Animation* animation = box.GetBelow<Animation>())
        animation->CrossFade(clip);
}

} // namespace

void TreasureBoxes::Begin(const SceneObject& stage)
{
    m_smallBox = stage.Child("BoxPrefab/Box1");
    m_bigBox = stage.Child("BoxPrefab/Box2");
    SceneObject *points = stage.Child("BoxPos"), *parent = stage.Child("InitBoxPos");
    // A stage that lacks one of these four objects gets no boxes and no listeners, so the handlers
    // below can count on both models.
    if (!m_smallBox || !m_bigBox || !points || !parent)
        return;
    Messenger::AddListener(ClientWorld::Str_OpenHawaiiBoxRes, {this, &TreasureBoxes::OnSelfOpenBox});
    Messenger::AddListener(ClientWorld::Str_NotifyLightFirework, m_life([this](u16 point, u8 id) { Open(point, id, false); }));
    Messenger::AddListener(MessengerEventDef::RefreshSwimmingState, m_life([this] { RefreshPlates(); }));
    WorldFinds::Begin(*points, *parent);
}

SceneObject* TreasureBoxes::ModelOf(const Item_t_world_firework& row) const
{
    return row.f_FireworkID == Config_t_world_firework::BigBoxID ? m_bigBox.Get() : m_smallBox.Get();
}

/// Only a swimmer sees the names. From the shore they would show through the sand.
bool TreasureBoxes::ShowsNames() const { return m_room.LocalPlayer() && m_room.LocalPlayer()->IsSwimming(); }

void TreasureBoxes::OnSelfOpenBox(u16 point, u8 id, i32 openers)
{
    // A small box opens at once, and a big one when its last opener has come. Until then the box
    // stays: with three openers needed, the first plays "open_1" and the second "open_2", each
    // with a message about the progress.
    if (id != Config_t_world_firework::BigBoxID || openers == ClientWorld::kBigBoxOpeners)
        return Open(point, id, true);
    const SceneObject* box = ObjectAt(point);
    if (!box)
        return;
    PlayOnBox(*box, openers == 1 ? "open_1" : "open_2");
    const std::string progress = Localization::Get("开启进度：{0}/{1}\n大宝箱，需要3人协作才能开启，开启奖励会通过邮件发送。");
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(Format(progress, openers, ClientWorld::kBigBoxOpeners));
}

void TreasureBoxes::Open(u16 point, u8 id, bool showsReward)
{
    const Row<Item_t_world_firework> row = Config_t_world_firework::Singleton().GetConfig(id);
    // An unknown id stops here before Take is called, so the box at that point stays untouched.
    SceneObject* box = row ? Take(point) : nullptr;
    if (!box)
        return;
    // With an empty list the same task runs for a box whose reward is not this player's to see.
    auto reward = showsReward ? TableText::ParseRewardItems(row->f_Reward) : std::vector<RewardItemElem>();
    m_life.Run(PlayOpenBoxAnimAndDestroy(box, row, Modules::UI::UnseenRewards(std::move(reward))));
}

Task<> TreasureBoxes::PlayOpenBoxAnimAndDestroy(
    Ref<SceneObject> box, Row<Item_t_world_firework> row, [[maybe_unused]] Modules::UI::UnseenRewards reward)
{
    PlayOnBox(*box, row->f_FireworkID == Config_t_world_firework::BigBoxID ? "open_3" : "open_1");
    if (SceneObject* effect = box->Child("OpenEffect"))
        effect->SetActive(true);
    // The reward parameter lives as long as the coroutine, so it appears only after these 1.7
    // seconds and the box's removal.
    co_await Seconds(1.7f);
    Destroy(box.Get());
}

} // namespace Room
