/*
 * Holds the TABLE entry for t_common and nothing else.
 */
#include "client/config/CommonTable.h"

#include "client/config/TableRows.h"

TABLE(Config_t_common)
