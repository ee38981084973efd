/*
 * Resolves addresses through the catalogs, or else the built-in folders, and hands decoded assets
 * to the loads that wait. On the main thread Begin makes a Job and joins or opens its Running
 * entry; a worker checks and decodes the bytes; Deliver posts the result back, Arrive begins the
 * files it needs, and End serves the loads. Built-in files are read and decoded within the call
 * instead. Finished assets are held by weak pointers, so they last only while somebody uses them.
 * The maps belong to the main thread, and workers get by with the Job.
 */
#include "engine/assets/Assets.h"

#include <chrono>
#include <filesystem>
#include <unordered_set>

#include "engine/assets/AssetCatalog.h"
#include "engine/assets/Workers.h"
#include "engine/base/Census.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/DrawnPicture.h"
#include "engine/draw/Renderer.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/io/Http.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

// Counted from a copy's last write time, which MakeOfFile renews whenever the copy proves good.
constexpr auto kUnusedCopiesLast = std::chrono::days(60);
// 32 << 20 is 33,554,432 bytes, or 32 MiB. No entry tells the size of a catalog itself, so a fixed
// limit has to do.
constexpr std::size_t kLargestCatalog = std::size_t(32) << 20;
constexpr std::size_t kLargestFile = std::size_t(256) << 20; // where the catalog does not tell the size

/// File endings that a built-in path may leave out.
std::vector<std::string_view> Endings(AssetKind kind)
{
    switch (kind) {
    case AssetKind::Text: return {".txt", ".json"};
    case AssetKind::Template: return {".xml", ".json", ".glb"};
    case AssetKind::Atlas:
    case AssetKind::Scene: return {".json"};
    case AssetKind::Texture: return {".png", ".jpg"};
    case AssetKind::Sound: return {".ogg", ".wav"};
    case AssetKind::Data: return {".bytes", ".json", ".clip", ".timeline"};
    }
    return {};
}

std::filesystem::path ProgramFolder()
{
    // Linux's link to the running program. If it cannot be read, the path is empty and the
    // built-in folders are sought from the working directory.
    std::error_code error;
    return std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
}

// "image/sky.png" gives "image/". Without a slash rfind returns npos, which plus 1 is 0, so the
// folder is empty.
std::string FolderOf(std::string_view file) { return std::string(file.substr(0, file.rfind('/') + 1)); }

/// Where a needed file lies: beside the one that needs it, or with a leading slash below the top folder.
std::string PlaceOfNeeded(std::string_view needing, const std::string& needed)
{
    // For "image/ui.json", a needed "ui.png" becomes "image/ui.png", and "/font/a.png" becomes
    // "font/a.png".
    return needed.starts_with('/') ? needed.substr(1) : FolderOf(needing) + needed;
}

/// Copies of what came over the web, each named by its hash.
void RemoveUnusedCopies(const std::string& folder)
{
    std::error_code error;
    const auto now = std::filesystem::file_time_type::clock::now();
    // A folder that cannot be opened gives no files to go through, and a file whose time cannot be
    // read stays.
    for (const auto& file : std::filesystem::directory_iterator(folder, error))
        if (const auto used = file.last_write_time(error); !error && now - used > kUnusedCopiesLast)
            std::filesystem::remove(file, error);
}

} // namespace

/// Finds, fetches and hands out. Loads and their callbacks stay on the main thread; the others get a Job.
class AssetSystem : public Owner {
public:
    using Work = LoadBase::Work;

    AssetSystem()
    {
        Single<Loop>(); // it must last as long as answers can come
        Renderer::Current(); // and so must what tells the workers whether there is one
        // Expired entries stay in m_held until Keep prunes them, so they are sifted out of the
        // count here.
        Census::Offer(Census::Kind::Assets,
            [this] { return std::ranges::count_if(m_held, [](const auto& entry) { return !entry.second.expired(); }); });
        Census::Offer(Census::Kind::FilesRead, [this] { return m_filesRead; });
    }
    void BeforeEnd() { m_workers->Stop(); }

