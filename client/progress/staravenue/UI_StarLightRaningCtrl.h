#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/Pager.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UILists.h"

namespace ClientData {
struct StarLightRankItemData;
}

namespace Modules::UI {

/// A row of the star avenue's ranking.
class UI_CellRankItem : public Component {
    WIDGET(UILabel, m_LabelRank);
    WIDGET(UISprite, m_SpriteRankIcon);
    WIDGET(UILabel, m_LabelExp);
    WIDGET(PersonCell, m_rankPerson);
    WIDGET(SceneObject, m_SpriteSelected);

public:
    void InitInfo(const StarLightRankItemData& row);

private:
    void SetRankVal(u32 rank);
};

/// The ranking of the star avenue, ten players a page, with the avatar of one of them.
class UI_StarLightRaningCtrl : public Component {
    WIDGET(UILabel, m_LabelMyRank);
    WIDGET(SceneObject, m_rankGrid);
    WIDGET(SceneObject, m_rankPattern);
    WIDGET(UIScrollView, contentSV);
    WIDGET(SceneObject, m_rankPrevious);
    WIDGET(SceneObject, m_rankNext);
    WIDGET(UILabel, m_rankPage);
    WIDGET(PreviewHolder, m_rankAvatar);
    WIDGET(UILabel, m_rankAvatarName);

public:
    void Awake() override;
    void Show();
    void ResetPanel(); // A page has arrived.
    void Hide();

private:
    void Choose(u32 roleID);
    void Ask(int page);

    CellList<UI_CellRankItem> m_rankItemList;
    Pager m_pager;
    ProfileRequest m_profile;
    u32 m_currShowRoleId = 0;
};

} // namespace Modules::UI
