/*
 * Shows recorded matches in the gameplay window and made-up matches in the replay list. The replay
 * scenes record a match between computer players, pass it to Open, which waits for the simulation
 * and shows the window, and only then jump to a moment. The list scenes build their entries with
 * Describe and hand them to ShowList as finished tasks. What matters appears in windows, so the
 * returned node is only a background.
 */
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Replays, and the list of past matches.</summary>
public static class ReplayScenes
{
    [GalleryScene("battle/replay")]
    public static Node OpenReplay(Pictures pictures)
    {
        Open(pictures, Record("two-fords", seconds: 90)).GoTo(1785);
        return new SceneBackground();
    }

    /// <summary>A replay from the second player's point of view.</summary>
    [GalleryScene("battle/replay-other-side")]
    public static Node OpenOtherSide(Pictures pictures)
    {
        // Open has to come first, because it shows the GameplayScreen that the next line looks up
        // to change the point of view.
        Open(pictures, Record("lantern-wood", seconds: 60)).GoTo(1500);
        var players = WindowSystem.Find<GameplayScreen>()!.gameplay.battle.players;
        players.SetSpectatorView([players.players[1]]);
        return new SceneBackground();
    }

    [GalleryScene("battle/replay-end")]
    public static Node OpenEnd(Pictures pictures)
    {
        // The length is read after Open has returned, when the replay already has its result.
        var replay = Open(pictures, Record("frozen-ring", seconds: 60));
        replay.GoTo(replay.length);
        return new SceneBackground();
    }

    /// <summary>
    /// The entries cover different cases: a win, a loss from the second seat, a tournament match
    /// without a winner, a match whose rules hash differs from the current one, and a match that is
    /// 40 days old.
    /// </summary>
    [GalleryScene("screens/replays")]
    public static Node ListReplays(Pictures pictures) => ShowList(pictures, [
        Describe("two-fords", age: 0, winner: 0, ratingChange: 25), Describe("frozen-ring", age: 0.1, winner: 2, ratingChange: -18, seat: 1),
        Describe("lantern-wood", age: 1, winner: -1, isTournament: true), Describe("market-cross", age: 3, winner: 0, exact: "other"),
        Describe("crown-hill", age: 40, winner: 1)]);

    /// <summary>A list with a match of eight players, the most that are possible.</summary>
    [GalleryScene("screens/replays/eight")]
    public static Node ListFullMatches(Pictures pictures)
        => ShowList(pictures, [Describe("eight-lanterns", age: 0, winner: 5, ratingChange: -25), Describe("two-fords", age: 1, winner: 0)]);

    /// <summary>The window that filters matches by hero.</summary>
    [GalleryScene("screens/replays/heroes")]
    public static Node ChooseHeroes(Pictures pictures)
    {
        // The list is opened first, so that the filter window appears after it. The callback of
        // the filter ignores the choice, so the list stays as it is.
        var land = ListReplays(pictures);
        WindowSystem.Show<HeroFilterScreen>(screen => screen.OnParametersPass(default, _ => { }));
        return land;
    }

    [GalleryScene("screens/replays/none")]
    public static Node ListNothing(Pictures pictures) => ShowList(pictures, []);

    /// <summary>
    /// The second task is already canceled, so the screen gets one source with a match and one that
    /// fails at once, without any real waiting.
    /// </summary>
    [GalleryScene("screens/replays/silent-server")]
    public static Node ShowNoResponse(Pictures pictures)
        => ShowList(pictures, [Describe("three-wells", age: 0, winner: 0)], Task.FromCanceled<PlayedMatch[]>(new(canceled: true)));

    /// <summary>
    /// The seed is the same for every recording, so scenes differ only by map and duration.
    /// </summary>
    public static ReplayData Record(string name, int seconds) => ComputerOnlyMatch.Record(MapScenes.Find(name), seconds, seed: 1);

    /// <summary>
    /// The matches become the first, already completed source of the list. Further sources follow
    /// in the order in which they are passed.
    /// </summary>
    private static SceneBackground ShowList(Pictures pictures, PlayedMatch[] matches, params Task<PlayedMatch[]>[] others)
    {
        // Sets the bit whose position is the id of the feature. The long literal 1L keeps the
        // shift correct for ids above 31.
        SocialUtils.player.features.SetData(1L << (int)FeatureId.HeroLeagues);
        WindowSystem.Show<ReplaysScreen>(screen => screen.OnParametersPass(pictures, [Task.FromResult(matches), .. others]));
        return new();
    }

    /// <param name="age">The age of the match in days.</param>
    /// <param name="seat">The player's seat.</param>
    private static PlayedMatch Describe(
        string name, double age, int winner, string? exact = null, int ratingChange = 0, bool isTournament = false, int seat = 0)
    {
        // The winner is an index into the connected players, so -1 matches nobody and every player
        // has lost. The rating change is given to all players alike, and zero means an unrated
        // match, which also sets each league to -1.
        var (map, parameters) = (MapScenes.Find(name), new Matching.Parameters { emulator = true });
        var match = MatchRecords.AssignSeats(map, 1, parameters, new() { id = LocalPlayerIds.UserId }, seat);
        var start = WallClock.UtcNow.AddDays(-age).ToUnixTimeMilliseconds();
        // A tournament counts as custom even if a rating change is given. The duration grows with
        // the number of players: two players give 350,000 ms, and eight give 650,000 ms.
        return new()
        {
            matchId = int.Abs(ratingChange) * 1000,
            type = isTournament ? BattleType.Custom : ratingChange == 0 ? BattleType.Unknown : BattleType.Rating,
            isTournament = isTournament,
            mapId = map.mapId,
            winMode = map.HasModType(ModType.KingOfTheHill) ? ModType.KingOfTheHill : map.defaultMode,
            startBattleTime = start,
            endBattleTime = start + 250_000 + 50_000 * match.connectedPlayers.Length,
            exact = exact ?? RulesHash.Current,
            script = new() { matchingParameters = parameters, matchingResult = match, startParameters = new(map) },
            players = [.. match.connectedPlayers.Select((player, i) => new PlayedMatch.Player
            {
                userId = player.user.id, playerInfo = player.info, heroClientId = player.user.hero.clientId, win = i == winner,
                ratingChange = ratingChange, league = ratingChange == 0 ? -1 : 2 + i,
            })],
        };
    }

    /// <summary>Shows a replay after its whole match has been simulated, so that the picture doesn't depend on the speed of the machine.</summary>
    private static Replay Open(Pictures pictures, ReplayData script)
    {
        var gameplay = Replay.Open(pictures, script);
        var replay = gameplay.replay!;
        // Blocks the calling thread without a time limit until there is a result. The window is
        // shown afterwards, and callers can rely on the result when they use GoTo or the length.
        SpinWait.SpinUntil(() => replay.result != null);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        return replay;
    }
}
