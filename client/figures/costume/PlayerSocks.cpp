/*
 * Puts socks on by giving the wearer's leg meshes a copy of the sock material, and takes them off
 * by giving them a copy of the bare leg material. Model socks load a garment that also brings an
 * instance, texture socks just two pictures; SockTexture hides that difference from
 * ChangeMaterial. The wearer supplies both materials, the meshes and the skin colour.
 */
#include "client/figures/costume/PlayerSocks.h"

#include "client/config/items/CostumeTables.h"
#include "client/figures/avatar/CharacterInterfaces.h"
#include "client/figures/costume/SkinManager.h"
#include "client/ui/helpers/QVGameHelper.h"
#include "engine/draw/MeshRenderer.h"

namespace NewPlayer {

// The model name decides the kind: "t_abc" means texture socks, "abc" a model. Without a row the
// kind is Model, and LoadAssets then loads nothing.
PlayerSocks::PlayerSocks(const DiscolorCustomData& request)
    : PlayerCostumeBase(request, eCostumeType::Cloth),
      sockType(equipConfig && equipConfig->f_Model.starts_with("t_") ? SockType::Texture : SockType::Model)
{}

void PlayerSocks::LoadAssets()
{
    if (m_garment || m_imageAsset)
        return;
    if (!equipConfig)
        return OnLoaded();
    const std::string model(equipConfig->f_Model);
    const Callback<> onLoaded = m_life([this] { OnLoaded(); });
    if (sockType == SockType::Model) {
        m_garment = New<Garment>(New<SocksAssetItem>(ModelAssetHelp::SubFolder_Cloth, model), ItemID);
        return m_garment->Load(onLoaded);
    }
    // The picture and its mask differ by a suffix: "t_abc" goes with "t_abc_a". Both are added
    // before Start, which takes one callback for the pair.
    m_imageAsset = &m_images.Add(New<ImageAssetItem>(ImageAssetHelp::Subfolder_Socks, model));
    m_imageAssetA = &m_images.Add(New<ImageAssetItem>(ImageAssetHelp::Subfolder_Socks, model + "_a"));
    m_images.Start(onLoaded);
}

float PlayerSocks::PercentComplete() const
{
    return m_garment ? m_garment->PercentComplete() : m_imageAsset ? m_images.Progress() : 0;
}

Shared<const Texture> PlayerSocks::SockTexture(bool isMask) const
{
    if (!m_garment)
        return m_imageAsset ? (isMask ? m_imageAssetA : m_imageAsset)->TexObject() : nullptr;
    // The cast holds because LoadAssets builds the garment on a SocksAssetItem.
    const auto& socksAsset = static_cast<const SocksAssetItem&>(m_garment->Asset());
    return isMask ? socksAsset.texture_a : socksAsset.texture;
}

void PlayerSocks::PutOn(ICharacterCostumeFun& wearer)
{
    if (IsLoadComplete && !IsPutOn() && wearer.gameObject) {
        m_owner = &wearer;
        CostumeObj = m_garment ? m_garment->PutOn(wearer, equipConfig->f_CanEffect != 0) : nullptr;
        SwitchOptimize();
        CheckObjActiveState();
    }
    // This runs even if the socks are on already, which renews the legs. If they could not be put
    // on, m_owner is null and nothing happens.
    ChangeMaterial(true);
}

void PlayerSocks::ChangeMaterial(bool toPutOnSock)
{
    if (!m_owner)
        return;
    const Own<MaterialAssetItem>& asset = toPutOnSock ? m_owner->sock_leg_materialAsset : m_owner->leg_materialAsset;
    if (!asset || !asset->material())
        return;
    for (const Ref<MeshRenderer>& mesh : m_owner->CostumeSmrList) {
        // Legs are known by their first material alone. What replaces it must have leg_1 in its
        // name too, or the next call passes the mesh over.
        if (!mesh || !mesh->SharedMaterial() || mesh->SharedMaterial()->Name().find("leg_1") == std::string::npos)
            continue;
        std::vector<Shared<Material>> materials = mesh->Materials();
        Material& own = *(materials.front() = MakeShared<Material>(*asset->material())); // Other characters share the asset.
        if (toPutOnSock) {
            own.SetTexture("_MainTex", SockTexture(false));
            own.SetTexture("_MainTexMask", SockTexture(true));
        }
        // The fresh copy starts with the asset's own values, so the skin colour and the ramp have
        // to be set again each time.
        own.SetColor("_OverlyingColor", m_owner->Skin().SkinColor());
        QVGameHelper::ResetRamp(own);
        mesh->SetMaterials(std::move(materials));
    }
}

void PlayerSocks::PutOff()
{
    if (!IsPutOn())
        return;
    if (m_garment)
        m_garment->PutOff(*m_owner);
    CostumeObj = nullptr;
    // The legs are reached through m_owner, so it is cleared after they have their bare material
    // back.
    ChangeMaterial(false);
    m_owner = nullptr;
}

void PlayerSocks::SwitchOptimize()
{
    if (m_owner && m_garment)
        m_garment->ShowEffects(IsBodyShown() && !m_owner->IsOpenOptimize);
}

void PlayerSocks::Destroy()
{
    PutOff();
    // m_images owns what these two point to, so they are cleared together with it.
    m_imageAsset = m_imageAssetA = nullptr;
    m_images.Clear();
    if (m_garment)
        Retire(std::move(m_garment));
}

} // namespace NewPlayer
