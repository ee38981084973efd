/*
 * Fills the parts that profile info pages share. Derived pages pass the data in, so nothing here
 * depends on whose profile it is.
 */
#include "client/player/profile/ProfileSheet.h"

#include "client/assets/AssetItems.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_CellBadge)

void UI_CellBadge::Show(std::string_view iconName)
{
    m_IconElem.Show(*m_Icon, New<ImageAssetItem>(TextureFolders::Str_BadgeIcon, iconName));
}

void ProfileSheet::ShowPerson(const Person& person, u32 popularity, u32 wealth)
{
    m_head->Show(person);
    m_labelName->SetText(PlainText(person.m_name));
    m_labelLevel->SetText(std::to_string(person.m_level));
    m_labelID->SetText(std::to_string(person.m_roleID));
    m_labelRenqi->SetText(std::to_string(popularity));
    m_labelHaoqi->SetText(std::to_string(wealth));
    // Level 0 means no badge, so the whole object is hidden.
    m_SpriteVip->Object().SetActive(person.m_vipLevel != 0);
    m_SpriteVip->SetVipLevel(person.m_vipLevel);
}

void ProfileSheet::ShowBirthday(int month, int day)
{
    // The numbers are put in after translation, so a translated text must keep {0} for the month
    // and {1} for the day.
    m_labelBirthday->SetText(Format(Localization::Get("{0}月{1}日出生"), month, day));
    m_labelStar->SetText(GameHelper::GetConstellationName(GameHelper::GetConstellation(month, day)));
}

void ProfileSheet::ShowBadges(const std::vector<u8>& badges)
{
    // The cells' template is set up once, on the first call; later calls reuse the list.
    if (!m_CurrBadgeList.IsMade())
        m_CurrBadgeList.Make(*badgeParent, *badgeIcon);
    // The icon's name is the badge's number as text: badge 7 loads "7".
    m_CurrBadgeList.Show(badges.size(), [&](UI_CellBadge& cell, int i) { cell.Show(std::to_string(badges[i])); });
}

bool ProfileSheet::CheckIsPhotoOpen()
{
    const bool isOpen = FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Photo);
    m_photoPanel->SetActive(isOpen);
    return isOpen;
}

} // namespace Modules::UI
