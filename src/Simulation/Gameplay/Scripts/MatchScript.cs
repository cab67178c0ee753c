using System.Text.Json;
using System.Text.Json.Serialization;
using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Scripts;

/// <summary>
/// All that makes one match what it was: who played where by which rules, its chance, and every command. Played again, it is
/// the same match, bit for bit, as long as the data are the same.
/// </summary>
public sealed record MatchScript
{
    /// <summary>The most ticks of a match: two hours.</summary>
    public const long LongestMatch = 2 * 60 * 60 * 1000 / Module.ONE_TICK_TIME_MS;

    private static readonly JsonSerializerOptions format = new()
    {
        IncludeFields = true,
        WriteIndented = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        Converters = { new JsonStringEnumConverter(), new CommandConverter() },
    };

    public required Matching.Parameters matchingParameters { get; init; }

    /// <summary>The map, the players, their heroes, the rules of the match and its seed.</summary>
    public required Matching.Result matchingResult { get; init; }
    public BattleStartParameters startParameters { get; init; }
    public bool isCampaign { get; init; }

    /// <summary>How many ticks were played.</summary>
    public long ticks { get; init; }

    /// <summary>All commands, in the order in which they were played.</summary>
    public IReadOnlyList<NetworkPackage> commands { get; init; } = [];

    public static MatchScript Of(Battle battle) => new()
    {
        matchingParameters = battle.setup.matchingParameters,
        matchingResult = battle.setup.matchingResult,
        startParameters = battle.setup.startParameters,
        isCampaign = battle.setup.isCampaign,
        ticks = battle.tick,
        commands = battle.network.playedCommands,
    };

    /// <summary>Throws <see cref="JsonException"/>, which knows the line, when the text isn't a script.</summary>
    public static MatchScript Parse(string text)
        => JsonSerializer.Deserialize<MatchScript>(text, format) ?? throw new JsonException("A script can't be null");

    /// <param name="battle">Made from this script, with <see cref="Battle.Mode.Replay"/>.</param>
    public void PlayIn(Battle battle)
    {
        battle.network.LoadHistoryPackages(ticks, commands);
        while (battle.tick < ticks) battle.AdvanceTick();
        battle.network.PlayLastCommands();
    }

    public override string ToString() => JsonSerializer.Serialize(this, format);
}
