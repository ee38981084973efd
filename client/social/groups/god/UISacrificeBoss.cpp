/*
 * Loads the model of a guardian god, places it under the holder and sets up a camera that fits its
 * size, then tells the waiting widget. The widget's control asks the GUI module for a god by id
 * and gives it back by number. A god without a config row gets no model, and Root returns null for
 * it.
 */
#include "client/social/groups/god/UISacrificeBoss.h"

#include "client/core/app/AppInterface.h"
#include "client/figures/avatar/Player.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/motion/Animation.h"

COMPONENT(UISacrificeBossTextureCtrl)

UISacrificeBoss::UISacrificeBoss(SceneObject& holder, u32 godId)
    : ViewedModel(holder), m_currGodCfg(Config_t_god::Singleton().GetConfig(godId))
{
    constexpr u8 kBothSexes = 2;
    if (m_currGodCfg)
        m_model = New<NewPlayer::Player>(m_currGodCfg->f_ModeResource, kBothSexes, std::vector<std::string>(), false);
}

UISacrificeBoss::~UISacrificeBoss() = default;

SceneObject* UISacrificeBoss::Root() const { return m_model ? m_model->ModelObj() : nullptr; }

Task<> UISacrificeBoss::Load(Callback<> loadFinish)
{
    // Without a model there is nothing to wait for, so the callback runs at once and the waiting
    // side is not left hanging.
    if (m_model) {
        m_model->BeginLoad({this, &UISacrificeBoss::OnLoadComplete}, {}, {}, false, nullptr);
        co_await Until([this] { return m_model->IsDone(); });
    }
    loadFinish();
}

/// The camera stands closer to a small god, so that all of them fill the picture alike.
void UISacrificeBoss::OnLoadComplete()
{
    constexpr float kHeadInView = 4.4f;
    SceneObject& body = *Root();
    body.SetParent(m_parent.Get(), Keep::Local);
    body.SetLocalPosition(Vec3(0));
    body.SetLocalAngles(Vec3(0));
    body.SetLocalScale(Vec3(1));

    // Measured after the reset above, so an old pose does not count. A head 2.2 above the root
    // gives a scale of 0.5: the camera stands at (0, 1.2, 4) with its near plane at 0.5 and its
    // far plane at 7. Without a head, or with one not above the root, the scale is 1.
    const SceneObject* head = m_model->BipHead();
    const float height = head ? head->Position().y - body.Position().y : 0, scale = height > 0 ? height / kHeadInView : 1;
    ModelView::Lens lens;
    lens.m_position = Vec3(0, 2.4f, 8) * scale;
    lens.m_angles = {0.6f, 180, 0};
    lens.m_fieldOfView = 49;
    lens.m_near = scale;
    lens.m_far = 14 * scale;
    lens.m_layers = LayerMask({CameraLayer::Default, CameraLayer::UIModel});
    CreateCamera(lens);
    if (Animation* player = m_model->CharacterAim(); player && player->State("idle"))
        player->Play("idle");
}

// ---- On a widget

void UISacrificeBossTextureCtrl::ShowBoss(u32 godId, Callback<> onShown)
{
    AppInterface::GetGUIModule().CreateUISacrificeBoss(godId, Await<UISacrificeBoss>(godId, std::move(onShown)));
}

void UISacrificeBossTextureCtrl::GiveBack(u32 number) { AppInterface::GetGUIModule().DestroyUISacrificeBoss(number); }
