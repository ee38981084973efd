/*
 * Lists the tables for challenge grades, exchanges and treasures with TABLE.
 */
#include "client/config/progress/ChallengeTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_challenge_grade)
TABLE(Config_t_challenge_exchange)
TABLE(Config_t_challenge_treasure)
