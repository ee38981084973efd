/*
 * One shared count lets these objects overlap: IsNow stays true until the last of them is gone.
 */
#include "client/core/helpers/Unasked.h"

#include "engine/base/Singleton.h"

namespace {

struct Depth {
    int m_count = 0;
};

} // namespace

Unasked::Unasked() { ++engine::Single<Depth>().m_count; }
Unasked::~Unasked() { --engine::Single<Depth>().m_count; }
bool Unasked::IsNow() { return engine::Single<Depth>().m_count > 0; }
