/*
 * Gives every window a number and a name that can be looked up. Listed windows count up from none
 * at 0, so inserting, removing or moving an entry renumbers those behind it. A window declared
 * with WINDOW_ID gets its number from its name at compile time, and the macro also leaves a record
 * of both in the declared_windows section. The specialisation of TableOf joins those records to
 * the list when it is first asked, so that both kinds are found the same way.
 */
#pragma once
#include "client/core/Core.h"

/// The windows whose numbers are fixed: scripts and stored data know them. Asset addresses and log lines use the names as they
/// are spelled. A new window does not join this list; its feature declares it with WINDOW_ID.
ENUM(UIFlag, int, none, common, ui_login, ui_world, ui_world_map, ui_world_up_button, ui_world_chat_ctrl, ui_fix_name,
    ui_confirm_break_up, ui_confirm_break_marriage, ui_make_up, ui_bag, ui_magic_translation_theatre, ui_change_clothes,
    ui_transformation_change_cloth, ui_cloth_groups_change_name, ui_mall, ui_mall_filtrate, ui_shopping_cart, ui_choose_birthday,
    ui_create_role, ui_select_room, ui_dance_selectroom, ui_love_selectmode, ui_race_slectmode, ui_marry_lobby, ui_marry_letter,
    ui_marry_create_tips, ui_create_room, ui_create_marry_room, ui_waite_room, ui_marry_room, ui_set_room, ui_set_roominfo,
    ui_change_star_sign_boss, ui_star_sign_begin, ui_quick_action, ui_item_info, ui_item_renew, ui_item_reward, ui_item_resolve,
    ui_quick_buy, ui_quick_buy_not_in_mall, ui_chat, ui_chat_player_board, ui_chat_auto_horn, ui_chat_symbol, ui_task,
    ui_couple_quest_tips, ui_dance, ui_dance_bubble, ui_dance_audition, ui_dance_audition_witch, ui_dance_dynamic, ui_dance_track,
    ui_dance_track_guide, ui_reward_preview, ui_society, ui_search_friend, ui_friend_filtrate, ui_friend_apply_box, ui_settlement,
    ui_music_player, ui_wishingwell, ui_wishingwell_preview, ui_star_exchange, ui_invite_friends, ui_synthesis, ui_dress_select,
    ui_checkin, ui_rank, ui_rank_push, ui_constellation, ui_constellation_watch_rewards, ui_constellation_inject_sand,
    ui_constellation_boss_drop, ui_constellation_unlock_star_plate, ui_constellation_boss_info, ui_actioncard, ui_buy_gold,
    ui_bulim_gather, ui_vip, ui_vip_daily_reward, ui_special_gift, ui_first_recharge, ui_dance_regiment, ui_dance_regiment_list,
    ui_create_dance_regiment, ui_dance_base, ui_build_dg_base, ui_dance_regiment_group_mail, ui_add_dg_post, ui_tree_asksign,
    ui_view_information, ui_dance_facility, ui_cloth_groups, ui_present_gift, ui_present_gift_done, ui_confirm_buy_gift,
    ui_confirm_buy_coin, ui_confirm_present_gift, ui_joy_stick, ui_spirit_quick_carry, ui_spirit, ui_spirit_preview,
    ui_spirit_game_help, ui_spirit_tips, ui_spirit_consume_tips, ui_spirit_cultivate, ui_spirit_levelup, ui_spirit_feed,
    ui_spirit_hatch_eggs, ui_spirit_exchange, ui_spirit_lottery, ui_spirit_lottery_guide, ui_spirit_whell_fortune,
    ui_spirit_sports, ui_spirit_magic_array, ui_spirit_magic_array_speed_up, ui_spirit_magic_array_help, ui_spirit_change_name,
    ui_spirit_feed_help, ui_spirit_whell_fortune_help, ui_spirit_open_angle_box, ui_spirit_challenge_witch,
    ui_spirit_evolve_chain, ui_spirit_skill_preview, ui_spirit_ordeal_reward, ui_confirm_buy_posture, ui_express_love,
    ui_write_love_letter, ui_receive_love_letter, ui_mic_voice_tip, ui_lbsmap, ui_lbsmap_quick_action, ui_quick_enter,
    ui_room_common, ui_novice_guide, ui_dance_bubble_guide, ui_dance_audition_guide, ui_dance_dynamic_guide, ui_track_dance_guide,
    ui_dance_practice, ui_song_rank, ui_starlight_theatre, ui_starlight_theatre_song, ui_starlight_theatre_request_friend,
    ui_starlight_theatre_reward, ui_starlight_theatre_settlement, ui_starlight_theatre_dance, ui_honor, ui_achievement_event,
    ui_achievement_achieve, ui_guide_growth, ui_dancegroup_card, ui_common_reward_preview, ui_dg_info, ui_dg_card, ui_wedding,
    ui_transfor_post, ui_response_invite, ui_notice, ui_change_line, ui_change_room, ui_function_help, ui_become_lovers,
    ui_facebook, ui_new_fun_tip, ui_idol, ui_idol_entry, ui_idol_grouplist, ui_idol_member, ui_idol_compete, ui_idol_playoff,
    ui_idol_combination, ui_idol_annunciate, ui_idol_throne, ui_idol_exchange, ui_idol_groupcompetemessage, ui_level_up,
    ui_chat_bubble, ui_lover_diary, ui_lover_diary_writing, ui_lover_diary_tips, ui_convert_pt_tips, ui_newflash,
    ui_use_common_gift, ui_use_random_gift, ui_use_selectable_gift, ui_guardian_angle, ui_sacrifice, ui_feta, ui_pray,
    ui_start_feta, ui_feta_rank, ui_god_preview_reward, ui_god_message_box, ui_common_tip_panel, ui_come_across,
    ui_come_across_res, ui_shop_mystic, ui_repeat_buy_tip, ui_trace_roompwd, ui_church, ui_church_map, ui_church_ring,
    ui_lovetree, ui_ring_star, ui_baby_house, ui_baby_embryo, ui_baby_change_sex, ui_baby_star_detail, ui_baby_quick_action,
    ui_baby_data, ui_baby_fix_name, ui_baby_close_detail, ui_baby_feed, ui_baby_game, ui_baby_rewards_preview, ui_baby_bag,
    ui_baby_mall, ui_baby_study, ui_baby_action_card, ui_baby_power_detail, ui_baby_rank, ui_baby_travel_prepare,
    ui_baby_show_item, ui_baby_album, ui_baby_handbook, ui_baby_study_tool, ui_baby_quick_carry, ui_gift_bag_preview,
    ui_throw_soap, ui_pickup_soap, ui_entertainment_war, ui_lianliankan, ui_answer_compete_prepare, ui_answer_compete,
    ui_change_name, ui_common_share, ui_seven_days_of_battle, ui_travel_world, ui_japan, ui_japan_dancesetting, ui_dance_taiko,
    ui_dance_onhook, ui_npc_dialog, ui_fashion_puzzle, ui_sakura_coin_exchange, ui_fragment_exchange, ui_fragment_present,
    ui_select_friend, ui_stage_setting, ui_service, ui_star_light, ui_star_light_vip, ui_level_buy, ui_activate_flight,
    ui_bag_resolve, ui_buyticket, ui_world_invite, ui_lovers_cloths_show, ui_quickresolve, ui_hawaii, ui_hawaii_parachuting,
    ui_hawaii_parachuting_result, ui_election_master, ui_blind_box, ui_blind_box_buy, ui_give_friend, ui_dance_burst_au,
    ui_illustration, ui_illcloth, ui_illcloth_detail, ui_illaccessory, ui_illshop, ui_illwing, ui_illbaby, ui_illspilit,
    ui_illspilit_detail, ui_illbuy, ui_illride, ui_illprevious, ui_illrewardprevious, ui_first_show, ui_optional_novice_guide,
    ui_help, ui_dance_stage_setting, ui_yacht_createroom, ui_yacht_barrage, ui_yacht_partyinvite, ui_yacht_buyyacht,
    ui_yacht_partyroom, ui_yacht_party_addreward, ui_yacht_invitation, ui_yacht_partyreadytime, ui_yacht_enterpartywarn,
    ui_yacht_partybuttlescreen, ui_yacht_party_lovemore, ui_qv_dance_ride, ui_qv_shoot_spirit, ui_qv_shoot_spirit_guide,
    ui_designer_shop, ui_pinch_face, ui_qv_ads_slot_machine, ui_qv_qte_shoot_spirit, ui_qv_qte_shoot_spirit_guide,
    ui_qv_tips_Constellation, ui_qv_unforce_msgwait, ui_message, ui_qv_create_role, ui_qv_asset_loading_tips,
    ui_personal_info_new, ui_fix_birthday, ui_family, ui_family_remarks, ui_family_help, ui_family_shop, ui_family_present,
    ui_family_member_card, ui_family_invite, ui_more_gift, ui_other_player_info_new, ui_select_couple_posture, ui_fix_mood,
    ui_more_photo, ui_fix_headframe, ui_idol_road, ui_idol_buyenergy, ui_idol_selectcountry, ui_idol_rewardprevious,
    ui_idol_cityevent, ui_idol_activity, ui_idol_speedup, ui_idol_event_detail, ui_dance_vos, ui_common_excharge, ui_aquarium,
    ui_aquarium_other, ui_aquarium_extend, ui_aquarium_data, ui_aquarium_fishhourse, ui_aquarium_family, ui_aquarium_fishexchange,
    ui_fishing, ui_fishing_enter, ui_fishing_common, ui_fishing_bait, ui_fishing_catch, ui_fishing_handbook, ui_fishing_quest,
    ui_fish_info, ui_fish_endfishreward, ui_newflash_billboard, ui_magic_shop, ui_discolor, ui_novice_select_guide, ui_lock_level,
    ui_mall_gift_bag, ui_courtyard, ui_courtyard_external_main, ui_courtyard_pet, ui_mall_gift_preview,
    ui_courtyard_internal_main, ui_courtyard_level_up, ui_courtyard_renamed, ui_tasktipwnd, ui_dance_bubble_guide_new,
    ui_notice_new, ui_courtyard_decoration, ui_user_agreement)

