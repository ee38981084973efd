#pragma once
#include "client/app/role/QVCreateRoleStage.h"
#include "client/app/role/UI_QVNewCreateRoleWnd.h"
#include "client/core/DirectorBase.h"

namespace Quovella {

/// A new player chooses a card (an outfit and a body) and a name. The main city follows once the role exists.
class Director_CreateRole : public DirectorBase, public Modules::UI::UI_QVNewCreateRoleWnd::IHandler {
public:
    using Card = Row<Item_t_america_create_role_clothes>;

    static std::vector<u32> GetClothes(Card card); // the items of its outfit
    static OrderedMap<u32, u32> GetPinchFaceData(Card card); // details of the body and their values
    static u8 GetSexType(Card card);
    static u32 GetModelIndex(Card card);

    /// Asks for the chosen outfit: called once the server has marked a login as the role's first one.
    static void SendMsg_RequestFirstLoginGift();

    ~Director_CreateRole() override;

    Own<DirectorBase> Update() override;
    void Enter() override;
    void OnWndShow(UIWndBase* wnd) override;
    void Exit() override;

    void OnClickCreateRole(const std::string& name) override;
    void OnSelectCard(Card card) override;
    void OnDragBg(const Vec2& delta) override;

private:
    Task<> LoadAsset();
    void OnWndCreated(UIWndBase* wnd);
    void OnCreateRoleFinished();
    void OnCreateRoleFailed(const std::string& error);

    Own<QVCreateRoleStage> m_stage; // while the director is current
};

} // namespace Quovella
