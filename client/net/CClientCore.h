#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"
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

namespace GMClient {

namespace Network {
class TCPConnect;
}

/// The facade for all requests to the server. They are declared by family in client/net/requests. A request stores its callback
/// in the slot of the answer's type, and a later request of that type replaces it.
class CClientCore : public CSingletonBase<CClientCore>,
                    public AchievementRequests,
                    public ActivityRequests,
                    public AntiIndulgenceRequests,
                    public BabyRequests,
                    public BlindBoxRequests,
                    public ChatRequests,
                    public CheckInRequests,
                    public CoupleRequests,
                    public DanceGroupRequests,
                    public DancePartyRequests,
                    public DiscolorRequests,
                    public FamilyRequests,
                    public FishRequests,
                    public FriendRequests,
                    public HomeRequests,
                    public IdolRequests,
                    public ItemRequests,
                    public LoginRequests,
                    public MailRequests,
                    public MallRequests,
                    public PartyRequests,
                    public PlayerRequests,
                    public QVNewFuncRequests,
                    public QuestRequests,
                    public RankRequests,
                    public RoomRequests,
                    public RoomSyncRequests,
                    public SpriteRequests,
                    public StarSignRequests,
                    public StarlightTheatreRequests,
                    public VIPRequests,
                    public WorldTourRequests {
public:
    void Init();
    void InitScriptProgresser();
    void Update();

    TCPConnect& Net();

    /// The actions are called for this and every later connect and disconnect, until they are replaced.
    void Connect(std::string_view server, u16 port, Callback<const GameMsg_Connect&> connectAction,
        Callback<const GameMsg_Disconnect&> disconnectAction);
    void DisConnect();
    bool IsConnected() const;
};

} // namespace GMClient
