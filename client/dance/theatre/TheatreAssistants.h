#pragma once
#include "client/role/others/FriendInfo.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/person/PersonCell.h"

namespace ClientData {

class RoomPlayerData;

ENUM(AssistType, i32, RecentlyDancer, Friend, Family)

/// Returns what one assisting friend adds to the score, in hundredths of a percent.
u32 AssistScoreAddition();

} // namespace ClientData

/// One of the three places for an assistant.
class UI_StarlightTheatreReqButton : public UI_BaseWidget {
    WIDGET(SceneObject, m_objNone);
    WIDGET(PersonCell, m_objExit);

public:
    /// Null frees the place.
    void Reset(const Shared<FriendInfo>& assistant);
    const Shared<FriendInfo>& Assistant() const { return m_assistant; }

private:
    Shared<FriendInfo> m_assistant;
};

/// A friend who may be chosen as an assistant.
class UI_StarlightTheatreFriendWidget : public UI_BaseWidget {
    WIDGET(PersonCell, m_head);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelType);
    WIDGET(UILabel, m_labelScroe);

public:
    void Reset(const FriendInfo& candidate);
};

/// An assistant in the theatre's result window.
class UI_StarlightTheatreAssistPlayerInfo : public UI_BaseWidget {
    WIDGET(UITexture, m_textureIcon);
    WIDGET(SceneObject, m_objTempIcon);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelScoreTip);

public:
    void Reset(const Shared<RoomPlayerData>& player); // Null shows an empty place.

private:
    PhotoSlot m_photo;
};

namespace Modules::UI {

/// Lets the player choose one friend as an assistant.
class UI_StarlightTheatreRequestFriendWnd : public UI_VagueBackgroundWnd {
    WIDGET(UIWrapContentHelper, m_grid);
    WIDGET(SceneObject, m_widgetTemp);
    WIDGET(UITexture, m_textureDabai);
    WIDGET(UITexture, m_textureBackground);

public:
    struct Content {
        FriendList Friends;
        Callback<const Shared<FriendInfo>&> OnSelected;
    };

    void OnShowWnd(const UIWndData& wndData) override;

private:
    void FillWidget(UI_StarlightTheatreFriendWidget& widget, int item);
    void OnClickWidget(u32 roleId);

    Content m_content;
    RowList<UI_StarlightTheatreFriendWidget> m_widgets;
    ImageSlot m_mascot, m_background;
};

} // namespace Modules::UI
