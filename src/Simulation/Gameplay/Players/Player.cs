using KX;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Managers.Multiplayer;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>
/// One side of a match: a person, a computer player, the neutral side that holds what nobody owns, or the spectator. It knows who
/// that is, what they can do and how the match ends for them; each of its parts, such as <see cref="morale"/>, knows one more
/// thing. The objects hold what stays the same throughout the match; all that changes stands in <see cref="values"/>.
/// </summary>
public sealed partial class Player : NetworkObject, IModifiable
{
    /// <summary>
    /// Whether the player was out in the last tick. It isn't in the state, so that those who watch also hear when the match goes back and the
    /// player is there again.
    /// </summary>
    private bool previousDeadState;

    public Player(Battle battle, int index, PlayerInfo info, RaceInfo race, Team team = Team.None,
        Matching.PlayerConnectionInfo? connection = null, HeroInfo? heroInfo = null, AIComplexityInfo? aiComplexityInfo = null) : base(battle)
    {
        this.index = index;
        this.info = info;
        this.race = race;
        this.team = team;
        this.heroInfo = heroInfo;
        this.aiComplexityInfo = aiComplexityInfo;
        userInfo = connection?.user;
        if (userInfo != null)
            heroLevelDiffFactor = battle.setup.heroesParameters.GetItem(userInfo.hero.level - battle.setup.minHeroLevel);
        isBot = isLocal = connection is { isBot: true };
        values = new();
        values.strength.unitsSpeed = battle.parameters.units.speed;
        values.morale.minMoraleValue = battle.parameters.morale.minValue;
        customRules = new(this);
        passiveFactors = new(this);
        morale = new(this);
        manualMorale = new(this);
        energy = new(this);
        smithies = new(this);
        strength = new(this);
        army = new(this);
        buildings = new(this);
        status = new(this);
        reports = new(this);
        unitsMap = new(battle);
    }

    // These and all events of a player's parts are for those who watch: computer players, displays, tutorials. The match itself
    // never listens.
    public event Action? onDeadChanged;
    public event Action<float>? onKingPointsChanged;

    /// <summary>The player's place among all players and among the records of the state.</summary>
    public readonly int index;
    public readonly PlayerInfo info;
    public readonly RaceInfo race;
    public readonly HeroInfo? heroInfo;

    /// <summary>What the hero's level counts for, against the lowest in the match. Special rules ask for it.</summary>
    public readonly HeroesGameplayParameters.Item heroLevelDiffFactor;
    public readonly Team team;
    public readonly bool isBot;

    /// <summary>How well a computer player plays.</summary>
    public readonly AIComplexityInfo? aiComplexityInfo;

    /// <summary>Who plays; none for the neutral side and the spectator.</summary>
    public readonly Matching.UserInfo? userInfo;

    /// <summary>What the player's own rules change.</summary>
    public readonly PlayerRules customRules;
    public readonly PassiveFactors passiveFactors;
    public readonly PlayerMorale morale;
    public readonly ManualMorale manualMorale;
    public readonly PlayerEnergy energy;
    public readonly PlayerSmithies smithies;
    public readonly PlayerStrength strength;
    public readonly PlayerArmy army;
    public readonly PlayerBuildings buildings;
    public readonly PlayerStatus status;
    public readonly PlayerReports reports;

    /// <summary>Where the player's units stand in this tick.</summary>
    public readonly UnitsMap unitsMap;

    /// <summary>Whether orders for this player come from this machine. Computer players are local everywhere.</summary>
    public bool isLocal { get; internal set; }

    public bool isLocalNotBot => isLocal && !isBot;

    /// <summary>The player's place among those who play at this machine, or -1. Their results are reported from here.</summary>
    public int localIndex { get; internal set; } = -1;

    public ref Values values => ref battle.currentState.players[index];

    public ref StatisticValues stats => ref values.stats;

    public float kingOfTheHillScore
    {
        get => stats.Get(PlayerStatistic.Key.KingOfTheHillPoints);
        set
        {
            stats.Set(PlayerStatistic.Key.KingOfTheHillPoints, value);
            onKingPointsChanged?.Invoke(value);
        }
    }

