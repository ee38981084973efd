/*
 * Tracks the present try through a weak pointer, so that its holders alone decide how long it
 * lasts. The destructor reports the end.
 */
#include "client/pets/catching/SpiritCatch.h"

#include "client/pets/spirits/ClientSpirit.h"
#include "engine/base/Singleton.h"

namespace ClientData {

namespace {

struct PresentCatch {
    std::weak_ptr<SpiritCatch> m_catch;
};

} // namespace

/* static */ std::shared_ptr<SpiritCatch> SpiritCatch::Begin()
{
    // The caller must hold the result, or the try ends at once.
    const auto permitted = std::make_shared<SpiritCatch>();
    Single<PresentCatch>().m_catch = permitted;
    return permitted;
}

/* static */ std::shared_ptr<SpiritCatch> SpiritCatch::Current() { return Single<PresentCatch>().m_catch.lock(); }

/* static */ void SpiritCatch::KeepDuring(Lifetime& life)
{
    // The empty callback does its work by owning the pointer.
    if (const std::shared_ptr<SpiritCatch> present = Current())
        life.AtEnd([present] {});
}

SpiritCatch::~SpiritCatch() { ClientSpirit::Singleton().SendMsgEndCatching(); }

} // namespace ClientData