    // Catalogs come before built-in files, which are asked only when no catalog knows the address.
    // Whatever the outcome, the load ends later through the loop, so the caller can still attach
    // its callbacks.
    void Begin(std::shared_ptr<LoadBase> load, std::string_view address, AssetKind kind, AssetDecoder decode)
    {
        if (const auto [catalog, info] = Find(address, kind); info)
            return Begin(std::move(load), catalog, *info, decode);
        if (std::shared_ptr<const void> shipped = FindBuiltin(address, kind, decode))
            return EndLater(std::move(load), std::move(shipped), {});
        const std::string error = Format("there is no asset '{0}'", ToLower(address));
        Log::Warning("{0}", error);
        EndLater(std::move(load), nullptr, error);
    }

    // Begins no load. For a catalog's entry it looks only at what is in memory; JobFor is called
    // just for the key, so that the hook and the decoder count as they do in Begin. An address
    // that no catalog knows goes to FindBuiltin, which may read and decode the file on the spot.
    std::shared_ptr<const void> FindHeld(std::string_view address, AssetKind kind, AssetDecoder decode)
    {
        const auto [catalog, info] = Find(address, kind);
        return info ? Held(JobFor(catalog, *info, decode)->m_key) : FindBuiltin(address, kind, decode);
    }

    Shared<Load<std::vector<TextAsset>>> BeginLabel(std::string_view label, AssetDecoder decode)
    {
        const auto all = MakeShared<Load<std::vector<TextAsset>>>();
        all->m_work = std::make_shared<Work>();
        const auto parts = std::make_shared<std::vector<Shared<Load<TextAsset>>>>();
        // Of labelled entries with the same address the first one met is taken, which is the one
        // in the newest catalog. The views point into catalogs that m_catalogs holds throughout
        // the loop, as no load ends inside Begin.
        std::unordered_set<std::string_view> known;
        for (const std::shared_ptr<const AssetCatalog>& catalog : m_catalogs)
            for (const AssetInfo& info : catalog->Entries())
                if (std::ranges::find(info.m_labels, label) != info.m_labels.end() && known.insert(info.m_address).second) {
                    parts->push_back(MakeShared<Load<TextAsset>>());
                    Begin(parts->back(), catalog, info, decode);
                }
        // Without parts nothing would ever call Gather, so the load ends here, with an empty list
        // and no error.
        if (parts->empty())
            EndLater(all, std::make_shared<const std::vector<TextAsset>>(), {});
        for (const Shared<Load<TextAsset>>& part : *parts)
            part->OnDone(m_life([this, all, parts] { Gather(all, *parts); }));
        return all;
    }

    Shared<Load<AssetCatalog>> LoadCatalog(const std::string& url, AssetDecoder decode)
    {
        const auto load = MakeShared<Load<AssetCatalog>>();
        auto job = std::make_shared<Job>();
        // The prefix keeps this key apart from those of Key(), which begin with digits. Requests
        // for the same catalog share one job while it runs; later ones read it anew, because
        // catalogs do not go into m_held.
        job->m_key = "catalog " + url;
        job->m_name = job->m_location = url;
        job->m_info.m_address = Http::ForLog(url);
        job->m_largest = kLargestCatalog;
        job->m_decode = decode;
        job->m_isCatalog = true;
        Begin(load, std::move(job));
        // The old copies are tidied once per run, with the first catalog from the web. The worker
        // gets its own copy of the folder's name and so touches no member.
        if (AssetCatalog::IsWeb(url) && !std::exchange(m_isTidy, true))
            m_workers->Add([folder = m_copies] { RemoveUnusedCopies(folder); });
        return load;
    }

