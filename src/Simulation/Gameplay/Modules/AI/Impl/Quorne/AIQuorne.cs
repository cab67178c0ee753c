using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.AI.Impl.Quorne;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>
/// Looks at the whole board from time to time and plans by what it saw. Buildings near each other act together: they help each
/// other, and when they attack, their units arrive at the same moment.
/// </summary>
public sealed class AIQuorne : AIBase
{
    private const float Hesitation = 0.5f;

    internal readonly Board board;
    private readonly AIQuorneComplexityInfo aiComplexityInfo;
    private readonly Forecast forecast;
    private readonly TaskQueue taskQueue;

    private readonly BoardScan scan;
    private readonly DefenseAction defense;
    private readonly SupportAction support;
    private readonly AttackAction attack;
    private readonly UpgradeAction upgrade;
    private bool readyForAction;

    // The seconds until each kind of action.
    private float awaitForActionTimer;
    private float scanTimer;
    private float defenseTimer;
    private float attackTimer;
    private float upgradeTimer;

    public AIQuorne(Module module, Player player, AIQuorneComplexityInfo aiComplexityInfo) : base(module, player)
    {
        this.aiComplexityInfo = aiComplexityInfo;
        board = new(player);
        forecast = new(board, aiComplexityInfo);
        taskQueue = new(this);
        scan = new(board, aiComplexityInfo, forecast, taskQueue);
        defense = new(board, aiComplexityInfo, taskQueue);
        support = new(board, taskQueue);
        attack = new(board, aiComplexityInfo, forecast, taskQueue);
        upgrade = new(board, aiComplexityInfo);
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

    /// <summary>How it judges each building, in strength: what will be left there, and what could come from all around.</summary>
    public override IEnumerable<string> DescribePlans() => board.pointsData.Select(data
        => $"{data.point.type} {data.point.index}\tdefence {MathF.Round(data.fullDefense)}\tdanger {MathF.Round(data.potencialDamageValueWithTime)}"
            + $"\thelp {MathF.Round(data.potencialDefenseValueWithTime)}");

    /// <summary>Sends what has been planned.</summary>
    internal void MoveUnits(MoveUnitsData data)
    {
        AI6Shared.InvokeSend(data.source.point, data.target.point, data.count, this);
        forecast.ResetError();
    }

    /// <summary>Whether the player may act. At first it leaves people some time, and maybe the first move.</summary>
    private bool IsStartOver(float deltaTime)
    {
        if (aiComplexityInfo.awaitForPlayerAction && IsWaitingForPeople()) return false;
        awaitForActionTimer -= deltaTime;
        return awaitForActionTimer <= 0;
    }

    /// <summary>Whether people play, and none of them has done anything yet.</summary>
    private bool IsWaitingForPeople()
    {
        var people = Array.FindAll(battle.players.players, player => !player.isBot);
        return people.Length > 0 && !Array.Exists(people, player => player.values.hasAnyActionComplete);
    }

    /// <summary>Does all that is due. After an attack, others take the places of those who have left.</summary>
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

    /// <summary>The seconds until something is due again. Chance keeps players who begin together from acting in the same moment.</summary>
    /// <param name="hesitation">The part of the period that it may take longer.</param>
    private float GetPause(float period, float hesitation) => period * module.GetRandom(1, 1 + hesitation);

    /// <summary>One planned order.</summary>
    /// <param name="length">The length of the way; slow ground makes it longer.</param>
    /// <param name="timeToIncome">The seconds that the way takes.</param>
    /// <param name="damageOnRoute">The units that towers will probably hit.</param>
    public sealed record MoveUnitsData(PointData source, PointData target, int count, float length, float timeToIncome, int damageOnRoute);

    /// <summary>
    /// What the last scan has found out about a building. The strength of attackers and defenders counts in the damage that they do
    /// or bear, so that they can be compared.
    /// </summary>
    public sealed class PointData(PointInfo point)
    {
        public readonly PointInfo point = point;

        /// <summary>The ways from all other buildings, beginning with the one on which units would be here first.</summary>
        public readonly List<Approach> timing = [];

        /// <summary>For an own building: the building itself, and those with which it acts.</summary>
        public readonly List<PointData> cluster = [];

        /// <summary>The units inside, without those who are leaving, and with those whom an enemy will have made by the next attack.</summary>
        public float realValue;

        /// <summary>Units promised to plans, and those whom the scan has still seen here though they have been sent since.</summary>
        public int reservedCount;

        // The units on their way to the building.
        public float incomeDamage;
        public float incomeDefense;
        public bool isUnderMyAttack;
        public bool isUnderFriendsAttack;

        /// <summary>The seconds until the first enemy arrives.</summary>
        public float timeToAttack;

        // What could come from all around. Whoever is twice as far away as the nearest counts little.
        public float potencialDamageValueWithTime;
        public float potencialDefenseValueWithTime;

        // The seconds from the nearest building whose units could attack, or help; 0 when there is none.
        public float minTimeToEnemies;
        public float minTimeToAllies;

        public float fullDefenseCoefficient => point.defence.GetFullDefenseCoefficient();

        public float protectionValue => point.garrison.value * fullDefenseCoefficient;

        /// <summary>What will be left when all have arrived. Less than 0: the building falls.</summary>
        public float fullDefense => incomeDefense + protectionValue - incomeDamage;

        public float freeValue => realValue - reservedCount;
    }

    /// <param name="time">The seconds that units of the other building's owner take for it.</param>
    public readonly record struct Approach(PointData from, Route route, float time);
}
