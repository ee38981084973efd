/*
 * Registers the routes of a small update server and signs the patch and the catalog with a key
 * pair made for this site alone. The constructor adds the handlers and then serves the content
 * folder below /v1/Android/Main, where a handler wins over a file with the same path. Handlers run
 * on the server's thread: those for the update information and the patch read members under m_lock
 * at each request, while the catalog, the notice and published files are copies captured at
 * registration.
 */
#include "world/data/UpdateSite.h"

#include <map>

#include <nlohmann/json.hpp>
#include <openssl/evp.h>
#include <openssl/pem.h>

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "world/data/ContentCatalog.h"

namespace World {

namespace {

constexpr std::string_view kVersionFolder = "v1";
constexpr std::string_view kCatalog = "catalog.json";

std::string MainFolder() { return Format("/{0}/Android/Main", kVersionFolder); }

WebAnswer TextAnswer(std::string body, std::string type = "text/plain; charset=utf-8")
{
    return {.m_body = std::move(body), .m_type = std::move(type)};
}

/// A process hashes a content folder once, however many worlds its tests start.
const std::string& CatalogOf(const std::string& content)
{
    static std::map<std::string, std::string> catalogs;
    std::string& catalog = catalogs[content];
    // An empty text marks a folder that is not hashed yet. If ContentCatalog throws, the entry
    // stays empty and the next call tries again.
    if (catalog.empty())
        catalog = ContentCatalog(content);
    return catalog;
}

} // namespace

/// Signs the patch and the catalog, so that the client checks them here as it does anywhere else.
struct UpdateSite::Signer {
    Signer() : m_key(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"), EVP_PKEY_free) {}

    std::string PublicKey() const
    {
        const std::unique_ptr<BIO, int (*)(BIO*)> out(BIO_new(BIO_s_mem()), BIO_free);
        PEM_write_bio_PUBKEY(out.get(), m_key.get());
        char* text = nullptr;
        // The pointer leads into the BIO's own buffer, which has no terminating zero. The size is
        // therefore needed, and the string copies the bytes before the BIO is freed.
        const long size = BIO_get_mem_data(out.get(), &text);
        return {text, static_cast<std::size_t>(size)};
    }

    std::string Sign(std::string_view text) const
    {
        const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
        std::string signature(64, '\0');
        std::size_t size = signature.size();
        // Ed25519 takes no separate digest, so that argument must be null, and the whole text has
        // to go through the one-shot EVP_DigestSign because partial updates are not supported.
        if (EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, m_key.get()) != 1 ||
            EVP_DigestSign(context.get(), reinterpret_cast<u8*>(signature.data()), &size,
                reinterpret_cast<const u8*>(text.data()), text.size()) != 1)
            throw std::runtime_error("the patch could not be signed");
        return Base64(signature);
    }

