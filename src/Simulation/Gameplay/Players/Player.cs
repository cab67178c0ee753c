using VL2.Database;
using VL2.Database.Map;
using VL2.Database.Skills;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>
/// One side of a match: a person, a computer player, the neutral side that holds what nobody owns, or the spectator. The object
/// holds what stays the same throughout the match; all that changes stands in <see cref="values"/>.
/// </summary>
public sealed partial class Player : NetworkObject, IModifiable
{
    public Player(Battle battle, int index, PlayerInfo info, RaceInfo race, Team team = Team.None,
        Matching.PlayerConnectionInfo? connection = null, HeroInfo? heroInfo = null) : base(battle)
    {
        this.index = index;
        this.info = info;
        this.race = race;
        this.team = team;
        this.heroInfo = heroInfo;
        userInfo = connection?.user;
        if (userInfo != null) heroLevelDiffFactor = battle.setup.heroesParameters.GetItem(userInfo.hero.level - battle.minHeroLevel);
        isBot = isLocal = connection is { isBot: true };
        values = new()
        {
            unitsSpeed = battle.parameters.units.speed,
            minMoraleValue = battle.parameters.morale.minValue,
        };
        maxSkillEnergy = heroInfo == null ? 0 : values.passiveSkills.maxEnergy * heroInfo.maxSkillEnergy;
        customRules = new(FindCustomRules());
        unitsMap = new(battle);
    }

    /// <summary>Its place among all players and among the records of the state.</summary>
    public readonly int index;
    public readonly PlayerInfo info;
    public readonly RaceInfo race;
    public readonly HeroInfo? heroInfo;

    /// <summary>What the hero's level counts for, against the lowest in the match. Special rules ask for it.</summary>
    public readonly HeroesGameplayParameters.Item heroLevelDiffFactor;
    public readonly Team team;
    public readonly bool isBot;

    /// <summary>How well a computer player plays.</summary>
    public AIComplexityInfo? aiComplexityInfo { get; init; }

    /// <summary>Who plays; none for the neutral side and the spectator.</summary>
    public readonly Matching.UserInfo? userInfo;

    /// <summary>What the player's own rules change.</summary>
    public readonly PlayerRules customRules;

    /// <summary>Where the player's units stand in this tick.</summary>
    public readonly UnitsMap unitsMap;

    /// <summary>Orders for this player come from this machine. Computer players are local everywhere.</summary>
    public bool isLocal { get; internal set; }

    public bool isLocalNotBot => isLocal && !isBot;

    /// <summary>Its place among those who play at this machine, or -1. Their results are reported from here.</summary>
    public int localIndex { get; internal set; } = -1;

    public ref Values values => ref battle.currentState.players[index];

    public ref StatisticValues stats => ref values.stats;

    /// <summary>All buildings have their first owners.</summary>
    internal void OnLateInit()
    {
        if (!info.isNeutral) SetMoraleLevel(0, GenericMoraleChangeSource.Generic);
        RecalcUnitsCount();
        RecalculateUnitsMaxCount();
    }
}
