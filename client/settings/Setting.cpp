/*
 * Builds the name under which a setting is stored: the ids and the subject are filled into the
 * key, and any scope but Device passes through PackageConfig::OfServer.
 */
#include "client/settings/Setting.h"

#include "client/config/app/PackageConfig.h"
#include "client/role/record/ClientPlayer.h"

std::string SettingKey::Name() const
{
    const bool isOfRole = m_scope == SettingScope::Role;
    const std::string name =
        Format(m_key, isOfRole ? ClientPlayer::Singleton().RoleID() : 0, isOfRole ? CommonPlayerInfo::SereverID() : 0, m_subject);
    return m_scope == SettingScope::Device ? name : PackageConfig::OfServer(name);
}
