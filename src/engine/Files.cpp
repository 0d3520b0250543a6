#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include <algorithm>
#include <condition_variable>
#include <cstdio>
#include <cstring>
#include <deque>
#include <fcntl.h>
#include <filesystem>
#include <memory>
#include <mutex>
#include <sys/file.h>
#include <sys/stat.h>
#include <thread>
#include <unistd.h>

namespace Engine {

namespace fs = std::filesystem;

namespace {

struct Folders {
    std::string shipped, persistent;
    bool temporary = false;
    ~Folders() { LeaveTemporary(); }
    void LeaveTemporary() {
        std::error_code ignored;
        if (std::exchange(temporary, false)) fs::remove_all(persistent, ignored);
    }
};

}  // namespace

// The folders belong to the run, not to a game.
static Folders& Places() {
    static Folders folders;
    return folders;
}

static std::optional<std::string> ReadWhole(const std::string& path) {
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "rb"), &std::fclose);
    struct stat facts;
    if (!file || fstat(fileno(file.get()), &facts) || !S_ISREG(facts.st_mode)) return {};
    // Piece by piece: filling megabytes with zeros first takes longer.
    std::string data;
    data.reserve(std::size_t(facts.st_size));
    char part[32 << 10];
    while (const std::size_t size = std::fread(part, 1, sizeof part, file.get())) data.append(part, size);
    if (std::ferror(file.get())) return {};
    return data;
}

namespace {

/// The game may run twice on one folder: only one writes at a time. The system lets go for one that ends.
class LockedFolder {
public:
    explicit LockedFolder(const char* folder) : file(open(folder, O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
        if (file >= 0) flock(file, LOCK_EX);
    }
    ~LockedFolder() {
        if (file >= 0) close(file);
    }
    LockedFolder(const LockedFolder&) = delete;
    void Flush() const { fsync(file); }

private:
    int file;
};

}  // namespace

/// An empty text, or the reason why it failed.
static std::string WriteWhole(const std::string& path, std::string_view data) {
    std::error_code error;
    const fs::path folder = fs::path(path).parent_path();
    fs::create_directories(folder, error);
    const LockedFolder alone(folder.c_str());
    std::string beside = path + ".new";
    int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) return std::strerror(errno);
    while (!data.empty()) {
        ssize_t done = write(file, data.data(), data.size());
        if (done < 0 && errno == EINTR) continue;
        if (done < 0) break;
        data.remove_prefix(std::size_t(done));
    }
    // A folder that goes with the run needn't outlive a power cut.
    bool good = data.empty() && (Places().temporary || fsync(file) == 0);
    std::string reason = good ? "" : std::strerror(errno);
    close(file);
    if (good && std::rename(beside.c_str(), path.c_str())) good = false, reason = std::strerror(errno);
    if (!good) unlink(beside.c_str());
    return reason;
}

namespace {

struct Job {
    std::string path, data;
    std::string error;
    Source<bool> finished;  // the main thread's
};

/// One thread writes, in order; the main thread hands jobs over and takes them back finished.
class Writer {
public:
    ~Writer() {
        {
            std::lock_guard lock(guard);
            ending = true;
        }
        changed.notify_all();
        if (thread.joinable()) thread.join();
    }
    void Add(std::unique_ptr<Job> job) {
        std::lock_guard lock(guard);
        if (!thread.joinable()) thread = std::thread([this] { Work(); });
        waiting.push_back(std::move(job));
        idle = false;
        changed.notify_all();
    }
    /// All of them without a path.
    void Finish(const std::string& path) {
        if (idle) return;
        std::unique_lock lock(guard);
        auto isMeant = [&path](const auto& job) { return job && (path.empty() || job->path == path); };
        changed.wait(lock, [&] { return !isMeant(working) && std::ranges::none_of(waiting, isMeant); });
    }
    void Deliver() {
        if (idle) return;
        std::vector<std::unique_ptr<Job>> done;
        {
            std::lock_guard lock(guard);
            done.swap(finished);
            idle = waiting.empty() && !working;
        }
        for (auto& job : done) {
            if (!job->error.empty()) Log::Error("Can't write {0}: {1}", job->path, job->error);
            job->finished.Set(job->error.empty());
        }
    }

private:
    void Work() {
        std::unique_lock lock(guard);
        while (true) {
            changed.wait(lock, [this] { return ending || !waiting.empty(); });
            if (waiting.empty()) return;
            working = std::move(waiting.front());
            waiting.pop_front();
            lock.unlock();
            working->error = WriteWhole(working->path, working->data);
            lock.lock();
            finished.push_back(std::move(working));
            changed.notify_all();
        }
    }
    std::mutex guard;
    std::condition_variable changed;
    std::deque<std::unique_ptr<Job>> waiting;
    std::unique_ptr<Job> working;
    std::vector<std::unique_ptr<Job>> finished;
    std::thread thread;
    bool ending = false;
    bool idle = true;  // the main thread's: nothing was asked for since all was delivered
};
Static<Writer> writer;

}  // namespace

static bool Complain(std::string_view path) {
    if (Files::IsSafe(path)) return false;
    Log::Error("Not a path of our folders: {0}", path);
    return true;
}
static std::string Persistent(std::string_view path) { return Files::PersistentFolder() + '/' + std::string(path); }
static std::string Shipped(std::string_view path) { return Files::ShippedFolder() + '/' + std::string(path); }

