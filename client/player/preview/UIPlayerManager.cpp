/*
 * Creates, steps and destroys the models that windows show, each under a holder of its own unless
 * an avatar is given a parent. Avatars, spirits, gods and fish load asynchronously, and if the
 * load fails or the owner of the callback has gone, they are destroyed again. An avatar without a
 * model stays in playersList until Update erases it, and Listed leaves it out until then. Spirits
 * and gods leave their lists at once, through DestroyModel.
 */
#include "client/player/preview/UIPlayerManager.h"

#include "client/pets/fishing/preview/UIFishing.h"
#include "client/pets/spirits/preview/UISpirit.h"
#include "client/player/avatar/Player.h"
#include "client/player/preview/models/UIModel.h"
#include "client/social/groups/god/UISacrificeBoss.h"
#include "client/ui/requests/Masks.h"

namespace NewPlayer {

COMPONENT(UIPlayerManager)

UIPlayerManager::UIPlayerManager() = default;
UIPlayerManager::~UIPlayerManager() = default;

// Places holders 20 units apart along x. The search begins at the number of listed avatars and
// moves on while a child stands on that very spot: with two avatars it tries 40, then 60 if 40 is
// taken. Comparing for equality works because the places made here are whole multiples of 20,
// which a float holds exactly.
SceneObject& UIPlayerManager::NewHolder(std::string name)
{
    constexpr float kSpacing = 20;
    Vec3 place(kSpacing * static_cast<float>(PlayerCount()), 0, 0);
    while (
        std::ranges::any_of(m_ModelRoot->Children(), [&](const SceneObject* other) { return other->LocalPosition() == place; }))
        place.x += kSpacing;
    SceneObject& holder = SceneObject::Create(std::move(name), m_ModelRoot.Get());
    holder.SetLayer(m_ModelRoot->Layer());
    holder.SetLocalPosition(place);
    return holder;
}

void UIPlayerManager::CreateUIPlayer(const UIPlayerLook& look, Callback<UIPlayer*> complete, SceneObject* parent)
{
    SceneObject& holder = parent ? *parent : NewHolder("UIPlayer");
    // The list owns the avatar before its load begins, so it can already be found by number and
    // destroyed while loading. The reference is to the avatar, not to its slot, and stays valid
    // when the list grows.
    UIPlayer& preview = *playersList.emplace_back(New<UIPlayer>(holder, look.modelID, look.isPlayCostumsAnim, look.offsetY));
    preview.model->RoleId = look.roleId;
    preview.model->IsPlayVehicleEffect = true;
    m_life.Run(AsyncCreateUIPlayer(&preview, look, std::move(complete)));
}

// The look and the callback are taken by value because the coroutine goes on after the caller has
// returned.
Task<> UIPlayerManager::AsyncCreateUIPlayer(Ref<UIPlayer> preview, UIPlayerLook look, Callback<UIPlayer*> complete)
{
    const auto isAbandoned = [&] { return complete.OwnersLife().Now() == Life::State::Gone; };
    const TaskHandle load = preview->GetLife().Run(preview->AsyncLoadModel(look));
    // Looks again every frame instead of just awaiting the load, so that the wait also ends once
    // nobody wants the avatar.
    while (load.IsRunning() && !isAbandoned())
        co_await NextFrame();
    // The avatar may have been destroyed during the wait, hence the first test.
    if (preview && (!preview->isLoadComplete || isAbandoned()))
        preview->Destroy();
    complete(preview.Get());
}

// A number that is not listed is ignored here, whereas DestroyModel logs an error for it.
void UIPlayerManager::DestroyUICharacter(u32 number)
{
    for (const Ref<UIPlayer>& preview : Listed())
        if (preview && preview->number == number)
            preview->Destroy();
}

// Returns a copy made of Refs, so callers may destroy or create avatars while they loop; they test
// each Ref because an earlier step can have emptied it.
std::vector<Ref<UIPlayer>> UIPlayerManager::Listed() const
{
    std::vector<Ref<UIPlayer>> listed;
    for (const Own<UIPlayer>& preview : playersList)
        if (preview->model)
            listed.emplace_back(preview.get());
    return listed;
}

int UIPlayerManager::PlayerCount() const { return static_cast<int>(Listed().size()); }

void UIPlayerManager::CreateUIModel(const std::string& assetName, Callback<UIModel*> complete)
{
    // There is one such model at a time. Its holder is reused for the next asset as long as its
    // transform still exists.
    if (!m_UIModel || !m_UIModel->ModelTrans()) {
        ResetModel();
        m_UIModel = New<UIModel>(NewHolder("UIModelRoot"));
    }
    m_UIModel->LoadModel(assetName, std::move(complete));
}

void UIPlayerManager::ResetModel()
{
    if (!m_UIModel)
        return;
    m_UIModel->Destroy();
    Retire(std::move(m_UIModel));
}

namespace {

/// Loads the newest model of the list. One that fails, or that nobody waits for any more, is given back.
template <class Model>
void LoadModel(Model& model, Callback<Model*> callback, Callback<u32> destroy)
{
    // Bound to the model's life, because the lambda holds the model by plain reference.
    model.BeginLoad({model.GetLife(), [&model, callback, destroy] {
                         if (model.Root() && callback.OwnersLife().Now() != Life::State::Gone)
                             return callback(&model);
                         destroy(model.number);
                         callback(nullptr);
                     }});
}

template <class Model>
void DestroyModel(std::vector<Own<Model>>& models, u32 number)
{
    const auto found = std::ranges::find(models, number, [](const Own<Model>& model) { return model->number; });
    if (found == models.end())
        return Log::Error("There is no preview {0}.", number);
    // Ownership is moved out first, since erasing invalidates the iterator and would otherwise
    // delete the model before Destroy could run.
    Own<Model> model = std::move(*found);
    models.erase(found);
    model->Destroy();
    Retire(std::move(model));
}

} // namespace

void UIPlayerManager::CreateUISpirit(u32 spiritID, Callback<UISpirit*> callback)
{
    UISpirit& spirit = *m_spirits.emplace_back(New<UISpirit>(NewHolder(std::to_string(spiritID)), spiritID));
    // Removal goes by the preview's number, not by spiritID, which two previews may share.
    LoadModel(spirit, std::move(callback), {this, &UIPlayerManager::DestroyUISpirit});
}

void UIPlayerManager::CreateUISacrificeBoss(u32 bossId, Callback<UISacrificeBoss*> callback)
{
    UISacrificeBoss& god = *m_gods.emplace_back(New<UISacrificeBoss>(NewHolder(Format("God_ID_{0}", bossId)), bossId));
    LoadModel(god, std::move(callback), {this, &UIPlayerManager::DestroyUISacrificeBoss});
}

void UIPlayerManager::DestroyUISpirit(u32 number) { DestroyModel(m_spirits, number); }
void UIPlayerManager::DestroyUISacrificeBoss(u32 number) { DestroyModel(m_gods, number); }

void UIPlayerManager::CreateUIFishing(const std::string& fishName, u32 fishID, Callback<UIFishing*> complete)
{
    UIFishing& fish = NewHolder("UIFishing").Add<UIFishing>();
    const auto onLoaded = [&fish, complete, mask = Modules::UI::Hold<Modules::UI::WaitMask>(fish.GetLife())] {
        mask->End();
        // Has to be worked out before Destroy, because it reads the fish.
        const bool isWanted = fish.Model() && complete.OwnersLife().Now() != Life::State::Gone;
        if (!isWanted)
            fish.Destroy();
        complete(isWanted ? &fish : nullptr);
    };
    fish.BeginLoad(fishName, fishID, {fish.GetLife(), onLoaded});
}

void UIPlayerManager::Update()
{
    for (const Ref<UIPlayer>& preview : Listed()) {
        if (preview && !preview->parent) // It stood in another preview, which has gone.
            preview->Destroy();
        if (preview)
            preview->Update();
    }
    // Erasing waits until the loop is over and catches avatars destroyed at any time since the
    // last step.
    std::erase_if(playersList, [](const Own<UIPlayer>& preview) { return !preview->model; });
}

void UIPlayerManager::LateUpdate()
{
    for (const Ref<UIPlayer>& preview : Listed())
        if (preview)
            preview->LateUpdate();
}

void UIPlayerManager::OnDestroy()
{
    for (const Ref<UIPlayer>& preview : Listed())
        preview->Destroy();
    ResetModel();
    // Each call takes one entry out of the list, which is what ends the loop.
    while (!m_spirits.empty())
        DestroyUISpirit(m_spirits.back()->number);
    while (!m_gods.empty())
        DestroyUISacrificeBoss(m_gods.back()->number);
}

} // namespace NewPlayer
