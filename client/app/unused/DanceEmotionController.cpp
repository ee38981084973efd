#include "client/app/unused/DanceEmotionController.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/sound/Sound.h"

namespace Dance::DanceAnim {

void DanceEmotionController::Init(const SceneObject& model, AudioSource& audio)
{
    const std::vector<SceneObject*> parts = model.Children();
    const auto face = std::ranges::find_if(parts, [](const SceneObject* part) { return part->Name().starts_with("face_"); });
    m_face = face != parts.end() ? (*face)->Get<MeshRenderer>() : nullptr;
    m_audio = &audio;
}

void DanceEmotionController::Update()
{
    if (!m_face || !m_face->GetMesh() || !m_audio || !m_audio->IsPlaying())
        return;
    m_track.UpdateAt(static_cast<float>(m_audio->Position()), [this](int shape, float weight) {
        if (shape >= 0 && shape < std::ssize(m_face->GetMesh()->BlendShapes()))
            m_face->SetBlendShapeWeight(shape, weight);
    });
}

} // namespace Dance::DanceAnim
