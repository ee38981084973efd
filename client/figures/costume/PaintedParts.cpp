/*
 * Puts on the parts that only repaint: a skin, decals, and the eyelashes' texture. Each keeps its
 * wearer in m_owner while it is worn, and PutOff uses that to undo the change. When the face is
 * replaced, RefreshDecals applies eyelashes anew to the renderer of the new one. The eyelash
 * picture may arrive later than the face, so ApplyEyelash finds the renderer and SetMatEyelash
 * makes the swap once the picture is there.
 */
#include "client/figures/costume/PaintedParts.h"

#include "client/config/items/CostumeTables.h"
#include "client/figures/avatar/CharacterInterfaces.h"
#include "client/figures/costume/SkinManager.h"
#include "engine/base/Text.h"
#include "engine/draw/SkinnedMeshRenderer.h"

namespace NewPlayer {

void PlayerSkin::PutOn(ICharacterCostumeFun& wearer)
{
    if (IsPutOn())
        return;
    m_owner = &wearer;
    wearer.Skin().Reset(ItemID);
}

void PlayerSkin::PutOff()
{
    if (IsPutOn())
        std::exchange(m_owner, nullptr)->Skin().Default();
}

float PlayerSkin::PercentComplete() const { return m_owner ? m_owner->Skin().PercentComplete() : 0; }

// ---- Decals

void PlayerTattoo::PutOn(ICharacterCostumeFun& wearer)
{
    // There is no check for being worn, because RefreshDecals calls this again with the same
    // wearer.
    m_owner = &wearer;
    m_tattooLoader->PutOn(wearer);
}

void PlayerTattoo::PutOff()
{
    if (std::exchange(m_owner, nullptr))
        m_tattooLoader->PutOff();
}

void PlayerTattoo::RefreshDecals()
{
    if (m_owner)
        PutOn(*m_owner);
}

// ---- Eyelashes

void PlayerEyelash::PutOn(ICharacterCostumeFun& wearer)
{
    if (IsPutOn())
        return;
    m_owner = &wearer;
    ApplyEyelash();
}

void PlayerEyelash::RefreshDecals()
{
    if (m_owner && !m_renderer) // The face is another one.
        ApplyEyelash();
}

void PlayerEyelash::ApplyEyelash()
{
    // The kept texture belongs to the former face. Left in place, it would make SetMatEyelash take
    // the swap as done.
    m_oldTexture.reset();
    const PlayerCostumeBase* face = m_owner->GetCurCloth(ItemCloth_3rdType::Face);
    if (!face || !face->CostumeObj)
        return Log::Warning("Not found face, of item id: {0}", ItemID);
    if (!TattooConfig())
        return Log::Error("Tattoo config is null, item id: {0}", ItemID);
    const std::vector<SceneObject*> children = face->CostumeObj->Children();
    const auto lashes = std::ranges::find_if(
        children, [](const SceneObject* child) { return ToLower(child->Name()).find("eyelash") != std::string::npos; });
    m_renderer = lashes == children.end() ? nullptr : (*lashes)->Get<SkinnedMeshRenderer>();
    if (!m_renderer)
        return Log::Error("Cannot find eyelash renderer");
    // The picture outlives a change of face and is loaded just once while the part is worn.
    if (!m_imageAsset) {
        m_imageAsset = New<ImageAssetItem>(ImageAssetHelp::Subfolder_Tattoo, TattooConfig()->f_Image);
        m_imageAsset->Load();
    }
    m_imageAsset->OnLoadedEvent({this, &PlayerEyelash::SetMatEyelash});
}

void PlayerEyelash::SetMatEyelash()
{
    // A second run would keep the new picture as the old one, and PutOff could not bring the first
    // back.
    if (!m_renderer || m_oldTexture || !m_imageAsset->TexObject())
        return;
    Material& material = *m_renderer->SharedMaterial();
    m_oldTexture = material.GetTexture("_MainTex");
    material.SetTexture("_MainTex", m_imageAsset->TexObject());
}

void PlayerEyelash::PutOff()
{
    // Without a finished swap there is nothing to put back.
    if (m_renderer && m_oldTexture)
        m_renderer->SharedMaterial()->SetTexture("_MainTex", *m_oldTexture);
    m_owner = nullptr;
    m_renderer = nullptr;
    m_oldTexture.reset();
    m_imageAsset.reset();
}

} // namespace NewPlayer
