#pragma once
#include "client/config/RowParts.h"
#include "client/config/SexType.h"

/// The sex of the local player's role.
Sex_Type OwnSex();

/// Of a pair of columns the one for the local player, such as the reward that fits him or her.
template <class T>
const T& ForOwnSex(const T& male, const T& female)
{
    return BySex(OwnSex(), male, female);
}
