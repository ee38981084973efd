/*
 * Keeps the table behind the event bus, from an event's name to its listener list. The templates
 * in the header ask here for a list and then cast it to its typed form, so the signature check in
 * each look-up is what makes that cast valid. Adding may open a new entry, removing and
 * broadcasting only find existing ones.
 */
#include "client/core/Messenger.h"

#include "engine/base/Singleton.h"

namespace Common {

namespace {

using EventTable = OrderedMap<std::string, std::unique_ptr<ListenerList>>;
struct State {
    EventTable m_table;
};
EventTable& Table() { return Single<State>().m_table; }

// Two arguments give "Callback`2". Only the count shows, so two different signatures of equal
// length read the same in an error text.
std::string Kind(int arguments) { return arguments == 0 ? "Callback" : Format("Callback`{0}", arguments); }

} // namespace

std::unique_ptr<ListenerList>& Messenger::PlaceToAdd(std::string_view event, const std::type_info& signature, int arguments)
{
    auto* const place = Table().Find(event);
    // A new entry starts as a null pointer; AddListener sees that and puts the typed list into it.
    if (!place)
        return Table()[std::string(event)];
    if ((*place)->Signature() != signature)
        throw ListenerException(Format("Attempting to add listener with inconsistent signature for event type {0}. Current "
                                       "listeners have type {1} and listener being added has type {2}",
                                       event, Kind((*place)->ArgumentCount()), Kind(arguments)));
    return *place;
}

ListenerList& Messenger::PlaceToRemove(std::string_view event, const std::type_info& signature, int arguments)
{
    auto* const place = Table().Find(event);
    if (!place)
        throw ListenerException(
            Format("Attempting to remove listener for type {0} but Messenger doesn't know about this event type.", event));
    if ((*place)->Signature() != signature)
        throw ListenerException(Format("Attempting to remove listener with inconsistent signature for event type {0}. Current "
                                       "listeners have type {1} and listener being removed has type {2}",
                                       event, Kind((*place)->ArgumentCount()), Kind(arguments)));
    return **place;
}

const ListenerList* Messenger::PlaceToBroadcast(std::string_view event, MessengerMode mode, const std::type_info& signature)
{
    auto* const place = Table().Find(event);
    if (!place) {
        if (mode == MessengerMode::REQUIRE_LISTENER)
            throw BroadcastException(Format("Broadcasting message {0} but no listener found.", event));
        // Null tells Broadcast to return without calling anyone.
        return nullptr;
    }
    if ((*place)->Signature() != signature)
        throw BroadcastException(
            Format("Broadcasting message {0} but listeners have a different signature than the broadcaster.", event));
    return place->get();
}

void Messenger::Drop(std::string_view event)
{
    // The entry must exist, which RemoveListener has checked through PlaceToRemove. The local
    // keeps the list alive until the entry is out of the table.
    const std::unique_ptr<ListenerList> last = std::move(*Table().Find(event));        // what its handlers hold may use the bus as it goes
    Table().Remove(event);
}

} // namespace Common
