/*
 * Puts preview widgets into a running game for the tests. Each holder gets a panel of its own
 * under the current UI root, so a test can destroy one without touching the others.
 */
#pragma once
#include <doctest/doctest.h>

#include "client/config/SexType.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UITexture.h"
#include "tests/InGame.h"

/// The game with bare previews on top of its windows.
struct PreviewRig : InGame {
    using Look = PreviewHolder::Look;

    PreviewRig() : InGame("rich") {}

    static PreviewHolder& AddHolder(float x = 0, int width = 420)
    {
        SceneObject& panel = SceneObject::Create("previews", &UIRoot::Current()->Object());
        panel.SetLayer(UIRoot::Current()->Object().Layer());
        panel.Add<UIPanel>().m_depth = 900;
        SceneObject& object = SceneObject::Create("preview", &panel);
        object.SetLayer(panel.Layer());
        object.SetLocalPosition({x, 0, 0});
        object.Add<UITexture>().SetSize(width, 640);
        return object.Add<PreviewHolder>();
    }
    // Each call adds a new holder, so avatars from earlier calls stay and can still be compared.
    // The look must be one that loads, because the avatar is dereferenced unchecked.
    NewPlayer::Player& Stand(const Look& look)
    {
        PreviewHolder& holder = AddHolder();
        holder.Show(look);
        UntilPreviews();
        return *holder.Avatar();
    }
};
