#pragma once
#include "client/protocol/room/RoomRecords.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

class UIOverlappedGrid;

namespace Modules::UI {

class RoomListWnd;

/// What the cards of both room lists have in common.
class RoomCard : public Component {
    WIDGETS(UISprite, m_HeadSprites, 4);

public:
    /// A room of another type leaves the card as it is.
    void InitRoom(const RoomBriefInfo& room, RoomListWnd& wnd, CreateRoomType roomType);
    virtual void SetItemState(bool hasRoom) = 0;
    void ClearRoom() { m_RoomId.reset(); }
    void EnterRoom();

protected:
    /// The sprites of a seat with a boy, a seat with a girl and a free seat.
    using Heads = std::array<std::string_view, 3>;

    virtual Heads HeadSpriteNames() const = 0;
    virtual void ShowRoom(const RoomBriefInfo& room, i32 dancers) = 0;
    virtual void Enter(RoomListWnd& wnd, u32 roomId);

    bool m_isStart = false; // The room is dancing.

private:
    Ref<RoomListWnd> m_wnd;
    std::optional<u32> m_RoomId;
    bool m_isFull = false;
};

/// A row of UI_SelectRoomWnd.
class UI_SelectRoomItem : public RoomCard {
    WIDGET(UILabel, m_RoomNum);
    WIDGET(UILabel, m_RoomName);
    WIDGET(UILabel, m_ModeName);
    WIDGET(UILabel, m_ModeDiff);
    WIDGET(UILabel, m_PlayerCount);
    WIDGET(UILabel, m_StarNameLabel);
    WIDGET(UISprite, m_Lock);
    WIDGET(UITexture, m_ModeIcon);
    WIDGET(UITexture, m_Arrow);
    WIDGET(SceneObject, m_RoomBg);
    WIDGET(SceneObject, m_VIPSign);
    WIDGET(SceneObject, m_RePlayer);
    WIDGET(SceneObject, m_CoupleSign);

public:
    void SetItemState(bool hasRoom) override;
    void Awake() override;
    void Update() override;

private:
    Heads HeadSpriteNames() const override;
    void ShowRoom(const RoomBriefInfo& room, i32 dancers) override;

    ImageSlot m_itemAsset, m_arrowAsset;
    float m_xValue = 0;
};

/// A tile of UI_LobbyWnd. Without a room it offers to create one.
class UI_RoomItem : public RoomCard {
    WIDGET(SceneObject, m_EmptyBg);
    WIDGET(SceneObject, m_InfoNode);
    WIDGET(UILabel, m_RoonIdLabel);
    WIDGET(UILabel, m_RoomNameLabel);
    WIDGET(UILabel, m_AudiencePercentLabel);
    WIDGET(UILabel, roomTypeLbl);
    WIDGET(UILabel, starNameLbl);
    WIDGET(UILabel, modeLbl);
    WIDGET(UISprite, m_ModelTex);
    WIDGET(UISprite, m_LockSprite);
    WIDGET(UISprite, arrowSpr1);
    WIDGET(UISprite, arrowSpr2);
    WIDGET(SceneObject, m_flagOldPlayer);
    WIDGET(SceneObject, m_flagCoupleDance);
    WIDGET(SceneObject, vipFlag);

public:
    void SetItemState(bool hasRoom) override;
    void Awake() override;
    void Update() override;

private:
    Heads HeadSpriteNames() const override;
    void ShowRoom(const RoomBriefInfo& room, i32 dancers) override;
    void Enter(RoomListWnd& wnd, u32 roomId) override;
    void OnClickBG();

    float m_counter = 0; // The clock of the blinking arrows, in seconds.
};

/// A stack of pages of rooms that refreshes itself half a minute after it has loaded.
class UI_RoomList : public Component {
public:
    bool HasInit() const { return m_HasInit; }
    void SetHasInit(bool hasInit) { m_HasInit = hasInit; }
    void SetLoading(bool isLoading);
    void ReinitList(int page);
    void ShowList();
    void RefreshCurrent();

private:
    UIOverlappedGrid& RoomGrid() const;

    bool m_HasInit = false;
};

} // namespace Modules::UI
