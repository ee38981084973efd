#include "client/settings/ClientQuality.h"

#include "engine/draw/Screen.h"
#include "engine/io/Files.h"

namespace {
constexpr std::string_view kQualityKey = "Quality";
constexpr i32 kDefaultQuality = 2, kBestQuality = 3;
} // namespace

i32 ClientQuality::GetQuality() const
{
    return std::clamp(Preferences::GetInt(kQualityKey, m_isSoftware ? 0 : kDefaultQuality), 0, kBestQuality);
}

void ClientQuality::SuitRenderer(bool isSoftware)
{
    m_isSoftware = isSoftware;
    Initial();
}

void ClientQuality::SetQuality(i32 level)
{
    Preferences::SetInt(kQualityKey, std::clamp(level, 0, kBestQuality));
    Initial();
}

void ClientQuality::Initial() { Screen::SetQuality(GetQuality()); }
