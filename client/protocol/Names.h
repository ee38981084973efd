#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

/// Takes the control characters out of a name that a player has typed, so that it stays on one line.
void PutOnOneLine(std::string& name);

} // namespace GMClient

/// FIELDS_OF for a record with such names: they are put on one line as they come in.
///
///   FIELDS_WITH_NAMES(InviterInfo, (m_strName), m_nRoleId, m_strName, m_nSex)
#define FIELDS_WITH_NAMES(Type, Names, ...)                                                                                      \
    void Type::Fields(engine::Archive& archive_)                                                                                 \
    {                                                                                                                            \
        archive_.Record(#__VA_ARGS__, __VA_ARGS__);                                                                              \
        if (archive_.IsReading())                                                                                                \
            [](auto&... names) { (PutOnOneLine(names), ...); } Names;                                                            \
    }
