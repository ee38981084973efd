#include "client/items/presents/ClientPresent.h"
#include "client/items/shops/ClientPurchases.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/progress/growth/ClientGrowthLine.h"
#include "client/progress/handbook/ClientHandbook.h"
#include "client/progress/honours/ClientHonor.h"
#include "client/progress/honours/HonorPokedex.h"
#include "client/progress/honours/HonorTitles.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientDressup.h"
#include "client/role/record/ClientFlight.h"
#include "client/role/record/ClientNoteSkins.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/Purse.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/model/RoomSongs.h"
#include "client/room/scene/OwnTopParam.h"
#include "client/social/couples/ClientCouple.h"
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
    PartOf<ClientItem, ClientHandbook>(),
    PartOf<ClientDanceRegiment, GroupApplications>(),
    PartOf<ClientDanceRegiment, GroupFacilities>(),
    PartOf<ClientDanceRegiment, GuardianGod>(),
    PartOf<ClientDanceRegiment, GroupBlessing>(),
    PartOf<ClientDanceRegiment, GroupElection>(),
    PartOf<ClientHonor, HonorTitles>(),
    PartOf<ClientHonor, HonorPokedex>(),
    PartOf<ClientRoom, RoomSongs>(),
    PartOf<ClientSpirit, CarriedSpirit>(),
    PartOf<ClientBaby, OwnBabies>(),
    PartOf<ClientCouple, Relation>(),
    PartOf<Modules::UI::CharacterTopParam, Modules::UI::OwnTopParam>(),
};
SHOW_TO_SCRIPTS = {engine::script::Show<&GameLogic::IsInWordMap>("ClientData.ClientPlayer.IsInWordMap()")};
