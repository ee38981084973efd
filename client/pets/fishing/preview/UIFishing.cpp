/*
 * Loads a fish model, views it through a camera of its own and lets gestures move that camera.
 * Show adds the component and hands it over once the model stands. The control then opens the
 * camera before it takes the fish as its target, since the first slider values come from the
 * camera's position. Gestures change two values between 0 and 1, and RePosition turns them into a
 * place for the camera.
 */
#include "client/pets/fishing/preview/UIFishing.h"

#include "client/assets/AssetItems.h"
#include "client/core/app/AppInterface.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/scene/Template.h"
#include "engine/ui/UITexture.h"

COMPONENT(UIFishing)
COMPONENT(UIFishingTextureCtrl)

UIFishing::UIFishing() = default;
UIFishing::~UIFishing() { m_view.Close(); }

/* static */ void UIFishing::Show(SceneObject& holder, const std::string& fishName, u32 fishID, Callback<UIFishing*> complete)
{
    UIFishing& fish = holder.Add<UIFishing>();
    const auto onLoaded = [&fish, complete, mask = Modules::UI::Hold<Modules::UI::WaitMask>(fish.GetLife())] {
        mask->End();
        // The fish is handed over only if its model was made and the lifetime of the one who asked
        // has not ended. Otherwise it is destroyed here, as nobody else would do it.
        const bool isWanted = fish.Model() && complete.OwnersLife().Now() != Life::State::Gone;
        if (!isWanted)
            fish.Destroy();
        complete(isWanted ? &fish : nullptr);
    };
    fish.BeginLoad(fishName, fishID, fish.GetLife()(onLoaded));
}

void UIFishing::BeginLoad(const std::string& fishName, u32 fishID, Callback<> onLoaded)
{
    constexpr Vec3 kMiddle{0, 0.3f, 0}; // Of the camera's first picture.
    constexpr float kScale = 1.6f;
    // The root carries the position and scale, and the model sits in it at zero. Turning the root
    // therefore leaves the model's own place alone.
    m_allRoot = &SceneObject::Create(std::to_string(fishID), &Object());
    m_allRoot->SetLocalPosition(kMiddle);
    m_allRoot->SetLocalScale(Vec3(kScale));
    m_ModelAsset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, fishName);
    m_ModelAsset->Load(m_life([this, onLoaded] {
        // Without a prefab m_model stays null, which is how Show learns of the failure. onLoaded
        // runs either way.
        if (m_ModelAsset->Prefab()) {
            m_model = &Instantiate(*m_ModelAsset->Prefab(), m_allRoot.Get());
            m_model->SetLocalPosition(Vec3(0));
            m_model->SetLocalAngles(Vec3(0));
            // The layer is set after the model has joined the tree, so that its parts get it as
            // well.
            m_allRoot->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
        }
        onLoaded();
    }));
}

Camera& UIFishing::CreateRoleCamera(int width, int height)
{
    // This has to be asked before Open, after which there is a camera in any case. The size comes
    // from the first opening, and later callers' width and height are ignored.
    const bool isNew = !m_view.GetCamera();
    ModelView::Lens lens;
    lens.m_position = {0, 1, 8};
    lens.m_angles = {5, 180, 0};
    lens.m_far = 14;
    Camera& camera = m_view.Open(Object(), lens);
    if (isNew)
        m_view.SetSize(width, height);
    return camera;
}

void UIFishing::Destroy()
{
    // The lifetime ends before the view and the object go, because the load's callback is bound to
    // it and uses this component.
    m_life.End();
    m_view.Close();
    engine::Destroy(&Object());
}

// ---- The control

namespace {

constexpr Vec3 kNear{0, 0.45f, 4}, kFar{0, 1.2f, 10}, kTop{0, 1.5f, 4}, kBottom{0, 0.4f, 4};

} // namespace

void UIFishingTextureCtrl::SetTargetFishing(UIFishing* value)
{
    m_targetFishing = value;
    m_xDistance = m_yDistance = 0;
    if (value) {
        value->FishingModelTrans().SetLocalAngles(Vec3(0));
        // The sliders start where the camera already stands, so the first gesture does not make it
        // jump. For a camera at (0, 1, 8) this is 4.04 / 6.05, about 0.67, and the height is 0.05
        // / 1.1, about 0.05.
        m_xDistance = glm::distance(kNear, value->GetCamera()->Object().LocalPosition()) / glm::distance(kNear, kFar);
        m_yDistance = glm::distance(kBottom, kNear) / glm::distance(kBottom, kTop);
    }
    SetCamera(value ? value->GetCamera() : nullptr);
}

void UIFishingTextureCtrl::ShowFish(const std::string& fishName, u32 fishID)
{
    // Clearing first ends a request still under way and destroys the shown fish, so the control
    // owns one fish at most.
    Clear();
    AppInterface::GetGUIModule().ShowUIFishing(fishName, fishID, m_loading([this](UIFishing* fish) {
        if (!fish)
            return;
        fish->CreateRoleCamera();
        SetTargetFishing(fish);
    }));
}

void UIFishingTextureCtrl::Clear()
{
    m_loading.End();
    if (m_targetFishing)
        m_targetFishing->Destroy();
    if (Object().Get<UITexture>())
        SetTargetFishing(nullptr);
}

void UIFishingTextureCtrl::Turn(float pixels)
{
    if (m_targetFishing)
        TurnAround(&m_targetFishing->FishingModelTrans(), pixels * m_DragLimit);
}

void UIFishingTextureCtrl::Lift(float pixels)
{
    // With m_Vertical at 600, a drag of 60 pixels moves the slider by 0.1.
    m_yDistance -= pixels / m_Vertical;
    RePosition();
}

void UIFishingTextureCtrl::Spread(float pixels)
{
    m_xDistance -= pixels / m_Vertical;
    RePosition();
}

void UIFishingTextureCtrl::Wheel(float delta)
{
    m_xDistance += delta * 10 / m_Vertical;
    RePosition();
}

void UIFishingTextureCtrl::RePosition()
{
    // The stored values are clamped, not just the position, so a drag past the end is not saved up
    // and the way back answers at once.
    m_xDistance = std::clamp(m_xDistance, 0.0f, 1.0f);
    m_yDistance = std::clamp(m_yDistance, 0.0f, 1.0f);
    // The first slider picks a point on the line from bottom to far and one on the line from top
    // to far, and the second mixes the two. At 0.5 and 0 this gives (0, 0.8, 7). At the far end
    // both lines meet, so lifting has no effect there.
    if (CameraObj() && m_CanMove)
        CameraObj()->Object().SetLocalPosition(
            glm::mix(glm::mix(kBottom, kFar, m_xDistance), glm::mix(kTop, kFar, m_xDistance), m_yDistance));
}
