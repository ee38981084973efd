/*
 * Fills one row of a friend list from a FriendInfo record. Show rewrites the parts the layout has,
 * skipping absent ones, so a reused row keeps nothing of its former player there. HidePresence
 * blanks a text that Show writes, so it has to be called after Show.
 */
#include "client/social/friends/FriendCell.h"

#include "client/social/chat/ChatCommonDef.h"
#include "client/social/friends/FriendCommonDef.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

COMPONENT(FriendCell)

Person PersonOf(const FriendInfo& info)
{
    // A hidden VIP level is handed on as 0, so a player with level 5 and m_bHideVIP set looks like
    // one with level 0.
    return {info.m_RoleID, info.m_Sex, info.m_Name, info.m_Level, info.m_bHideVIP ? u16(0) : info.m_VIPLevel, info.frameID};
}

void FriendCell::Show(const FriendInfo& info, bool showsRemark)
{
    Person person = PersonOf(info);
    const bool isRemarked = showsRemark && !info.m_Comment.empty();
    if (isRemarked)
        person.m_name = info.m_Comment;
    if (m_SpriteComment)
        m_SpriteComment->SetActive(isRemarked);
    Ref<PersonCell>(Object().GetBelow<PersonCell>(Inactive::Include))->Show(person);
    // Only a player who is online gets the world chat colour, on the remark if that replaced the
    // name above.
    if (SceneObject* name = Object().FindBelow("m_personName"); name && info.m_IsOnline)
        name->Need<UILabel>().SetText(ChatCommonDef::ColoredName(ChatCommonDef::NameColor_World, info.m_Sex, person.m_name));
    if (m_LabelPos)
        m_LabelPos->SetText(info.CityName());
    if (m_LblDGName)
        m_LblDGName->SetText(FriendCommonDef::GroupText(info.m_DGName));
    if (m_OfflineTime)
        m_OfflineTime->SetText(
            info.m_IsOnline ? Localization::Get("[5df2a6]Online|[5df2a6]在线") : FriendCommonDef::GetPlayerLeftTime(info.m_Time));
    if (m_SpriteStar) {
        // Signs run from 1 to 12. With 0 or 13 the star is hidden, so the sprite name built next
        // is not seen.
        m_SpriteStar->Object().SetActive(info.m_Constellation >= 1 && info.m_Constellation <= 12);
        m_SpriteStar->SetSprite(Format("{0}{1}", FriendCommonDef::ConstellationSpriteName, info.m_Constellation));
    }
    if (m_offlineShade)
        m_offlineShade->SetActive(!info.m_IsOnline);
}

void FriendCell::HidePresence()
{
    if (m_OfflineTime)
        m_OfflineTime->SetText("");
}

void FriendCell::SetSelected(bool isSelected) { m_selectedMark->SetActive(isSelected); }

void FriendCell::OnTap(Callback<> handler)
{
    UIEventListener::Get(Object()).m_onClick.Set(m_life([handler] { handler(); }));
}

void FriendCell::SetButton(std::string_view name, Callback<> handler)
{
    const Ref<SceneObject> button = Object().FindBelow(name);
    // The wrapper below calls the handler unchecked, so hiding the button keeps an empty one from
    // being tapped.
    button->SetActive(static_cast<bool>(handler));
    button->Need<UIButton>().OnClick(m_life([handler] { handler(); }));
}

} // namespace Modules::UI
