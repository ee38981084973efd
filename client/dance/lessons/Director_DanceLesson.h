#pragma once
#include "client/core/DirectorBase.h"
#include "client/dance/round/DanceParameter.h"

namespace Quovella {

/// Takes the city's place while a tutorial round runs, and leads back to the city when the round is over.
class Director_DanceLesson : public DirectorBase {
public:
    Director_DanceLesson(eDanceGameMode mode, Dance::DanceParameter param) : m_mode(mode), m_param(std::move(param)) {}

    void Enter() override;
    void Exit() override;
    Own<DirectorBase> Update() override;

private:
    const eDanceGameMode m_mode;
    const Dance::DanceParameter m_param;
};

} // namespace Quovella
