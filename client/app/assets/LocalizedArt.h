#pragma once
#include "client/app/assets/AssetItems.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class UISprite;
}

/// Sits on a sprite and gives it the current language's atlas, where the catalog has one. Chinese art is the art
/// without a language.
class LocalizedAtlasLoader : public Component {
public:
    /// From now on every sprite gets one when it is first shown.
    static void JoinAllSprites();

    void ApplyLanguage();                                      // again after the language has changed

    void Awake() override;

private:
    void OnAtlas();
    void Take(const Shared<const SpriteAtlas>& atlas);         // unless it lacks the sprite
    void Hide(bool hide);

    Ref<UISprite> m_sprite;
    bool m_isHidden = false;                                   // by us, until the atlas has arrived
    std::string m_address;
    Shared<engine::Load<SpriteAtlas>> m_load;
    OrderedMap<std::string, Shared<const SpriteAtlas>> m_cache;
};

/// Shows one picture, in the current language where the catalog has it, on the object's widget or surface.
class LocalizedTextureLoader : public Component {
public:
    std::string m_subFolder;                                   // as for ImageAssetItem
    std::string m_name;
    SETTINGS(m_subFolder, m_name)

    void Awake() override;

private:
    void Show();

    Own<ImageAssetItem> m_asset;
};
