#pragma once
#include "client/protocol/pets/BabyRecords.h"

namespace ClientData {

/// A row in the list of a baby rank.
class RankBabyItemData {
public:
    CBabyRankClientInfo rowInfo;
    bool isSelected = false;
};

} // namespace ClientData
