#pragma once
#include "engine/draw/ObjectRenderer.h"

namespace engine {

/// A value that changes along straight lines, from time 0 to time 1. Before the first and after the last key it rests.
template <class T>
struct ParticleKey {
    float m_time = 0;
    T m_value{};
    FIELDS(m_time, m_value)
};
using Gradient = std::vector<ParticleKey<Color>>; // without keys: white

/// The colour that a particle is born with.
struct StartColor {
    /// Of two, some mixture. A gradient runs over the system's duration; RandomColor is any place of the first one.
    CLASS_ENUM(Mode, int, Color, Gradient, TwoColors, TwoGradients, RandomColor)

    Mode m_mode = Mode::Color;
    Color m_color, m_otherColor;
    Gradient m_gradient, m_otherGradient;
    FIELDS(m_mode, m_color, m_otherColor, m_gradient, m_otherGradient)
};

/// The picture is a sheet of frames, row by row from the top left.
struct TextureSheet {
    bool m_isEnabled = false;
    int m_tilesX = 1, m_tilesY = 1;
    int m_startFrame = 0;
    Vec2 m_frameOverTime{0, 1}; // parts of the sheet, at the beginning and at the end of a cycle
    int m_cycles = 1; // in one life
    FIELDS(m_isEnabled, m_tilesX, m_tilesY, m_startFrame, m_frameOverTime, m_cycles)
};

ENUM(EmitterShape, u8, Sphere, Circle, Cone) // a circle lies in x and y, a cone opens along y

/// Sends out particles and moves them, in frame time and in its object's own space: they move, turn and grow with it.
/// A pair of numbers is a range, from which each particle draws its own. A ParticleRenderer shows them.
class ParticleSystem : public Component {
public:
    static constexpr int kMostParticles = 10000;

    struct Burst {
        float m_time = 0; // seconds into each round
        int m_count = 0;
        FIELDS(m_time, m_count)
    };
    struct Particle {
        Vec3 m_position, m_velocity;
        float m_age, m_lifetime;
        float m_size, m_angle, m_spin;
        Color m_color; // at its birth, like the size
    };

    bool m_playsOnEnable = true;
    float m_duration = 1; // of a round
    bool m_loops = true;
    float m_rate = 10; // particles per second
    std::vector<Burst> m_bursts;
    int m_maxParticles = 1000;

    EmitterShape m_shape = EmitterShape::Sphere; // they begin on its rim and fly outwards
    float m_radius = 0;
    float m_coneAngle = 25; // degrees from the axis

    Vec2 m_startLifetime{1}, m_startSpeed{1}, m_startSize{1};
    Vec2 m_startAngle{0}, m_spin{0}; // degrees, and degrees per second
    StartColor m_startColor;

    Vec3 m_gravity{0};
    float m_drag = 0; // speed falls by the factor e so often in a second
    std::vector<ParticleKey<float>> m_sizeOverLife; // both multiply what it was born with
    Gradient m_colorOverLife;
    TextureSheet m_sheet;

    SETTINGS(m_playsOnEnable, m_duration, m_loops, m_rate, m_bursts, m_maxParticles, m_shape, m_radius, m_coneAngle,
        m_startLifetime, m_startSpeed, m_startSize, m_startAngle, m_spin, m_startColor, m_gravity, m_drag, m_sizeOverLife,
        m_colorOverLife, m_sheet)

    void Play(); // from the beginning, unless it is sending already
    void Stop() { m_isEmitting = false; } // those under way live to their end
    void Clear() { m_particles.clear(); }
    bool IsPlaying() const { return m_isEmitting || !m_particles.empty(); }

    const std::vector<Particle>& Particles() const { return m_particles; } // the oldest first
    float SizeOf(const Particle& particle) const;
    Color ColorOf(const Particle& particle) const;
    Vec4 FrameOf(const Particle& particle) const; // left, bottom, right and top, in parts of the picture

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

private:
    void Emit(float seconds);
    void EmitBetween(float from, float to, float rest);
    int Room() const; // for so many more
    void Add(float roundTime, float age);
    void Move(Particle& particle, float seconds) const;
    Vec3 Direction() const;
    float Duration() const;

    std::vector<Particle> m_particles;
    float m_time = 0; // in this round
    float m_owed = 0; // the part of a particle that the rate has made so far
    bool m_isEmitting = false;
};

/// Shows the particles of the system on its object as squares that face the camera, the youngest in front.
class ParticleRenderer : public ObjectRenderer {
public:
    ParticleRenderer() { m_shader = "Unlit/Transparent"; }

    bool HasTriangles() const override;
    const Mesh& MeshFor(const glm::mat4& view) override;

private:
    Mesh m_mesh{{}, {}};
    std::vector<MeshVertex> m_vertices; // keep their memory from frame to frame
    std::vector<u32> m_indices;
};

} // namespace engine