std::string Files::ShippedFolder() {
    auto& shipped = Places().shipped;
    if (shipped.empty()) {
        // Beside the program where it is installed, some way up in the build tree.
        std::error_code error;
        fs::path folder = fs::read_symlink("/proc/self/exe", error).parent_path();
        for (int i = 0; i < 3 && !fs::exists(folder / "data", error); i++) folder = folder.parent_path();
        shipped = folder / "data";
    }
    return shipped;
}

std::string Files::PersistentFolder() {
    Folders& places = Places();
    if (places.persistent.empty()) {
        std::string name = (fs::temp_directory_path() / "glintmere-XXXXXX").string();
        if (!mkdtemp(name.data())) Log::Error("Can't make a folder for files: {0}", std::strerror(errno));
        places.persistent = name;
        places.temporary = true;
    }
    return places.persistent;
}

void Files::SetFolders(std::string shipped, std::string persistent) {
    FinishWrites();
    Folders& places = Places();
    places.LeaveTemporary();
    places.shipped = std::move(shipped);
    places.persistent = std::move(persistent);
}

bool Files::IsSafe(std::string_view path) {
    if (path.find_first_of(std::string_view("\\\0", 2)) != path.npos) return false;
    while (true) {
        auto end = path.find('/');
        std::string_view part = path.substr(0, end);
        if (part.empty() || part == "." || part == "..") return false;
        if (end == path.npos) return true;
        path.remove_prefix(end + 1);
    }
}

std::optional<std::string> Files::ReadShipped(std::string_view path) {
    if (Complain(path)) return {};
    return ReadWhole(Shipped(path));
}
bool Files::HasShipped(std::string_view path) {
    std::error_code error;
    return IsSafe(path) && fs::is_regular_file(Shipped(path), error);
}

static std::vector<std::string> ListBelow(const std::string& root, std::string_view ending) {
    std::vector<std::string> names;
    std::error_code error;
    for (auto i = fs::recursive_directory_iterator(root, error); !error && i != fs::recursive_directory_iterator();
        i.increment(error)) {
        std::string path = i->path().string().substr(root.size() + 1);
        if (path.ends_with(ending) && i->is_regular_file(error)) names.push_back(path);
    }
    std::ranges::sort(names);
    return names;
}

std::vector<std::string> Files::ListShipped(std::string_view folder, std::string_view ending) {
    if (folder.empty()) return ListBelow(ShippedFolder(), ending);
    if (Complain(folder)) return {};
    std::vector<std::string> names = ListBelow(Shipped(folder), ending);
    for (std::string& name : names) name.insert(0, std::string(folder) + '/');
    return names;
}

std::vector<std::string> Files::List(std::string_view folder) {
    if (Complain(folder)) return {};
    FinishWrites();
    return ListBelow(Persistent(folder), "");
}

Json Files::ReadShippedJson(std::string_view path) {
    auto text = ReadShipped(path);
    if (!text) {
        Log::Error("{0}: no such file", path);
        return {};
    }
    std::string error;
    Json json = Json::Parse(*text, &error);
    if (!error.empty()) Log::Error("{0}: {1}", path, error);
    return json;
}

// Reading, removing and renaming see what was asked to be written before.

std::optional<std::string> Files::Read(std::string_view path) {
    if (Complain(path)) return {};
    FinishWrites(path);
    return ReadWhole(Persistent(path));
}
bool Files::Exists(std::string_view path) {
    FinishWrites(path);
    std::error_code error;
    return IsSafe(path) && fs::is_regular_file(Persistent(path), error);
}
bool Files::Write(std::string_view path, std::string_view data) {
    if (Complain(path)) return false;
    FinishWrites(path);
    const std::string target = Persistent(path);
    const std::string error = WriteWhole(target, data);
    if (!error.empty()) {
        Log::Error("Can't write {0}: {1}", path, error);
        return false;
    }
    // A power cut could bring back the file that was replaced. That costs too much for what is written all the time.
    if (!Places().temporary) LockedFolder(fs::path(target).parent_path().c_str()).Flush();
    return true;
}
Async<bool> Files::WriteAsync(std::string path, std::string data) {
    if (Complain(path)) co_return false;
    auto job = std::make_unique<Job>();
    job->path = Persistent(path);
    job->data = std::move(data);
    Source<bool>& finished = job->finished;
    writer->Add(std::move(job));
    auto good = co_await finished;
    co_return good.value_or(false);
}
void Files::FinishWrites(std::string_view path) { writer->Finish(path.empty() ? "" : Persistent(path)); }
void Files::Deliver() { writer->Deliver(); }

bool Files::Delete(std::string_view path) {
    if (Complain(path)) return false;
    FinishWrites();
    std::error_code error;
    return fs::remove_all(Persistent(path), error) > 0 && !error;
}
bool Files::Rename(std::string_view from, std::string_view to) {
    if (Complain(from) || Complain(to)) return false;
    FinishWrites();
    std::error_code error;
    fs::create_directories(fs::path(Persistent(to)).parent_path(), error);
    fs::rename(Persistent(from), Persistent(to), error);
    if (error) Log::Error("Can't rename {0}: {1}", from, error.message());
    return !error;
}

}  // namespace Engine
