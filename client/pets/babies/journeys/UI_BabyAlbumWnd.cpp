/*
 * Shows the travel photos page by page, and one of them large for sharing or deleting. GetPhotoMsg
 * clears the cells and asks for a page; the reply sets the pager and fills the cells, each of
 * which loads its baby in a task and appears when that is done. A tap lends the cell's two
 * textures to the share panel. Sharing hides the controls, captures the picture to a file, hands
 * it to the platform and then asks for the reward if it is the first share today.
 */
#include "client/pets/babies/journeys/UI_BabyAlbumWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/ConstantsOf.h"
#include "client/config/pets/BabyTables.h"
#include "client/config/social/ChatTables.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/journeys/SeenPhotos.h"
#include "client/pets/babies/journeys/UI_Baby_ShareCamera.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/platform/VoskSDKManager.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Baby_AlbumItem)
WINDOW(UI_BabyAlbumWnd, ui_baby_album, ui_baby_house)

namespace {

constexpr float kLargeScale = 1.71f; // From a photo on the page to the large one.

std::string_view QualityOf(const Item_t_baby_travel_photo& photo)
{
    return photo.f_Quality == 2 ? "SSR" : photo.f_Quality == 1 ? "SR" : "R";
}

void PlaceBaby(SceneObject& baby, const Item_t_baby_travel_photo& photo, float scale)
{
    baby.SetLocalScale({photo.f_Scale, photo.f_Scale, 1});
    // Only the position grows with the large photo: an offset of 100 becomes 171 there, while the
    // baby's own scale stays that of the table.
    baby.SetLocalPosition(Vec3(photo.f_Position_X, photo.f_Position_Y, 0) * scale);
}

} // namespace

// ---- A photo

void UI_Baby_AlbumItem::Init(const BabyTravelPhoto& photo, bool isNew, Callback<> onClick)
{
    // Leaves the cell hidden, and CreatePlayer shows it at its end. A photo without a table row
    // therefore never appears.
    Clean();
    m_photoId = photo.photoId;
    m_config = Config_t_baby_travel_photo::Singleton().GetConfig(photo.photoIndex);
    if (!m_config)
        return Log::Error("UI_Baby_AlbumItem   m_config    null: {0}", photo.photoIndex);
    m_qualityImage->SetSprite(QualityOf(*m_config));
    m_border->SetSprite(Format("{0}_border", QualityOf(*m_config)));
    m_assetImage.Show(*m_photo, New<ImageAssetItem>("Baby", m_config->f_Resource, false));
    m_newFlag->SetActive(isNew);
    // The mark goes at the first tap, without waiting for the page to be loaded again.
    OnClick(Object(), m_life([this, onClick] {
        m_newFlag->SetActive(false);
        onClick();
    }));
    PlaceBaby(m_babyImage->Object(), *m_config, 1);
    m_content.Run(CreatePlayer(static_cast<Sex_Type>(photo.sex), photo.clothsList), TaskHost::UI);
}

Task<> UI_Baby_AlbumItem::CreatePlayer(Sex_Type sex, std::vector<u32> clothes)
{
    // Held by m_content, so that Clean also lifts the mask if it ends this task halfway.
    const std::shared_ptr<WaitMask> mask = Hold<WaitMask>(m_content);
    co_await NextFrame();
    m_babyImage->CreateBabyRenderer();
    const Ref<Baby> baby = m_babyImage->BabyRenderer()->CreateModel(BabyInfo::Stage::Child, sex, clothes);
    // Goes on if the baby is gone or has failed, too: the photo then appears without its baby.
    co_await Until([&] { return !baby || baby->IsDone(); });
    if (baby && baby->IsLoadComplete()) {
        m_babyImage->BabyRenderer()->PlayPhotoAnim(m_config->f_Action);
        // The cell stays hidden for this moment after the pose has begun.
        co_await Seconds(0.2f);
    }
    Object().SetActive(true);
    mask->End();
}

Shared<const Texture> UI_Baby_AlbumItem::babyImage() const { return m_babyImage->UITextureObj().MainTexture(); }

