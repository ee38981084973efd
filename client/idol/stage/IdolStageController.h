#pragma once
#include "client/core/Core.h"

ENUM(IdolStageType, int, None, IdolCombination, IdolThrone, Max)

struct ParamIdolStage {
    IdolStageType StageType{};
};

/// The stage that an idol group or the throne stands on. TODO(idol): both kinds of stage.
class IdolStageController : public Owner {
public:
    virtual void Start(const ParamIdolStage& /*param*/) {}
    virtual void Update() {}
    virtual void Dispose() {}
    virtual Vec3 GetChairScreenPosByIndex(int /*index*/) const { return Vec3(0); }
};
class IdolCombinationController : public IdolStageController {};
class IdolThroneController : public IdolStageController {};