/// WINDOW_ID(ui_new_window), beside the window's class, declares an identifier for it. The log, asset addresses and scripts find
/// it by its name, as they do the ones above.
#define WINDOW_ID(Id)                                                                                                            \
    constexpr UIFlag Id = Modules::UI::FlagFor(#Id);                                                                             \
    static constinit const Modules::UI::DeclaredWindow kDeclared_##Id                                                            \
        __attribute__((section("declared_windows"), used)) = {#Id, Id};

namespace Modules::UI {

// Records from many source files end up side by side in one section and are walked as a plain
// array, so their size and alignment must agree. On a 64-bit target the pointer and the number
// take 12 bytes, which alignas rounds up to 16. No code refers to a record by its identifier, so
// the macro marks it used to keep the compiler from dropping it.
struct alignas(16) DeclaredWindow {
    // Points to the literal that the macro makes from the identifier, which lets the record be
    // initialised at compile time as constinit demands. The table compares the text, not the
    // address, so copies from several files count as the same name.
    const char* m_name;
    // The key by which the table finds clashes. The same number with the same name is a repeat and
    // is added once; the same number with another name raises an error, and so does a declared
    // name that the list already has.
    UIFlag m_id;
};

/// The number follows from the name and lies far above the list. Should two names ever get the same one, every look-up of a name
/// raises an error that tells which.
consteval UIFlag FlagFor(std::string_view name)
{
    // The start value of a 32-bit FNV-1a hash. An empty name skips the loop and keeps it, which
    // gives 18652613 after the modulo and 1092394437 as the result.
    u32 hash = 2166136261;
    // Each letter is mixed in before the multiplication, so the order of letters counts. The cast
    // to u8 keeps a negative char from spreading its sign over the upper bits, and the unsigned
    // product wraps without error. For "a" the hash is 0xE40C292C.
    for (const char letter : name)
        hash = (hash ^ static_cast<u8>(letter)) * 16777619;
    // The modulo keeps the low 30 bits and the addition lifts them to 0x40000000 up to 0x7FFFFFFF,
    // which still fits a positive int: 0xE40C292C becomes 0x240C292C and then 0x640C292C. Without
    // the addition a hash could fall among the listed numbers. Changing the formula renumbers
    // every declared window.
    return static_cast<UIFlag>(hash % 0x40000000 + 0x40000000);
}

} // namespace Modules::UI

// Must be visible before any use of the table for UIFlag, or a file could instantiate the general
// template instead of using this one. The table is built on the first call and kept. If building
// it throws, the static stays uninitialised, so the next call tries again and meets the same
// error.
template <>
const engine::EnumTable& engine::TableOf<UIFlag>();
