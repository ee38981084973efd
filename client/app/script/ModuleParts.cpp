#include "client/dance/songs/RoomSongs.h"
#include "client/items/presents/ClientPresent.h"
#include "client/items/shops/ClientPurchases.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/progress/growth/ClientGrowthLine.h"
#include "client/progress/handbook/ClientHandbook.h"
#include "client/progress/honours/ClientHonor.h"
#include "client/progress/honours/HonorPokedex.h"
#include "client/progress/honours/HonorTitles.h"
#include "client/progress/vip/ClientVIP.h"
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
#include "client/role/record/VipStanding.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/directors/RoomTrace.h"
#include "client/room/hud/invite/RoomInvitations.h"
#include "client/room/scene/OwnTopParam.h"
#include "client/room/waiting/WantedDrops.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/social/groups/GroupElection.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/GuardianGod.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/script/Part.h"
#include "engine/script/Show.h"

using engine::script::PartOf;
using engine::script::Show;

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
    PartOf<ClientRoom, RoomTrace>(),
    PartOf<ClientRoom, RoomInvitations>(),
    PartOf<ClientRoom, WantedDrops>(),
    PartOf<ClientRoom, GroupBlessing>(),
    PartOf<ClientSpirit, CarriedSpirit>(),
    PartOf<ClientVIP, VipStanding>(),
    PartOf<ClientBaby, OwnBabies>(),
    PartOf<ClientCouple, Relation>(),
    PartOf<Modules::UI::CharacterTopParam, Modules::UI::OwnTopParam>(),
};
// Scripts know these operations by another name, or as part of another class.
SHOW_TO_SCRIPTS = {
    Show<&GameLogic::IsInWordMap>("ClientData.ClientPlayer.IsInWordMap()"),
    Show<&ClientChallenge::GetLevelSprname>("ClientData.ClientChallenge.GetLevelIocnSprname()"),
    Show<&ClientFriend::FriendIsFull>("ClientData.ClientFriend.IsFriendListFull()"),
    Show<&ClientFriend::IsFriendApplying>("ClientData.ClientFriend.CheckIsInApplyListById(u32 id)"),
    Show<&ClientVIP::ClaimFirstChargeReward>("ClientData.ClientVIP.ReceiveFirstChargeReward(Callback<> onSucceed)"),
    Show<&ClientSpirit::GetSpiritPoint>("ClientData.ClientSpirit.GetSpiritPointData(u16 point)"),
    Show<[](MallCurrencyType type, u32 count) { return Purse::CheckCurrencyEnough(type, count); }>(
        "ClientData.ClientDanceRegiment.CheckEnoughMoney(MallCurrencyType type, u32 count)"),
    Show<&CommonClass::GetCurrencySpriteName>(
        "ClientData.ClientDanceRegiment.GetNeedMoneySpritenameByType(MallCurrencyType type)"),
};
