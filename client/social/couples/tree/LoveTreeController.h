#pragma once
#include "client/assets/AssetItems.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

/// The love tree as a scene of its own, behind the window. The window module keeps the only one.
class LoveTreeController : public Owner {
public:
    void LoadModel(); // Does nothing if the tree is there or on its way.
    bool IsLoadFinished() const { return m_isLoadModelFinished; } // Also after a failure.
    SceneObject* Scene() const { return m_modelRoot.Get(); } // It is not active yet.
    Task<> ShowAnim(); // Lets hearts rain for a moment, if there is a tree.
    void HideAnim();
    void Dispose();

private:
    void OnLoaded();

    Own<ModelAssetItem> m_modelAsset;
    Ref<SceneObject> m_modelRoot, m_animObj;
    bool m_isLoadModelFinished = false;
};
