#pragma once
#include "client/player/preview/UIPlayer.h"

class UIFishing;
class UISacrificeBoss;
class UISpirit;

namespace NewPlayer {

class UIModel;

/// Makes the avatars and the other models that windows show, and steps them. They come with the avatars: until then
/// none can be loaded.
class UIPlayerManager : public Component {
public:
    WIDGET(SceneObject, m_ModelRoot); // all models stand below it

    /// Below the parent, or in a place of its own.
    virtual void CreateUIPlayer(const UIPlayerLook& /*look*/, Callback<UIPlayer*> complete, SceneObject* /*parent*/ = nullptr)
    {
        complete(nullptr);
    }
    virtual void DestroyUICharacter(u32 /*number*/) {}
    virtual void CreateUISpirit(u32 /*spiritID*/, Callback<UISpirit*> callback) { callback(nullptr); }
    virtual void DestroyUISpirit(u32 /*number*/) {}
    virtual void CreateUISacrificeBoss(u32 /*bossId*/, Callback<UISacrificeBoss*> callback) { callback(nullptr); }
    virtual void DestroyUISacrificeBoss(u32 /*number*/) {}
    virtual void CreateUIFishing(const std::string& /*fishName*/, u32 /*fishID*/, Callback<UIFishing*> complete)
    {
        complete(nullptr);
    }
    virtual void CreateUIModel(const std::string& /*assetName*/, Callback<UIModel*> complete) { complete(nullptr); }
};

} // namespace NewPlayer
