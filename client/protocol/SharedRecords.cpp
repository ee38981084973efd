#include "client/protocol/SharedRecords.h"

#include <algorithm>

namespace GMClient {

bool RoomBaby::IsChangeCloth(std::vector<u32>& clothes)
{
    if (clothes.size() != m_listCothType.size())
        return true;
    std::ranges::sort(clothes);
    std::ranges::sort(m_listCothType);
    return clothes != m_listCothType;
}

void Handbook::Update(const Handbook& data)
{
    m_nState = data.m_nState;
    m_listFinished = data.m_listFinished;
}

} // namespace GMClient
