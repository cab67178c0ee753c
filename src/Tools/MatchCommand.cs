using System.Text.Json;
using Tools.Openings;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Scripts;
using VL2.Managers;
using static VL2.Database.RaceInfo;

namespace Tools;

internal sealed class MatchCommand : ICommand
{
    public string name => "match";

    public string usage => """
        --bots|--random|--script FILE.json [--map NAME] [--seed N] [--strength Easy] [--beginner Player1] [--win Conquest,TimeMod]
              [--record FILE.json] [--opening Player2]
            simulates a match without a window, and prints the result
            --bots: computer players play; --random: all players give random orders; --script: replays a recorded match, which the other options can
            change; --seed: another number gives another match; --strength: the difficulty; --beginner: with --bots, a simulated beginner plays in
            this place; --win: the victory conditions; --record: saves the match as a script; --opening: prints the first minute of this player's
            orders, as the files in content/data/openings contain them
        """;

    public int Run(string[] arguments)
    {
        DatabaseManager.LoadIfNeeded();
        var options = Parse(arguments);
        var match = Play(options);
        Console.WriteLine(match);
        if (options.record is { } file) File.WriteAllText(file, $"{ReplayData.Of(match.battle)}\n");
        if (options.opening is { } player) Console.WriteLine(OpeningWriter.Write(match.battle, player));
        return 0;
    }

    private sealed record RunOptions(ReplayData script, Func<ReplayData, MatchRun> play, string? record, PlayerColor? opening);

    private static MatchRun Play(RunOptions options)
    {
        try
        {
            return options.play(options.script);
        }
        catch (InvalidDataException error)
        {
            throw new UsageException(error.Message);
        }
    }

    private static RunOptions Parse(string[] arguments)
    {
        Func<ReplayData, MatchRun>? playNew = arguments.Contains("--bots") ? MatchRun.PlayBots
            : arguments.Contains("--random") ? MatchRun.PlayRandomly : null;
        var values = Options.Read([.. arguments.Where(argument => argument is not ("--bots" or "--random"))]);
        if (playNew == null != values.ContainsKey("--script"))
            throw new UsageException("Choose one of \"--bots\", \"--random\" and \"--script\"");
        var map = values.TryGetValue("--map", out var mapName) ? Options.FindMap(mapName) : null;
        var replay = playNew == null ? ReadScript(values["--script"]) : MatchRun.Prepare(map ?? throw new UsageException("\"--map\" is missing"));
        var rules = replay.matchingResult;
        if (map != null) rules.mapId = map.mapId;
        PlayerColor? opening = null;
        foreach (var (option, value) in values)
        {
            switch (option)
            {
                case "--script" or "--map" or "--record": break;
                case "--opening" when Enum.TryParse<PlayerColor>(value, out var player): opening = player; break;
                case "--strength" when Enum.TryParse<AIComplexity>(value, out var strength): replay.matchingParameters.aiComplexity = strength; break;
                case "--beginner" when Enum.TryParse<PlayerColor>(value, out var place)
                    && Array.Find(rules.connectedPlayers, seat => seat.info.color == place) is { } seat:
                    seat.isBot = false;
                    break;
                case "--seed" when long.TryParse(value, out var seed) && seed != 0: rules.roomId = seed; break;
                case "--win" when Enum.TryParse<ModType>(value, out var winMode): rules.winMode = winMode; break;
                default: throw new UsageException($"\"{option} {value}\" isn't a valid option");
            }
        }
        return new(replay, playNew ?? MatchRun.PlayAgain, values.GetValueOrDefault("--record"), opening);
    }

    private static ReplayData ReadScript(string file)
    {
        try
        {
            return ReplayData.Parse(File.ReadAllText(file));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            throw new UsageException($"{file} can't be replayed: {error.Message}");
        }
    }
}
