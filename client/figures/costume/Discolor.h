#pragma once
#include "client/config/ConfigTable.h"
#include "client/protocol/SharedRecords.h"
#include "engine/scene/SceneObject.h"

struct Item_t_discolor;

namespace engine {
class Material;
}

namespace Modules::UI {

/// Dyes the worn cloth on whose root it sits. A dye is three rates from 0 to 1, for hue, saturation and value; 0.5 changes
/// nothing.
class Discolor : public Component {
public:
    static constexpr float MaxSV = 3; // The largest factor of saturation and value.
    static constexpr int channelStep = 3; // The channels of one material.
    static constexpr std::string_view renderingChannel[channelStep] = {"_DyeValue1", "_DyeValue2", "_DyeValue3"};

    /// Returns the materials of all meshes but those of the skin.
    const std::vector<Shared<Material>>& AllMaterial();
    void SetItemId(u32 id);

    static float GetValueSV(float rate);
    static float GetRevertValueSV(float factor);

    /// The index is a place in the dye row's list of materials. Three rates of 0 mean undyed, and change nothing.
    void SetDiscolor(int materialIndex, int channel, const Vec4& value);
    /// Here the index is a place in AllMaterial.
    Vec4 GetColor(int materialIndex, int channel);
    /// Sets every channel that the record has an entry for. Without any entry the cloth has its own colours again.
    void Apply(const ItemDiscolor& record);

private:
    void Revert();

    std::vector<Shared<Material>> m_mateials;
    Row<Item_t_discolor> m_configDiscolor;
};

} // namespace Modules::UI
