#pragma once
#include <doctest/doctest.h>

#include "client/figures/avatar/Player.h"
#include "client/figures/states/CharacterStateController.h"
#include "engine/motion/Animation.h"
#include "tests/Game.h"

/// A floor of 20 x 20 with a block in its middle, and plain avatars whose clips all last one second.
class AvatarYard : public Game {
public:
    AvatarYard();

    /// A loaded avatar that the yard steps.
    NewPlayer::Player& Spawn(const Vec3& position);
    // These run frames until it is so, and give false if it never is.
    bool Reaches(const NewPlayer::Player& player, eCharState state);
    bool Plays(const NewPlayer::Player& player, std::string_view clip);
    static SceneObject& Point(SceneObject& parent, std::string name, const Vec3& position, float yaw = 0);

    /// A callback that writes its word into the record.
    Callback<> Note(std::string word);
    std::string Record() { return std::exchange(m_record, {}); }

    SceneObject& m_stage;
    Owner m_owner;
    std::string m_record;

private:
    std::vector<Own<NewPlayer::Player>> m_players;
};

inline bool StandsAt(const NewPlayer::Player& player, const Vec3& point, float tolerance = 0.11f)
{
    return glm::distance(player.gameObject->Position(), point) < tolerance;
}
