#pragma once
#include "client/social/wedding/ceremony/WeddingCharacter.h"
#include "engine/base/Task.h"
#include "engine/motion/TimelinePlayer.h"

namespace WeddingSite {

/// One part of a ceremony. It binds the characters to the tracks of its timeline, and lets their faces follow their clips.
class WeddingSiteTimeline {
public:
    /// The twelve seats of a wedding in their order: the couple, the attendants and the guests.
    static constexpr std::string_view PlayerTagName[] = {"xinniang", "xinlang", "banniang", "banlang", "player1", "player2",
        "player3", "player4", "player5", "player6", "player7", "player8"};

    struct Seat {
        std::string m_place; // The track that moves the character from place to place,
        std::vector<std::string> m_acting; // and those of what the body does.
        Ref<WeddingCharacter> m_character;
    };

    WeddingSiteTimeline(TimelinePlayer& director, const std::vector<Seat>& seats);

    /// Waits for the timelines and events of a ceremony's scene. It returns false if a part is missing: such a ceremony might
    /// never end.
    static Task<bool> HaveAllLoaded(Ref<SceneObject> scene);

    bool IsPlaying() const { return m_director && m_director->IsPlaying(); }
    void CheckFaces();

    struct TimelineCharacterAnimClip {
        std::string AnimName;
        double BeginTime, EndTime; // Seconds of the timeline.
        float m_length; // Of the clip's own course, which may be repeated.
        bool IsPlaying = false;

        bool IsInRange(double nowTime) const { return BeginTime <= nowTime && nowTime < EndTime; }
    };
    struct TimelineCharacterAnim {
        Ref<WeddingCharacter> m_character;
        std::vector<TimelineCharacterAnimClip> ListAnimClip; // By their time; none overlaps the next.
    };
    const std::vector<TimelineCharacterAnim>& ListCharacterAnim() const { return m_anims; }

private:
    Ref<TimelinePlayer> m_director;
    std::vector<TimelineCharacterAnim> m_anims;
};

} // namespace WeddingSite
