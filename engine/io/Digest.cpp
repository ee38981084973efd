/*
 * Wraps OpenSSL for digests, text encodings, AES and signature checks, so that callers deal only
 * in strings and arrays. Digests of bytes in memory go through DigestOf, those of a stream through
 * a context fed piece by piece, and Digesting turns a refused step into an exception. Bad AES
 * input throws too, while bad Base64 gives nullopt and a failed signature check gives false. Calls
 * share no state: the OpenSSL objects are made anew for a call, and Held frees them on the way
 * out, also after an exception.
 */
#include "engine/io/Digest.h"

#include <istream>

#include <openssl/bio.h>
#include <openssl/evp.h>
#include <openssl/pem.h>

#include "engine/base/Format.h"

namespace engine {

namespace {

// One overload for each OpenSSL type that Held wraps. A further type needs its own here, or its
// Held does not compile.
struct Free {
    void operator()(BIO* bio) const { BIO_free(bio); }
    void operator()(EVP_PKEY* key) const { EVP_PKEY_free(key); }
    void operator()(EVP_MD_CTX* context) const { EVP_MD_CTX_free(context); }
    void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
};
template <class T>
using Held = std::unique_ptr<T, Free>;

const u8* Raw(std::string_view bytes) { return reinterpret_cast<const u8*>(bytes.data()); }

// Success is exactly 1; zero and negative results both count as a refusal.
void Digesting(int result)
{
    if (result != 1)
        throw std::runtime_error("this system's OpenSSL refuses a digest that the game needs");
}

// N must be the digest length of the kind, 16 for MD5 and 32 for SHA-256: OpenSSL writes the full
// length without knowing the array's size.
template <std::size_t N>
std::array<u8, N> DigestOf(std::string_view bytes, const EVP_MD* kind)
{
    std::array<u8, N> digest{};
    Digesting(EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, kind, nullptr));
    return digest;
}

std::string AesEcb(std::string_view text, std::string_view key, bool encrypt)
{
    const EVP_CIPHER* kind = key.size() == 16   ? EVP_aes_128_ecb()
                             : key.size() == 24 ? EVP_aes_192_ecb()
                             : key.size() == 32 ? EVP_aes_256_ecb()
                                                : nullptr;
    if (!kind)
        throw std::runtime_error(Format("an AES key has 16, 24 or 32 bytes, this one {0}", key.size()));
    const Held<EVP_CIPHER_CTX> context(EVP_CIPHER_CTX_new());
    // Padding adds 1 to 16 bytes, so 5 bytes of text encrypt to 16 and 16 bytes to 32. The real
    // length is set at the end.
    std::string result(text.size() + 16, '\0');
    int length = 0, rest = 0;
    u8* out = reinterpret_cast<u8*>(result.data());
    // The final step writes behind what the update wrote. When decrypting, it fails on bad padding
    // or an incomplete block, which is how a wrong key usually shows.
    if (EVP_CipherInit_ex(context.get(), kind, nullptr, Raw(key), nullptr, encrypt) != 1 ||
        EVP_CipherUpdate(context.get(), out, &length, Raw(text), static_cast<int>(text.size())) != 1 ||
        EVP_CipherFinal_ex(context.get(), out + length, &rest) != 1)
        throw std::runtime_error("the text was not encrypted with this key, or is damaged");
    result.resize(static_cast<std::size_t>(length + rest));
    return result;
}

} // namespace

std::array<u8, 16> Md5(std::string_view bytes) { return DigestOf<16>(bytes, EVP_md5()); }

std::string Md5Hex(std::string_view bytes)
{
    const std::array<u8, 16> digest = Md5(bytes);
    return Hex(digest.data(), digest.size());
}

std::array<u8, 16> Md5(std::istream& stream)
{
    const Held<EVP_MD_CTX> context(EVP_MD_CTX_new());
    Digesting(EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr));
    while (stream) {
        std::array<char, 16384> piece;
        stream.read(piece.data(), piece.size());
        // The last piece is mostly a short one, so gcount tells how many bytes count, not the size
        // of the buffer.
        Digesting(EVP_DigestUpdate(context.get(), piece.data(), static_cast<std::size_t>(stream.gcount())));
    }
    // The loop also stops on a read error; only eof means that the digest covers the whole stream.
    if (!stream.eof())
        throw std::runtime_error("what was to be digested cannot be read");
    std::array<u8, 16> digest{};
    Digesting(EVP_DigestFinal_ex(context.get(), digest.data(), nullptr));
    return digest;
}

std::string Sha256Hex(std::string_view bytes)
{
    const std::array<u8, 32> digest = DigestOf<32>(bytes, EVP_sha256());
    return Hex(digest.data(), digest.size());
}

std::string Hex(const u8* bytes, std::size_t count)
{
    static constexpr char kDigits[] = "0123456789abcdef";
    std::string text;
    text.reserve(count * 2);
    for (std::size_t i = 0; i < count; ++i) {
        text += kDigits[bytes[i] >> 4];
        text += kDigits[bytes[i] & 15];
    }
    return text;
}

std::string Base64(std::string_view bytes)
{
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // the encoder ends its text with a zero
    const int length = EVP_EncodeBlock(reinterpret_cast<u8*>(text.data()), Raw(bytes), static_cast<int>(bytes.size()));
    text.resize(static_cast<std::size_t>(length));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text)
{
    // A third sign stays among the letters and fails the check below. Empty text passes and gives
    // an empty string.
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    const std::string_view letters = text.substr(0, text.size() - padding);
    const bool isPlain = std::ranges::all_of(letters, [](char c) { // the decoder would skip white space at both ends
        return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '+' || c == '/';
    });
    if (!isPlain || text.size() % 4 != 0)
        return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(reinterpret_cast<u8*>(bytes.data()), Raw(text), static_cast<int>(text.size())) < 0)
        return std::nullopt;
    // The decoder gives three bytes for every four letters and takes padding for zero bits. "QQ=="
    // thus decodes to 3 bytes, of which the last 2 go.
    bytes.erase(bytes.size() - padding);
    return bytes;
}

std::string AesEcbEncrypt(std::string_view plain, std::string_view key) { return AesEcb(plain, key, true); }
std::string AesEcbDecrypt(std::string_view cipher, std::string_view key) { return AesEcb(cipher, key, false); }

bool IsSignedBy(std::string_view publicKey, std::string_view text, std::string_view signature)
{
    const std::optional<std::string> bytes = FromBase64(signature);
    const Held<BIO> pem(BIO_new_mem_buf(publicKey.data(), static_cast<int>(publicKey.size())));
    const Held<EVP_PKEY> key(PEM_read_bio_PUBKEY(pem.get(), nullptr, nullptr, nullptr));
    const Held<EVP_MD_CTX> context(EVP_MD_CTX_new());
    // The order matters: the signature and the key are tested before they are used. A key of
    // another kind is refused. Ed25519 does its own hashing, so no digest is named and the text is
    // verified in one call.
    return bytes && key && EVP_PKEY_id(key.get()) == EVP_PKEY_ED25519 &&
           EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), Raw(*bytes), bytes->size(), Raw(text), text.size()) == 1;
}

} // namespace engine
