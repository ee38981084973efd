#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"

namespace ClientData {
class RoomPlayerData;
}

namespace Modules::UI {

/// One dancer in a score panel: name, score, progress through the song and rank.
class UI_DancerHeadInfo : public Component {
    WIDGET(UILabel, lbl_Name);
    WIDGET(UILabel, lbl_Score);
    OPTIONAL_WIDGET(UILabel, lbl_Ratio);
    OPTIONAL_WIDGET(UILabel, label_Rank);

public:
    static constexpr std::string_view strFormatRatio = "{0}%";

    bool IsSelf = false;
    i32 CurrentScore = 0;
    i32 RolePos = 0;
    u32 RoleID = 0;
    i32 rankPos = 0; // It breaks ties, and is -1 for the local player.

    virtual void InitInfo(const RoomPlayerData& data);
    void RefreshScoreValue(i32 score);
    void RefreshProgressRatio(float ratio); // Progress never goes back.
    /// Shows the progress of a round number within the running song.
    void RefreshRound(i32 round);
    void RefreshRank(i32 rank);
    void PlayMoveAnim(const Vec3& position);
    void ChangeLabelColor(const Color& color);
    void ClearTex();

private:
    float m_currMaxRatio = 0;
};

} // namespace Modules::UI
