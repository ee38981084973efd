/*
 * Works out the drawing level from the stored choice and the kind of renderer, and hands it to
 * Screen. SetQuality and SuitRenderer each change one of these two and then call Initial, which
 * applies the result.
 */
#include "client/settings/ClientQuality.h"

#include "client/settings/Setting.h"
#include "engine/draw/Screen.h"

namespace {
constexpr i32 kDefaultQuality = 2, kBestQuality = 3;
constexpr i32 kNotChosen = -1;
constexpr Setting<i32> kQuality("Quality", kNotChosen);
} // namespace

i32 ClientQuality::GetQuality() const
{
    const i32 level = kQuality.Get();
    // Must be tested before the clamp, which would turn -1 into level 0 on every device.
    if (level == kNotChosen)
        return m_isSoftware ? 0 : kDefaultQuality;
    return std::clamp(level, 0, kBestQuality);
}

void ClientQuality::SuitRenderer(bool isSoftware)
{
    m_isSoftware = isSoftware;
    Initial();
}

void ClientQuality::SetQuality(i32 level)
{
    kQuality.Set(std::clamp(level, 0, kBestQuality));
    Initial();
}

void ClientQuality::Initial() { Screen::SetQuality(GetQuality()); }
