#include "client/core/Messenger.h"

namespace Common {

namespace {

std::string Kind(int arguments) { return arguments == 0 ? "Callback" : Format("Callback`{0}", arguments); }

} // namespace

void Messenger::RefuseAdding(std::string_view event, int present, int added)
{
    throw ListenerException(Format("Attempting to add listener with inconsistent signature for event type {0}. Current "
                                   "listeners have type {1} and listener being added has type {2}",
                                   event, Kind(present), Kind(added)));
}

void Messenger::RefuseUnknown(std::string_view event)
{
    throw ListenerException(
        Format("Attempting to remove listener for type {0} but Messenger doesn't know about this event type.", event));
}

void Messenger::RefuseRemoving(std::string_view event, int present, int removed)
{
    throw ListenerException(Format("Attempting to remove listener with inconsistent signature for event type {0}. Current "
                                   "listeners have type {1} and listener being removed has type {2}",
                                   event, Kind(present), Kind(removed)));
}

void Messenger::RefuseUnheard(std::string_view event)
{
    throw BroadcastException(Format("Broadcasting message {0} but no listener found.", event));
}

void Messenger::RefuseBroadcast(std::string_view event)
{
    throw BroadcastException(
        Format("Broadcasting message {0} but listeners have a different signature than the broadcaster.", event));
}

} // namespace Common
