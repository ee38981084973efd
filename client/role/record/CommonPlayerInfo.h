#pragma once
#include "client/config/SexType.h"
#include "client/role/look/PinchValues.h"

namespace ClientData {

/// What the local role and another player's profile have in common.
class CommonPlayerInfo {
public:
    static constexpr std::string_view kNoPhoto = "0";
    static constexpr u8 kDefaultMood = 6;

    virtual ~CommonPlayerInfo() = default;

    virtual u32 RoleID() const = 0;
    virtual Sex_Type RoleSex() const = 0;
    virtual u16 VipLevel() const = 0;
    const Shared<Quovella::PinchValues>& DataPinchFace() const { return m_dataPinchFace; } // Avatars share it.
    static u32 SereverID(); // The server that is selected at the login.

    // Only other players' profiles have these two.
    u16 RingID() const { return m_RingID; }
    const std::vector<u8>& BadgeList() const { return m_ListBadge; }

    // The album holds one MD5 text for each slot. Slots count from 1.
    const std::vector<std::string>& photoData() const { return m_photoData; }
    void SetPhotoData(std::vector<std::string> digests) { m_photoData = std::move(digests); }
    bool HasPhoto(u32 slot) const;
    void SetPhotoValue(u32 slot, std::string_view md5);
    void DeletePhoto(u32 slot) { SetPhotoValue(slot, kNoPhoto); }
    u32 PhotoItemCount() const; // The slots that the player's VIP level allows.

protected:
    std::vector<std::string> m_photoData;
    u16 m_RingID = 0;
    std::vector<u8> m_ListBadge;
    Shared<Quovella::PinchValues> m_dataPinchFace = MakeShared<Quovella::PinchValues>();
};

} // namespace ClientData
