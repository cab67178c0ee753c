/*
 * Chooses a benchmark by the command line and runs it to its end. The exit code is 0 after a run,
 * and 2 with a list of the choices if no pattern fits. Patterns are tried from top to bottom, so
 * fixed words and guarded cases have to stand above those that accept any text in the same place.
 */
using System.Globalization;
using Bench;

switch (args)
{
    case ["battle"]: BattleBench.Run(null); return 0;
    case ["battle", var title]: BattleBench.Run(title); return 0;
    case ["battle", var title, "looks"]: BattleBench.Run(title, withLooks: true); return 0;
    case ["drawing"]: DrawingBench.Run(); return 0;
    case ["editor"]: EditorBench.Run(); return 0;
    case ["gear"]: GearFuzzBench.Run(first: 1, count: 20); return 0;
    // A given seed is run alone: "gear 7" covers only seed 7, while "gear" covers the seeds 1 to
    // 20.
    case ["gear", var seed]: GearFuzzBench.Run(int.Parse(seed, CultureInfo.InvariantCulture), count: 1); return 0;
    case ["menu"]: MenuBench.Run(); return 0;
    // A single argument can be a size or a scene. Without this check first, a size would be taken
    // for the name of a scene.
    case ["menu", var size] when WindowSize.IsOne(size): MenuBench.Run(windowSize: size); return 0;
    case ["menu", var scene]: MenuBench.Run(scene); return 0;
    case ["menu", var scene, var size]: MenuBench.Run(scene, size); return 0;
    case ["network"]: await NetworkBench.Run(); return 0;
    case ["network", "floods"]: await NetworkBench.RunFloods(); return 0;
    case ["network", "rooms"]: await NetworkBench.RunRooms(); return 0;
    // Any other word after "network" has to be a whole number, or int.Parse throws.
    case ["network", var seed]: FaultyNetwork.Show(int.Parse(seed, CultureInfo.InvariantCulture)); return 0;
    case ["pages"]: PagesBench.Run(); return 0;
    case ["pages", var size]: PagesBench.Run(size); return 0;
    case ["play"]: PlayBench.Run(); return 0;
    case ["play", var map]: PlayBench.Run(map); return 0;
    case ["replay"]: ReplayBench.Run(); return 0;
    case ["royal"]: RoyalBench.Run(); return 0;
    case ["royal", "looks"]: RoyalBench.Run(withLooks: true); return 0;
    case ["server"]:
        await ServerBench.Run();
        await LeaderboardBench.Run();
        return 0;
    case ["server", "--database", var database]: await ClusterBench.Run(database); return 0;
    case ["simulation"]: SimulationBench.Run(); return 0;
    default:
        Console.Error.WriteLine(
            "Choose a benchmark: battle, drawing, editor, gear, menu, network, pages, play, replay, royal, server or simulation.\nbench/README.md explains them");
        return 2;
}
