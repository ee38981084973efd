/*
 * Offers the sources for a new group badge: camera, album or the default. Picking a photo hands
 * over to PhotoCreatHelp, while choosing the default only broadcasts Str_SetDefaultBadge and
 * leaves the change to its listeners.
 */
#include "client/social/groups/badges/UI_ChangeBadge.h"

#include "client/player/profile/album/PhotoCreatHelp.h"
#include "client/role/record/CommonPlayerInfo.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"

namespace Modules::UI {

COMPONENT(UI_ChangeBadge)

void UI_ChangeBadge::Awake()
{
    PhotoSourcePanel::Awake();
    m_buttonPhotoDefault->OnClick({this, &UI_ChangeBadge::OnDefaultClick});
    Messenger::AddListener(MessengerEventDef::Str_OnBadgeClick, {this, &UI_ChangeBadge::Open});
}

void UI_ChangeBadge::Pick(bool isCamera)
{
    // Server 3 and group 42 give the folder Badge3 and the file 42, so groups of different servers
    // don't share a picture.
    const std::string folder = Format("Badge{0}", CommonPlayerInfo::SereverID());
    const std::string file = std::to_string(ClientDanceRegiment::Singleton().SelfDGID());
    PhotoCreatHelp::instance().SetPhotoType(PhotoType::Badge).SetSize(m_badgeSize).SetAvartar(isCamera, folder, file);
}

void UI_ChangeBadge::OnDefaultClick()
{
    Shut();
    Messenger::Broadcast(MessengerEventDef::Str_SetDefaultBadge);
}

} // namespace Modules::UI
