/*
 * Prepares the banner and its sound before the song, so that announcing a critical run later only
 * means playing one and restarting the other.
 */
#include "client/dance/notes/ChallengeEffect.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/sound/AudioManager.h"

namespace Dance {

namespace {

constexpr std::string_view kChallengeSound = "ultimatechallenge";

} // namespace

void ChallengeEffect::Load(SceneObject& parent)
{
    AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, kChallengeSound);
    m_banner.Show(EffectAssetHelp::Subfolder_UI_Dance, "UIFX_UltimateChallenge", parent, {.m_seconds = 2});
    // Show just restarts the banner, so it is made here and kept hidden.
    m_banner.Hide();
}

void ChallengeEffect::Show()
{
    if (const ICoreGame* round = AppInterface::GetDanceModule().DanceLogic(); round && round->IsCoupleDance())
        return;
    AudioManager::PlayAudio(kChallengeSound, eAudioChannel::Sound_UI);
    m_banner.Restart();
}

} // namespace Dance
