using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.AI.Impl.Quorne;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>A computer player that scans the whole map periodically and lets groups of its buildings act together.</summary>
public sealed class AIQuorne : AIBase
{
    private const float Hesitation = 0.5f;

    internal readonly MatchKnowledge knowledge;
    private readonly AIQuorneComplexityInfo aiComplexityInfo;
    private readonly Forecast forecast;
    private readonly TaskQueue taskQueue;

    private readonly KnowledgeScan scan;
    private readonly DefenseAction defense;
    private readonly SupportAction support;
    private readonly AttackAction attack;
    private readonly UpgradeAction upgrade;
    private bool readyForAction;

    // Countdowns in seconds.
    private float awaitForActionTimer;
    private float scanTimer;
    private float defenseTimer;
    private float attackTimer;
    private float upgradeTimer;

    public AIQuorne(Module module, Player player, AIQuorneComplexityInfo aiComplexityInfo) : base(module, player)
    {
        this.aiComplexityInfo = aiComplexityInfo;
        knowledge = new(player);
        forecast = new(knowledge, aiComplexityInfo);
        taskQueue = new(this);
        scan = new(knowledge, aiComplexityInfo, forecast, taskQueue);
        defense = new(knowledge, aiComplexityInfo, taskQueue);
        support = new(knowledge, taskQueue);
        attack = new(knowledge, aiComplexityInfo, forecast, taskQueue);
        upgrade = new(knowledge, aiComplexityInfo);
        awaitForActionTimer = aiComplexityInfo.firstActionDelay;
        scanTimer = aiComplexityInfo.analyzePeriod;
        defenseTimer = GetPause(aiComplexityInfo.defenseParameters.delayBetweenActions, Hesitation);
        attackTimer = GetPause(aiComplexityInfo.attackParameters.delayBetweenActions, Hesitation);
        upgradeTimer = aiComplexityInfo.upgradePeriod;
    }

    public override bool Update(float deltaTime)
    {
        if (!base.Update(deltaTime)) return false;
        readyForAction = readyForAction || IsStartOver(deltaTime);
        if (readyForAction) Act(deltaTime);
        taskQueue.UpdateTasks(deltaTime);
        return true;
    }

    /// <summary>The estimates for buildings, one line each: the expected defence, and the strength of possible attackers and helpers.</summary>
    public override IEnumerable<string> DescribePlans() => knowledge.pointsData.Select(data
        => $"{data.point.type} {data.point.index}\tdefence {MathF.Round(data.fullDefense)}\tdanger {MathF.Round(data.potencialDamageValueWithTime)}"
            + $"\thelp {MathF.Round(data.potencialDefenseValueWithTime)}");

    /// <summary>Carries out a planned order.</summary>
    internal void MoveUnits(MoveUnitsData data)
    {
        AI6Shared.InvokeSend(data.source.point, data.target.point, data.count, this);
        forecast.ResetError();
    }

    /// <summary>
    /// Whether the computer player has waited long enough at the start of the match. On some difficulties, the wait begins only after the first
    /// action of a human player.
    /// </summary>
    private bool IsStartOver(float deltaTime)
    {
        if (aiComplexityInfo.awaitForPlayerAction && IsWaitingForPeople()) return false;
        awaitForActionTimer -= deltaTime;
        return awaitForActionTimer <= 0;
    }

    /// <summary>Whether there are human players, and none of them has acted yet.</summary>
    private bool IsWaitingForPeople()
    {
        var people = Array.FindAll(battle.players.players, player => !player.isBot);
        return people.Length > 0 && !Array.Exists(people, player => player.values.hasAnyActionComplete);
    }

    /// <summary>Does everything that is due.</summary>
    private void Act(float deltaTime)
    {
        if (IsDue(ref scanTimer, deltaTime, aiComplexityInfo.analyzePeriod)) scan.ScanPoints();
        if (IsDue(ref defenseTimer, deltaTime, aiComplexityInfo.defenseParameters.delayBetweenActions, Hesitation))
        {
            defense.DoDefense();
            support.DoSupport();
        }
        if (IsDue(ref attackTimer, deltaTime, aiComplexityInfo.attackParameters.delayBetweenActions, Hesitation)
            && attack.DoAttack(attackTimer)) support.DoSupport();
        if (IsDue(ref upgradeTimer, deltaTime, aiComplexityInfo.upgradePeriod)) upgrade.DoUpgrade();
        forecast.IncreaseError(deltaTime);
    }

    private bool IsDue(ref float timer, float deltaTime, float period, float hesitation = 0)
    {
        timer -= deltaTime;
        if (timer > 0) return false;
        timer = GetPause(period, hesitation);
        return true;
    }

    /// <summary>
    /// The seconds until an action is due. Hesitation adds a random delay, so that computer players don't all act at the same moment.
    /// </summary>
    /// <param name="hesitation">The maximum random delay, as a share of the period.</param>
    private float GetPause(float period, float hesitation) => period * module.GetRandom(1, 1 + hesitation);

    /// <summary>A planned order to send units.</summary>
    /// <param name="length">The length of the route, which slow ground increases.</param>
    /// <param name="timeToIncome">The travel time in seconds.</param>
    /// <param name="damageOnRoute">The number of units that are expected to die on the route.</param>
    public sealed record MoveUnitsData(PointData source, PointData target, int count, float length, float timeToIncome, int damageOnRoute);

    /// <summary>
    /// What a computer player knows about a building. Attackers are measured by the damage that they deal, and defenders by the damage that they
    /// withstand.
    /// </summary>
    public sealed class PointData(PointInfo point)
    {
        public readonly PointInfo point = point;

        /// <summary>The routes from other buildings, fastest first.</summary>
        public readonly List<ApproachRoute> timing = [];

        /// <summary>The cluster of buildings that was last formed around this one. It starts with this building itself.</summary>
        public readonly List<PointData> cluster = [];

        /// <summary>
        /// The number of units in the building, without those that are leaving. At enemy buildings, the expected production is added.
        /// </summary>
        public float realValue;

        /// <summary>The number of units reserved for plans. Until the next scan, it includes units that have already been sent.</summary>
        public int reservedCount;

        // The strength of the attackers and of the defenders that are on their way to the building.
        public float incomeDamage;
        public float incomeDefense;
        public bool isUnderMyAttack;
        public bool isUnderFriendsAttack;

        /// <summary>Seconds from the last scan until the first attackers arrive; infinite if there are none.</summary>
        public float timeToAttack;

        // The strength of the attackers and of the defenders that could come from other buildings. The longer they would take to arrive, the less
        // they count.
        public float potencialDamageValueWithTime;
        public float potencialDefenseValueWithTime;

        // The travel times in seconds of the nearest possible attackers and of the nearest possible defenders; 0 if there are none.
        public float minTimeToEnemies;
        public float minTimeToAllies;

        public float fullDefenseCoefficient => point.defence.GetFullDefenseCoefficient();

        public float protectionValue => point.garrison.value * fullDefenseCoefficient;

        /// <summary>
        /// The defence that remains after all units on their way have arrived. If it is negative, the building is expected to fall.
        /// </summary>
        public float fullDefense => incomeDefense + protectionValue - incomeDamage;

        public float freeValue => realValue - reservedCount;
    }

    /// <param name="time">The travel time in seconds for units of the starting building's owner.</param>
    public readonly record struct ApproachRoute(PointData from, Route route, float time);
}