    // Goes through BuiltinFolder() before m_madeFolder, and in each tries the kind's endings in
    // order, then the bare path. A Texture "image/sky" is sought as "image/sky.png",
    // "image/sky.jpg" and "image/sky". The first file that can be read decides: if it cannot be
    // decoded, the result is null and the search does not go on.
    std::shared_ptr<const void> FindBuiltin(std::string_view path, AssetKind kind, AssetDecoder decode)
    {
        std::vector<std::string_view> endings = Endings(kind);
        endings.push_back("");
        if (Files::IsPlainPath(path))
            for (const std::string& folder : {BuiltinFolder(), m_madeFolder})
                for (const std::string_view ending : endings) {
                    const std::string file = folder + "/" + std::string(path) + std::string(ending);
                    const std::string key = Key(file, {}, decode);
                    if (std::shared_ptr<const void> held = Held(key))
                        return held;
                    if (std::optional<std::string> bytes = ReadBuiltin(file)) {
                        const std::shared_ptr<const void> made = MakeBuiltin(path, std::move(*bytes), decode);
                        // ReadBuiltin gave the decoder a copy of the kept bytes. Putting the
                        // picture's own bytes in the map spares holding them twice. The cast
                        // relies on the kind: whoever asks for a Texture must pass a decoder that
                        // makes one.
                        if (const auto kept = m_builtins.find(file);
                            kept != m_builtins.end() && made && kind == AssetKind::Texture)
                            ShareWith(*static_cast<const Texture*>(made.get()), kept->second);
                        return Keep(key, made);
                    }
                }
        return nullptr;
    }

    void KeepBuiltins()
    {
        KeepFolder(BuiltinFolder());
        KeepFolder(m_madeFolder);
    }

    // Reads each regular file below the folder into memory, after which ReadBuiltin needs no disk
    // for it. It throws at the first file that cannot be read; those before it stay kept.
    void KeepFolder(const std::string& folder)
    {
        std::error_code error;
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder, error)) {
            if (!file.is_regular_file())
                continue;
            std::optional<std::string> bytes = Files::Read(file.path());
            if (!bytes)
                throw std::runtime_error(Format("'{0}' cannot be read: install the game anew.", file.path().string()));
            // The key is the path as the iterator spells it, and FindBuiltin must arrive at the
            // same text with folder + "/" + path. A folder set from outside should therefore have
            // no slash at its end.
            m_builtins[file.path()] = MakeShared<const std::string>(std::move(*bytes));
        }
        // If the folder cannot be opened the loop runs zero times, and only this error tells that
        // from an empty folder.
        if (error)
            throw std::runtime_error(Format("'{0}' cannot be read ({1}): install the game anew.", folder, error.message()));
    }

    std::string BuiltinFolder()
    {
        if (m_builtinFolder.empty()) {
            // Beside the program, or while it is being developed somewhere above it.
            std::error_code error;
            std::filesystem::path place = ProgramFolder();
            // From /game/out/bin it tries /game/out/bin, /game/out, /game and then the root, where
            // has_relative_path() is false and the climb stops. The last place tried is then taken
            // even though nothing was found there.
            while (!std::filesystem::exists(place / "content/builtin", error) && place.has_relative_path())
                place = place.parent_path();
            m_builtinFolder = (place / "content/builtin").string();
        }
        return m_builtinFolder;
    }

    std::vector<std::shared_ptr<const AssetCatalog>> m_catalogs; // the newest first
    std::function<std::string(const std::string&, const AssetInfo&)> m_hook;
    std::string m_builtinFolder;
    const std::string m_madeFolder = ProgramFolder() / "made/builtin"; // the built-in files that the build makes