void UI_Baby_AlbumItem::Clean()
{
    // Ends a running CreatePlayer first, or it could go on with the renderer that is cleaned
    // below.
    m_content.End();
    m_assetImage.Clear();
    if (m_babyImage)
        m_babyImage->Clean();
    Object().SetActive(false);
}

// ---- The pages

/* static */ void UI_BabyAlbumWnd::Create() { UIManager::Open(UIFlag::ui_baby_album); }

void UI_BabyAlbumWnd::InitWndOnAwake()
{
    m_backBtn->OnClick({this, &UI_BabyAlbumWnd::Close});
    OnClick(*m_sharePanel, {this, &UI_BabyAlbumWnd::HideSharePanel});
    m_deleteBtn->OnClick({this, &UI_BabyAlbumWnd::OnClickDelete});
    m_shareBtn->OnClick({this, &UI_BabyAlbumWnd::OnClickShare});
    m_pager.Bind({.m_previous = m_preBtn.Get(), .m_next = m_nextBtn.Get()});
    m_pager.m_onPage.Set(m_life([this](int page) { GetPhotoMsg(static_cast<u32>(page)); }));
}

void UI_BabyAlbumWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_bgAssetImage.Show(*m_bg, New<ImageAssetItem>("Baby", "albumBg", false));
    m_shareAssetImage.Show(*m_shareBg, New<ImageAssetItem>("Baby", "shareBg", false));
    m_logoAssetImage.Show(*m_shareLogo, New<ImageAssetItem>("Baby", "LOGO", false));
    // A copy from before the first reply, because OnGetAlbumSuc overwrites the saved ids. Without
    // it, photos would lose their mark on returning to the first page before they were tapped.
    m_oldPhotoIdList.clear();
    for (std::size_t place = 0; place < m_perPageCount; ++place)
        m_oldPhotoIdList.push_back(kSeenPhoto.For(static_cast<u32>(place)).Get());
    ClientBaby::Singleton().isHasNewPhoto = false;
    m_noHint->SetActive(false);
    // The window may have been closed with the panel open.
    HideSharePanel();
    GetPhotoMsg(0);
}

void UI_BabyAlbumWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    for (ImageSlot* picture : {&m_bgAssetImage, &m_shareAssetImage, &m_logoAssetImage})
        picture->Clear();
    CleanPhotos();
}

void UI_BabyAlbumWnd::CleanPhotos()
{
    for (int i = 0; i < m_uiItemArray.size(); ++i)
        m_uiItemArray[i].Clean();
}

void UI_BabyAlbumWnd::GetPhotoMsg(u32 page)
{
    CleanPhotos();
    ClientBaby::Singleton().GetAlbum(page, m_perPageCount, {m_shown, this, &UI_BabyAlbumWnd::OnGetAlbumSuc});
}

void UI_BabyAlbumWnd::OnGetAlbumSuc(const GameMsg_S2C_BabyTravelPhotoRes& reply)
{
    // Rounds up: with 8 photos to a page, 16 photos make 15 / 8 + 1 = 2 pages and 17 make 3. An
    // empty album still has one page.
    const int pages = reply.count > 0 ? (reply.count - 1) / m_perPageCount + 1 : 1;
    m_pager.SetPages(pages, static_cast<int>(reply.page));
    // If page 2 comes back empty and the pager now stands at 1, page 1 is asked for. The new
    // request is for a lower page than the reply's, so this does not go round in circles.
    if (reply.photoList.empty() && m_pager.Page() < reply.page && reply.count > 0) // The last page has lost its last photo.
        return GetPhotoMsg(static_cast<u32>(m_pager.Page()));
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    m_pageLabel->Object().SetActive(reply.count > 0);
    m_pageLabel->SetText(Format(Localization::Get("相册容量：{0}/{1}"), reply.count, rules ? rules->f_AlbumCapacity : 0));
    m_noHint->SetActive(reply.count == 0);
    const bool isFirstPage = reply.page == 0;
    for (std::size_t i = 0; i < std::min<std::size_t>(reply.photoList.size(), m_perPageCount); ++i) {
        const BabyTravelPhoto& photo = reply.photoList[i];
        // Photos on later pages are not marked, as ids are saved for the first page alone.
        const bool isNew = isFirstPage && std::ranges::count(m_oldPhotoIdList, photo.photoId) == 0;
        UI_Baby_AlbumItem& cell = m_uiItemArray[static_cast<int>(i)];
        cell.Init(photo, isNew, m_life([this, &cell] { OnPhotoClick(cell); }));
        if (isFirstPage)
            kSeenPhoto.For(static_cast<u32>(i)).Set(photo.photoId);
    }
}

