#include "client/app/role/QVCreateRoleStage.h"

#include "client/app/role/Director_CreateRole.h"
#include "client/player/PlainDancer.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"

namespace Quovella {

using Modules::UI::UIMessageMgr;

namespace {

constexpr Vec3 kPlace{456, 0, 0};                              // far from whatever else stands in the scene
constexpr float kLowest = 0.8f, kHighest = 2;                  // of the camera
constexpr float kHeightPerPixel = 0.005f;

} // namespace

/* static */ u32 QVCreateRoleStage::GetModelIndex(u8 sex) { return sex == 1 ? 3 : 1; }

Task<> QVCreateRoleStage::LoadAsset()
{
    UIMessageMgr::ShowLoadingWnd(0, true);
    const Shared<Load<Template>> load = Assets::Begin<Template>("model@stage@" + std::string(StageName));
    while (!load->IsDone()) {
        UIMessageMgr::ShowLoadingWnd(load->Progress() * 80, true);
        co_await NextFrame();
    }
    UIMessageMgr::HideMsgWaitImmediate();                      // the login left it up
    if (load->Asset()) {
        m_stageObj = &Instantiate(*load->Asset());
        m_stageObj->SetPosition(kPlace);
        m_cam = m_stageObj->GetBelow<Camera>();
    }
    UIMessageMgr::ShowLoadingWnd(100, true);
}

void QVCreateRoleStage::ResetPlayer(Row<Item_t_america_create_role_clothes> card)
{
    if (!m_stageObj)
        return;
    Destroy(m_selectedPlayer.Get());
    m_selectedPlayer = MakePlainDancer(Director_CreateRole::GetSexType(card) != 0, card->f_IndexesId, m_stageObj.Get());
}

void QVCreateRoleStage::RotatePlayer(float dx, float dy)
{
    if (!m_selectedPlayer)
        return;
    if (std::abs(dx) > std::abs(dy)) {
        const Quat turn = glm::angleAxis(glm::radians(dx * 0.5f), Vec3(0, -1, 0));
        m_selectedPlayer->SetLocalRotation(m_selectedPlayer->LocalRotation() * turn);
    } else if (m_cam) {
        Vec3 place = m_cam->Object().LocalPosition();
        place.y = std::clamp(place.y - dy * kHeightPerPixel, kLowest, kHighest);
        m_cam->Object().SetLocalPosition(place);
    }
}

void QVCreateRoleStage::Release()
{
    Destroy(m_stageObj.Get());
    *this = {};
}

} // namespace Quovella
