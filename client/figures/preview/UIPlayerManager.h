#pragma once
#include "client/figures/preview/UIPlayer.h"
#include "client/figures/preview/models/ViewedModel.h"

namespace NewPlayer {

class UIModel;

/// Makes, steps and destroys the avatars and the other models that windows show. They stand in a row, far from the scene and
/// too far apart to appear in each other's pictures.
class UIPlayerManager : public Component {
public:
    WIDGET(SceneObject, m_ModelRoot); // All models stand below it.

    UIPlayerManager();
    ~UIPlayerManager() override;
    SceneObject* parentTrans() const { return m_ModelRoot.Get(); }
    /// Makes an empty object at the next free place of the row. The place is free again when the object is destroyed.
    SceneObject& NewHolder(std::string name);

    /// The avatar stands below the parent, or in a holder of its own. The callback gets null if the avatar fails or is destroyed
    /// while it loads. If the callback's owner has ended by then, the avatar is destroyed.
    virtual void CreateUIPlayer(const UIPlayerLook& look, Callback<UIPlayer*> complete, SceneObject* parent = nullptr);
    virtual void DestroyUICharacter(u32 number);
    int PlayerCount() const;

    /// There is one plain model at a time; a second one replaces the first in its preview.
    void CreateUIModel(const std::string& assetName, Callback<UIModel*> complete);
    void ResetModel();

    /// Makes a feature's own kind of model from a holder and the id. The callback gets null if the model fails. One that fails,
    /// or that nobody waits for any more, is given back.
    template <class Model>
    void CreateViewedModel(std::string name, u32 id, Callback<Model*> callback)
    {
        Own<Model> made = New<Model>(NewHolder(std::move(name)), id);
        Model& model = *made;
        m_viewed.push_back(std::move(made));
        model.BeginLoad(model.GetLife()([this, &model, callback] {
            if (model.Root() && callback.OwnersLife().Now() != Life::State::Gone)
                return callback(&model);
            DestroyViewedModel(model.number);
            callback(nullptr);
        }));
    }
    bool DestroyViewedModel(u32 number); // Returns whether there was one.

    void Update() override;
    void LateUpdate() override;
    void OnDestroy() override;

private:
    Task<> AsyncCreateUIPlayer(Ref<UIPlayer> preview, UIPlayerLook look, Callback<UIPlayer*> complete);
    std::vector<Ref<UIPlayer>> Listed() const;

    std::vector<Own<UIPlayer>> m_playersList;
    Own<UIModel> m_UIModel;
    std::vector<Own<ViewedModel>> m_viewed;
};

} // namespace NewPlayer
