#pragma once
#include "client/net/CGameClient.h"

// For the .cpp files of the families.

namespace GMClient::Network {

/// Reads the catalogue: what the family's messages are and how its questions are sent.
template <class Catalogue, class Ids, class Processer>
class FamilyOf : public MsgFamily {
public:
    explicit FamilyOf(std::string_view name) : MsgFamily(name, EnumText(Ids{}), MakeBy)
    {
        [this]<int... N>(std::integer_sequence<int, N...>)
        {
            const int lines[] = {Read<N>()...};
            static_cast<void>(lines);
        }
        (std::make_integer_sequence<int, kMostLines>());
    }

private:
    static std::unique_ptr<IMsgProcesser> MakeBy(const MsgFamily& family)
    {
        return std::unique_ptr<IMsgProcesser>(new Processer(family));
    }

    template <int N>
    int Read()
    {
        if constexpr (requires { Catalogue::At(LineTag<N>()); })
            decltype(Catalogue::At(LineTag<N>()))::EnterInto(static_cast<MsgFamily&>(*this));
        return N;
    }
};

} // namespace GMClient::Network

/// FAMILY(Friend, "FriendMsgProcesser") registers the catalogue FriendRequests and the ids FriendMsgType under the name that logs
/// show. A family that treats its messages in a way of its own names its class of FamilyProcesser as well.
#define FAMILY(Name, LogName) FAMILY_BY(Name, LogName, FamilyProcesser)
#define FAMILY_BY(Name, LogName, Processer)                                                                                      \
    static const FamilyOf<Name##Requests, Name##MsgType, Processer> k##Name##Family(LogName);
