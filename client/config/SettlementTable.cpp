/*
 * Generates the row-reading code and list entries for one settlement table.
 */
#include "client/config/SettlementTable.h"

#include "client/config/TableRows.h"

TABLE(Config_t_settlement_coefficient)
