#pragma once
#include "client/role/record/ClientBeautify.h"
#include "client/views/photos/PhotoLoadHelp.h"

/// The photo behind the figure on a profile card, and the figure's place in front of it.
struct CardBgLoadHelper {
    static constexpr u32 CardBgIndex = PhotoLoadHelp::kCardBackground;

    /// The place is the preview camera's three weights. The settings hold them in hundredths.
    static Vec3 EncodePersonPosInCardBg(const ClientBeautify::Decorations& settings);
    static void SavePersonPos(const Vec3& weight); // It writes the pending settings.

    /// The callback gets null if the player has no background.
    static void LoadCardBg(u32 roleID, Lifetime& life, PhotoLoadHelp::OnTexture onLoaded);
    static void UploadCardBg(const Texture& image, Callback<bool> onDone = {});
};
