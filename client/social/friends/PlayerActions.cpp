/*
 * Carries out what the player chooses to do with another one: it checks first, then passes the
 * request to ClientFriend or opens a window. SendPresent and Confess share one check of whether
 * the other can be reached, while ShowProfile asks for the black list alone.
 */
#include "client/social/friends/PlayerActions.h"

#include "client/items/presents/UI_PresentGiftWnd.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/friends/ClientFriend.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"

namespace PlayerActions {

bool CanBefriend(u32 roleID)
{
    return roleID != ClientPlayer::Singleton().RoleID() && !ClientFriend::Singleton().IsFriend(roleID) &&
           Relation::CoupleId() != roleID;
}

void FriendApply(u32 roleID, Sex_Type sex, const std::string& name) { ClientFriend::Singleton().FriendApply(roleID, sex, name); }
void SendMsgAddInBlackList(u32 roleID) { ClientFriend::Singleton().SendMsgAddInBlackList(roleID); }

namespace {

bool RefusedAsOutOfReach(u32 roleID)
{
    const ClientFriend& friends = ClientFriend::Singleton();
    // The black list is asked first and || stops there, so someone who is both blocked and offline
    // leads to one message, not two.
    return friends.RefusedAsBlocked(roleID) || Modules::UI::Refused({{friends.IsKnownOffline(roleID), "该玩家不在线"}});
}

} // namespace

void SendPresent(const OtherPlayerInfo& other)
{
    if (!RefusedAsOutOfReach(other.RoleID()))
        Modules::UI::UI_PresentGiftWnd::Create(other.RoleID(), other.Name(), UIFlag::ui_society);
}

void Confess(const OtherPlayerInfo& other)
{
    // Being single is looked at after reach is settled, so a refusal for reach is not followed by
    // a second one.
    if (!RefusedAsOutOfReach(other.RoleID()) && !Modules::UI::Refused({{!other.IsSingle(), "此好友不是单身"}}))
        Modules::UI::UIManager::Open(UIFlag::ui_express_love, {.data = other.RoleID(), .previous = UIFlag::ui_society});
}

void ShowProfile(u32 roleID, UIFlag from)
{
    // The player's own profile is a different window. It needs no id and skips the black list.
    if (roleID == ClientPlayer::Singleton().RoleID())
        Modules::UI::UIManager::Open(UIFlag::ui_personal_info_new, {.previous = from});
    else if (!ClientFriend::Singleton().RefusedAsBlocked(roleID))
        Modules::UI::UIManager::Open(UIFlag::ui_other_player_info_new, {.data = roleID, .previous = from});
}

} // namespace PlayerActions
