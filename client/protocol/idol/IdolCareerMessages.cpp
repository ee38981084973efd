/*
 * Gives two idol records their field lists, in the order the archive takes them.
 */
#include "client/protocol/idol/IdolCareerMessages.h"

namespace GMClient {

FIELDS_OF(IdolRoleDaily, m_nLeftPoint, m_nDropNum, m_nBuyNum, m_nRefreshTime, m_mapReard)
FIELDS_OF(IdolExchangeInfo, m_nRefreshTime, m_nRefreshCount, m_mapDay, m_mapTotal)

} // namespace GMClient
