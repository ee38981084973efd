#pragma once
#include <span>

#include "world/tour/Tour.h"

namespace World {

/// A stretch of the road. It is reached when its steps end without an error.
struct Station {
    const char* m_name;
    const char* m_what;
    void (*m_steps)(Tour& tour);
    bool m_beginsOnTheFloor = false; // it needs no more than a player who has arrived
    int m_framesToSettle = 15; // until windows and tips have unfolded
};

/// A newcomer's way from the first frame to the dance floor, and out again.
std::span<const Station> Road();

/// Points the client of this process at the world, and keeps its files in the folder: none of the user's are touched.
void PrepareClient(const DemoWorld& world, const std::string& folder);

/// The newcomer, and what he does on more than one occasion.
namespace Newcomer {

inline constexpr const char* kAccount = "miravale";
inline constexpr const char* kPassword = "moonlight7";
inline constexpr const char* kDancer = "Mira Vale";

inline constexpr const char* kCreateAccount = "m_RegisterWnd/m_BtnRegConfirm";
inline constexpr const char* kCreateRole = "ui_qv_create_role/m_btnOK";
inline constexpr const char* kTip = "UI_MessageTips/m_Conent";
inline constexpr const char* kLoadingScreen = "UI_Loading/m_Root";

void LogIn(Tour& tour, const std::string& account, const std::string& password); // on whichever form is shown
void FillInAccount(Tour& tour, const std::string& account);
void CreateRole(Tour& tour, const std::string& name);
bool IsAtLogin();
bool IsOnTheFloor();

} // namespace Newcomer

} // namespace World