private:
    /// One file on its way to an asset, however many loads wait for it.
    struct Job {
        // Identifies the asset in m_running and m_held; equal keys share one job and one asset.
        std::string m_key;
        std::string m_name;
        std::string m_location;
        // Empty when no copy is kept.
        std::string m_copy; // its place on disk when it comes over the web
        std::size_t m_largest = kLargestFile; // what may come over the web, in bytes
        AssetInfo m_info;
        std::shared_ptr<const AssetCatalog> m_catalog;
        AssetDecoder m_decode = nullptr;
        bool m_isCatalog = false;
        // Shared with the loads and the worker threads: m_waiting counts the loads that still want
        // the result, m_progress tells how far it is.
        std::shared_ptr<Work> m_work = std::make_shared<Work>();
    };
    using JobPointer = std::shared_ptr<const Job>;

    struct Result {
        std::shared_ptr<const void> m_asset;
        std::vector<AssetSource::Needed> m_needs;
        std::string m_error;
    };

    struct Running {
        // Tells apart jobs with the same key: an abandoned one may be replaced here, and its late
        // result is then ignored.
        JobPointer m_job;
        std::vector<std::shared_ptr<LoadBase>> m_loads;
        std::shared_ptr<const void> m_asset; // while other files are needed too
        // How many needed files are still to come.
        std::size_t m_needed = 0;
    };

    /// Stands for an asset that waits for another one.
    class NeedLoad final : public LoadBase {
    public:
        NeedLoad(JobPointer job, AssetSource::Needed need) : m_job(std::move(job)), m_need(std::move(need)) {}

    private:
        // End sets m_error before it calls this, and an exception from m_take sets it here. Tell
        // comes last and so reports either failure to the asset that waits.
        void Take(std::shared_ptr<const void> asset) override
        {
            try {
                if (asset)
                    m_need.m_take(asset);
            } catch (const std::exception& error) {
                m_error = error.what();
            }
        }
        void Tell() override { Single<AssetSystem>().TakeNeeded(m_job, m_error); }
        void Drop() override {}

        JobPointer m_job;
        AssetSource::Needed m_need;
    };

    // ---- Main thread

    static std::string Key(const std::string& location, const std::string& hash, AssetDecoder decode)
    {
        return Format("{0} {1} {2}", reinterpret_cast<std::uintptr_t>(decode), hash, location);
    }

    /// The newest catalog that knows the address counts. No entry: none does.
    std::pair<std::shared_ptr<const AssetCatalog>, const AssetInfo*> Find(std::string_view address, AssetKind kind) const
    {
        const std::string wanted = ToLower(address);
        for (const std::shared_ptr<const AssetCatalog>& catalog : m_catalogs) {
            const std::vector<const AssetInfo*> entries = catalog->Find(wanted);
            const auto ofKind = std::ranges::find(entries, kind, &AssetInfo::m_kind);
            // If the address has no entry of the wanted kind, its first entry is taken, and older
            // catalogs are not asked for a better one. The catalog is returned as well, since the
            // entry points into it.
            if (!entries.empty())
                return {catalog, ofKind == entries.end() ? entries.front() : *ofKind};
        }
        return {};
    }

    std::shared_ptr<Job> JobFor(
        const std::shared_ptr<const AssetCatalog>& catalog, const AssetInfo& info, AssetDecoder decode) const
    {
        auto job = std::make_shared<Job>();
        job->m_name = info.Name();
        job->m_location = catalog->Location(info);
        // The hook's answer replaces the location before the key is made, so it also decides
        // whether the file comes from the web or from disk.
        if (m_hook)
            job->m_location = m_hook(job->m_location, info);
        job->m_key = Key(job->m_location, info.m_sha256, decode);
        job->m_info = info;
        // A known size is also the most that may be fetched; 0 means unknown and leaves the
        // general limit.
        if (info.m_size != 0)
            job->m_largest = info.m_size;
        job->m_catalog = catalog;
        job->m_decode = decode;
        // The hash becomes a file name in the folder of copies, so it has to be a plain one. Files
        // on disk need no copy.
        if (Files::IsPlainName(info.m_sha256) && AssetCatalog::IsWeb(job->m_location))
            job->m_copy = m_copies + "/" + info.m_sha256;
        return job;
    }

    void Begin(std::shared_ptr<LoadBase> load, const std::shared_ptr<const AssetCatalog>& catalog, const AssetInfo& info,
        AssetDecoder decode)
    {
        std::shared_ptr<Job> job = JobFor(catalog, info, decode);
        if (std::shared_ptr<const void> held = Held(job->m_key))
            EndLater(std::move(load), std::move(held), {});
        else
            Begin(std::move(load), std::move(job));
    }

    void Begin(std::shared_ptr<LoadBase> load, JobPointer job)
    {
        Running& running = m_running[job->m_key];
        // If two loads ask for the same key, the second joins the first one's job and m_waiting is
        // 2. If both are released it falls to 0, and a worker may already have given the job up,
        // so a third load starts a new one instead of joining.
        const bool isNew = !running.m_job || running.m_job->m_work->m_waiting == 0; // such a one may be left undone
        if (isNew)
            running = {job, {}, nullptr, 0};
        load->m_work = running.m_job->m_work;
        // Raised before the job reaches a worker, because MakeOfFile gives up when it finds 0.
        ++load->m_work->m_waiting;
        running.m_loads.push_back(std::move(load));
        if (!isNew)
            return;
        if (!AssetCatalog::IsWeb(job->m_location) || (!job->m_copy.empty() && Files::Exists(job->m_copy)))
            m_workers->Add([job] { MakeOfFile(job); });
        else
            Fetch(job);
    }

    // The answer goes on to a worker, as hashing and decoding take time. The callback holds its
    // own share of the pool and needs nothing of AssetSystem. The progress pointer shares
    // ownership with the whole Work, which therefore outlives the fetch.
    void Fetch(const JobPointer& job)
    {
        const HttpLimit limit{.m_bytes = job->m_largest, .m_seconds = 0};
        Http::Fetch(
            job->m_location, limit, {job->m_work, &job->m_work->m_progress}, [job, workers = m_workers](HttpResult answer) {
                workers->Add([job, answer = std::move(answer)]() mutable { MakeOfAnswer(job, std::move(answer)); });
            });
    }

    // Takes a worker's result on the main thread. An error, or an asset that needs no other files,
    // ends the job at once; otherwise the asset waits in its Running entry until each needed file
    // has come.
    void Arrive(const JobPointer& job, const Result& result)
    {
        const auto place = m_running.find(job->m_key);
        if (place == m_running.end() || place->second.m_job != job)
            return; // everybody had left it, and others began anew
        if (!result.m_error.empty() || result.m_needs.empty())
            return End(job, result.m_asset, result.m_error);
        // Both fields are set before the loop, because a Begin in it may add to m_running, and a
        // rehash would make this iterator invalid.
        place->second.m_asset = result.m_asset;
        place->second.m_needed = result.m_needs.size();
        for (const AssetSource::Needed& need : result.m_needs) {
            // Needed files are sought in the asset's own catalog, not in newer ones.
            const AssetInfo* info = job->m_catalog->FindFile(PlaceOfNeeded(job->m_info.m_file, need.m_file));
            // Loads begun for earlier needs go on; TakeNeeded finds the entry gone and ignores
            // them.
            if (!info)
                return End(job, nullptr, Format("it needs '{0}', which the catalog does not have", need.m_file));
            Begin(std::make_shared<NeedLoad>(job, need), job->m_catalog, *info, need.m_decode);
        }
    }

    // With two needed files m_needed starts at 2; the first takes it to 1, the second to 0, and
    // then the asset ends. An error ends it without waiting for the rest.
    void TakeNeeded(const JobPointer& job, const std::string& error)
    {
        const auto place = m_running.find(job->m_key);
        if (place == m_running.end() || place->second.m_job != job)
            return; // another file was missing already
        if (!error.empty())
            End(job, nullptr, error);
        else if (--place->second.m_needed == 0)
            End(job, place->second.m_asset, {});
    }

    void End(const JobPointer& job, const std::shared_ptr<const void>& asset, const std::string& error)
    {
        // The job must still be in m_running. Its entry leaves the map first, so that a callback
        // may begin the same key afresh, but the node lives on in this variable: the asset passed
        // in may be a reference to the m_asset inside it.
        const auto ended = m_running.extract(job->m_key);
        const std::vector<std::shared_ptr<LoadBase>>& loads = ended.mapped().m_loads;
        // A failure that nobody waits for any more is not logged.
        const bool isAwaited = job->m_work->m_waiting > 0;
        if (!error.empty() && isAwaited)
            Log::Warning("asset '{0}' cannot be loaded: {1}", job->m_info.m_address, error);
        if (asset && !job->m_isCatalog)
            Keep(job->m_key, asset);
        else if (asset && isAwaited) // Whoever gives a catalog up does not want it in force either.
            m_catalogs.insert(m_catalogs.begin(), std::static_pointer_cast<const AssetCatalog>(asset));
        // By now the asset is held or the catalog is in force, so a load's callback can already
        // use it.
        for (const std::shared_ptr<LoadBase>& load : loads)
            End(*load, asset, error);
    }

    // The state is set before Take and Tell, so that callbacks find a finished load. A released
    // load hears nothing.
    static void End(LoadBase& load, const std::shared_ptr<const void>& asset, const std::string& error)
    {
        if (load.m_isReleased)
            return;
        load.m_isDone = true;
        load.m_error = error;
        load.Take(asset);
        load.Tell();
    }

    /// Loads never end inside the call that begins them.
    static void EndLater(std::shared_ptr<LoadBase> load, std::shared_ptr<const void> asset, std::string error)
    {
        Single<Loop>().Post(
            [load = std::move(load), asset = std::move(asset), error = std::move(error)] { End(*load, asset, error); });
    }

    // Runs after each part's end; with 3 of 4 done the progress is 0.75. After the last one it
    // collects the texts in the order of the parts, not of their arrival. Parts that failed are
    // left out, and the last one's error is reported along with the texts that did come. A
    // released load counts as done and stops it early.
    static void Gather(const Shared<Load<std::vector<TextAsset>>>& all, const std::vector<Shared<Load<TextAsset>>>& parts)
    {
        const auto done = std::ranges::count_if(parts, [](const Shared<Load<TextAsset>>& part) { return part->IsDone(); });
        all->m_work->m_progress = static_cast<float>(done) / static_cast<float>(parts.size());
        if (done < std::ssize(parts) || all->IsDone())
            return;
        auto texts = std::make_shared<std::vector<TextAsset>>();
        std::string error;
        for (const Shared<Load<TextAsset>>& part : parts)
            if (part->Asset())
                texts->push_back(*part->Asset());
            else
                error = part->Error();
        End(*all, texts, error);
    }

    // Kept bytes come before the disk. The caller gets a copy that it may move from.
    std::optional<std::string> ReadBuiltin(const std::string& file) const
    {
        const auto kept = m_builtins.find(file);
        return kept == m_builtins.end() ? Files::Read(file) : *kept->second;
    }

    /// A picture keeps the bytes of its file too, so it gives its own.
    static void ShareWith(const Texture& picture, Shared<const std::string>& bytes)
    {
        if (const Shared<const std::string> own = DrawnPicture::FileOf(picture))
            bytes = own;
    }

    // Needed files are fetched by calling FindBuiltin again, so they are complete, with their own
    // needs, before m_take gets them. One that is missing fails the whole asset, which is logged
    // and gives null.
    std::shared_ptr<const void> MakeBuiltin(std::string_view path, std::string bytes, AssetDecoder decode)
    {
        try {
            const AssetSource source(AssetInfo{.m_file = std::string(path)}.Name(), std::move(bytes));
            std::shared_ptr<const void> asset = decode(source);
            for (const AssetSource::Needed& need : source.m_needs) {
                const std::shared_ptr<const void> other =
                    FindBuiltin(PlaceOfNeeded(path, need.m_file), need.m_kind, need.m_decode);
                if (!other)
                    throw std::runtime_error(Format("it needs '{0}'", need.m_file));
                need.m_take(other);
            }
            return asset;
        } catch (const std::exception& error) {
            Log::Error("the built-in '{0}' cannot be used: {1}", path, error.what());
            return nullptr;
        }
    }

    // Null stands both for an unknown key and for an asset that has been freed since.
    std::shared_ptr<const void> Held(const std::string& key) const
    {
        const auto found = m_held.find(key);
        return found == m_held.end() ? nullptr : found->second.lock();
    }

    const std::shared_ptr<const void>& Keep(const std::string& key, const std::shared_ptr<const void>& asset)
    {
        ++m_filesRead;
        // Expired entries are cleared only at a threshold, which then moves to twice what is left
        // but at least 64: with 40 left it becomes 80, with 10 left 64. So the sweep stays rare
        // however many assets there are.
        if (m_held.size() >= m_pruneAt) {
            std::erase_if(m_held, [](const auto& entry) { return entry.second.expired(); });
            m_pruneAt = std::max<std::size_t>(64, m_held.size() * 2);
        }
        m_held[key] = asset;
        return asset;
    }

    // ---- Worker threads

    static void MakeOfFile(const JobPointer& job)
    {
        // Saves the reading and decoding when each load was released while the job stood in the
        // queue.
        if (job->m_work->m_waiting == 0)
            return Fail(job, "nobody waits for it");
        const std::string& path = job->m_copy.empty() ? job->m_location : job->m_copy;
        std::optional<std::string> bytes = Files::Read(path);
        const std::string fault = bytes ? Fault(job->m_info, *bytes) : Format("'{0}' cannot be read", path);
        if (fault.empty()) {
            if (!job->m_copy.empty()) {
                std::error_code ignored; // the time tells when it was last of use
                std::filesystem::last_write_time(path, std::filesystem::file_time_type::clock::now(), ignored);
            }
            Make(job, std::move(*bytes));
        } else if (job->m_copy.empty()) {
            Fail(job, fault);
        } else {
            // A copy that cannot be read or fails the check is replaced from the web. Fetch
            // belongs to the main thread, hence the detour through the loop. A file that is no
            // copy has no such second source and fails above.
            Files::Remove(path);
            Single<Loop>().Post([job] { Single<AssetSystem>().Fetch(job); });
        }
    }

    static void MakeOfAnswer(const JobPointer& job, HttpResult answer)
    {
        const std::string fault = answer.Ok() ? Fault(job->m_info, answer.m_body) : answer.m_error;
        if (!fault.empty())
            return Fail(job, fault);
        // Written only after the check, but before asking whether anybody still waits, so that a
        // finished download serves a later load even if this one was given up.
        if (!job->m_copy.empty())
            Files::Write(job->m_copy, answer.m_body);
        if (job->m_work->m_waiting == 0)
            return Fail(job, "nobody waits for it");
        Make(job, std::move(answer.m_body));
    }

    /// What speaks against these bytes; empty when they are what the catalog promises.
    static std::string Fault(const AssetInfo& info, std::string_view bytes)
    {
        // The cheap comparison of sizes comes before the hash. A size of 0 or an empty hash means
        // that the catalog promises nothing there; a catalog's own job has neither, so its bytes
        // pass unchecked.
        if (info.m_size != 0 && info.m_size != bytes.size())
            return Format("it should have {0} bytes and has {1}", info.m_size, bytes.size());
        if (!info.m_sha256.empty() && info.m_sha256 != Sha256Hex(bytes))
            return "its content is not what the catalog's hash says";
        return {};
    }

    // Turns each outcome into a Result, because the loads wait until one arrives: an exception
    // becomes the error text, and a null asset gets an error of its own. The needed files are read
    // from the source after the decoder has run.
    static void Make(const JobPointer& job, std::string bytes)
    {
        Result result;
        try {
            const AssetSource source(job->m_name, std::move(bytes));
            result.m_asset = job->m_decode(source);
            result.m_needs = std::move(source.m_needs);
            if (!result.m_asset)
                result.m_error = "the file holds something else";
        } catch (const std::exception& error) {
            result.m_error = error.what();
        }
        Deliver(job, std::move(result));
    }

    static void Fail(const JobPointer& job, std::string error) { Deliver(job, {nullptr, {}, std::move(error)}); }

    static void Deliver(const JobPointer& job, Result result)
    {
        // The asset moves along: it must never be freed over here.
        Single<Loop>().Post([job, result = std::move(result)] { Single<AssetSystem>().Arrive(job, result); });
    }

    const std::string m_copies = Files::InData("assets");
    const std::shared_ptr<Workers> m_workers = std::make_shared<Workers>();
    std::unordered_map<std::string, Running> m_running;
    std::size_t m_filesRead = 0;
    std::unordered_map<std::string, std::weak_ptr<const void>> m_held; // what somebody still uses
    std::unordered_map<std::string, Shared<const std::string>> m_builtins; // their bytes by file
    std::size_t m_pruneAt = 64;
    bool m_isTidy = false;
};

