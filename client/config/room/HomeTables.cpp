/*
 * Sets up the eight tables of the courtyard home, from constants to seeds.
 */
#include "client/config/room/HomeTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_home_constant)
TABLE(Config_t_home_fertilizer)
TABLE(Config_t_home_field)
TABLE(Config_t_home_furniture)
TABLE(Config_t_home_furniture_suit)
TABLE(Config_t_home_level)
TABLE(Config_t_home_room)
TABLE(Config_t_home_seed)
