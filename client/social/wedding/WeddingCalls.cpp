#include "client/social/wedding/WeddingCalls.h"

#include "client/role/others/Relation.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Clock.h"

namespace ClientData {

CLIENT_DATA(WeddingCalls)

void WeddingCalls::RegisterMessage()
{
    Messenger::AddListener(ClientCouple::str_LoverCreateWeedingRoom, {this, &WeddingCalls::OnCreateWeddingRoom});
}

void WeddingCalls::OnCreateWeddingRoom()
{
    constexpr double kSecondsToCome = 20;
    const ClientRoomInfo& own = ClientRoom::Singleton().CurrRoomInfo();
    // Both may have opened a garden at the same moment. If both left for the other's, they would find none, so whoever has the
    // first one gives the other time to come. The first seat belongs to whoever has opened the garden.
    const bool hasFirst = own.roomType == CreateRoomType::MarryRoom && own.meInfo && own.meInfo->rolePos == 0 &&
                          own.roomNum < ClientCouple::Singleton().LoversCreateRoomID;
    const auto show = [] {
        if (!Relation::Single()) // They may have parted while she was busy.
            Modules::UI::UIManager::Open(UIFlag::ui_marry_create_tips);
    };
    Invitations& queue = Invitations::Singleton();
    queue.Ask({.m_kind = Invitations::Kind::WeddingCall,
        .m_show = queue.m_lasting(show),
        .m_notBefore = hasFirst ? Clock::UnscaledTime() + kSecondsToCome : 0});
}

} // namespace ClientData
