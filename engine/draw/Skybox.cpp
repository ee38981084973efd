/*
 * Makes the sky's material anew whenever the settings are read, and passes it from a stage's
 * object to a camera, which then shares it instead of having a copy.
 */
#include "engine/draw/Skybox.h"

#include "engine/assets/Assets.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ObjectRenderer.h"

namespace engine {

COMPONENT(Skybox)

void Skybox::OnSettings()
{
    m_material = MakeShared<Material>("Skybox");
    m_material->SetColor("_SkyColor", m_skyColor);
    m_material->SetColor("_HorizonColor", m_horizonColor);
    m_material->SetColor("_GroundColor", m_groundColor);
    if (m_textureName.empty())
        return;
    // The lambda holds the material itself, not the component: a picture that arrives after the
    // settings were read again goes into the older material, for which it was asked.
    const auto show = [material = m_material](
                          const Shared<const Texture>& texture) { material->SetTexture("_MainTex", texture); };
    Assets::Begin<Texture>(m_textureName)->OnDone(m_life(show));
}

void Skybox::Show(Camera& camera, SceneObject& sky)
{
    const Skybox* holder = sky.Get<Skybox>();
    const ObjectRenderer* renderer = sky.Get<ObjectRenderer>();
    // A Skybox on the object wins over a renderer; with neither, the camera gets no material and
    // Of returns null.
    camera.Object().Need<Skybox>().SetMaterial(holder     ? holder->SharedMaterial()
                                               : renderer ? renderer->SharedMaterial()
                                                          : nullptr);
    camera.m_clear = ClearMode::Skybox;
    sky.SetActive(false);
}

const Material* Skybox::Of(const Camera& camera)
{
    const Skybox* sky = camera.m_clear == ClearMode::Skybox ? camera.Object().Get<Skybox>() : nullptr;
    return sky && sky->IsEnabled() ? sky->m_material.get() : nullptr;
}

} // namespace engine
