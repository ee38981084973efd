#include "client/room/beach/TreasureBoxes.h"

#include "client/app/GUIModule.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/AppInterface.h"
#include "client/core/CameraLayer.h"
#include "client/core/MessengerEventDef.h"
#include "client/items/goods/UI_ItemRewardWnd.h"
#include "client/player/plates/BillboardUIManager.h"
#include "client/player/plates/UI_Billboard_ModelName.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Template.h"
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
    m_points = stage.Child("BoxPos");
    boxParent = stage.Child("InitBoxPos");
    if (!m_smallBox || !m_bigBox || !m_points || !boxParent)
        return;
    Messenger::AddListener(ClientWorld::Str_RefreshFireworkPoint, {this, &TreasureBoxes::OnRefreshBoxPos});
    Messenger::AddListener(ClientWorld::Str_OpenHawaiiBoxRes, {this, &TreasureBoxes::OnSelfOpenBox});
    Messenger::AddListener(ClientWorld::Str_NotifyLightFirework, {m_life, [this](u16 point, u8 id) { Open(point, id, false); }});
    Messenger::AddListener(MessengerEventDef::RefreshSwimmingState, {this, &TreasureBoxes::RefreshPlates});
    OnRefreshBoxPos(ClientWorld::Singleton().FireworkPosList());
}

void TreasureBoxes::Dispose()
{
    m_life.End();
    while (!dicBoxObj.empty())
        Take(dicBoxObj.begin()->first);
}

SceneObject* TreasureBoxes::Take(u16 point)
{
    const auto taken = dicBoxObj.extract(point);
    if (!taken)
        return nullptr;
    if (taken.mapped().m_plate)
        AppInterface::GetGUIModule().BillboardUI().RecycleModelUI(taken.mapped().m_plate);
    return taken.mapped().m_object.Get();
}

void TreasureBoxes::OnRefreshBoxPos(const std::vector<u16>& points)
{
    for (const u16 point : points) {
        Destroy(Take(point));
        const Row<Item_t_world_firework> row = ClientWorld::Singleton().GetFirework(point);
        if (!row || point >= m_points->ChildCount())
            continue;
        SceneObject& box =
            Instantiate(row->f_FireworkID == Config_t_world_firework::BigBoxID ? *m_bigBox : *m_smallBox, boxParent.Get());
        box.SetName(std::to_string(point));
        box.SetTag(std::string(kTag));
        box.SetLayer(static_cast<int>(CameraLayer::Feedback));
        box.SetPosition(m_points->ChildAt(point).Position());
        box.SetRotation(m_points->ChildAt(point).Rotation());
        box.SetActive(true);
        auto& plate =
            AppInterface::GetGUIModule().BillboardUI().GetModelTopUI(box.Child("TopPos"), &m_room.CurrentCamera(), 0.1f);
        dicBoxObj[point] = {&box, &plate, row};
    }
    RefreshPlates();
}

/// Only a swimmer sees the names. From the shore they would show through the sand.
void TreasureBoxes::RefreshPlates()
{
    const bool isSwimming = m_room.LocalPlayer() && m_room.LocalPlayer()->IsSwimming;
    for (const auto& [point, box] : dicBoxObj)
        isSwimming ? box.m_plate->Show(box.m_row->f_Name(), {}) : box.m_plate->Object().SetActive(false);
}

void TreasureBoxes::ClickBox(u16 point)
{
    if (ClientWorld::Singleton().GetFirework(point))
        ClientWorld::Singleton().SendMsgLightFirework(point);
    else
        Modules::UI::TellKey("该宝箱已被打开！", Modules::UI::Tell::Tip);
}

void TreasureBoxes::OnSelfOpenBox(u16 point, u8 id, i32 openers)
{
    if (id != Config_t_world_firework::BigBoxID || openers == ClientWorld::kBigBoxOpeners)
        return Open(point, id, true);
    if (!dicBoxObj.contains(point))
        return;
    PlayOnBox(*dicBoxObj.at(point).m_object, openers == 1 ? "open_1" : "open_2");
    const std::string progress = Localization::Get("开启进度：{0}/{1}\n大宝箱，需要3人协作才能开启，开启奖励会通过邮件发送。");
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(Format(progress, openers, ClientWorld::kBigBoxOpeners));
}

void TreasureBoxes::Open(u16 point, u8 id, bool showsReward)
{
    if (const Row<Item_t_world_firework> row = Config_t_world_firework::Singleton().GetConfig(id))
        if (SceneObject* box = Take(point))
            m_life.Run(PlayOpenBoxAnimAndDestroy(box, row, showsReward));
}

Task<> TreasureBoxes::PlayOpenBoxAnimAndDestroy(Ref<SceneObject> box, Row<Item_t_world_firework> row, bool showsReward)
{
    PlayOnBox(*box, row->f_FireworkID == Config_t_world_firework::BigBoxID ? "open_3" : "open_1");
    if (SceneObject* effect = box->Child("OpenEffect"))
        effect->SetActive(true);
    co_await Seconds(1.7f);
    Destroy(box.Get());
    if (showsReward)
        Modules::UI::UI_ItemRewardWnd::Create(TableText::ParseRewardItems(row->f_Reward));
}

} // namespace Room
