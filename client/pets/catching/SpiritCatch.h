#pragma once
#include <memory>

#include "client/core/helpers/Occupied.h"

namespace ClientData {

/// A try at a wild spirit. The server keeps the spirit for the player from its permission until it hears of the end, and refuses
/// any other try meanwhile. So whatever plays a part of the try holds this object, and the last one that lets it go ends the try.
class SpiritCatch {
public:
    static std::shared_ptr<SpiritCatch> Begin(); // The server has permitted it.
    static std::shared_ptr<SpiritCatch> Current(); // It is null while there is none.
    /// The present try lasts until the lifetime ends, or longer.
    static void KeepDuring(Lifetime& life);

    SpiritCatch() = default;
    SpiritCatch(const SpiritCatch&) = delete;
    ~SpiritCatch();

private:
    const Occupied m_occupied{Occupied::Popups::Come}; // Some of its games hold one of their own.
};

} // namespace ClientData
