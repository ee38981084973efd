/*
 * Plays the announcement of the duel as a task that its caller can await, and separately a white
 * flash that runs on its own.
 */
#include "client/pets/catching/witch/UI_SpiritChallengeWitchWnd.h"

#include "client/sound/AudioManager.h"

namespace Modules::UI {

WINDOW(UI_SpiritChallengeWitchWnd, ui_spirit_challenge_witch, ui_spirit)

void UI_SpiritChallengeWitchWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Puts the cover at the end of its fade, so it stays clear until PlayWhiteAnim starts it
    // again.
    taWhite->Sample(1, true);
    warningRoot->SetActive(false);
}

Task<> UI_SpiritChallengeWitchWnd::PlayAnimation()
{
    // The warning joins after 1 second and stays for 2, so the task ends about 3 seconds after its
    // start.
    constexpr float kEntrance = 1, kWarning = 2;
    txRoot->SetActive(true);
    for (UITweener* tween : txRoot->AllBelow<UITweener>(Inactive::Include)) {
        tween->PlayForward();
        tween->ResetToBeginning();
    }
    AudioManager::PlayAudio("ultimatechallenge", eAudioChannel::Sound_UI);
    co_await Seconds(kEntrance);
    warningRoot->SetActive(true);
    co_await Seconds(kWarning);
    txRoot->SetActive(false);
    warningRoot->SetActive(false);
}

/// The cover is opaque at first and fades away.
void UI_SpiritChallengeWitchWnd::PlayWhiteAnim()
{
    taWhite->PlayForward();
    taWhite->ResetToBeginning();
}

} // namespace Modules::UI
