#pragma once
#include "client/core/Singleton.h"
#include "client/core/Core.h"
#include "client/net/requests/AchievementRequests.h"
#include "client/net/requests/ActivityRequests.h"
#include "client/net/requests/AntiIndulgenceRequests.h"
#include "client/net/requests/BabyRequests.h"
#include "client/net/requests/BlindBoxRequests.h"
#include "client/net/requests/ChatRequests.h"
#include "client/net/requests/CheckInRequests.h"
#include "client/net/requests/CoupleRequests.h"
#include "client/net/requests/DanceGroupRequests.h"
#include "client/net/requests/DancePartyRequests.h"
#include "client/net/requests/DiscolorRequests.h"
#include "client/net/requests/FamilyRequests.h"
#include "client/net/requests/FishRequests.h"
#include "client/net/requests/FriendRequests.h"
#include "client/net/requests/HomeRequests.h"
#include "client/net/requests/IdolRequests.h"
#include "client/net/requests/ItemRequests.h"
#include "client/net/requests/LoginRequests.h"
#include "client/net/requests/MailRequests.h"
#include "client/net/requests/MallRequests.h"
#include "client/net/requests/PartyRequests.h"
#include "client/net/requests/PlayerRequests.h"
#include "client/net/requests/QVNewFuncRequests.h"
#include "client/net/requests/QuestRequests.h"
#include "client/net/requests/RankRequests.h"
#include "client/net/requests/RoomRequests.h"
#include "client/net/requests/RoomSyncRequests.h"
#include "client/net/requests/SpriteRequests.h"
#include "client/net/requests/StarSignRequests.h"
#include "client/net/requests/StarlightTheatreRequests.h"
#include "client/net/requests/VIPRequests.h"
#include "client/net/requests/WorldTourRequests.h"

namespace GMClient {

namespace Network {
class TCPConnect;
}

/// The one front to the server. Its requests stand with their families, in client/net/requests: one line for each.
/// A request stores its callback in the slot of the answer's type; a later request of that type takes the place.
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

    /// The actions hear of this and of all later connects and losses, until others take their place.
    void Connect(std::string_view server, u16 port, Callback<const GameMsg_Connect&> connectAction,
                 Callback<const GameMsg_Disconnect&> disconnectAction);
    void DisConnect();
    bool IsConnected() const;
};

} // namespace GMClient
