#pragma once
#include "engine/motion/Animation.h"
#include "tests/client/app/login/LoginScreen.h"

/// The login screen, from which a scene with figures is entered.
struct RoleScene : LoginScreen {
    std::vector<float> m_rates; // that the loading screen was told, each once

    RoleScene();

    static engine::SceneObject* Seek(std::string_view path); // from a root of the scene, active or not
    static engine::SceneObject& At(std::string_view path); // an error when it is missing
    static engine::Animation& ClipsAt(std::string_view path) { return *At(path).Get<engine::Animation>(); }

    static void Lose(std::string address); // its loads fail from now on; the empty one mends that
    /// Whether the player comes to a login that he can use, after a word about the stage.
    bool IsSentBackToLogin();
};

inline bool IsNear(const engine::Vec3& one, const engine::Vec3& other, float within = 0.01f)
{
    return glm::distance(one, other) <= within;
}
