#include "client/assets/AssetHelp.h"
#include "client/ui/bricks/EffectSlot.h"

namespace Modules::UI {

/// The sparks on a page of the handbook.
class HandbookSparkles : public Component {
public:
    void OnEnable() override;

private:
    EffectSlot m_effect;
};
COMPONENT(HandbookSparkles)

void HandbookSparkles::OnEnable()
{
    if (m_effect.IsEmpty())
        m_effect.Show(EffectAssetHelp::Subfolder_UI_BlindBox, "uifx_xinwumima_001", Object());
}

} // namespace Modules::UI
