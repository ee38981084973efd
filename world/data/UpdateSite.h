#pragma once
#include <mutex>

#include "world/data/DataServer.h"

namespace World {

/// The data server with what the client fetches before the login: the update information, the signed first patch, the
/// signed catalog and the content.
class UpdateSite {
public:
    UpdateSite(const std::string& content, u16 gamePort, u16 dataPort);
    ~UpdateSite();

    DataServer& Server() { return m_server; }
    std::string PackageTable() const; // The client's package configuration for this site.
    std::string TrustRule() const; // The client's rule for patches, with this site's public key.

    void SetVersions(std::vector<std::string> versions); // The versions of the client that are accepted.
    void SetPatch(std::string patch);
    /// Serves these bytes in place of a file of the content, such as "track_data/neon_tide.chart", to clients that start later.
    void Publish(const std::string& place, std::string bytes);
    /// From now on, the login screen greets a returning player with a notice. A new site has none.
    void PublishNotice();

private:
    struct Signer;

    std::string UpdateInfo() const;
    std::string Patch() const;
    void ServeCatalog();

    const u16 m_gamePort;
    const std::string m_content; // The folder.
    std::string m_catalog;
    const std::unique_ptr<Signer> m_signer; // Each site makes a new pair of keys.
    mutable std::mutex m_lock; // It guards the next two members.
    std::vector<std::string> m_versions{"1.0.0"};
    std::string m_patch;
    DataServer m_server; // It is destroyed first, because its thread uses the members above.
};

} // namespace World
