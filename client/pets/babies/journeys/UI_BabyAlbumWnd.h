/*
 * Declares an album that is read page by page, and a panel that shows one photo in large. A cell
 * takes its photo record in Init, together with the callback for a tap. The window's tap handler
 * receives the cell itself, from which it can read the id, the table row and both textures without
 * asking the server again. A page is requested by number, and its answer is handled in a separate
 * method. The result of a screen capture comes back as a bool.
 */
#pragma once
#include "client/config/SexType.h"
#include "client/pets/babies/journeys/UI_Baby_ShareCamera.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/bricks/Pager.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace GMClient {
struct GameMsg_S2C_BabyTravelPhotoRes;
} // namespace GMClient

struct Item_t_baby_travel_photo;

namespace Modules::UI {

/// A photo from a journey: a scenery, with the baby in the pose and the clothes of that day.
class UI_Baby_AlbumItem : public Component {
    WIDGET(UISprite, m_border);
    WIDGET(UISprite, m_qualityImage);
    WIDGET(UITexture, m_photo);
    WIDGET(UI_BabyTexture, m_babyImage);
    WIDGET(SceneObject, m_newFlag);

public:
    void Init(const BabyTravelPhoto& photo, bool isNew, Callback<> onClick);
    void Clean(); // Hides it, too.

    u32 photoId() const { return m_photoId; }
    Row<Item_t_baby_travel_photo> config() const { return m_config; }
    Shared<const Texture> photoImage() const { return m_photo->MainTexture(); }
    Shared<const Texture> babyImage() const;

    // Ends whatever is still bound to m_content, so that it does not outlive the cell.
    void OnDestroy() override { m_content.End(); }

private:
    // A coroutine may go on after its caller has returned. The clothes are therefore taken by
    // value, since a reference could dangle after the first suspension.
    Task<> CreatePlayer(Sex_Type sex, std::vector<u32> clothes);

    u32 m_photoId = 0;
    Row<Item_t_baby_travel_photo> m_config;
    ImageSlot m_assetImage;
    Lifetime m_content;
};

/// The photos that the babies have brought home. A tap shows one in large, to be shared or deleted.
class UI_BabyAlbumWnd : public QVFullScreenWnd {
    WIDGET(UIButton, m_backBtn);
    WIDGET(UITexture, m_bg);
    WIDGET(SceneObject, m_nextBtn);
    WIDGET(SceneObject, m_preBtn);
    WIDGET(UILabel, m_pageLabel);
    WIDGET(SceneObject, m_noHint);
    // The 6 is written out here and again in m_perPageCount. Change both together, or a page and
    // its cells no longer match.
    WIDGETS(UI_Baby_AlbumItem, m_uiItemArray, 6);

    WIDGET(SceneObject, m_sharePanel);
    WIDGET(UITexture, m_shareBg);
    WIDGET(UITexture, m_shareLogo);
    WIDGET(UISprite, m_shareBorder);
    WIDGET(UISprite, m_shareLevel);
    WIDGET(UITexture, m_sharePhoto);
    WIDGET(UITexture, m_shareBaby);
    WIDGET(RewardList, m_currencyItems);
    WIDGET(SceneObject, m_shareTip);
    WIDGET(UIButton, m_shareBtn);
    WIDGET(UIButton, m_deleteBtn);
    // Declared optional, unlike the other widgets, so code that uses it has to allow for its
    // absence.
    OPTIONAL_WIDGET(SceneObject, m_shareBack); // It tells that a tap leads back.
    WIDGET(UI_Baby_ShareCamera, m_camera);

public:
    static constexpr u8 m_perPageCount = 6;

    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void GetPhotoMsg(u32 page);
    void OnGetAlbumSuc(const GameMsg_S2C_BabyTravelPhotoRes& reply);
    void CleanPhotos();
    void OnPhotoClick(const UI_Baby_AlbumItem& photo);
    void HideSharePanel();
    void OnClickDelete();
    void ShowControls(bool isShown);
    void OnClickShare();
    void OnCaptured(bool isWritten);
    void SharedSuceess();

    Pager m_pager;
    u32 m_selectId = 0;
    std::vector<u32> m_oldPhotoIdList; // The player has seen these.
    ImageSlot m_bgAssetImage, m_shareAssetImage, m_logoAssetImage;
};

} // namespace Modules::UI
