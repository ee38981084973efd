#include "client/dance/lanes/skins/ClientNoteSkins.h"
#include "client/items/presents/ClientPresent.h"
#include "client/items/shops/ClientPurchases.h"
#include "client/player/clock/ServerClock.h"
#include "client/player/record/ClientBeautify.h"
#include "client/player/record/ClientDressup.h"
#include "client/player/record/ClientGrowthLine.h"
#include "client/player/record/ClientPlayer.h"
#include "client/player/record/ClientProfiles.h"
#include "client/player/record/FunctionSwitches.h"
#include "client/player/record/Purse.h"
#include "client/progress/honours/ClientHonor.h"
#include "client/progress/honours/HonorPokedex.h"
#include "client/progress/honours/HonorTitles.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/hud/ClientFlight.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/model/RoomSongs.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/social/groups/GroupElection.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/GuardianGod.h"
#include "engine/script/Part.h"
#include "engine/script/Show.h"

using engine::script::PartOf;

// Scripts know these modules as one each. What is new needs no line here.
PARTS_FOR_SCRIPTS = {
    PartOf<ClientPlayer, ServerClock>(),
    PartOf<ClientPlayer, Purse>(),
    PartOf<ClientPlayer, FunctionSwitches>(),
    PartOf<ClientPlayer, ClientProfiles>(),
    PartOf<ClientPlayer, ClientBeautify>(),
    PartOf<ClientPlayer, ClientDressup>(),
    PartOf<ClientPlayer, ClientGrowthLine>(),
    PartOf<ClientPlayer, ClientPurchases>(),
    PartOf<ClientPlayer, ClientFlight>(),
    PartOf<ClientPlayer, ClientNoteSkins>(),
    PartOf<ClientPlayer, ClientPresent>(),
    PartOf<ClientDanceRegiment, GroupApplications>(),
    PartOf<ClientDanceRegiment, GroupFacilities>(),
    PartOf<ClientDanceRegiment, GuardianGod>(),
    PartOf<ClientDanceRegiment, GroupBlessing>(),
    PartOf<ClientDanceRegiment, GroupElection>(),
    PartOf<ClientHonor, HonorTitles>(),
    PartOf<ClientHonor, HonorPokedex>(),
    PartOf<ClientRoom, RoomSongs>(),
};
SHOW_TO_SCRIPTS = {engine::script::Show<&GameLogic::IsInWordMap>("ClientData.ClientPlayer.IsInWordMap()")};
