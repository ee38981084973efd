#pragma once

/// Whom an avatar shows, or whom a garment fits.
enum class Sex_Type : int { Boy, Girl, Both };
