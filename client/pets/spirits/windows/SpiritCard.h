#pragma once
#include "client/role/spirits/ClientSpiritData.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// What every list shows of a spirit: its picture, its name in the colour of its quality, its stars and its full skills.
class SpiritCard : public Component {
    WIDGET(UILabel, lbl_Name);
    WIDGET(UITexture, tx_Icon);
    WIDGETS(SceneObject, starArray, 3);
    WIDGETS(SceneObject, tagArray, 4);

public:
    void ShowSpirit(const Shared<ClientSpiritData>& spirit);
    void ShowName();
    const Shared<ClientSpiritData>& Spirit() const { return m_spiritData; }

protected:
    Shared<ClientSpiritData> m_spiritData;

private:
    ImageSlot m_icon;
};

/// The name of a spirit, or that of its chips while nobody has summoned it.
std::string ShownName(const ClientSpiritData& spirit);

/// Shows a refusal in a box.
template <class Result>
void TellResult(Result result)
{
    TellResult(TextOf(result), Tell::Box);
}

} // namespace Modules::UI
