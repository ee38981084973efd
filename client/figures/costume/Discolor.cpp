/*
 * Turns dye rates into shader vectors on the cloth's materials and reads them back. The dye row,
 * set by SetItemId, links the two sides: Apply looks up an entry's material and channel there, and
 * SetDiscolor finds the materials by the name the row gives. Apply reads the row without a check,
 * so SetItemId must have found one before a record with entries arrives. The material list is
 * gathered on first use, and Revert takes an empty list to mean that there is nothing to undo.
 */
#include "client/figures/costume/Discolor.h"

#include "client/config/items/CostumeTables.h"
#include "client/figures/costume/SkinManager.h"
#include "engine/draw/SkinnedMeshRenderer.h"

namespace Modules::UI {

COMPONENT(Discolor)

const std::vector<Shared<Material>>& Discolor::AllMaterial()
{
    if (m_mateials.empty())
        for (SkinnedMeshRenderer* mesh : Object().AllBelow<SkinnedMeshRenderer>(Inactive::Include))
            if (!Quovella::SkinManager::IsSkin(mesh))
                std::ranges::copy(mesh->OwnMaterials(), std::back_inserter(m_mateials));
    return m_mateials;
}

void Discolor::SetItemId(u32 id) { m_configDiscolor = Config_t_discolor::Singleton().GetConfig(id); }

/* static */ float Discolor::GetValueSV(float rate) { return rate < 0.5f ? 2 * rate : (2 * MaxSV - 2) * rate + 2 - MaxSV; }

/* static */ float Discolor::GetRevertValueSV(float factor)
{
    // Undoes GetValueSV, whose two slopes meet at rate 0.5 and factor 1. A rate of 0.75 becomes 4
    // * 0.75 - 1 = 2, and a factor of 2 comes back as (3 + 2 - 2) / 4 = 0.75.
    return factor < 1 ? factor / 2 : (MaxSV + factor - 2) / (2 * MaxSV - 2);
}

void Discolor::SetDiscolor(int materialIndex, int channel, const Vec4& value)
{
    if (Vec3(value) == Vec3(0))
        return;
    if (!m_configDiscolor || materialIndex < 0 || materialIndex >= std::ssize(m_configDiscolor->ListMaterials()))
        return Log::Error("material is out of Array; dicolor name:{0}id:{1}", Object().Name(), materialIndex);
    if (channel < 0 || channel >= channelStep)
        return Log::Error("'{0}' cannot be dyed in channel {1}: there are {2}", Object().Name(), channel + 1, channelStep);
    // The materials gathered from the meshes carry this suffix, while the row holds the bare
    // names. Several meshes may match, and all of them are dyed.
    const std::string name = Format("{0} (Instance)", m_configDiscolor->ListMaterials()[static_cast<std::size_t>(materialIndex)]);
    for (const Shared<Material>& material : AllMaterial())
        if (material->Name() == name)
            material->SetVector(renderingChannel[channel], {value.x * 360 - 180, GetValueSV(value.y), GetValueSV(value.z), 0});
}

Vec4 Discolor::GetColor(int materialIndex, int channel)
{
    if (materialIndex < 0 || materialIndex >= std::ssize(AllMaterial()) || channel < 0 || channel >= channelStep)
        return {0.5f, 0.5f, 0.5f, 1};
    const Vec4 dye = AllMaterial()[static_cast<std::size_t>(materialIndex)]->GetVector(renderingChannel[channel]);
    return {dye.x / 360 + 0.5f, GetRevertValueSV(dye.y), GetRevertValueSV(dye.z), 1};
}

void Discolor::Apply(const ItemDiscolor& record)
{
    if (record.m_mapPosColor.empty()) // Another copy of the item, which is not dyed, may have taken its place.
        return Revert();
    const std::vector<DiscolorChannelData>& channels = m_configDiscolor->ChannelData();
    // An entry whose index lies beyond the row's channels is skipped.
    for (const auto& [index, dye] : record.m_mapPosColor)
        if (index < channels.size())
            SetDiscolor(channels[index].materialId, channels[index].channelId, dye.ToRateValue());
}

void Discolor::Revert()
{
    if (m_mateials.empty()) // Nothing has been dyed yet.
        return;
    // Rates of 0.5 give a hue shift of 0 and factors of 1. Zeros would not do, because SetDiscolor
    // ignores them.
    for (const DiscolorChannelData& channel : m_configDiscolor->ChannelData())
        SetDiscolor(channel.materialId, channel.channelId, Vec4(0.5f));
}

} // namespace Modules::UI
