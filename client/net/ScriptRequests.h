#pragma once
#include "client/net/CClientCore.h"
#include "client/net/Catalogue.h"
#include "client/protocol/SharedRecords.h" // what some requests are made of
#include "engine/script/Record.h"

// Shows scripts the operations of all catalogues. The build finds them in the headers (tools/slotweave).

namespace GMClient::Network {

/// Lets a family's own operation be called on the network client.
template <auto Operation, class Family, class... A>
constexpr auto FunctionOf(void (Family::*)(A...))
{
    return [](CClientCore&, A... values) { (Family().*Operation)(std::forward<A>(values)...); };
}

/// An operation that hands something over at once is no request, and stays hidden.
template <auto Operation>
constexpr engine::script::Slot ShowRequest(const char* name)
{
    using Line = std::remove_pointer_t<decltype(Operation)>;
    if constexpr (requires { Line::CallByScript; })
        return engine::script::Show<&Line::CallByScript>(name);
    else if constexpr (requires { FunctionOf<Operation>(Operation); })
        return engine::script::Show<FunctionOf<Operation>(Operation)>(name);
    else
        return {};
}

} // namespace GMClient::Network
