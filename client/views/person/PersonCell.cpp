/*
 * Fills a cell with a person's photo, frame, name, sex, level and VIP badge, as far as the layout
 * has widgets for them. A Person comes from another player's info or from the own role; Ask
 * instead requests a profile and calls Show when it arrives. Show and Clear cancel a pending
 * request and end the listener for the own head frame, so that an earlier person cannot overwrite
 * a later one.
 */
#include "client/views/person/PersonCell.h"

#include "client/role/bag/ItemCommonDef.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientDressup.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/VipStanding.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

COMPONENT(PersonCell)

Person Person::Of(const BasePlayerInfo& info)
{
    // A sex of 0 is Boy and any other value Girl. A hidden VIP level becomes 0, for which Show
    // hides the badge.
    return {info.m_nRoleID, info.m_nSex != 0 ? Sex_Type::Girl : Sex_Type::Boy, info.m_strName, info.m_nLev,
        info.m_bHideVIP ? u16(0) : u16(info.m_nVipLev), info.m_nHeadFrame};
}

Person Person::Self()
{
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    return {role.RoleID(), role.RoleSex(), role.RoleName(), role.Level(), VipStanding::IsHidden() ? u16(0) : role.VipLevel(),
        role.HeadFrame()};
}

void PersonCell::Show(const Person& person)
{
    m_profile.Cancel();
    m_roleID = person.m_roleID;
    if (m_personPhoto)
        m_photo.ShowHead(*m_personPhoto, person.m_roleID, person.m_sex);
    if (m_personFrame) {
        const ClientPlayer& self = ClientPlayer::Singleton();
        // The frame is read afresh on each call, so the listener below shows the new one after a
        // change.
        const auto showOwn = [this, &self] { ShowFrame(self.RoleInfo()->HeadFrame()); };
        m_ownFrame.End();
        // An ID of 0 stands for nobody, as in Clear, and must not count as the player even if his
        // own ID is 0.
        if (person.m_roleID != 0 && person.m_roleID == self.RoleID()) {
            Messenger::AddListener(ClientDressup::Str_OnChangeHeadFrameSuc, m_ownFrame(showOwn));
            showOwn();
        } else {
            ShowFrame(person.m_headFrame);
        }
    }
    if (m_personName)
        m_personName->SetText(PlainText(person.m_name));
    if (m_personSex) {
        m_personSex->Object().SetActive(true);
        m_personSex->SetSprite(person.m_sex == Sex_Type::Boy ? "new/male" : "new/female");
    }
    if (m_personLevel)
        m_personLevel->SetText(Format(Localization::Get("All_PlayerLevel"), person.m_level));
    if (m_personVip) {
        m_personVip->Object().SetActive(person.m_vipLevel != 0);
        m_personVip->SetVipLevel(person.m_vipLevel);
    }
}

void PersonCell::ShowFrame(u32 headFrame)
{
    const std::string_view frame = ItemCommonDef::GetPlayerFrameName(headFrame);
    m_frame.Show(*m_personFrame, ItemPicture(frame));
    // Frames other than the default one are drawn 1.2 times as large.
    m_personFrame->Object().SetLocalScale(Vec3(frame == ItemCommonDef::DefaultPlayerFrame ? 1 : 1.2f));
}

void PersonCell::Ask(u32 roleID, Callback<const Shared<OtherPlayerInfo>&> onShown)
{
    // Asking again for the same person keeps the present content until the answer comes. For
    // another person the cell is emptied first, and m_roleID is set after that because Clear
    // zeroes it.
    if (roleID != m_roleID)
        Clear();
    m_roleID = roleID;
    m_profile.Ask(roleID, m_life([this, onShown](const Shared<OtherPlayerInfo>& profile) {
        Show(profile->BaseInfo());
        onShown(profile);
    }));
}

void PersonCell::Clear()
{
    m_roleID = 0;
    m_profile.Cancel();
    m_photo.Clear();
    m_ownFrame.End();
    m_frame.Clear();
    // The optional labels are null when the layout lacks them.
    for (UILabel* label : {m_personName.Get(), m_personLevel.Get()})
        if (label)
            label->SetText("");
    if (m_personSex)
        m_personSex->Object().SetActive(false);
    if (m_personVip)
        m_personVip->Object().SetActive(false);
}
