#pragma once
#include "client/core/Core.h"

/// Whether code from the data server may run here: the first patch, and the catalog, which vouches for the scripts by
/// their hashes. The rule is a setting of the package, "Config/patch_trust": a line "rule" with "signed" (unless set:
/// https, or a valid signature in a file ".sig" beside it) or "open", and the public key in PEM form below it.
class PatchTrust {
public:
    static void ReadRule(); // now instead of at its first use; an error when it cannot be
    /// Fetches the signature file beside the URL. The callback gets an empty text if there is no such file; it runs at once if
    /// the URL needs no signature.
    static void GetSignature(const std::string& url, Callback<std::string> done);
    /// Returns the reason why the text must not be used, or null if it may be.
    static std::optional<std::string> Refusal(std::string_view url, std::string_view text, std::string_view signature);
};