    std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> m_key;
};

UpdateSite::UpdateSite(const std::string& content, u16 gamePort, u16 dataPort)
    : m_gamePort(gamePort), m_content(content), m_catalog(CatalogOf(content)), m_signer(std::make_unique<Signer>()),
      m_patch(Files::Read(content + "/patch/idol.lua").value_or("")), m_server(dataPort)
{
    const std::string version = "/" + std::string(kVersionFolder);
    m_server.On("/update.json", [this](const WebRequest&) { return TextAnswer(UpdateInfo(), "application/json"); });
    m_server.On(version + "/data/idol.txt", [this](const WebRequest&) { return TextAnswer(Patch()); });
    // The signature is made from the current patch at each request, so SetPatch has nothing to
    // register again.
    m_server.On(version + "/data/idol.txt.sig", [this](const WebRequest&) { return TextAnswer(m_signer->Sign(Patch())); });
    m_server.On("/ip", [](const WebRequest&) { return TextAnswer("127.0.0.1"); });
    m_server.On("/stat/*", [](const WebRequest&) { return TextAnswer("ok"); });
    m_server.On("/notice/*", [](const WebRequest&) { return TextAnswer("none"); });
    m_server.On("/feedback/post", [](const WebRequest&) { return TextAnswer("ok"); });
    ServeCatalog();
    m_server.Serve(MainFolder(), content);
}

void UpdateSite::ServeCatalog()
{
    // Both handlers own copies, so they do not read m_catalog, which has no lock, from the
    // server's thread. The signature is computed once here, so a changed catalog needs another
    // call.
    m_server.On(Format("{0}/{1}", MainFolder(), kCatalog),
        [catalog = m_catalog](const WebRequest&) { return TextAnswer(catalog, "application/json"); });
    m_server.On(Format("{0}/{1}.sig", MainFolder(), kCatalog),
        [signature = m_signer->Sign(m_catalog)](const WebRequest&) { return TextAnswer(signature); });
}

void UpdateSite::Publish(const std::string& place, std::string bytes)
{
    // The new catalog builds on the last one, so files published earlier keep their entries. It
    // has to be set before ServeCatalog signs it. The handler then answers ahead of the content
    // folder, whose file stays unchanged.
    m_catalog = CatalogWith(m_catalog, place, bytes);
    ServeCatalog();
    m_server.On(Format("{0}/{1}", MainFolder(), place), [bytes](const WebRequest&) { return WebAnswer{.m_body = bytes}; });
}

void UpdateSite::PublishNotice()
{
    const Json english{{"titleup", "Welcome to Quovella"}, {"titlemiddle", "The dance floor is open all night"},
        {"titledown", "News from the city"},
        {"content", "The residents are waiting for you in the dance hall.\n"
                    "Collect stars in the starlight theatre, or race your mount around the harbour.\n"
                    "World Tour on the map takes you to the town and to the beach."}};
    const Json chinese{{"titleup", "欢迎回到 Quovella"}, {"titlemiddle", "舞池通宵开放"}, {"titledown", "城市快报"},
        {"content",
            "居民们在舞蹈大厅等你。\n去星光剧场收集星星，或者骑上坐骑环绕港湾竞速。\n在地图上找到环球之旅，就能前往小镇和海滩。"}};
    // A prefix decides, so both "zh" and "zh-CN" get the Chinese text. An empty language gets the
    // English one.
    m_server.On("/notice/getnoticecontent", [english = english.dump(), chinese = chinese.dump()](const WebRequest& request) {
        return TextAnswer(request.m_language.starts_with("zh") ? chinese : english, "application/json");
    });
    m_server.On("/notice/getnoticeimage",
        [picture = Files::Read(m_content + "/image/notice/dance_floor.png").value_or("none")](const WebRequest& request) {
            return request.Field("order") == "first" ? WebAnswer{.m_body = picture, .m_type = "image/png"} : TextAnswer("none");
        });
}

void UpdateSite::SetVersions(std::vector<std::string> versions)
{
    const std::scoped_lock lock(m_lock);
    m_versions = std::move(versions);
}

void UpdateSite::SetPatch(std::string patch)
{
    const std::scoped_lock lock(m_lock);
    m_patch = std::move(patch);
}

std::string UpdateSite::Patch() const
{
    const std::scoped_lock lock(m_lock);
    return m_patch;
}

std::string UpdateSite::UpdateInfo() const
{
    // Patch() takes the same mutex, which is not recursive, so it must not be called while this
    // lock is held.
    const std::scoped_lock lock(m_lock);
    const auto server = [&](int id, const char* name, const char* label, int status) {
        return Json{{"id", id}, {"name", name}, {"ip", "127.0.0.1"}, {"port", m_gamePort}, {"status", status}, {"label", label},
            {"whitelist", Json::array()}, {"blacklist", Json::array()}, {"bserver", m_server.Url() + "/bills"},
            {"lbsWebServiceKey", "demo"}, {"lbsTableID", "players"}, {"lbsTableUrl", m_server.Url() + "/lbs"},
            {"lbsMapUrl", m_server.Url() + "/lbs"}};
    };
    // A pair that starts with a text becomes a member of the object, while the three server
    // objects are no such pairs and become an array. All three lead to the same game port.
    return Json{{"folder", kVersionFolder},
        {"server", {server(1, "Neon Plaza", "推荐", 0), server(2, "Moon Harbour", "新服", 0), server(3, "Old Town", "", 10)}},
        {"parallelversion", m_versions}, {"catalogmain", kCatalog}, {"androidurl", "https://example.com/quovella"}}
        .dump();
}

// It stands here because deleting the Signer needs its complete type, which the header only
// declares.
UpdateSite::~UpdateSite() = default;

std::string UpdateSite::PackageTable() const
{
    // Header and row both have eleven columns. The doubled tabs in the row are the empty
    // facebookShareUrl and analyticsKey; without them the later values would move to the wrong
    // columns.
    return "id\ttype\tpackageName\tassetPath\tftpServer\tphotoServer\tfacebookPage\tfacebookShareUrl\tfacebookShareImage"
           "\tanalyticsKey\tstatServer\n" +
           Format(
               "1\tdemo_cn\tquovella.demo\t/update.json\t{0}\t{0}\thttps://dance.example/club\t\thttps://dance.example/share.png\t\t{0}/stat\n",
               m_server.Url());
}

std::string UpdateSite::TrustRule() const { return "rule signed\n" + m_signer->PublicKey(); }

} // namespace World
