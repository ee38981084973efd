#pragma once
#include "client/role/others/FriendInfo.h"
#include "client/views/person/PersonCell.h"

namespace Modules::UI {

Person PersonOf(const FriendInfo& info);

/// A row for one player of any friend list. It stands beside a PersonCell, and the layout may leave out any part.
class FriendCell : public Component {
    OPTIONAL_WIDGET(UILabel, m_LabelPos);
    OPTIONAL_WIDGET(UILabel, m_LblDGName);
    OPTIONAL_WIDGET(UILabel, m_OfflineTime);
    OPTIONAL_WIDGET(UISprite, m_SpriteStar);
    OPTIONAL_WIDGET(SceneObject, m_SpriteComment); // It marks a name that is the player's own remark.
    OPTIONAL_WIDGET(SceneObject, m_offlineShade);
    OPTIONAL_WIDGET(SceneObject, m_selectedMark);

public:
    /// With showsRemark, the player's remark stands in the place of the name.
    void Show(const FriendInfo& info, bool showsRemark = false);
    void HidePresence(); // until the next Show
    void SetSelected(bool isSelected);
    void OnTap(Callback<> handler);
    /// Shows the row's button of that name if it has a handler, and hides it otherwise.
    void SetButton(std::string_view name, Callback<> handler);
};

} // namespace Modules::UI
