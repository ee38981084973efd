/*
 * Declares the cell for one server in the list, which shares the server's record with ClientServer
 * and broadcasts it when clicked.
 */
#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace ClientData {
struct ServerData;
}

namespace Modules::UI {

/// A server to choose.
class UI_Cell_Server : public Component {
    WIDGET(UILabel, m_labelName);
    WIDGET(UISprite, m_spriteState);
    WIDGET(UISprite, m_spriteLabel);
    WIDGET(UISprite, m_spriteBack);
    WIDGET(UIButton, m_ButtonSelect);

public:
    // These three are compared with ServerData::label, so they must stay equal to the texts the
    // list uses.
    static constexpr std::string_view m_LabelNew = "新服";
    static constexpr std::string_view m_LabelRecommend = "推荐";
    static constexpr std::string_view m_LabelHot = "火爆";

    void InitUI(int index); // its place in the list of servers
    void SelectClick();

    void Awake() override;

private:
    Shared<ServerData> m_ServerData;
};

} // namespace Modules::UI
