#include "client/social/groups/god/UISacrificeBoss.h"

#include "client/app/GUIModule.h"
#include "client/core/AppInterface.h"
#include "client/player/avatar/Player.h"
#include "engine/motion/Animation.h"
#include "engine/ui/UITexture.h"

COMPONENT(UISacrificeBossTextureCtrl)

namespace {

struct GodNumbers : CSingleton<GodNumbers> {
    u32 counter = 0;
};

} // namespace

// ---- UISacrificeBoss

UISacrificeBoss::UISacrificeBoss(SceneObject& holder, u32 godId)
    : number(++GodNumbers::Singleton().counter), parent(&holder), currGodCfg(Config_t_god::Singleton().GetConfig(godId))
{
    constexpr u8 kBothSexes = 2;
    if (currGodCfg)
        model = New<NewPlayer::Player>(currGodCfg->f_ModeResource, kBothSexes, std::vector<std::string>(), false);
}

UISacrificeBoss::~UISacrificeBoss() = default;

SceneObject* UISacrificeBoss::Root() const { return model ? model->ModelObj() : nullptr; }

void UISacrificeBoss::BeginLoad(Callback<> loadFinish) { m_life.Run(Load(std::move(loadFinish))); }

Task<> UISacrificeBoss::Load(Callback<> loadFinish)
{
    if (model) {
        model->BeginLoad({this, &UISacrificeBoss::OnLoadComplete}, {}, {}, false, nullptr);
        co_await Until([this] { return model->IsDone(); });
    }
    loadFinish();
}

/// The camera stands closer to a small god, so that all of them fill the picture alike.
void UISacrificeBoss::OnLoadComplete()
{
    constexpr float kHeightInView = 4.7f;
    constexpr int kPixels = 720;
    SceneObject& body = *Root();
    body.SetParent(parent.Get(), Keep::Local);
    body.SetLocalPosition(Vec3(0));
    body.SetLocalAngles(Vec3(0));
    body.SetLocalScale(Vec3(1));
    parent->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));

    const float scale = currGodCfg->f_ModeHeight > 0 ? currGodCfg->f_ModeHeight / kHeightInView : 1;
    ModelView::Lens lens;
    lens.m_position = Vec3(0, 2.4f, 8) * scale;
    lens.m_angles = {0.6f, 180, 0};
    lens.m_fieldOfView = 49;
    lens.m_near = scale;
    lens.m_far = 14 * scale;
    lens.m_layers = LayerMask({CameraLayer::Default, CameraLayer::UIModel});
    m_view.Open(*parent, lens);
    m_view.SetSize(kPixels, kPixels);
    if (Animation* player = model->CharacterAim(); player && player->State("idle"))
        player->Play("idle");
}

void UISacrificeBoss::Destroy()
{
    Leave();
    m_life.End();
    m_view.Close();
    if (model)
        model->Destroy();
    Retire(std::move(model));
    engine::Destroy(parent.Get());
}

// ---- UISacrificeBossTextureCtrl

void UISacrificeBossTextureCtrl::SetTargetBoss(UISacrificeBoss* value)
{
    targetBoss = value;
    SetCamera(value ? value->bossCamera() : nullptr);
}

void UISacrificeBossTextureCtrl::ShowBoss(u32 godId, Callback<> onShown)
{
    Clear();
    m_godId = godId;
    AppInterface::GetGUIModule().CreateUISacrificeBoss(godId, {m_loading, [this, onShown](UISacrificeBoss* boss) {
                                                                   SetTargetBoss(boss);
                                                                   onShown();
                                                               }});
}

void UISacrificeBossTextureCtrl::Clear()
{
    m_loading.End();
    m_godId = 0;
    if (targetBoss)
        AppInterface::GetGUIModule().DestroyUISacrificeBoss(targetBoss->number);
    if (Object().Get<UITexture>())
        SetTargetBoss(nullptr);
}

void UISacrificeBossTextureCtrl::Turn(float pixels)
{
    constexpr float kDegreesPerPixel = 0.5f;
    if (targetBoss)
        TurnAround(targetBoss->Root(), pixels * kDegreesPerPixel);
}
