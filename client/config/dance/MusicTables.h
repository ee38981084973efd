#pragma once
#include "client/config/ConfigTable.h"

// Songs, background music and what dancers do to it.

enum class Sex_Type : int;

struct Item_t_music {
    u32 f_MusicId{};
    Cell f_Name_old, f_Resources, f_Icon, f_Singer_old;
    Cell f_Time; // seconds, a fraction
    u32 f_BPM{};
    u32 f_Languages{}; // 0 death songs, 1 Chinese, 2 East Asian, 3 Western
    Cell f_ModeLimit; // dance modes it may be played in: 1|2|4
    u16 f_IsNew{}; // sorts first: 1 before 2 before the others
    Cell f_NodeFile; // chart; its asset has no ending
    u8 f_Death{}; // 1 for a death song
    u16 f_Hide{}; // 0 for a song in the lists
    u8 f_Result{};
    u16 f_Original{};
    u16 f_LoversMode{}; // not 0: couples may choose it
    // Difficulty at each level: one number for bubble, audition, dynamic, track and burst audition: 1|2|3|4|5
    Cell f_Star1;
    Cell f_Star2, f_Star3;
    Cell f_Dance; // groups of t_dance_classification: 3|5
    Cell f_Singer_Pinyin;
    u16 f_Place{}; // plays by itself in 1 Japan, 2 Hawaii

    std::string f_Name() const { return Localise(f_Name_old); }
    std::string f_Singer() const { return Localise(f_Singer_old); }
    FIELDS(f_MusicId, f_Name_old, f_Resources, f_Icon, f_Singer_old, f_Time, f_BPM, f_Languages, f_ModeLimit, f_IsNew, f_NodeFile,
        f_Death, f_Hide, f_Result, f_Original, f_LoversMode, f_Star1, f_Star2, f_Star3, f_Dance, f_Singer_Pinyin, f_Place)
};
struct Config_t_music : ConfigTable<Config_t_music, &Item_t_music::f_MusicId> {
    static constexpr std::string_view kName = "t_music";

    Row<Item_t_music> GetConfigById(u32 musicId) const { return GetConfig(musicId); }

    u32 RandomMusic() const { return RandomRow().f_MusicId; }
    u32 RandomJapanMusic() const { return RandomMusicOf(1); }
    u32 RandomHawaiiMusic() const { return RandomMusicOf(2); }

    /// The stars of a song in a dance mode at a level from 1 to 3; 3 at any other level.
    static u32 GetMusicStar(int mode, u8 level, Row<Item_t_music> music);
    static std::string GetLevelString(u8 level);

private:
    u32 RandomMusicOf(u16 place) const;

    Cached<OrderedMap<u16, Rows<Item_t_music>>> m_byPlace;
};

struct Item_t_bgm {
    u32 f_MusicId{};
    Cell f_Name_old, f_Resources, f_Icon;
    Cell f_Singer; // a text key too
    u32 f_BPM{};
    Cell f_Time; // seconds, a fraction
    u32 f_Languages{}; // 1 Chinese, 2 Japanese, 3 American
    u16 f_IsNew{}; // as in t_music

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_MusicId, f_Name_old, f_Resources, f_Icon, f_Singer, f_BPM, f_Time, f_Languages, f_IsNew)
};
struct Config_t_bgm : ConfigTable<Config_t_bgm, &Item_t_bgm::f_MusicId> {
    static constexpr std::string_view kName = "t_bgm";

    Row<Item_t_bgm> GetConfigById(u32 musicId) const { return GetConfig(musicId); }
    u32 RandomMusic() const { return RandomRow().f_MusicId; }

    // The songs of one language by their ids
    const RowMap& ChineseDict() const { return SongsOf(1); }
    const RowMap& JapanDict() const { return SongsOf(2); }
    const RowMap& USADict() const { return SongsOf(3); }

private:
    const RowMap& SongsOf(u32 language) const;

    CachedBy<u32, RowMap> m_byLanguage;
};

struct Item_t_noteskin {
    u32 f_NoteSkinID{};
    Cell f_NoteSkinName_old;
    Cell f_ExchangeNeed; // prices: 10,20

    std::string f_NoteSkinName() const { return Localise(f_NoteSkinName_old); }

    std::vector<i32> GetNoteCost() const;

