#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// Whether a function is switched on for a server and a platform.
struct SystemLock {
    u32 serverid{}; // 0: every server
    std::string name;
    bool isopen{};
    std::string platform; // empty: every platform
};

/// Functions that the operators can switch off. The first rule that applies decides; without one a function is on.
class ClientSystemLock : public CSingleton<ClientSystemLock>, public Owner {
public:
    static constexpr std::string_view systemPhoto = "photo";
    static constexpr std::string_view systemCharge = "charge";
    static constexpr std::string_view systemFacebook = "facebook";
    static constexpr std::string_view systemQQGroup = "qqgroup";
    static constexpr std::string_view systemWeChatShare = "wechatshare";

    void UpdateData(std::string_view text);
    bool IsSystemOpen(std::string_view name) const; // on the selected server
    bool IsSystemOpen(u32 serverid, std::string_view name) const;

private:
    std::vector<SystemLock> m_data;
};

} // namespace ClientData
