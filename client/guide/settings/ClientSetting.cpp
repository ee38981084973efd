/*
 * Keeps display choices in Preferences and tells listeners when one changes.
 */
#include "client/guide/settings/ClientSetting.h"

#include "client/core/MessengerEventDef.h"
#include "engine/io/Files.h"

namespace ClientData {

namespace {

constexpr std::string_view m_TopUIOnoff = "TopUIOnoff"; // 0: shown

} // namespace

bool ClientSetting::GetTopUIOnoff() const { return Preferences::GetInt(m_TopUIOnoff) == 0; }

void ClientSetting::SetTopUIOnoff(bool isOpen)
{
    // Stored the other way round: true is written as 0, and GetTopUIOnoff takes 0 for shown.
    Preferences::SetInt(m_TopUIOnoff, isOpen ? 0 : 1);
    Messenger::Broadcast(MessengerEventDef::OnChangeTopUIOpenState, isOpen);
}

float ClientSetting::VOSBtnDistence() const { return Preferences::GetFloat("VOSBtnDis", 0.5f); }

} // namespace ClientData
