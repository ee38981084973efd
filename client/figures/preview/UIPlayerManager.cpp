/*
 * Keeps the avatars and models shown in windows, and places those that bring no parent in a row
 * below m_ModelRoot. CreateUIPlayer lists a preview at once, then a task waits for its load and
 * calls back. An entry whose model is gone stays in m_playersList until Update sweeps it out, and
 * Listed skips it meanwhile. The loops over avatars walk the copy that Listed makes, so the list
 * itself may change while they run.
 */
#include "client/figures/preview/UIPlayerManager.h"

#include "client/figures/avatar/Player.h"
#include "client/figures/preview/models/UIModel.h"

namespace NewPlayer {

COMPONENT(UIPlayerManager)

UIPlayerManager::UIPlayerManager() = default;
UIPlayerManager::~UIPlayerManager() = default;

// The search starts at the number of avatars times 20 and steps on while a child of the root
// stands exactly there. With holders left at 0 and 40 and two avatars listed, it tries 40, finds
// it taken and settles on 60; the gap at 20 is not sought out.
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
    UIPlayer& preview = *m_playersList.emplace_back(New<UIPlayer>(holder, look.modelID, look.isPlayCostumsAnim, look.offsetY));
    preview.model->RoleId = look.roleId;
    preview.model->IsPlayVehicleEffect = true;
    m_life.Run(AsyncCreateUIPlayer(&preview, look, std::move(complete)));
}

// The look and the callback are taken by value because the task outlives the call that started it,
// and with it the caller's reference.
Task<> UIPlayerManager::AsyncCreateUIPlayer(Ref<UIPlayer> preview, UIPlayerLook look, Callback<UIPlayer*> complete)
{
    const auto isAbandoned = [&] { return complete.OwnersLife().Now() == Life::State::Gone; };
    const TaskHandle load = preview->GetLife().Run(preview->AsyncLoadModel(look));
    // Checking every frame, rather than only awaiting the load, lets the task stop early once the
    // callback's owner is gone.
    while (load.IsRunning() && !isAbandoned())
        co_await NextFrame();
    // Destroy empties the Ref, so the callback below then receives null.
    if (preview && (!preview->isLoadComplete || isAbandoned()))
        preview->Destroy();
    complete(preview.Get());
}

void UIPlayerManager::DestroyUICharacter(u32 number)
{
    for (const Ref<UIPlayer>& preview : Listed())
        if (preview && preview->number == number)
            preview->Destroy();
}

std::vector<Ref<UIPlayer>> UIPlayerManager::Listed() const
{
    std::vector<Ref<UIPlayer>> listed;
    for (const Own<UIPlayer>& preview : m_playersList)
        if (preview->model)
            listed.emplace_back(preview.get());
    return listed;
}

int UIPlayerManager::PlayerCount() const { return static_cast<int>(Listed().size()); }

void UIPlayerManager::CreateUIModel(const std::string& assetName, Callback<UIModel*> complete)
{
    // A model that still has its object is reused with its holder; otherwise the remains are
    // cleared and a new holder is made.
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

bool UIPlayerManager::DestroyViewedModel(u32 number)
{
    const auto found = std::ranges::find(m_viewed, number, [](const Own<ViewedModel>& model) { return model->number; });
    if (found == m_viewed.end())
        return false;
    // The model leaves the list before Destroy runs, so nothing that Destroy sets off can find it
    // there or invalidate the iterator.
    Own<ViewedModel> model = std::move(*found);
    m_viewed.erase(found);
    model->Destroy();
    Retire(std::move(model));
    return true;
}

void UIPlayerManager::Update()
{
    for (const Ref<UIPlayer>& preview : Listed()) {
        if (preview && !preview->parent) // It stood in another preview, which has gone.
            preview->Destroy();
        // Tested again because the Destroy just above empties the Ref.
        if (preview)
            preview->Update();
    }
    std::erase_if(m_playersList, [](const Own<UIPlayer>& preview) { return !preview->model; });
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
    // Each round removes one entry, since the number of the last one is sure to be found, so the
    // loop ends.
    while (!m_viewed.empty())
        DestroyViewedModel(m_viewed.back()->number);
}

} // namespace NewPlayer
