/*
 * Plays a short film in place of a real advertisement. Show loads the widget, OnLoaded adds it to
 * the UI with a DesktopFilm, and the film's end returns through m_onEnd to Finish, which tells the
 * listener. A widget that cannot be loaded goes straight to Finish as Failed, without OnAdsStart.
 */
#include "client/platform/ads/DesktopAdvertisements.h"

#include "client/assets/AssetItems.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITouch.h"

namespace {

constexpr float kFilmSeconds = 6;

/// The film. It ends by itself, or when the player skips it.
class DesktopFilm : public Component {
    WIDGET(SceneObject, m_btnSkip);
    WIDGET(UISlider, m_progress);
    WIDGET(UILabel, m_labelLeft);

public:
    Callback<AdvertisementResult> m_onEnd;

    void Awake() override
    {
        OnClick(*m_btnSkip, m_life([this] { End(AdvertisementResult::Skipped); }));
    }
    void Update() override
    {
        m_seconds += Clock::Delta();
        m_progress->Set(std::min(m_seconds / kFilmSeconds, 1.0f));
        // Rounded up, so that 0 appears only at the end: after 4.5 seconds 1.5 are left, shown as
        // 2. The max keeps a late frame from showing a negative number.
        m_labelLeft->SetText(std::to_string(static_cast<int>(std::ceil(std::max(kFilmSeconds - m_seconds, 0.0f)))));
        if (m_seconds >= kFilmSeconds)
            End(AdvertisementResult::Finished);
    }

private:
    void End(AdvertisementResult result)
    {
        Destroy(&Object());
        std::exchange(m_onEnd, {})(result);
    }

    float m_seconds = 0;
};
COMPONENT(DesktopFilm)

} // namespace

void DesktopAdvertisements::Install()
{
    if (!Singleton())
        SetSingleton(&Single<DesktopAdvertisements>());
}

// Defined here because the header only declares WidgetAssetItem, and Own needs the whole type to
// delete it.
DesktopAdvertisements::DesktopAdvertisements() = default;
DesktopAdvertisements::~DesktopAdvertisements() = default;

void DesktopAdvertisements::Show(std::string_view placementID)
{
    // Kept as a copy, because the caller's view may be gone when loading ends.
    m_placementID = placementID;
    m_film = New<WidgetAssetItem>("ui_service", "ui_film");
    m_film->Load({this, &DesktopAdvertisements::OnLoaded});
}

void DesktopAdvertisements::OnLoaded()
{
    if (!m_film->Prefab())
        return Finish(AdvertisementResult::Failed);
    if (m_listener)
        m_listener->OnAdsStart(m_placementID);
    m_film->AddToUIRoot().Need<DesktopFilm>().m_onEnd = {this, &DesktopAdvertisements::Finish};
}

void DesktopAdvertisements::Finish(AdvertisementResult result)
{
    if (m_listener)
        m_listener->OnAdsFinish(m_placementID, result);
}