// ---- Loads

void LoadBase::Release()
{
    // Makes a second call do nothing, so m_waiting cannot be lowered twice for one load.
    if (std::exchange(m_isReleased, true))
        return;
    // Only an unfinished load gives its place back. At 0 the workers skip the decoding, and the
    // next load with that key starts a new job.
    if (!m_isDone && m_work)
        --m_work->m_waiting;
    m_isDone = true;
    Drop();
}

void LoadBase::Guarded(const std::function<void()>& call) { Loop::Guarded("a finished load", call); }

void LoadGroup::Add(std::shared_ptr<LoadBase> load, float weight)
{
    if (load)
        m_loads.emplace_back(std::move(load), weight);
}

// The mean of the loads by weight: one half done with weight 3 and a finished one with weight 1
// give (1.5 + 1) / 4 = 0.625. Without loads, or with a total weight of 0, it is 1.
float LoadGroup::Progress() const
{
    float done = 0, all = 0;
    for (const auto& [load, weight] : m_loads) {
        done += load->Progress() * weight;
        all += weight;
    }
    return all > 0 ? done / all : 1;
}

// An empty group is done, and failed loads count as done too.
bool LoadGroup::IsDone() const
{
    return std::ranges::all_of(m_loads, [](const auto& entry) { return entry.first->IsDone(); });
}

