/*
 * Registers the note component; the rectangle needs no code here.
 */
#include "client/ui/helpers/UILayout.h"

namespace DravikUISystem {

COMPONENT(UIDescription)

} // namespace DravikUISystem
