#pragma once
#include "client/social/groups/ClientDanceRegiment.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// A post of the group. The last row of the list adds one, which only the leader can do.
class Ctrl_Right : public Component {
    WIDGET(UISprite, iconSpr);
    WIDGET(UILabel, postLbl);
    WIDGET(UILabel, levelLbl);
    WIDGET(UILabel, memberCountLbl);
    WIDGET(UILabel, rightContentLbl);
    WIDGET(SceneObject, changeDeleteBtnNode);
    WIDGET(UIButton, changeBtn);
    WIDGET(UIButton, deleteBtn);
    WIDGET(UIButton, addPostBtn);
    WIDGET(UISprite, itemBgSpr);

public:
    static std::string NamesOfRights(u32 rights);

    void InitInfo(const RedefineDanceGroupTitle& entry);

private:
    void ClickItemBg();
    void ClickDelteBtn();

    RedefineDanceGroupTitle m_currData;
};

/// How many members may hold a post.
u32 MostHolders(const DanceGroupTitle& title);

/// Opens the editor of posts.
void EditPost(eTitleType type, u32 titleId);

} // namespace Modules::UI
