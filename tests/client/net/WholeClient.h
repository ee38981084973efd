#pragma once
#include "client/net/CClientCore.h"
#include "client/net/requests/app/AntiIndulgenceRequests.h"
#include "client/net/requests/app/LoginRequests.h"
#include "client/net/requests/dance/StarlightTheatreRequests.h"
#include "client/net/requests/idol/IdolRequests.h"
#include "client/net/requests/items/DiscolorRequests.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/net/requests/items/MallRequests.h"
#include "client/net/requests/pets/BabyRequests.h"
#include "client/net/requests/pets/FishRequests.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/net/requests/player/QVNewFuncRequests.h"
#include "client/net/requests/progress/AchievementRequests.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/net/requests/progress/BlindBoxRequests.h"
#include "client/net/requests/progress/CheckInRequests.h"
#include "client/net/requests/progress/QuestRequests.h"
#include "client/net/requests/progress/RankRequests.h"
#include "client/net/requests/progress/StarSignRequests.h"
#include "client/net/requests/progress/VIPRequests.h"
#include "client/net/requests/progress/WorldTourRequests.h"
#include "client/net/requests/room/HomeRequests.h"
#include "client/net/requests/room/PartyRequests.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/net/requests/social/ChatRequests.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/net/requests/social/DanceGroupRequests.h"
#include "client/net/requests/social/DancePartyRequests.h"
#include "client/net/requests/social/FamilyRequests.h"
#include "client/net/requests/social/FriendRequests.h"
#include "client/net/requests/social/MailRequests.h"

/// The link together with the operations of many families, for tests that mix them.
struct WholeClient : CClientCore,
                     AchievementRequests,
                     ActivityRequests,
                     AntiIndulgenceRequests,
                     BabyRequests,
                     BlindBoxRequests,
                     ChatRequests,
                     CheckInRequests,
                     CoupleRequests,
                     DanceGroupRequests,
                     DancePartyRequests,
                     DiscolorRequests,
                     FamilyRequests,
                     FishRequests,
                     FriendRequests,
                     HomeRequests,
                     IdolRequests,
                     ItemRequests,
                     LoginRequests,
                     MailRequests,
                     MallRequests,
                     PartyRequests,
                     PlayerRequests,
                     QVNewFuncRequests,
                     QuestRequests,
                     RankRequests,
                     RoomRequests,
                     RoomSyncRequests,
                     SpriteRequests,
                     StarSignRequests,
                     StarlightTheatreRequests,
                     VIPRequests,
                     WorldTourRequests {};
