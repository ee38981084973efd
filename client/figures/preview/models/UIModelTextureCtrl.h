#pragma once
#include "client/figures/preview/controls/PreviewGestures.h"
#include "client/figures/preview/models/UIModel.h"

/// Shows a plain model on a texture widget, through a camera that the layout describes. It destroys the model when it goes.
class UIModelTextureCtrl : public PreviewGestures {
public:
    Color m_CameraBgColor{0, 0, 0, 0};
    u32 m_CameraLayer = ModelView::kLayers;
    ClearMode m_CamerFlags = ClearMode::Color;
    float m_CameraDepth = -2, m_CameraNear = 1, m_CameraFar = 14, m_CameraFieldOfView = 50;
    int m_CameraWidth = 1080, m_CameraHeight = 720;
    Vec3 m_CameraPos{0, 0, -10}, m_CameraRot{0};
    float m_Vertical = 600; // Pixels for the whole range of a weight.
    float m_DragLimit = 0.5f; // Degrees for each pixel.
    Vec3 m_Near{0, 0.45f, 4}, m_Far{0, 1.2f, 10}, m_Top{0, 1.5f, 4}, m_Bottom{0, 0.4f, 4};
    MORE_SETTINGS(PreviewGestures, m_CameraBgColor, m_CameraLayer, m_CamerFlags, m_CameraDepth, m_CameraNear, m_CameraFar,
        m_CameraFieldOfView, m_CameraWidth, m_CameraHeight, m_CameraPos, m_CameraRot, m_Vertical, m_DragLimit, m_Near, m_Far,
        m_Top, m_Bottom)

    NewPlayer::UIModel* TargetModel() const { return m_targetModel.Get(); }
    void SetTargetModel(NewPlayer::UIModel* value);
    void SetScale(float scale) { Object().SetLocalScale({scale, scale, 0}); }

    void OnDestroy() override;

private:
    void Init();
    void RePosition(float zoom, float height);
    void Turn(float pixels) override;
    void Lift(float pixels) override { RePosition(m_xDistance, m_yDistance - pixels / m_Vertical); }
    void Spread(float pixels) override { RePosition(m_xDistance - pixels / m_Vertical, m_yDistance); }
    void Wheel(float delta) override { RePosition(m_xDistance + delta * 10 / m_Vertical, m_yDistance); }

    Ref<NewPlayer::UIModel> m_targetModel;
    float m_xDistance = 0, m_yDistance = 0; // The weights of zoom and height.
};
