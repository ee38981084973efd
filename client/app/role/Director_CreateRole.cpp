/*
 * Runs the creation of a role, from loading the stage to entering the city, and asks for the
 * clothes of the chosen card. LoadAsset loads the stage and then opens the window, which gets this
 * director as its handler when it shows. The handler's calls choose a card, turn the figure and
 * send the name. The choice is kept in Chosen, outside the director, because the static gift
 * request needs it after the director has gone.
 */
#include "client/app/role/Director_CreateRole.h"

#include "client/app/role/StageFailure.h"
#include "client/app/statistics/UserDataAnalyze.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/OwnShape.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/photos/PhotoLoadHelp.h"

namespace Quovella {

using Modules::UI::UI_QVNewCreateRoleWnd;
using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;

namespace {

/// It outlives the director: the gift is asked for from the main city, and anew if the link breaks before the answer.
struct Chosen {
    // Null until a card is selected, and again once the gift has been answered.
    Row<Item_t_america_create_role_clothes> s_selectedCard;
    u32 m_roleID = 0; // Who was created with it, once her data has come. Another role shall not get it.
};

// The order here is the order of the ids that GetClothes returns.
constexpr u32 Item_t_america_create_role_clothes::*kOutfit[] = {
    &Item_t_america_create_role_clothes::f_Trousers,
    &Item_t_america_create_role_clothes::f_skin,
    &Item_t_america_create_role_clothes::f_Shoes,
    &Item_t_america_create_role_clothes::f_Hands,
    &Item_t_america_create_role_clothes::f_Hair,
    &Item_t_america_create_role_clothes::f_face,
    &Item_t_america_create_role_clothes::f_Clothes,
    &Item_t_america_create_role_clothes::f_All,
    &Item_t_america_create_role_clothes::f_accessories,
};

} // namespace

// ---- Cards

/* static */ std::vector<u32> Director_CreateRole::GetClothes(Card card)
{
    std::vector<u32> clothes;
    // A zero marks a part the card does not have, and it is skipped. A card with hair 12, shoes 7
    // and zeros elsewhere gives {7, 12}, in the order of kOutfit.
    for (const auto item : kOutfit)
        if (const u32 id = (*card).*item)
            clothes.push_back(id);
    return clothes;
}

/* static */ OrderedMap<u32, u32> Director_CreateRole::GetPinchFaceData(Card card)
{
    return GameHelper::ParseDic(card->f_PinchFace);
}
/* static */ u8 Director_CreateRole::GetSexType(Card card) { return static_cast<u8>(card->f_Gender); }
/* static */ u32 Director_CreateRole::GetModelIndex(Card card) { return QVCreateRoleStage::GetModelIndex(GetSexType(card)); }

/* static */ void Director_CreateRole::SendMsg_RequestFirstLoginGift()
{
    ClientPlayer& player = ClientPlayer::Singleton();
    const auto [card, roleID] = Single<Chosen>();
    // Without a card there is nothing to ask for. If the card belongs to role 71 and role 85 is
    // now playing, nothing is sent. A role id of 0 means that no created role was noted, and the
    // request goes out.
    if (!card || (roleID != 0 && roleID != player.RoleID()))
        return;
    // Runs when the gift is answered. The shape is copied in now, because the choice is cleared
    // before the shape is stored. Until then the choice stays, so that the request can be
    // repeated.
    const auto dressed = [&player, shape = GetPinchFaceData(card)] {
        Log::Info("Give clothes when first login!");
        Single<Chosen>() = {};
        OwnShape::Store(*player.RoleInfo()->DataPinchFace(), shape, {});
        Messenger::Broadcast(ClientClothGroups::Str_OnLookChanged);
        PhotoLoadHelp::instance().LoadOwnAlbum(player.GetLife(), player.RoleInfo()); // The server's head icon shows the avatar.
    };
    // The answer is tied to the player's life and not to the director's, since the director has
    // ended by the time the city asks.
    AppInterface::Requests<ItemRequests>().SendMsg_GiveFirstLoginGift(
        GetClothes(card), GetPinchFaceData(card), player.GetLife()(dressed));
}

// ---- The director

Director_CreateRole::~Director_CreateRole() = default;

void Director_CreateRole::Enter()
{
    DirectorBase::Enter();
    Messenger::AddListener(
        ClientPlayer::Str_OnCreateRoleSucHandle, {m_current, this, &Director_CreateRole::OnCreateRoleFinished});
    Messenger::AddListener(
        ClientPlayer::Str_OnCreateRoleFailedHandle, {m_current, this, &Director_CreateRole::OnCreateRoleFailed});
    StartCoroutine(LoadAsset());
}

Task<> Director_CreateRole::LoadAsset()
{
    UserDataAnalyze::TryMark(UserDataAnalyze::ActionType::CreateRole_StartLoadStage);
    m_stage = New<QVCreateRoleStage>();
    // The window is opened after this wait, because selecting a card or dragging uses m_stage
    // without asking whether it is there.
    const bool isLoaded = co_await m_stage->LoadAsset();
    if (!isLoaded) {
        LeaveFailedStage(QVCreateRoleStage::StageName);
        co_return;
    }
    UIManager::Open(UIFlag::ui_qv_create_role, {.onOpened = {m_current, this, &Director_CreateRole::OnWndCreated}});
    UserDataAnalyze::TryMark(UserDataAnalyze::ActionType::CreateRole_LoadStageComplete);
}

void Director_CreateRole::OnWndCreated(UIWndBase* wnd)
{
    // Null means the window could not be opened. The stage alone is of no use, so this ends like a
    // failed load.
    if (!wnd)
        LeaveFailedStage(QVCreateRoleStage::StageName);
}

Own<DirectorBase> Director_CreateRole::Update()
{
    // Frames may pass before there is a stage, and Exit gives it away.
    if (m_stage)
        m_stage->Update();
    return DirectorBase::Update();
}

void Director_CreateRole::OnWndShow(UIWndBase* wnd)
{
    DirectorBase::OnWndShow(wnd);
    // This is called for other windows too; the cast gives null for those and they get no handler.
    if (UI_QVNewCreateRoleWnd* window = dynamic_cast<UI_QVNewCreateRoleWnd*>(wnd))
        window->SetHandler(this);
}

void Director_CreateRole::Exit()
{
    DirectorBase::Exit();
    // The window would otherwise keep a pointer to a director that has ended.
    if (UI_QVNewCreateRoleWnd* window = UIManager::GetUIWnd<UI_QVNewCreateRoleWnd>(UIFlag::ui_qv_create_role))
        window->SetHandler(nullptr); // it stays until the next scene clears all windows
    if (m_stage)
        m_stage->Release();
    Retire(std::move(m_stage));
}

void Director_CreateRole::OnClickCreateRole(const std::string& name)
{
    using enum Modules::UI::NameFault;
    // The length limit is the one in ClientPlayer. A refused name ends here with nothing sent, and
    // the player can enter another.
    if (Modules::UI::NameRefused(name, {{Empty, "CreateRole_EmptyNick"}, {TooLong, "昵称过长", ClientPlayer::NickNameLengthLimit},
                                           {Sensitive, "ContainSensitiveWords"}}))
        return;
    // A card must have been selected by now, as its gender decides the model that is sent with the
    // name.
    const Card card = Single<Chosen>().s_selectedCard;
    ClientPlayer::Singleton().SendMsgCreateRole(name, GetModelIndex(card));
    UserDataAnalyze::TryMark(UserDataAnalyze::ActionType::CreateRole_ClickCreateRole);
}

void Director_CreateRole::OnSelectCard(Card card)
{
    // This also sets m_roleID back to 0, so a new choice is not tied to a role created with an
    // earlier one.
    Single<Chosen>() = {card};
    m_stage->ResetPlayer(card);
}

void Director_CreateRole::OnDragBg(const Vec2& delta) { m_stage->RotatePlayer(delta.x, delta.y); }

void Director_CreateRole::OnCreateRoleFinished()
{
    // Noted before the city is entered, so the gift request can tell this role from another.
    Single<Chosen>().m_roleID = ClientPlayer::Singleton().RoleID();
    m_nextDirector = Director_QVMainCity::CreateMainCity();
}

// No next director is named, so the player stays on the stage and can try again.
void Director_CreateRole::OnCreateRoleFailed(const std::string& error) { UIMessageMgr::ShowMessageTips(error); }

} // namespace Quovella
