#pragma once
#include "client/net/CClientCore.h"
#include "client/net/Catalogue.h"
#include "client/protocol/SharedRecords.h" // what some requests are made of
#include "engine/script/Record.h"

// Shows scripts the operations of all catalogues. The build finds them in the headers (tools/slotweave).

namespace GMClient::Network {

template <auto Line, class Msg>
constexpr auto FunctionOf(const PushLine<Msg>*)
{
    return [](CClientCore&, ScriptHandler<Msg> handler) { Line->CallByScript(std::move(handler)); };
}
template <auto Line, class Question, class... Values, class... Answers>
constexpr auto FunctionOf(const AskLine<Question(Values...), Answers...>*)
{
    return [](CClientCore&, Values... values, ScriptHandler<Answers>... handlers) {
        Line->CallByScript(std::forward<Values>(values)..., std::move(handlers)...);
    };
}
template <auto Operation, class Family, class... A>
constexpr auto FunctionOf(void (Family::*)(A...))
{
    return [](CClientCore&, A... values) { (Family().*Operation)(std::forward<A>(values)...); };
}

/// An operation that hands something over at once is no request, and stays hidden.
template <auto Operation>
constexpr engine::script::Slot ShowRequest(const char* name)
{
    if constexpr (requires { FunctionOf<Operation>(Operation); })
        return engine::script::Show<FunctionOf<Operation>(Operation)>(name);
    else
        return {};
}

} // namespace GMClient::Network
