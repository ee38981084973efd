/*
 * Builds its pages and dots on the first Show, then turns pages by a timer. Each turn, choice or
 * end of a press leads to OnCentered, which marks the dot and starts the countdown anew. Hide and
 * the start of a drag only cancel the countdown, so the built pages stay for the next Show.
 */
#include "client/ui/bricks/TurningBanner.h"

#include "client/assets/AssetItems.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UILists.h"

constexpr float kSecondsPerPage = 3;

void TurningBanner::Show()
{
    if (std::exchange(m_isShow, true))
        return;
    if (!m_pointList.IsMade())
        Build();
    OnCentered();
}

void TurningBanner::Hide()
{
    m_isShow = false;
    StopTurning();
}

void TurningBanner::Build()
{
    const std::vector<Page> pages = MakePages();
    const auto fill = [&](SceneObject& page, int i) {
        // Such a page gets no entry in m_pictures, and no click handler below.
        if (const Callback<SceneObject&>& fillPage = pages[static_cast<std::size_t>(i)].m_fill)
            return fillPage(page);
        // A deque leaves its elements in place as it grows, which matters because a slot hands out
        // its own address for the load callback.
        Picture& picture = m_pictures.emplace_back();
        picture.m_widget = page.GetBelow<UITexture>();
        picture.m_name = pages[static_cast<std::size_t>(i)].m_picture;
    };
    m_pages.Make(*centerOnChild, *m_bannerPage);
    m_pages.Show(pages.size(), fill, 0);
    LoadPictures();
    m_pages.Cells().Each([&](SceneObject& page, int i) {
        if (const Page& source = pages[static_cast<std::size_t>(i)]; !source.m_fill)
            engine::OnClick(page, source.m_onClick);
    });
    m_pages.m_onChosen.Set({this, &TurningBanner::OnCentered});
    m_pointList.Make(*pointGrid, *m_bannerDot);
    m_pointList.Show(pages.size(), [](SceneObject&, int) {});

    UIScrollView& view = *Ref<UIScrollView>(centerOnChild->GetAbove<UIScrollView>());
    view.m_onDragStarted.Add({this, &TurningBanner::StopTurning});
    view.m_onPressEnded.Add({this, &TurningBanner::OnCentered}); // A drag may end on the page where it began.
}

void TurningBanner::LoadPictures()
{
    // Also runs after a switch of language; the same slots then drop the old pictures and load
    // anew.
    for (Picture& picture : m_pictures)
        picture.m_slot.Show(
            *picture.m_widget, New<ImageAssetItem>(Modules::UI::UIManager::Str_MallHotTxFolderName, picture.m_name));
}

void TurningBanner::OnCentered()
{
    m_pointList.Each([&](SceneObject& dot, int i) { dot.ChildAt(0).SetActive(i == NowIndex()); });
    // Leaves one turn pending at most, however often this is called.
    StopTurning();
    if (m_isShow && m_pointList.Count() > 1)
        After(kSecondsPerPage, {this, &TurningBanner::Turn});
}

void TurningBanner::Turn()
{
    // While inactive the page stays, but the countdown goes on. Of 4 pages, index 3 is followed by
    // 0.
    if (IsActive())
        m_pages.Choose((NowIndex() + 1) % m_pointList.Count());
    OnCentered();
}
