#include "client/app/unused/GuiderManager.h"

#include "client/core/Singleton.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/draw/Camera.h"

namespace {

struct GuiderPlace {
    Vec3 m_position, m_angles;
};
constexpr GuiderPlace kXiaohuliLeft{{-0.36f, -0.5f, 1.6f}, {1.597f, 168.1167f, -0.3362f}};
constexpr GuiderPlace kXiaohuliCenter{{-0.093f, -0.389f, 1.6f}, {1.597f, 174.4975f, -0.336f}};
constexpr GuiderPlace kDabaiRight{{0.25f, -0.5f, 1.6f}, {6.775f, -174.6617f, 1.65f}};
constexpr GuiderPlace kDabaiCenter{{-0.117f, -0.5f, 1.6f}, {6.775f, 174.5f, 1.65f}};

struct StagedGuiders : CSingleton<StagedGuiders> {
    Own<GuiderManager> m_manager;
};

void PlaceGuider(const Ref<Guider>& character, bool isShown, const GuiderPlace& place)
{
    if (!character)
        return;
    character->Object().SetActive(isShown);
    character->Object().SetLocalPosition(place.m_position);
    character->Object().SetLocalAngles(place.m_angles);
}

void PlayIfStaged(const Ref<Guider>& character, GuiderActionType type)
{
    if (character && character->Object().IsActive())
        character->PlayAction(type);
}

} // namespace

GuiderManager& GuiderManager::Instance()
{
    Own<GuiderManager>& manager = StagedGuiders::Singleton().m_manager;
    if (!manager)
        manager = New<GuiderManager>();
    return *manager;
}

GuiderManager::GuiderManager() : m_renderTexture(Texture::Target(512, 512)), m_camera(&SceneObject::Create("Guider_Camera"))
{
    m_camera->SetLocalPosition(Vec3(300));
    Camera& camera = m_camera->Add<Camera>();
    camera.m_far = 3;
    camera.m_layers = LayerMask({CameraLayer::UIModel});
    camera.m_background = {0, 0, 0, 0};
    camera.SetTarget(m_renderTexture);
    LoadCharacter("dabai", m_dabai);
    LoadCharacter("xiaohuli", m_xiaohuli);
}

GuiderManager::~GuiderManager()
{
    if (m_camera)
        Destroy(m_camera.Get());
}

void GuiderManager::Dispose() { Retire(std::move(StagedGuiders::Singleton().m_manager)); }

void GuiderManager::LoadCharacter(std::string_view name, Ref<Guider>& character)
{
    ModelAssetItem& asset = *m_assets.emplace_back(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, name));
    asset.Load(m_life([this, &asset, &character] {
        if (!asset.Prefab() || !m_camera)
            return;
        SceneObject& model = Instantiate(*asset.Prefab(), m_camera.Get());
        model.SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
        character = &model.Add<Guider>();
        SetStyle(m_style);
    }));
}

bool GuiderManager::IsValid() const { return m_camera && (m_dabai || m_xiaohuli); }
void GuiderManager::TryOpenLight() { AppInterface::GetGUIModule().GetUIModelLight(1); }
void GuiderManager::PlayDabaiAction(GuiderActionType type) { PlayIfStaged(m_dabai, type); }
void GuiderManager::PlayXiaohuliAction(GuiderActionType type) { PlayIfStaged(m_xiaohuli, type); }

void GuiderManager::SetStyle(Style style)
{
    if (style < Style::OnlyDabai || style > Style::None)
        throw std::logic_error(Format("Unknown style: {0}", static_cast<i32>(style)));
    m_style = style;
    const bool showsBoth = style == Style::Both;
    PlaceGuider(m_dabai, showsBoth || style == Style::OnlyDabai, showsBoth ? kDabaiRight : kDabaiCenter);
    PlaceGuider(m_xiaohuli, showsBoth || style == Style::OnlyXiaohuli, showsBoth ? kXiaohuliLeft : kXiaohuliCenter);
}
