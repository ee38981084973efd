#include "client/social/groups/hall/GodEvolutionController.h"

#include "client/config/social/DanceGroupTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/avatar/Player.h"
#include "client/ui/widgets/ScreenPicture.h"
#include "engine/draw/MeshRenderer.h"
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
    m_godRoot = &SceneObject::Create("GodRoot", &Object());
    SceneObject& lightObj = SceneObject::Create("Light", &Object());
    lightObj.SetLocalAngles({40, 165, 0});
    lightObj.Add<Light>().m_layers = LayerMask({CameraLayer::UIModel});
}

void GodEvolutionController::Init(u32 nowGodId, u32 nextGodId, Callback<> loadComplete)
{
    m_evolveAsset = New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene_God, "clothfx_50323_jinhua");
    m_evolveAsset->Load();
    m_curGod = LoadGod(nowGodId);
    m_nextGod = LoadGod(nextGodId);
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
    co_await Until([&] { return m_evolveAsset->IsDone() && isDone(m_curGod) && isDone(m_nextGod); });
    Stage();
    loadComplete();
}

void GodEvolutionController::Stage()
{
    for (const NewPlayer::Player* god : {m_curGod.get(), m_nextGod.get()}) {
        if (!god || !god->gameObject)
            continue;
        god->gameObject->SetParent(m_godRoot.Get(), Keep::Local);
        god->gameObject->SetLocalPosition(Vec3(0));
        god->gameObject->SetLocalAngles(Vec3(0));
        god->gameObject->SetActive(false);
        if (Animation* player = god->CharacterAim(); player && player->State("idle"))
            player->Play("idle");
    }
    if (m_evolveAsset->Prefab()) {
        SceneObject& effect = Instantiate(*m_evolveAsset->Prefab(), &Object());
        if (const SceneObject* eye = effect.Child("GameObject/Camera_FX/Camera_JinglingJH"))
            m_ca = eye->Get<Camera>();
    }
    Object().SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
    if (m_ca) {
        m_ca->m_layers = LayerMask({CameraLayer::UIModel});
        m_ca->m_order = -2;
        m_ca->Object().Add<ScreenPicture>();
    }
}

void GodEvolutionController::ShowOn(UITexture& widget) const { m_ca->Object().Need<ScreenPicture>().ShowOn(widget); }

Task<> GodEvolutionController::Show()
{
    const auto show = [](const Own<NewPlayer::Player>& god, bool isShown) {
        if (god && god->gameObject)
            god->gameObject->SetActive(isShown);
    };
    show(m_curGod, true);
    co_await Seconds(6.5f);
    show(m_curGod, false);
    show(m_nextGod, true);
    co_await Seconds(2);
}

void GodEvolutionController::Hide()
{
    if (m_ca)
        Destroy(m_ca->Object().Parent()->Parent()->Parent());
    for (Own<NewPlayer::Player>* god : {&m_curGod, &m_nextGod}) {
        if (*god)
            (*god)->Destroy();
        Retire(std::move(*god));
    }
    m_evolveAsset.reset();
}
