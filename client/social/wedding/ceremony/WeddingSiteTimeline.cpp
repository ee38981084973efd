/*
 * Ties a wedding's characters to the tracks of a timeline and moves their faces with its clips.
 * HaveAllLoaded has to finish first, since the constructor reads the timeline once and copies its
 * clips into m_anims. CheckFaces then compares the director's time with those copies whenever it
 * is called. Event calls take a separate way in, through MarryAnimEvent::Receive.
 */
#include "client/social/wedding/ceremony/WeddingSiteTimeline.h"

#include <cmath>

#include "client/social/wedding/ceremony/MarryAnimEvent.h"
#include "client/social/wedding/ceremony/WeddingCharacter.h"
#include "engine/motion/Animation.h"

COMPONENT(MarryAnimEvent)

bool MarryAnimEvent::Receive(std::string_view operation, std::string_view argument)
{
    if (operation != "TiggerMarryAnimEvent")
        return Component::Receive(operation, argument);
    TiggerMarryAnimEvent(std::string(argument));
    return true;
}

namespace WeddingSite {

WeddingSiteTimeline::WeddingSiteTimeline(TimelinePlayer& director, const std::vector<Seat>& seats) : m_director(&director)
{
    const Shared<const Timeline> timeline = director.GetTimeline();
    for (const Seat& seat : seats) {
        const WeddingCharacter& character = *seat.m_character;
        director.Bind(seat.m_place, &character.Root());
        for (const std::string& name : seat.m_acting)
            director.Bind(name, character.gameObject.Get());
        // The tracks are bound even without a timeline; such a seat merely gets no face clips.
        if (!timeline)
            continue;
        // The first track in the timeline's own order that bears one of the acting names supplies
        // the faces; the others are bound but not read.
        const auto track = std::ranges::find_first_of(timeline->tracks, seat.m_acting, {}, &Timeline::Track::name);
        if (track == timeline->tracks.end())
            continue;
        TimelineCharacterAnim& anim = m_anims.emplace_back(TimelineCharacterAnim{seat.m_character, {}});
        for (const Timeline::Clip& clip : track->clips) {
            // With clips at 0–4 and 3–6, the first is cut to end at 3, so at 3.5 only the second
            // is in range.
            if (!anim.ListAnimClip.empty()) // Where two blend, the face changes with the later one.
                anim.ListAnimClip.back().EndTime = std::min<double>(anim.ListAnimClip.back().EndTime, clip.start);
            anim.ListAnimClip.push_back({clip.name, clip.start, clip.End(), clip.m_animation ? clip.m_animation->Length() : 0});
        }
    }
}

void WeddingSiteTimeline::CheckFaces()
{
    const double now = m_director->Time();
    for (TimelineCharacterAnim& anim : m_anims) {
        WeddingCharacter& character = *anim.m_character;
        for (TimelineCharacterAnimClip& clip : anim.ListAnimClip) {
            const bool isInRange = clip.IsInRange(now);
            // The exchange reports a change just once, on entering or leaving. An empty name tells
            // the character that the clip is over.
            if (std::exchange(clip.IsPlaying, isInRange) != isInRange)
                character.BeginPlayAnim(isInRange ? clip.AnimName : "");
            if (!isInRange)
                continue;
            const float own = static_cast<float>(now - clip.BeginTime);
            // A clip of 2 seconds begun at 10 stands at 1 when the time is 15. Length 0 means no
            // animation, and fmod by it would give NaN.
            character.UpdateAnimatorEmotion(clip.m_length > 0 ? std::fmod(own, clip.m_length) : own);
        }
    }
}

/* static */ Task<bool> WeddingSiteTimeline::HaveAllLoaded(Ref<SceneObject> scene)
{
    // Plain pointers are held across the wait, so the scene must outlive it. Inactive objects
    // count too.
    const std::vector<TimelinePlayer*> players = scene->AllBelow<TimelinePlayer>(Inactive::Include);
    std::vector<const Animation*> courses; // Their events direct the ceremony.
    for (const MarryAnimEvent* event : scene->AllBelow<MarryAnimEvent>(Inactive::Include))
        courses.push_back(event->Object().Get<Animation>());
    const auto hasEnded = [](const TimelinePlayer* player) { return !player->IsLoading(); };
    co_await Until([&] { return std::ranges::all_of(players, hasEnded) && std::ranges::all_of(courses, &Animation::IsLoaded); });
    // The wait ends for failed timelines as well, so success is a question of its own.
    co_return std::ranges::all_of(players, [](const TimelinePlayer* player) { return player->GetTimeline() != nullptr; }) &&
        std::ranges::all_of(courses, [](const Animation* course) { return course->State() != nullptr; });
}

} // namespace WeddingSite
