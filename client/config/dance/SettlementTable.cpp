/*
 * Runs TABLE for the settlement table in one translation unit.
 */
#include "client/config/dance/SettlementTable.h"

#include "client/config/TableRows.h"

TABLE(Config_t_settlement_coefficient)
