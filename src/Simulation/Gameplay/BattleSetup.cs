using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>All that a match is made from. Two matches with the same setup and the same commands are the same, bit for bit.</summary>
public sealed record BattleSetup
{
    private readonly BattleStartParameters? ownStartParameters;

    public required MapHeader mapHeader { get; init; }

    /// <summary>The match's own: it changes what it plays on.</summary>
    public required MapData map { get; init; }

    /// <summary>The match works on a copy.</summary>
    public required BattleParametersInfo parameters { get; init; }
    public required Matching.Result matchingResult { get; init; }
    public Matching.Parameters matchingParameters { get; init; } = new() { emulator = true };

    /// <summary>As the players have agreed, or else as the map says.</summary>
    public BattleStartParameters startParameters
    {
        get => matchingResult.specialParameters ?? ownStartParameters ?? new(mapHeader);
        init => ownStartParameters = value;
    }

    public Battle.Mode mode { get; init; }

    /// <summary>One person alone against computer players, in the campaign or a skirmish.</summary>
    public bool isCampaign { get; init; }

    public required PlayerInfo neutralPlayer { get; init; }
    public MoraleInfo? morale { get; init; }
    public HeroesGameplayParameters heroesParameters { get; init; } = new() { defaultItem = { factor = 1 } };

    /// <summary>How computer players can play, for each way of thinking and each difficulty.</summary>
    public IReadOnlyList<AIComplexityInfo> aiComplexities { get; init; } = [];

    /// <summary>Finds a hero by client id and level.</summary>
    public Func<int, int, HeroInfo?> findHero { get; init; } = (_, _) => null;

    /// <summary>Finds a skill card by client id.</summary>
    public Func<int, HeroEquipSkillHeader?> findSkill { get; init; } = _ => null;

    /// <summary>Where the match's chance begins.</summary>
    public long seed => matchingResult.roomId != 0 ? matchingResult.roomId : 1;
}
