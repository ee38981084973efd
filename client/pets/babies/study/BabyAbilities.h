#pragma once
#include "client/config/SexType.h"
#include "client/protocol/pets/BabyRecords.h"

/// A level of an ability: the experience with which it begins, and what the baby can do from then on.
struct BabyAbilityLevel {
    u32 m_level = 0, m_start = 0;
    std::string m_unlocks; // Empty where the level brings nothing new.
};

/// The three abilities, for the windows that show them alike.
struct BabyAbilities {
    static constexpr EBabyAbilityType kAll[] = {EBabyAbilityType::EBabyAbilityType_Language,
        EBabyAbilityType::EBabyAbilityType_Motion, EBabyAbilityType::EBabyAbilityType_DIY};

    static std::vector<BabyAbilityLevel> LevelsOf(EBabyAbilityType type, Sex_Type sex);
    static u32 VitalityCost(EBabyAbilityType type);
    static u32 Gain(EBabyAbilityType type); // The experience that a lesson adds.
};
