#pragma once
#include <map>

#include "engine/motion/PoseMixer.h"
#include "engine/motion/Timeline.h"
#include "engine/motion/VirtualCamera.h"

namespace engine {

/// Plays a timeline in the frame's motion phase. Tracks without an object and shots without a camera are left out.
/// At the end everything stays as it is then. Disabled, it stands still; when its object becomes inactive, it stops.
class TimelinePlayer : public Component {
public:
    std::string m_address; // of its timeline; played before that has come, it waits
    bool m_playsAutomatically = false; // whenever it is enabled
    SETTINGS(m_address, m_playsAutomatically)

    const Shared<const Timeline>& GetTimeline() const { return m_timeline; }
    void SetTimeline(Shared<const Timeline> timeline);
    bool IsLoading() const { return m_isLoading; }

    /// The object of the tracks of this name, whatever their paths say; null unbinds them.
    /// A camera track wants one with a CameraBrain; one that was never bound and has no path takes the main camera's.
    void Bind(const std::string& track, SceneObject* object) { m_bound[track] = object; }
    void BindShot(const std::string& shot, VirtualCamera* camera) { m_shots[shot] = camera; }

    void Play() { m_isPlaying = true; } // from its time on
    void Stop(); // and rewinds
    bool IsPlaying() const { return m_isPlaying; }
    double Time() const { return m_time; } // seconds; it counts on through a loop
    void SetTime(double seconds) { m_time = seconds; }

    void OnSettings() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Mixing { // of one track
        PoseMixer m_mixer;
        std::vector<PoseMixer::Input> m_inputs; // one for each clip
        Ref<SceneObject> m_object;
    };

    SceneObject* ObjectOf(const Timeline::Track& track) const;
    static void Animate(const Timeline::Track& track, float time, SceneObject& object, Mixing& mixing);
    void ShowShots(const Timeline::Track& track, float time, const SceneObject& object) const;
    void Step();

    Shared<const Timeline> m_timeline;
    Shared<std::vector<Mixing>> m_mixings;
    std::map<std::string, Ref<SceneObject>> m_bound;
    std::map<std::string, Ref<VirtualCamera>> m_shots;
    Lifetime m_loading;
    double m_time = 0;
    bool m_isPlaying = false;
    bool m_isLoading = false;
};

} // namespace engine
