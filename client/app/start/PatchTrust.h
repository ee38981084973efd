#pragma once
#include "client/core/Core.h"

namespace engine {
class AssetCatalog;
}

/// Whether code from the data server may run here: the first patch, and the catalog, which vouches for the scripts by
/// their hashes. The rule is a setting of the package, "Config/patch_trust": a line "rule" with "signed" (unless set:
/// https, or a valid signature in a file ".sig" beside it) or "open", and the public key in PEM form below it.
///
/// Signed code may tell its version: a patch in a first line "-- version 17", a catalog as "version": 17. Once the client has
/// used one, it refuses whatever is older or tells none, so nobody on the way can bring an old patch back.
class PatchTrust {
public:
    static void ReadRule(); // now instead of at its first use; an error when it cannot be
    /// Fetches the signature file beside the URL. The callback gets an empty text if there is no such file; it runs at once if
    /// the URL needs no signature.
    static void GetSignature(const std::string& url, Callback<std::string> done);
    /// These return null for what may be used, and remember its version, or else the reason to refuse it.
    static std::optional<std::string> AdmitPatch(std::string_view url, std::string_view text, std::string_view signature);
    static std::optional<std::string> AdmitCatalog(std::string_view url, const AssetCatalog& catalog, std::string_view signature);
};
