/*
 * Declares the score bar, which measures every score against m_scoreOfS.
 */
#pragma once
#include "client/config/dance/StarlightTables.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Dance::MusicTool {
struct MusicData;
}

namespace Modules::UI {

/// The score bar of a theatre round, with a mark for each grade.
class UI_StarlightTheatreDanceWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_root);
    WIDGET(UISprite, m_textureForeground);
    WIDGET(UILabel, m_labelScore);
    WIDGET(SceneObject, m_nodeS);
    WIDGET(SceneObject, m_nodeA);
    WIDGET(SceneObject, m_nodeB);
    WIDGET(SceneObject, m_nodeC);

public:
    // OnShowWnd reads the grade scores from both the row and the chart, so both must be set by
    // whoever opens the window.
    struct Content {
        Row<Item_t_perform_music> ConfigMusic;
        Shared<const Dance::MusicTool::MusicData> MusicData;
    };

    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    float ShareOfS(i32 score) const;
    void OnScoreChange(i32 score);

    // ShareOfS divides by it, so it must stay above 0.
    i32 m_scoreOfS = 1;
};

} // namespace Modules::UI
