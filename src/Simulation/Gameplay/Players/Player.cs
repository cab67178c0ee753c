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
/// A participant of a match: a human or computer player, the neutral player who owns free buildings, or the spectator. What changes during the match
/// is stored in <see cref="values"/>.
/// </summary>
public sealed partial class Player : NetworkObject, IModifiable
{
    /// <summary>
    /// Whether the player was defeated when <see cref="AdvanceTick"/> last ran. It isn't part of the match's state, so that
    /// <see cref="onDeadChanged"/> is also raised when the match goes back to a time before the defeat.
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

    // These events tell other code about changes. The match itself never uses them.
    public event Action? onDeadChanged;
    public event Action<float>? onKingPointsChanged;

    /// <summary>The player's index in <see cref="PlayersModule.allPlayers"/> and in the match's state.</summary>
    public readonly int index;
    public readonly PlayerInfo info;
    public readonly RaceInfo race;
    public readonly HeroInfo? heroInfo;

    /// <summary>A factor for the difference between the hero's level and the lowest one in the match, for special rules.</summary>
    public readonly HeroesGameplayParameters.Item heroLevelDiffFactor;
    public readonly Team team;
    public readonly bool isBot;

    /// <summary>The difficulty settings of a computer player.</summary>
    public readonly AIComplexityInfo? aiComplexityInfo;

    /// <summary>The data of the person or computer player; null for a free seat, the neutral player and the spectator.</summary>
    public readonly Matching.UserInfo? userInfo;

    /// <summary>The special rules of this player.</summary>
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
    public readonly PlayerResultReports reports;

    /// <summary>The positions of the player's units in this tick.</summary>
    public readonly UnitsMap unitsMap;

    /// <summary>Whether the player or spectator is at this machine. Always true for computer players.</summary>
    public bool isLocal { get; internal set; }

    public bool isLocalNotBot => isLocal && !isBot;

    /// <summary>The player's index among those whose results this machine reports, or -1.</summary>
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

    /// <summary>Skills that target players don't depend on a position.</summary>
    Vector2 IModifiable.position => Vector2.zero;

    /// <summary>The effects of skills on the player, in the order in which they were applied.</summary>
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
        if (TimeModule.CountDown(ref values.surrenderTimer, deltaTime)) LoseEverything();
        morale.UpdateMorale(deltaTime);
        if (values.specialSkillCooldown > 0) values.specialSkillCooldown -= deltaTime;
        reports.AdvanceTick(deltaTime);
    }

    /// <summary>Counts units of an enemy that were killed by this player's units, towers or skills.</summary>
    internal void AddKills(Player loser, float count)
    {
        if (!battle.players.InAlliance(this, loser)) values.kills += count;
    }

    /// <summary>Called when all buildings have their first owners.</summary>
    internal void OnLateInit()
    {
        if (!info.isNeutral) morale.SetMoraleLevel(0, GenericMoraleChangeSource.Generic);
        customRules.OnPlayerCreated();
        army.RecalculateUnitsMaxCount();
    }

    /// <summary>Called when the match has jumped to another time.</summary>
    internal void OnStateRestored()
    {
        army.OnStateRestored();
        energy.OnStateRestored();
        morale.OnStateRestored();
    }

    /// <summary>Called when the player has lost or captured a building.</summary>
    internal void OnAfterPointCaught(Player oldOwner, PointInfo point, bool isGameEnd)
    {
        foreach (var effect in modificators) effect.OnAfterCaught(oldOwner, point, isGameEnd);
    }

    /// <param name="reason">The reason for the defeat; None for a draw.</param>
    public void Defeat(DefeatStatus reason)
    {
        status.defeatStatus = reason;
        if (!Fall()) return;
        // a player who surrenders keeps everything for a moment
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

    /// <returns>False if the match was already over for the player.</returns>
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

    /// <summary>Makes the player's buildings and units neutral, and ends the player's skills.</summary>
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
