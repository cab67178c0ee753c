using VL2.Database.EnergySkills;
using VL2.Database.Map;

namespace VL2.Database;

/// <summary>
/// The numbers by which a match runs. A match changes some of them and therefore works on its own copy, made by <see cref="CopyForBattle"/>. Times
/// are in seconds, distances in units of the map.
/// </summary>
public sealed partial class BattleParametersInfo : DatabaseItem<BattleParametersInfo>
{
    public ManualMorale manualMorale = new();
    public CustomConfigsByLeague customConfigsByLeagueForNeutral = new();
    public CustomConfigsByLeague customConfigsByLeagueForPlayer = new();
    public Winter winter = new();
    public Fow fow = new();
    public Weather weather = new();
    public Performance performance = new();
    public Audio audio = new();
    public SuddenDeath suddenDeath = new();
    public Common common = new();
    public Surrender surrender = new();
    public Visual visual = new();
    public World world = new();
    public Morale morale = new();
    public Grass grass = new();
    public GrassItem[]? grassItems;
    public Input input = new();
    public Units units = new();
    public UnitsAttack unitsAttack = new();
    public Souls souls = new();
    public Buildings buildings = new();
    public Effects effects = new();
    public RouteVisualizer routeVisualizer = new();
    public AttackPanel attackPanel = new();

    /// <summary>The skills that maps cast by themselves, unless a map has its own.</summary>
    public MapEnvironmentModule.SkillPair[] mapSkills = [];

    /// <summary>The worm for maps that don't name their own.</summary>
    public WormInfo? worm;

    /// <summary>The skill of a bomb that falls from the sky, unless the map has its own.</summary>
    public SkillData? bombSkill;

    /// <summary>The grass of a season; the usual grass if the season has none of its own.</summary>
    public Grass GetGrass(MapSeason season) => grassItems?.FirstOrDefault(item => item.mapSeason == season)?.config ?? grass;

    public BattleParametersInfo CopyForBattle()
    {
        var copy = Instantiate(this);
        copy.common = common with { };
        copy.morale = morale with { };
        copy.units = units with { };
        copy.buildings = buildings with { };
        return copy;
    }
}
