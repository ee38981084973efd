#include "client/dance/lessons/UI_DancePracticeWnd.h"

#include "client/assets/AssetHelp.h"
#include "client/assets/AssetItems.h"
#include "client/config/dance/MusicTables.h"
#include "client/dance/lessons/LessonEvents.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/sound/SongProgress.h"
#include "client/ui/animation/SlidingPanel.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

/// Returns the mode that a tutorial or a theatre round is played in. Any other mode is returned as it is.
eDanceGameMode PractisedMode(eDanceGameMode mode)
{
    const i32 sinceFirst = static_cast<i32>(mode) - static_cast<i32>(eDanceGameMode::BubbleGuide);
    return sinceFirst >= 0 && mode <= eDanceGameMode::StarlightTheatreTrack ? static_cast<eDanceGameMode>(sinceFirst % 4 + 1)
                                                                            : mode;
}

bool HasStars(eDanceGameMode mode) { return mode >= eDanceGameMode::Bubble && mode <= eDanceGameMode::BurstAu; }

} // namespace

WINDOW(UI_DancePracticeWnd, ui_dance_practice, ui_novice_guide)

void UI_DancePracticeWnd::OnShowWnd(const UIWndData& wndData)
{
    if (const Content* content = wndData.Get<Content>())
        m_content = *content;
    QVNormalWnd::OnShowWnd(wndData);
    Messenger::AddListener(MessengerEventDef::NoviceGuide_EndDance, {m_shown, this, &UI_DancePracticeWnd::OnDanceEnd});
    m_shown.Run(ShowAsync());
}

void UI_DancePracticeWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_beginTiming = false;
    m_cardEffect.Clear();
    m_openingEffect.Clear();
    m_animProcess->Hide();
}

void UI_DancePracticeWnd::OnDanceEnd() { m_animProcess->Hide(); }

Task<> UI_DancePracticeWnd::ShowAsync()
{
    m_beginTiming = m_isOpeningEffectLoaded = false;
    ResetSongInfo();
    const Callback<SceneObject*> onLoaded = m_shown([this] { m_isOpeningEffectLoaded = true; });
    m_openingEffect.Show(EffectAssetHelp::Subfolder_UI_Dance, "UIFX_OPEN", Object(), {.m_onShown = onLoaded});
    co_await Until([this] { return m_isOpeningEffectLoaded; });
    for (i32 count = 5; count >= 1; --count) {
        co_await Seconds(1);
        AudioManager::PlayAudio(
            count == 1 ? AudioDefine::Effect_CountDown2 : AudioDefine::Effect_CountDown1, eAudioChannel::Sound_UI);
    }
    m_openingEffect.Hide();
    co_await Seconds(1);
    SlidePanelInAnew(*m_animProcess);
    SlidePanelInAnew(*m_animSongInfo);
    co_await Seconds(2);
    m_animSongInfo->Hide();
    co_await Seconds(1);
    Messenger::Broadcast(MessengerEventDef::NoviceGuide_BeginDance);
    m_beginTiming = true;
}

void UI_DancePracticeWnd::ResetSongInfo()
{
    if (m_cardEffect.IsEmpty())
        m_cardEffect.Show(EffectAssetHelp::Subfolder_UI_Dance, "UIFX_Yinjie", *m_effectParent,
            {.m_position = {774, -63, 0}, .m_scale = Vec3(120, 120, 1)});
    m_labelTime->SetText("00:00");
    m_labelMode->SetText(GetMusicModeName(m_content.DanceMode));
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfigById(m_content.Param.MusicID);
    if (!song)
        return;
    m_labelSong->SetKey(song->f_Name_old);
    m_labelSongName->SetKey(song->f_Name_old);
    m_labelSinger->SetKey(song->f_Singer_old);
    m_cover.Show(*m_songCover, New<ImageAssetItem>(TextureFolders::Str_SongIconFolderName, RoomSongs::GetSongIconName(song)));

    std::string_view starText = "3|3|3";
    if (const i32 level = m_content.Param.difficulty; level >= 1 && level <= 3) {
        m_labelLevel->SetText(Config_t_music::GetLevelString(static_cast<u8>(level)));
        starText = level == 1 ? song->f_Star1 : level == 2 ? song->f_Star2 : song->f_Star3;
    }
    const std::vector<std::string_view> stars = Split(starText, "|");
    const eDanceGameMode mode = PractisedMode(m_content.DanceMode);
    if (const auto entry = static_cast<std::size_t>(mode) - 1; HasStars(mode) && entry < stars.size())
        m_labelStarCount->SetText(std::string(stars[entry]));
}

/* static */ std::string UI_DancePracticeWnd::GetMusicModeName(eDanceGameMode mode)
{
    using enum eDanceGameMode;
    if (const eDanceGameMode played = PractisedMode(mode); HasStars(played))
        return Localization::Get(NameOf(played));
    if (mode != All && mode != MaxDanceMode && mode != SpiritOrdeal && mode != SpiritChallengeWith)
        Log::Error("Unknown music mode: {0}", NameOf(mode));
    return {};
}

void UI_DancePracticeWnd::Update()
{
    if (!m_beginTiming || (m_timer += Clock::Delta()) < 1)
        return;
    m_timer = 0;
    m_labelTime->SetText(MinutesAndSeconds(SongProgress::Now().m_left));
}

} // namespace Modules::UI
