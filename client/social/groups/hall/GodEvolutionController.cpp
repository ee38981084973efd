#include "client/social/groups/hall/GodEvolutionController.h"

#include "client/config/social/DanceGroupTables.h"
#include "client/core/CameraLayer.h"
#include "client/player/avatar/Player.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Template.h"

COMPONENT(GodEvolutionController)

/* static */ GodEvolutionController& GodEvolutionController::Create(const Vec3& place)
{
    SceneObject& object = SceneObject::Create("GodEvolutionCtrl");
    object.SetPosition(place);
    return object.Add<GodEvolutionController>();
}

void GodEvolutionController::Awake()
{
    godRoot = &SceneObject::Create("GodRoot", &Object());
    SceneObject& lightObj = SceneObject::Create("Light", &Object());
    lightObj.SetLocalAngles({40, 165, 0});
    lightObj.Add<Light>().m_layers = LayerMask({CameraLayer::UIModel});
}

void GodEvolutionController::Init(u32 nowGodId, u32 nextGodId, Callback<> loadComplete)
{
    evolveAsset = New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene_God, "clothfx_50323_jinhua");
    evolveAsset->Load();
    curGod = LoadGod(nowGodId);
    nextGod = LoadGod(nextGodId);
    m_life.Run(StageWhenLoaded(std::move(loadComplete)));
}

/* static */ Own<NewPlayer::Player> GodEvolutionController::LoadGod(u32 godId)
{
    const Row<Item_t_god> row = Config_t_god::Singleton().GetConfig(godId);
    if (!row)
        return nullptr;
    Own<NewPlayer::Player> god = New<NewPlayer::Player>(row->f_ModeResource, u8{0}, std::vector<std::string>(), false);
    god->BeginLoad({}, {}, {}, false, nullptr);
    return god;
}

Task<> GodEvolutionController::StageWhenLoaded(Callback<> loadComplete)
{
    const auto isDone = [](const Own<NewPlayer::Player>& god) { return !god || god->IsDone(); };
    co_await Until([&] { return evolveAsset->IsDone() && isDone(curGod) && isDone(nextGod); });
    Stage();
    loadComplete();
}

void GodEvolutionController::Stage()
{
    for (const NewPlayer::Player* god : {curGod.get(), nextGod.get()}) {
        if (!god || !god->gameObject)
            continue;
        god->gameObject->SetParent(godRoot.Get(), Keep::Local);
        god->gameObject->SetLocalPosition(Vec3(0));
        god->gameObject->SetLocalAngles(Vec3(0));
        god->gameObject->SetActive(false);
        if (Animation* player = god->CharacterAim(); player && player->State("idle"))
            player->Play("idle");
    }
    if (evolveAsset->Prefab()) {
        SceneObject& effect = Instantiate(*evolveAsset->Prefab(), &Object());
        if (const SceneObject* eye = effect.Child("GameObject/Camera_FX/Camera_JinglingJH"))
            ca = eye->Get<Camera>();
    }
    Object().SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
    if (ca) {
        const Shared<Texture> picture = Texture::Target(Screen::Width(), Screen::Height());
        picture->SetSamples(2);
        ca->m_layers = LayerMask({CameraLayer::UIModel});
        ca->m_order = -2;
        ca->SetTarget(picture);
    }
}

Shared<const Texture> GodEvolutionController::Picture() const { return ca ? ca->Target() : nullptr; }

Task<> GodEvolutionController::Show()
{
    const auto show = [](const Own<NewPlayer::Player>& god, bool isShown) {
        if (god && god->gameObject)
            god->gameObject->SetActive(isShown);
    };
    show(curGod, true);
    co_await Seconds(6.5f);
    show(curGod, false);
    show(nextGod, true);
    co_await Seconds(2);
}

void GodEvolutionController::Hide()
{
    if (ca)
        Destroy(ca->Object().Parent()->Parent()->Parent());
    for (Own<NewPlayer::Player>* god : {&curGod, &nextGod}) {
        if (*god)
            (*god)->Destroy();
        Retire(std::move(*god));
    }
    evolveAsset.reset();
}
