#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

/// Takes the control characters out of a name that a player has typed, so that it stays on one line.
void PutOnOneLine(std::string& name);
void PutOnOneLine(std::vector<std::string>& names);

} // namespace GMClient

/// FIELDS for a record with such names: they are put on one line as they come in.
///
///   NAMES_AND_FIELDS((m_strName), m_nRoleId, m_strName, m_nSex, m_nVIPLevel)
#define NAMES_AND_FIELDS(Names, ...) void Fields(engine::Archive& archive_) READ_WITH_NAMES(Names, __VA_ARGS__)
/// The same for FIELDS_OF:
///
///   NAMES_AND_FIELDS_OF(InviterInfo, (m_strName), m_nRoleId, m_strName, m_nSex, m_nVIPLevel)
#define NAMES_AND_FIELDS_OF(Type, Names, ...) void Type::Fields(engine::Archive& archive_) READ_WITH_NAMES(Names, __VA_ARGS__)

#define READ_WITH_NAMES(Names, ...)                                                                                              \
    {                                                                                                                            \
        archive_.Record(#__VA_ARGS__, __VA_ARGS__);                                                                              \
        if (archive_.IsReading())                                                                                                \
            [](auto&... names_) { (GMClient::PutOnOneLine(names_), ...); } Names;                                                \
    }
