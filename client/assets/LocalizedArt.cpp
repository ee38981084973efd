/*
 * Swaps art for that of the current language, when a component wakes and again at each language
 * switch. The atlas part forms an address from language and atlas name, then takes the atlas from
 * its own cache or loads it, with the sprite hidden meanwhile. The texture part leaves the search
 * to an ImageAssetItem and shows what that brings on the widget or the surface.
 */
#include "client/assets/LocalizedArt.h"

#include "engine/base/Text.h"
#include "engine/draw/ObjectRenderer.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UITexture.h"

COMPONENT(LocalizedAtlasLoader)
COMPONENT(LocalizedTextureLoader)

void LocalizedAtlasLoader::JoinAllSprites()
{
    Single<UISystem>().m_onSpriteStart.Add([](UISprite* sprite) { sprite->Object().Need<LocalizedAtlasLoader>(); });
}

void LocalizedAtlasLoader::Awake()
{
    m_sprite = Object().Get<UISprite>();
    ApplyLanguage();
}

void LocalizedAtlasLoader::ApplyLanguage()
{
    if (!m_sprite || !m_sprite->Atlas())
        return;
    if (m_load) // the language has changed again
        std::exchange(m_load, {})->Release();
    m_sprite->MarkChanged();
    if (Localization::Language() == kLanguageOfPlainArt) {
        Hide(false);
        // Only an atlas set by Take is undone; one that other code has put there since then stays.
        if (m_sprite->Atlas() == m_taken)
            Take(m_plain);
        return;
    }
    m_address = ToLower(Localization::Language() + "@" + m_sprite->Atlas()->m_name);
    const Shared<const SpriteAtlas>* known = m_cache.Find(m_address);
    const bool mustLoad = !known && !Assets::Locations(m_address).empty();
    // Also needed with false: a sprite hidden for the load released above must come back when the
    // new language loads nothing.
    Hide(mustLoad);
    if (known)
        Take(*known);
    if (!mustLoad)
        return;
    m_load = Assets::Begin<SpriteAtlas>(m_address);
    m_load->OnDone({this, &LocalizedAtlasLoader::OnAtlas});
}

void LocalizedAtlasLoader::OnAtlas()
{
    const Shared<const SpriteAtlas> atlas = std::exchange(m_load, {})->Asset();
    Hide(false);
    if (!atlas)
        return;
    m_cache.Set(m_address, atlas);
    Take(atlas);
}

void LocalizedAtlasLoader::Take(const Shared<const SpriteAtlas>& atlas)
{
    if (!m_sprite || !atlas->Find(m_sprite->m_spriteName))
        return;
    // Going straight from one foreign language to another finds m_taken on the sprite, so m_plain
    // keeps the first atlas and not a translated one.
    if (m_sprite->Atlas() != m_taken)
        m_plain = m_sprite->Atlas();
    m_taken = atlas;
    m_sprite->SetAtlas(atlas);
    m_sprite->MakePixelPerfect();
}

void LocalizedAtlasLoader::Hide(bool hide)
{
    // A sprite that is off already is not marked as hidden by us, or Hide(false) would switch on
    // what somebody else had switched off.
    if (!m_sprite || hide == m_isHidden || (hide && !m_sprite->IsEnabled()))
        return;
    m_isHidden = hide;
    m_sprite->SetEnabled(!hide);
}

void LocalizedTextureLoader::Awake()
{
    // OnSettings may have begun the load before; a second one would fetch the picture twice.
    if (!m_asset)
        OnSettings();
}

void LocalizedTextureLoader::OnSettings()
{
    ObjectRenderer* surface = Object().Get<ObjectRenderer>();
    const Shared<Material> material = surface ? surface->SharedMaterial() : nullptr;
    if (material && !material->GetTexture("_MainTex"))
        surface->SetEnabled(false); // until its picture is there
    if (material || Object().Get<UITexture>())
        Load();
}

void LocalizedTextureLoader::OnLanguageSwitched()
{
    if (m_asset)
        Load();
}

void LocalizedTextureLoader::Load()
{
    m_asset = New<ImageAssetItem>(m_subFolder, m_name, true, true);
    m_asset->Load({this, &LocalizedTextureLoader::Show});
}

void LocalizedTextureLoader::Show()
{
    const Shared<const Texture>& picture = m_asset->TexObject();
    if (!picture)
        return; // what was there stays
    if (UITexture* widget = Object().Get<UITexture>())
        widget->SetTexture(picture);
    else if (ObjectRenderer* surface = Object().Get<ObjectRenderer>()) {
        surface->SharedMaterial()->SetTexture("_MainTex", picture); // for all who share it
        surface->SetEnabled(true);
    }
}
