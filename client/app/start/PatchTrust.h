#pragma once
#include "client/core/Core.h"

/// Whether code from the data server may run here. The rule is a setting of the package, "Config/patch_trust":
/// a line "rule" with "signed" (unless set: https, or a valid signature) or "open", and the public key in PEM form below it.
class PatchTrust {
public:
    static bool IsOpen();                                      // no signature is asked for
    /// None when the text may run; else why not.
    static std::optional<std::string> Refusal(std::string_view url, std::string_view text, std::string_view signature);
};
