/*
 * Folds each number into an order-dependent sum, in unsigned arithmetic that may wrap.
 */
#include "tests/engine/script/Steps.h"

void Modules::UI::Steps::Step(int number) { m_sum = m_sum * 31 + static_cast<unsigned>(number); }
void Unscripted::Steps::Step(int number) { m_sum = m_sum * 31 + static_cast<unsigned>(number); }
