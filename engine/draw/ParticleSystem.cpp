/*
 * Sends out particles over time and turns them into squares for a camera. Each Update moves the
 * living, drops the dead and then emits. Emit cuts the frame where rounds end, EmitBetween finds
 * the bursts and the stream that are due in each piece, and Add starts each particle with the age
 * it has reached by the end of the frame. The renderer reads the system on its own object and
 * builds its mesh anew at each call, as the squares depend on the view.
 */
#include "engine/draw/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Random.h"
#include "engine/draw/Colors.h"
#include "engine/scene/Clock.h"

namespace engine {

COMPONENT(ParticleSystem)
COMPONENT(ParticleRenderer)

namespace {

float AnyOf(const Vec2& range) { return Random::Range(range.x, range.y); }
float AnyPart() { return Random::Range(0.0f, 1.0f); }

float Mixed(float one, float other, float part) { return std::lerp(one, other, part); }
Color Mixed(const Color& one, const Color& other, float part)
{
    return {Mixed(one.r, other.r, part), Mixed(one.g, other.g, part), Mixed(one.b, other.b, part), Mixed(one.a, other.a, part)};
}

// Keys have to be in order of time. Those at 0 and 1 with values 1 and 3 give 1.5 at time 0.25.
// The key before next is not later than the time and next is, so the divisor is above zero; two
// keys at one time make a jump.
template <class T>
T At(const std::vector<ParticleKey<T>>& keys, float time, const T& withoutKeys)
{
    if (keys.empty())
        return withoutKeys;
    const auto next = std::ranges::find_if(keys, [&](const ParticleKey<T>& key) { return key.m_time > time; });
    if (next == keys.begin() || next == keys.end())
        return (next == keys.end() ? keys.back() : keys.front()).m_value;
    const ParticleKey<T>& last = *std::prev(next);
    return Mixed(last.m_value, next->m_value, (time - last.m_time) / (next->m_time - last.m_time));
}

Color Chosen(const StartColor& start, float time)
{
    switch (start.m_mode) {
    case StartColor::Mode::Color: break;
    case StartColor::Mode::Gradient: return At(start.m_gradient, time, {});
    case StartColor::Mode::TwoColors: return Mixed(start.m_color, start.m_otherColor, AnyPart());
    case StartColor::Mode::TwoGradients:
        return Mixed(At(start.m_gradient, time, {}), At(start.m_otherGradient, time, {}), AnyPart());
    case StartColor::Mode::RandomColor: return At(start.m_gradient, AnyPart(), {});
    }
    return start.m_color;
}

} // namespace

// ---- Playing

void ParticleSystem::Awake() { Object().Need<ParticleRenderer>(); }

void ParticleSystem::OnEnable()
{
    if (m_playsOnEnable)
        Play();
}

void ParticleSystem::OnDisable()
{
    Stop();
    Clear();
}

void ParticleSystem::Play()
{
    // Does nothing while it is sending. After a stop the round starts anew, but particles still
    // under way stay.
    if (!std::exchange(m_isEmitting, true))
        m_time = m_owed = 0;
}

void ParticleSystem::Update()
{
    const float seconds = Clock::Delta();
    for (Particle& particle : m_particles)
        Move(particle, seconds);
    std::erase_if(m_particles, [](const Particle& particle) { return particle.m_age >= particle.m_lifetime; });
    // This comes last: new particles already have their age within this frame, and moving them as
    // well would count it twice. The dead have also made room by now.
    Emit(seconds);
}

void ParticleSystem::Move(Particle& particle, float seconds) const
{
    const Vec3 before = particle.m_velocity;
    particle.m_velocity = before * std::exp(-m_drag * seconds) + m_gravity * seconds;
    // The mean of the old and the new speed is exact under gravity without drag, whatever the
    // frame's length. From rest with gravity -10, half a second gives speed -5 and a way of -1.25.
    particle.m_position += (before + particle.m_velocity) * (seconds / 2);
    particle.m_angle += particle.m_spin * seconds;
    particle.m_age += seconds;
}

// ---- Sending out

float ParticleSystem::Duration() const
{
    constexpr float kShortest = 0.01f; // so that one frame holds few rounds
    return std::max(m_duration, kShortest);
}

void ParticleSystem::Emit(float seconds)
{
    while (m_isEmitting && seconds > 0) {
        // With a duration of 1, a time of 0.9 and a frame of 0.3, the first pass covers 0.9 to 1
        // with a rest of 0.2, the second 0 to 0.2 of the next round. If the duration was shortened
        // during a round, left is negative and the round ends at once.
        const float left = Duration() - m_time;
        if (seconds < left) {
            EmitBetween(m_time, m_time + seconds, 0);
            m_time += seconds;
            return;
        }
        seconds -= std::max(left, 0.0f);
        EmitBetween(m_time, Duration(), seconds);
        m_time = 0;
        m_isEmitting = m_loops;
    }
}

/// Each particle is as old as it would be without frames, so a stream has no lumps. So much of the frame comes after it.
void ParticleSystem::EmitBetween(float from, float to, float rest)
{
    // The end of the span is left out, so a burst on the border of two frames goes off once, and
    // one at or after the duration doesn't go off.
    for (const Burst& burst : m_bursts)
        if (burst.m_time >= from && burst.m_time < to)
            for (int count = std::min(burst.m_count, Room()); count > 0; --count)
                Add(burst.m_time, to - burst.m_time + rest);
    if (m_rate <= 0 || to <= from)
        return;
    m_owed += m_rate * (to - from);
    // Without this cap a full system would pile up debt and pay it in one lump as soon as
    // particles die. With room for 5, a debt of 7.5 becomes 5.
    if (const float room = static_cast<float>(std::max(Room(), 0)); m_owed >= room + 1)
        m_owed = room;
    while (m_owed >= 1) {
        // What is still owed tells how long ago this one was due. At rate 10 a debt of 2.5 gives
        // ages 0.15 and 0.05, and 0.5 is carried over.
        const float age = --m_owed / m_rate;
        Add(to - age, age + rest);
    }
}

// Negative when the limit was lowered below the present number; callers have to allow for that.
int ParticleSystem::Room() const { return std::clamp(m_maxParticles, 0, kMostParticles) - static_cast<int>(m_particles.size()); }

void ParticleSystem::Add(float roundTime, float age)
{
    const Vec3 direction = Direction();
    Particle particle{direction * m_radius, direction * AnyOf(m_startSpeed), 0, AnyOf(m_startLifetime), AnyOf(m_startSize),
        AnyOf(m_startAngle), AnyOf(m_spin), Chosen(m_startColor, roundTime / Duration())};
    // Brings it from its birth to the end of the frame. One whose life is shorter than that is not
    // kept.
    Move(particle, age);
    if (particle.m_age < particle.m_lifetime)
        m_particles.push_back(particle);
}

Vec3 ParticleSystem::Direction() const
{
    const float around = AnyPart() * 2 * std::numbers::pi_v<float>;
    if (m_shape == EmitterShape::Circle)
        return {std::cos(around), std::sin(around), 0};
    // Heights that are spread evenly cover a ball evenly.
    const float y = Random::Range(m_shape == EmitterShape::Cone ? std::cos(glm::radians(m_coneAngle)) : -1.0f, 1.0f);
    // Gives the direction length 1: height 0.6 leaves 0.8. The lower bound keeps a rounding error
    // from reaching the root as a negative number.
    const float flat = std::sqrt(std::max(1 - y * y, 0.0f));
    return {std::cos(around) * flat, y, std::sin(around) * flat};
}

// ---- How a particle looks

float ParticleSystem::SizeOf(const Particle& particle) const
{
    return particle.m_size * At(m_sizeOverLife, particle.m_age / particle.m_lifetime, 1.0f);
}

Color ParticleSystem::ColorOf(const Particle& particle) const
{
    return Times(particle.m_color, At(m_colorOverLife, particle.m_age / particle.m_lifetime, {}));
}

Vec4 ParticleSystem::FrameOf(const Particle& particle) const
{
    if (!m_sheet.m_isEnabled)
        return {0, 0, 1, 1};
    constexpr float kRounding = 1e-3f; // a ninth of nine frames is the second one
    const Vec2 tiles = glm::max(Vec2(m_sheet.m_tilesX, m_sheet.m_tilesY), 1.0f);
    const float cycle = glm::fract(particle.m_age / particle.m_lifetime * static_cast<float>(m_sheet.m_cycles));
    const float part = Mixed(m_sheet.m_frameOverTime.x, m_sheet.m_frameOverTime.y, cycle), count = tiles.x * tiles.y;
    // The cap holds the end of a cycle on the last frame, as a part of 1 would give one step too
    // many.
    const float steps = std::min(std::floor(part * count + kRounding), count - 1);
    const float frame = glm::mod(steps + static_cast<float>(m_sheet.m_startFrame), count);
    // Frames count from the top, the picture's coordinates from the bottom. On 4 by 2 tiles, frame
    // 4 is column 0 of the lower row: 0, 0, 0.25, 0.5.
    const Vec2 corner(glm::mod(frame, tiles.x), tiles.y - 1 - std::floor(frame / tiles.x));
    return {corner / tiles, (corner + 1.0f) / tiles};
}

// ---- ParticleRenderer

bool ParticleRenderer::HasTriangles() const
{
    const ParticleSystem* system = Object().Get<ParticleSystem>();
    return system && !system->Particles().empty();
}

const Mesh& ParticleRenderer::MeshFor(const glm::mat4& view)
{
    // HasTriangles must hold before this call, as the system is not checked here.
    const ParticleSystem& system = *Object().Get<ParticleSystem>();
    // A rotation's transpose is its inverse, so the columns are the camera's axes in the object's
    // space. The object's scale is left out, since that would break the rule.
    const glm::mat3 axes = glm::transpose(glm::mat3(view) * glm::mat3_cast(Object().Rotation())); // the camera's, seen from here
    m_vertices.clear();
    m_indices.clear();
    for (const ParticleSystem::Particle& particle : system.Particles()) {
        const float half = system.SizeOf(particle) / 2, angle = glm::radians(particle.m_angle);
        const Vec3 right = axes * Vec3(std::cos(angle), std::sin(angle), 0) * half;
        const Vec3 up = axes * Vec3(-std::sin(angle), std::cos(angle), 0) * half;
        const Vec4 frame = system.FrameOf(particle);
        const u32 color = Packed(system.ColorOf(particle)), first = static_cast<u32>(m_vertices.size());
        for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)})
            m_vertices.push_back({particle.m_position + right * corner.x + up * corner.y, -axes[2],
                {corner.x < 0 ? frame.x : frame.z, corner.y < 0 ? frame.y : frame.w}, color});
        for (const u32 corner : {0, 1, 2, 0, 2, 3})
            m_indices.push_back(first + corner);
    }
    m_mesh.Set(m_vertices, m_indices);
    return m_mesh;
}

} // namespace engine
