#pragma once
#include "client/config/SexType.h"
#include "client/core/Core.h"

/// The figure with this index in t_default_fashion or, if the table lacks it, another one of the same sex. Records of people take
/// their figure from here, so that a missing row keeps nobody out.
u8 KnownModel(u8 modelIndex, Sex_Type sex);
