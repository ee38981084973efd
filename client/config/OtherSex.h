#pragma once
#include "client/config/SexType.h"

/// The girl for a boy, else the boy.
constexpr Sex_Type OtherSex(Sex_Type sex) { return sex == Sex_Type::Boy ? Sex_Type::Girl : Sex_Type::Boy; }
