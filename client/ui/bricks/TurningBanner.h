#pragma once
#include <deque>

#include "client/ui/bricks/Carousel.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/scene/Loop.h"
#include "engine/ui/LanguageFollower.h"

/// A banner whose pages turn by themselves, with a dot for each page. It rests under the player's finger.
class TurningBanner : public Component, public LanguageFollower {
    WIDGET(SceneObject, centerOnChild);
    WIDGET(SceneObject, m_bannerPage);
    WIDGET(SceneObject, pointGrid);
    WIDGET(SceneObject, m_bannerDot);

public:
    struct Page {
        std::string_view m_picture; // Below "MallRecommedTx".
        Callback<SceneObject*> m_onClick;
        Callback<SceneObject&> m_fill = {}; // For a page with parts of its own, in place of both.
    };

    /// Nothing happens while it is shown already.
    void Show();
    void Hide();
    int NowIndex() const { return m_pages.Chosen(); } // -1 without pages.
    void OnLanguageSwitched() override { LoadPictures(); }

protected:
    /// Returns the pages of now. It is called once, when the banner is first shown.
    virtual std::vector<Page> MakePages() = 0;

private:
    struct Picture {
        Ref<UITexture> m_widget;
        std::string m_name;
        ImageSlot m_slot;
    };

    void Build();
    void LoadPictures();
    void OnCentered();
    void StopTurning() { Cancel({this, &TurningBanner::Turn}); }
    void Turn();

    bool m_isShow = false;
    Carousel m_pages;
    CellList<SceneObject> m_pointList;
    std::deque<Picture> m_pictures;
};
