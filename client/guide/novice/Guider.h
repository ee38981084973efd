#pragma once
#include "client/guide/novice/GuiderAction.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/Animation.h"

/// What a guide character's model brings along. The model has an Animation with the clips, and a child m_matFace whose
/// material is a sheet of faces in four columns.
class GuiderData : public Component {
    WIDGET(MeshRenderer, m_matFace);

public:
    using ActionType = GuiderActionType;

    struct Action {
        ActionType Type{};
        std::vector<std::string> AnimClips; // They play one after the other.
        std::vector<Vec2> Expression; // From the part x of a clip on, the face shows the cell y.
        FIELDS(Type, AnimClips, Expression)
    };

    std::vector<Action> m_actions;
    SETTINGS(m_actions)

    Material& Face() const;
};

/// Animates a guide character. Left alone, it idles and now and then passes the time.
class Guider : public Component {
public:
    static constexpr float PlayXiuXianAnimInterval = 5;

    /// An action that the character lacks plays nothing.
    void PlayAction(GuiderActionType type);
    void PlayRandomXiuxianAnim();
    /// The callback runs at the end of every clip.
    void SetEndActionCallback(Callback<> callback) { m_endAnimationCallback = std::move(callback); }
    void Stop();

    void Awake() override;
    void Update() override;

private:
    void OnClipEnded();
    void PlayExpression();

    Ref<GuiderData> m_data;
    Ref<Animation> m_animation;
    std::optional<GuiderData::Action> m_playingAction;
    std::size_t m_animIndex = 0;
    float m_timer = 0; // The seconds spent idling.
    Callback<> m_endAnimationCallback;
};
