// Kills the host at random moments of its first start and its update: kill_trial [KILLS]
// After each kill the game plays without a network, and with no older content than before.
// Each phone that got through then finds a damaged bundle and an update server that lies.
// Run it in the project's folder.
#include <cstdio>
#include <cstdlib>
#include <random>

#include "engine/base/settings.h"
#include "tools/kill_trial/kill_trial.h"

int main(int count, char** arguments) try {
    using namespace std::chrono;
    int kills = count > 1 ? std::atoi(arguments[1]) : 200;
    Engine::Settings::Load("settings/host");
    auto folder = std::filesystem::temp_directory_path() / "kill_trial";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directory(folder);
    Tools::KillTrial trial(folder);
    std::mt19937 random(std::random_device{}());

    int failures = 0;
    auto goOn = [&](int number, const char* after) {
        if (trial.ReachesScripts() && trial.OldFiles().empty() && trial.HasAllFiles()) return;
        std::printf("%d: the start after %s doesn't get through\n", number, after);
        ++failures;
    };
    for (int number = 1; number <= kills;) {
        trial.TakeNewPhone();
        int content = 1;
        // One phone is killed again and again, until a start gets through.
        for (bool killed = true; killed && number <= kills; number += killed) {
            auto start = steady_clock::now();
            std::fprintf(stderr, "\r%d of %d kills", number, kills);
            // Before that it only shows the splash.
            milliseconds life(std::uniform_int_distribution(500, 2000)(random));
            killed = trial.StartAndKill([&] { return steady_clock::now() - start >= life; });
            auto broken = trial.BrokenFiles();
            for (const auto& file : broken)
                std::printf("%d: broken after %lld ms: %s\n", number, static_cast<long long>(life.count()),
                            file.c_str());
            int before = std::exchange(content, trial.PlaysOffline());
            if (content < before) std::printf("%d: content %d after content %d\n", number, content, before);
            failures += !broken.empty() || content < before;
        }
        goOn(number, "a kill");
        constexpr const char* bundles[] = {"lua", "MultiLanguage", "UI_Start", "UI_Launch_Tips", "Ballast7"};
        const char* damaged = bundles[random() % std::size(bundles)];
        trial.CutShort(damaged);
        trial.LetServerLie({"file:///dev/zero"});
        goOn(number, damaged);
    }
    std::filesystem::remove_all(folder);
    std::printf("\n%d kills, %d failures\n", kills, failures);
    return failures ? 1 : 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
