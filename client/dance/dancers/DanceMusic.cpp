/*
 * Runs a one-dancer preview: Initial drops the old dance and starts a coroutine that waits for the
 * avatar, loads the song, plays it and then attaches the clip controller, which Update steps after
 * the avatar.
 */
#include "client/dance/dancers/DanceMusic.h"

#include "client/dance/dancers/DanceAnimController.h"
#include "client/figures/avatar/Player.h"

COMPONENT(DanceMusic)

DanceMusic::DanceMusic() = default;
DanceMusic::~DanceMusic() = default;

void DanceMusic::Initial(u32 songID, i32 level)
{
    musicID = songID;
    difficulty = level;
    // The old load ends first, since it would otherwise go on with a song that is being replaced.
    m_loading.End();
    m_danceAnimController.reset();
    m_song = New<Dance::DanceSong>();
    m_loading.Run(Load());
}

Task<> DanceMusic::Load()
{
    co_await Until([this] { return selfChar && selfChar->IsLoadComplete(); });
    m_figure = Dance::AsDancer(*selfChar);
    const std::vector<Dance::DanceBody> bodies{m_figure->Body()};
    const bool isLoaded = co_await m_song->LoadSolo(musicID, bodies);
    if (!isLoaded)
        co_return;
    m_song->Play();
    m_danceAnimController = New<Dance::DanceAnimController>();
    m_danceAnimController->InitController(*m_figure, *m_song);
}

void DanceMusic::Update()
{
    if (selfChar)
        selfChar->Update();
    if (m_danceAnimController)
        m_danceAnimController->UpdateState();
}