    /// <summary>Skills reach a player wherever the player is.</summary>
    Vector2 IModifiable.position => Vector2.zero;

    /// <summary>The effects of skills on the player, in the order in which they came.</summary>
    public IEnumerable<PlayersModificatorBase> modificators => battle.skills.links.GetEffectsOn<PlayersModificatorBase>(true, index);

    public void AddModificator(ModificatorBase effect) => battle.skills.links.Attach(effect, true, index);

    public void RemoveModificator(ModificatorBase effect) => battle.skills.links.Detach(effect, true, index);

    public void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (battle.tick == 0) customRules.OnBattleStarted();
        if (battle.suddenDeathModule is { areRulesNew: true }) customRules.OnLateRulesBegin();
        if (previousDeadState != values.dead) onDeadChanged?.Invoke();
        previousDeadState = values.dead;
        customRules.AdvanceTick(deltaTime);
        army.RecalcUnitsCount();
        army.CheckAndUnfreezeUnits();
        UnitAnimationTask.ApplyAll(this);
        energy.AddPassiveEnergy(deltaTime);
        if (TimeModule.RunsOut(ref values.surrenderTimer, deltaTime)) LoseEverything();
        morale.UpdateMorale(deltaTime);
        if (values.specialSkillCooldown > 0) values.specialSkillCooldown -= deltaTime;
        reports.AdvanceTick(deltaTime);
    }

    /// <summary>Counts those of another player whom this one's soldiers, towers or skills have beaten.</summary>
    internal void CountBeaten(Player loser, float count)
    {
        if (!battle.players.InAlliance(this, loser)) values.kills += count;
    }

    /// <summary>All buildings have their first owners.</summary>
    internal void OnLateInit()
    {
        if (!info.isNeutral) morale.SetMoraleLevel(0, GenericMoraleChangeSource.Generic);
        customRules.OnPlayerCreated();
        army.RecalculateUnitsMaxCount();
    }

    /// <summary>The match has gone back in time.</summary>
    internal void OnStateRestored()
    {
        army.OnStateRestored();
        energy.OnStateRestored();
        morale.OnStateRestored();
    }

    /// <summary>The player has lost a building or taken one.</summary>
    internal void OnAfterPointCaught(Player oldOwner, PointInfo point, bool isGameEnd)
    {
        foreach (var effect in modificators) effect.OnAfterCaught(oldOwner, point, isGameEnd);
    }

    /// <param name="reason">Why the player is out; none for a draw.</param>
    public void Defeat(DefeatStatus reason)
    {
        status.defeatStatus = reason;
        if (!Fall()) return;
        // a player who gives up keeps everything for another moment
        if (reason == DefeatStatus.Surrender) values.surrenderTimer = battle.parameters.common.surrenderTimeout;
        if (values.surrenderTimer <= 0) LoseEverything();
        reports.OnDefeat(reason);
    }

    public void Draw() => Defeat(DefeatStatus.None);

    public void Victory()
    {
        battle.environment.OnPlayerVictory(this);
        ref var values = ref this.values;
        if (values.dead || values.ended) return;
        values.ended = true;
        buildings.UpdatePointsCount();
        reports.OnVictory();
    }

    /// <returns>False when the match was over for the player before.</returns>
    private bool Fall()
    {
        ref var values = ref this.values;
        values.dead = true;
        if (values.ended) return false;
        values.ended = true;
        values.winner = false;
        buildings.UpdatePointsCount();
        return true;
    }

    /// <summary>Gives all buildings and units to the neutral side, and ends all skills.</summary>
    private void LoseEverything()
    {
        battle.skills.End(this);
        var neutral = battle.players.neutral;
        foreach (var point in battle.gameplay.points)
            if (point.owner == this) point.capture.OnCatch(neutral, isGameEnd: true);
        battle.units.ChangeOwner(this, neutral);
        battle.players.armies.Count();
        army.Clear();
    }
}