// ---- The large photo

void UI_BabyAlbumWnd::OnPhotoClick(const UI_Baby_AlbumItem& photo)
{
    // A cell becomes visible only after Init has found its row, so a tapped one has a config.
    const Item_t_baby_travel_photo& row = *photo.config();
    m_selectId = photo.photoId();
    // A tapped photo counts as seen when the first page is loaded again in this showing. A
    // repeated id does no harm, since only its absence is tested.
    if (m_pager.Page() == 0)
        m_oldPhotoIdList.push_back(m_selectId);
    ShowControls(true);
    if (const Row<Item_t_facebook> share = ConstantsOf(Config_t_facebook::Singleton()))
        m_currencyItems->Show(share->f_RewardID);
    m_shareLevel->SetSprite(QualityOf(row));
    m_shareBorder->SetSprite(Format("{0}_border", QualityOf(row)));
    m_sharePhoto->SetTexture(photo.photoImage());
    m_shareBaby->SetTexture(photo.babyImage());
    PlaceBaby(m_shareBaby->Object(), row, kLargeScale);
    m_sharePanel->SetActive(true);
}

void UI_BabyAlbumWnd::HideSharePanel()
{
    m_sharePanel->SetActive(false);
    // Lets go of the textures borrowed from the cell.
    m_sharePhoto->SetTexture(nullptr);
    m_shareBaby->SetTexture(nullptr);
}

void UI_BabyAlbumWnd::OnClickDelete()
{
    ClientBaby::Singleton().DeletePhoto(m_selectId, m_shown([this](const GameMsg_S2C_DeleteBabyTravelPhotoRes& reply) {
        if (reply.code != 0)
            return TellCode(reply.code, Tell::Tip);
        TellKey("照片删除成功", Tell::Tip);
        // Before the reload, which cleans the cell whose textures the panel shows. A refused
        // deletion leaves the panel open.
        HideSharePanel();
        GetPhotoMsg(static_cast<u32>(m_pager.Page()));
    }));
}

/// They are not in the picture that she shares.
void UI_BabyAlbumWnd::ShowControls(bool isShown)
{
    m_shareBtn->Object().SetActive(isShown);
    m_deleteBtn->Object().SetActive(isShown);
    m_shareTip->SetActive(isShown && ClientBaby::Singleton().isFirstShareToday());
    if (m_shareBack)
        m_shareBack->SetActive(isShown);
}

void UI_BabyAlbumWnd::OnClickShare()
{
    // The controls must be gone before the capture starts, and OnCaptured brings them back.
    ShowControls(false);
    m_shown.Run(
        m_camera->CaptureCamera(Screen::Width() - 100, Screen::Height() - 60, {m_shown, this, &UI_BabyAlbumWnd::OnCaptured}),
        TaskHost::UI);
}

void UI_BabyAlbumWnd::OnCaptured(bool isWritten)
{
    // Comes before the test, so that a failed capture leaves the buttons usable for another try.
    ShowControls(true);
    if (!isWritten)
        return TellKey("Photo_NotSaved", Tell::Tip);
    // Reads the file that the capture has just written, hence the wait for isWritten.
    VoskSDKManager::Singleton().share(GameConfig::ShareType::SHARE_IMAGE, Files::InData(UI_Baby_ShareCamera::kFile),
        {m_shown, this, &UI_BabyAlbumWnd::SharedSuceess});
}

void UI_BabyAlbumWnd::SharedSuceess()
{
    TellKey("分享成功", Tell::Tip);
    // Later shares on the same day send no request. The panel closes without waiting for the
    // rewards, which open their own window.
    if (ClientBaby::Singleton().isFirstShareToday())
        ClientBaby::Singleton().SharePhoto(
            m_shown([](const std::vector<RewardItemElem>& rewards) { UI_ItemRewardWnd::Create(rewards); }));
    HideSharePanel();
}

} // namespace Modules::UI
