#pragma once
#include "engine/motion/PoseMixer.h"
#include "engine/scene/Template.h"

namespace engine {

/// How one Animation plays one of its clips. Who keeps it keeps a Ref: it goes when its clip is removed.
class AnimationState : public Owner {
public:
    float m_speed = 1; // below 0: backwards
    float m_time = 0; // seconds; it counts on through a loop, and is 0 after a stop
    float m_weight = 0; // its share of the pose; Play and CrossFade set it

    const std::string& Name() const { return m_name; }
    const Shared<const AnimationClip>& Clip() const { return m_input.m_clip; } // null while it loads
    float Length() const { return Clip() ? Clip()->Length() : 0; }
    float NormalizedTime() const { return Length() > 0 ? m_time / Length() : 0; }
    void SetNormalizedTime(float part); // also while the clip loads
    WrapMode GetWrapMode() const { return m_wrap.value_or(Clip() ? Clip()->GetWrapMode() : WrapMode::Once); }
    void SetWrapMode(WrapMode wrap) { m_wrap = wrap; }
    bool IsPlaying() const { return m_isPlaying; }

    /// An event beside those of the clip, for this player alone.
    void AddEvent(ClipEvent event) { m_events.push_back(std::move(event)); }

private:
    friend class Animation;

    void FadeTo(float weight, float seconds);
    void Advance(float seconds, std::vector<ClipEvent>& passed);
    void FindEvents(float from, float to, std::vector<ClipEvent>& passed) const;
    bool IsAtEnd() const;
    bool IsFadingOut() const { return m_fadeLeft > 0 && m_fadeTarget == 0; }
    void Stop();

    std::string m_name;
    PoseMixer::Input m_input;
    std::optional<WrapMode> m_wrap; // empty: the clip's own
    float m_wantedPart = 0; // where it shall stand when its clip has come
    float m_fadeTarget = 0;
    float m_fadeLeft = 0; // seconds
    bool m_isPlaying = false;
    bool m_hasMoved = false; // since it began to play: until then an event at its very time still lies ahead
    std::vector<ClipEvent> m_events;
};

/// The clips that an Animation takes from a model, or from the one that it is a copy of.
struct ClipAttachment : Attachment {
    std::vector<std::pair<std::string, Shared<const AnimationClip>>> m_clips;
    void GiveTo(Component& component) const override;
};

/// Plays clips on its object and those below it, in the frame's motion phase. A name that it has no clip for is
/// no error: nothing happens. Disabled, it stands still; when its object becomes inactive, all clips stop.
///
///   { "kind": "Animation", "m_playsAutomatically": true, "m_clips": [
///       { "name": "open", "tracks": [ … ] }, { "name": "idle", "address": "animation@male@daiji" } ] }
class Animation : public Component, public AttachmentSource {
public:
    static constexpr float kDefaultFade = 0.3f;

    /// A clip that is written here is there at once. One with an address is loaded: it has its state from the start,
    /// and when played it waits at its beginning until it has come.
    struct NamedClip : ClipText {
        std::string name;
        std::string address;
        std::string below; // the path of the object that the clip's own paths begin at; empty: the one that plays it
        FIELDS(name, address, below, length, wrap, tracks, events)
    };

    std::vector<NamedClip> m_clips;
    std::string m_defaultClip; // empty: the first one
    bool m_playsAutomatically = false; // the default clip, whenever it is enabled and plays nothing
    SETTINGS(m_clips, m_defaultClip, m_playsAutomatically)

    /// Under the clip's own name unless another is given. It takes the place of a clip of that name.
    AnimationState& AddClip(Shared<const AnimationClip> clip, std::string_view name = {}, std::string_view below = {});
    void RemoveClip(std::string_view name);
    bool IsLoaded() const; // no clip of its template is on its way

    // Wherever a name is asked for, the empty one stands for the default clip.
    AnimationState* State(std::string_view name = {}) const;

    /// Stops the others and plays on from the state's time: a clip that plays already does not begin anew.
    bool Play(std::string_view name = {}) { return CrossFade(name, 0); }
    /// The same, while the others fade out. A clip that ends during a fade holds its last pose until the fade is over.
    bool CrossFade(std::string_view name, float seconds = kDefaultFade);
    void Stop(); // the objects stay where they are
    void Stop(std::string_view name);
    bool IsPlaying() const; // any clip
    bool IsPlaying(std::string_view name) const;

    /// Shows the pose of the playing clips now, instead of in the next motion phase.
    void Sample();

    const std::vector<Own<AnimationState>>& States() const { return m_states; }

    Shared<const Attachment> MakeAttachment(const SceneObject& root) const override;
    void OnSettings() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    AnimationState& NeedState(std::string_view name);
    void Load(const NamedClip& clip);
    void MixPlaying();
    void Step();

    std::vector<Own<AnimationState>> m_states;
    PoseMixer m_mixer;
};

} // namespace engine
