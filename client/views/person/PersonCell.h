#pragma once
#include "client/config/SexType.h"
#include "client/role/others/ProfileRequest.h"
#include "client/views/person/UI_VIPIcon.h"
#include "client/views/photos/PhotoSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace GMClient {
struct BasePlayerInfo;
}

/// What lists and cards show of a player.
struct Person {
    u32 m_roleID = 0;
    Sex_Type m_sex = Sex_Type::Boy;
    std::string m_name;
    u16 m_level = 0;
    u16 m_vipLevel = 0; // It is 0 for a player who hides it.
    u32 m_headFrame = 0;

    static Person Of(const BasePlayerInfo& info);
    static Person Self();
};

/// A player's photo, frame, name, sex, level and VIP badge. The layout may leave out any of them. The local player's photo and
/// frame follow a change.
///
///   <person id="m_person"/> or <person-head id="m_person"/>       WIDGET(PersonCell, m_person);
///   m_person->Show(info.basePlayerInfo);
class PersonCell : public Component {
    OPTIONAL_WIDGET(UITexture, m_personPhoto);
    OPTIONAL_WIDGET(UITexture, m_personFrame);
    OPTIONAL_WIDGET(UILabel, m_personName);
    OPTIONAL_WIDGET(UISprite, m_personSex);
    OPTIONAL_WIDGET(UILabel, m_personLevel);
    OPTIONAL_WIDGET(UI_VIPIcon, m_personVip);

public:
    void Show(const Person& person);
    void Show(const BasePlayerInfo& info) { Show(Person::Of(info)); }
    /// Fetches the player's profile and shows it, unless the cell has been given another player by then.
    void Ask(u32 roleID, Callback<const Shared<OtherPlayerInfo>&> onShown = {});
    void Clear();

    u32 RoleID() const { return m_roleID; }

private:
    void ShowFrame(u32 headFrame);

    u32 m_roleID = 0;
    PhotoSlot m_photo;
    ImageSlot m_frame;
    Lifetime m_ownFrame; // while the cell shows the local player
    ProfileRequest m_profile;
};
