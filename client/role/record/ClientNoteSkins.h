#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

namespace ClientData {

/// The note skins that the player has unlocked for the lanes.
class ClientNoteSkins : public CSingleton<ClientNoteSkins>, public IClentDataProcesser {
public:
    static constexpr Event<u32> Str_OnActivatedVOSNoteSkinRes{"Str_OnActivatedVOSNoteSkinRes"};

    void ClearData() override;

    static std::vector<u8>& ActivedNoteList() { return Singleton().m_skins; }
    bool HasNoteList() const { return m_isTold; } // The server has told them.
    void Take(std::vector<u8> skins);
    void SendActivateVOSNote(u32 id);

private:
    std::vector<u8> m_skins;
    bool m_isTold = false;
};

} // namespace ClientData
