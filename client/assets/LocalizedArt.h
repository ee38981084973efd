#pragma once
#include "client/assets/AssetItems.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/LanguageFollower.h"

namespace engine {
class UISprite;
}

/// Sits on a sprite and gives it the current language's atlas, where the catalog has one. Chinese art is the art
/// without a language.
class LocalizedAtlasLoader : public Component, public LanguageFollower {
public:
    /// From now on every sprite gets one when it is first shown.
    static void JoinAllSprites();

    void ApplyLanguage();

    void Awake() override;
    void OnLanguageSwitched() override { ApplyLanguage(); }

private:
    void OnAtlas();
    void Take(const Shared<const SpriteAtlas>& atlas); // unless it lacks the sprite
    void Hide(bool hide);

    Ref<UISprite> m_sprite;
    bool m_isHidden = false; // by us, until the atlas has arrived
    Shared<const SpriteAtlas> m_taken; // what we gave it last
    Shared<const SpriteAtlas> m_plain; // what it had before: the way back to Chinese
    std::string m_address;
    Shared<engine::Load<SpriteAtlas>> m_load;
    OrderedMap<std::string, Shared<const SpriteAtlas>> m_cache;
};

/// Shows one picture, in the current language where the catalog has it, on the object's widget or surface.
class LocalizedTextureLoader : public Component, public LanguageFollower {
public:
    std::string m_subFolder; // as for ImageAssetItem
    std::string m_name;
    SETTINGS(m_subFolder, m_name)

    /// What a template makes loads its picture at once, also while it is hidden, so that nobody waits for it later.
    void OnSettings() override;
    void Awake() override;
    void OnLanguageSwitched() override;

private:
    void Load();
    void Show();

    Own<ImageAssetItem> m_asset;
};