// ---- The front

void Assets::Start(std::shared_ptr<LoadBase> load, std::string_view address, AssetKind kind, AssetDecoder decode)
{
    Single<AssetSystem>().Begin(std::move(load), address, kind, decode);
}

std::shared_ptr<const void> Assets::FindBuiltin(std::string_view path, AssetKind kind, AssetDecoder decode)
{
    return Single<AssetSystem>().FindBuiltin(path, kind, decode);
}

std::shared_ptr<const void> Assets::FindHeld(std::string_view address, AssetKind kind, AssetDecoder decode)
{
    return Single<AssetSystem>().FindHeld(address, kind, decode);
}

Shared<Load<std::vector<TextAsset>>> Assets::BeginLabel(std::string_view label)
{
    return Single<AssetSystem>().BeginLabel(label, &Decode<TextAsset>);
}

// Gives copies, which stay valid after the catalogs are cleared, from the newest catalog to the
// oldest. The location hook is not applied to them.
std::vector<AssetInfo> Assets::Locations(std::string_view address)
{
    std::vector<AssetInfo> all;
    for (const std::shared_ptr<const AssetCatalog>& catalog : Single<AssetSystem>().m_catalogs)
        for (const AssetInfo* info : catalog->Find(ToLower(address)))
            all.push_back(*info);
    return all;
}

Shared<Load<AssetCatalog>> Assets::LoadCatalog(const std::string& url)
{
    return Single<AssetSystem>().LoadCatalog(url, &Decode<AssetCatalog>);
}

// Jobs under way hold their own catalog and go on. New loads find only built-in files until
// another catalog is loaded.
void Assets::ClearCatalogs() { Single<AssetSystem>().m_catalogs.clear(); }

// Counts for loads begun from now on. Where it changes a location the key changes too, so an asset
// held under the old one is not found again.
void Assets::SetLocationHook(std::function<std::string(const std::string&, const AssetInfo&)> hook)
{
    Single<AssetSystem>().m_hook = std::move(hook);
}

void Assets::KeepBuiltins() { Single<AssetSystem>().KeepBuiltins(); }
// An empty folder makes BuiltinFolder() search again. Bytes already kept stay under their old
// paths.
void Assets::SetBuiltinFolder(std::string folder) { Single<AssetSystem>().m_builtinFolder = std::move(folder); }
std::string Assets::BuiltinFolder() { return Single<AssetSystem>().BuiltinFolder(); }

} // namespace engine
