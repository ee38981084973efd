/*
 * Holds the state of one ceremony: the places by role, the god with its level and points, and the
 * numbers of the reward bags. Server messages write it through the private handlers, and other
 * code reads it after the matching event or asks to join or leave.
 */
#pragma once
#include <map>

#include "client/core/IClentDataProcesser.h"

namespace GMClient {
// Declarations are enough here, as the handlers take these messages by reference.
struct GameMsg_S2C_GodBless_SyncCancel;
struct GameMsg_S2C_GodBless_SyncInfo;
} // namespace GMClient

namespace ClientData {

/// The blessing ceremony in the dance group's hall.
class GroupBlessing : public CSingleton<GroupBlessing>, public IClentDataProcesser {
public:
    void RegisterMessage() override;
    void ClearData() override;

    u32 currBlessMusicId = 0, currBlessGodId = 0, currBlessPoint = 0;
    u16 currBlessGodLv = 0;
    const std::map<u32, u8>& CurrBlessData() const { return m_dicBless; } // Places by role id.
    void AddBleePosData(u32 roleId, u8 blessPos) { m_dicBless.try_emplace(roleId, blessPos); } // Who has a place keeps it.
    void RemoveBlessData(u32 roleId) { m_dicBless.erase(roleId); }
    void ClearBlessData() { m_dicBless.clear(); }
    bool GetDancePosIsHaveRole(u8 pos) const;
    std::optional<u8> GetBlessPosDataByRoleId(u32 roleId) const;
    bool CheckIsBlessingByRoleId(u32 roleId) const { return m_dicBless.contains(roleId); }
    std::optional<u8> RandomPosIndex() const; // A free place.
    bool CheckContainBlessBagIndex(u8 bag) const { return std::ranges::count(m_currBlessBagIndexList, bag) != 0; } // From 1.
    // Each entry equal to the number goes, so a bag listed twice disappears in one call.
    void RemoveBlessBagIndex(u8 bag) { std::erase(m_currBlessBagIndexList, bag); }
    void ClearBlessBagIndex() { m_currBlessBagIndexList.clear(); }

    void SendMsgGodBlessJoin(u8 blessPos); // It tells a refusal.
    static void SendMsgGodBlessCancle();

private:
    void OnBlessPositions(const GameMsg_S2C_GodBless_SyncInfo& msg);
    void OnBlessLeft(const GameMsg_S2C_GodBless_SyncCancel& msg);

    // The role id is the key, so a role has at most one place; finding who stands at a place means
    // a search through the values.
    std::map<u32, u8> m_dicBless;
    std::vector<u8> m_currBlessBagIndexList;
};

} // namespace ClientData
