#pragma once
#include "world/tour/Tour.h"

/// The person who plays the first chapter, and the steps that the torture repeats for her.
namespace World::Newcomer {

inline constexpr const char* kAccount = "miravale";
inline constexpr const char* kPassword = "moonlight7";
inline constexpr const char* kDancer = "Mira Vale";

inline constexpr const char* kCreateAccount = "m_RegisterWnd/m_BtnRegConfirm";
inline constexpr const char* kCreateRole = "ui_qv_create_role/m_btnOK";

void LogIn(Tour& tour, const std::string& account, const std::string& password); // It uses whichever form is shown.
void FillInAccount(Tour& tour, const std::string& account);
void CreateRole(Tour& tour, const std::string& name);
bool IsAtLogin();

} // namespace World::Newcomer
