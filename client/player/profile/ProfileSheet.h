#pragma once
#include "client/player/profile/album/AlbumLists.h"
#include "client/progress/honours/AchievementCells.h"
#include "client/views/person/PersonCell.h"

namespace Modules::UI {

/// One badge from a blind box.
class UI_CellBadge : public Component {
    WIDGET(UITexture, m_Icon);

public:
    void Show(std::string_view iconName);

private:
    ImageSlot m_IconElem;
};

/// What the info pages of the own profile and of another player's have in common.
class ProfileSheet : public Component {
protected:
    WIDGET(PersonCell, m_head);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelLevel);
    WIDGET(UILabel, m_labelID);
    WIDGET(UILabel, m_labelRenqi);
    WIDGET(UILabel, m_labelHaoqi);
    WIDGET(UILabel, m_labelBirthday);
    WIDGET(UILabel, m_labelStar);
    WIDGET(UI_VIPIcon, m_SpriteVip);
    WIDGET(SceneObject, badgeParent);
    WIDGET(SceneObject, badgeIcon);
    WIDGET(SceneObject, m_photoPanel);
    WIDGET(UIInfoCtrl_Photo, m_Photo);
    WIDGET(SceneObject, m_spriteMorePhoto);
    WIDGET(UIInfoCtrl_Achievement, m_achievements);

    void ShowPerson(const Person& person, u32 popularity, u32 wealth);
    void ShowBirthday(int month, int day);
    void ShowBadges(const std::vector<u8>& badges);
    /// Shows the album's panel if the server has switched photos on, and returns whether it has.
    bool CheckIsPhotoOpen();

private:
    CellList<UI_CellBadge> m_CurrBadgeList;
};

} // namespace Modules::UI