    FIELDS(f_NoteSkinID, f_NoteSkinName_old, f_ExchangeNeed)
};
struct Config_t_noteskin : ConfigTable<Config_t_noteskin, &Item_t_noteskin::f_NoteSkinID> {
    static constexpr std::string_view kName = "t_noteskin";
};

/// The couple dances of a group.
struct Item_t_dance_classification {
    u16 f_ClassificationID{};
    Cell f_Leftname; // animations of the partner on the left and on the right
    Cell f_Rightname;
    FIELDS(f_ClassificationID, f_Leftname, f_Rightname)
};
struct Config_t_dance_classification : RowTable<Config_t_dance_classification, Item_t_dance_classification> {
    static constexpr std::string_view kName = "t_dance_classification";

    /// All rows of each group.
    const OrderedMap<u16, Rows<Item_t_dance_classification>>& configDic() const;

private:
    Cached<OrderedMap<u16, Rows<Item_t_dance_classification>>> m_configDic;
};

/// What computer-controlled dancers wear. Rows come in pairs: odd indexes for boys, even ones for girls.
struct Item_t_dance_partner {
    u32 f_Index{};
    Cell f_Fashion; // item ids: 101|102
    Sex_Type f_Sex{};
    FIELDS(f_Index, f_Fashion, Width<u32>(f_Sex))
};
struct Config_t_dance_partner : ConfigTable<Config_t_dance_partner, &Item_t_dance_partner::f_Index> {
    static constexpr std::string_view kName = "t_dance_partner";

    const RowMap& ConfigDic() const { return configDic(); }
};

/// The animation of what a dancer holds during a dance animation.
struct Item_t_music_anim_item {
    Cell f_AnimName, f_ItemName;
    FIELDS(f_AnimName, f_ItemName)
};
struct Config_t_music_anim_item : ConfigTable<Config_t_music_anim_item, &Item_t_music_anim_item::f_AnimName> {
    static constexpr std::string_view kName = "t_music_anim_item";
};

/// The face that a dancer makes during a dance animation.
struct Item_t_anim_emotion {
    u32 f_id{};
    Cell f_anim_name;
    Sex_Type f_sex{}; // any other value: both
    u8 f_emotion_id{}; // from 1
    u8 f_blink{}; // 1: blinks
    u8 f_stay{}; // 1: holds at f_stay_value; 0: follows the frame rows
    u8 f_stay_value{};
    Cell f_frame_id; // rows of t_anim_emotion_frame: 1|2
    u16 f_group{};
    FIELDS(f_id, f_anim_name, Width<u8>(f_sex), f_emotion_id, f_blink, f_stay, f_stay_value, f_frame_id, f_group)
};
struct Config_t_anim_emotion : ConfigTable<Config_t_anim_emotion, &Item_t_anim_emotion::f_id> {
    static constexpr std::string_view kName = "t_anim_emotion";
};

/// The strength of a face goes from one value to another between two frames of the animation.
struct Item_t_anim_emotion_frame {
    u32 f_id{};
    float f_begin_frame{}, f_end_frame{};
    u8 f_begin_value{}, f_end_value{};
    FIELDS(f_id, f_begin_frame, f_end_frame, f_begin_value, f_end_value)
};
struct Config_t_anim_emotion_frame : ConfigTable<Config_t_anim_emotion_frame, &Item_t_anim_emotion_frame::f_id> {
    static constexpr std::string_view kName = "t_anim_emotion_frame";
};

struct Item_t_baby_anim_emotion {
    u32 f_BabyID{};
    Cell f_AnimName;
    Sex_Type f_Sex{};
    Cell f_EmotionName; // image of the face
    u8 f_Dynamic{}; // 1: the image is a sheet of f_FrameCount frames
    u8 f_FrameCount{};
    u8 f_FrameRatio{}; // animation frames in which the whole sheet is shown once
    u16 f_BeginFrame{}, f_EndFrame{};
    FIELDS(f_BabyID, f_AnimName, Width<u8>(f_Sex), f_EmotionName, f_Dynamic, f_FrameCount, f_FrameRatio, f_BeginFrame, f_EndFrame)
};
struct Config_t_baby_anim_emotion : RowTable<Config_t_baby_anim_emotion, Item_t_baby_anim_emotion> {
    static constexpr std::string_view kName = "t_baby_anim_emotion";
};
