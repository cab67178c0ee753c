using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.AI.Tasks;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>
/// Looks at the whole board from time to time and plans by what it saw. Buildings near each other act together: they help each
/// other, and when they attack, their units arrive at the same moment.
/// </summary>
public sealed partial class AIQuorne : AIBase
{
    private const float Hesitation = 0.5f;

    private readonly AIQuorneComplexityInfo aiComplexityInfo;
    private readonly TaskQueue taskQueue;
    private bool readyForAction;

    // All in seconds.
    private float awaitForActionTimer;
    private float scanTimer;
    private float defenseTimer;
    private float attackTimer;
    private float upgradeTimer;

    /// <summary>From 0 to 1: the longer it has sent nobody, the less it thinks of what others may do.</summary>
    private float aiError;

    public AIQuorne(Module module, Player player, AIQuorneComplexityInfo aiComplexityInfo) : base(module, player)
    {
        this.aiComplexityInfo = aiComplexityInfo;
        taskQueue = new(this);
        allPointsData = [.. points.Select(point => new PointData(point))];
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

    internal bool Owns(PointData data) => data.point.owner == player;

    internal bool IsFriendly(PointData data) => InAlliance(data.point.owner, player);

    /// <summary>Sends what has been planned.</summary>
    internal void MoveUnits(MoveUnitsData data)
    {
        AI6Shared.InvokeSend(data.source.point, data.target.point, data.count, this);
        aiError = 0;
    }

    /// <summary>At first it leaves people some time, and maybe the first move.</summary>
    private bool IsStartOver(float deltaTime)
    {
        if (aiComplexityInfo.awaitForPlayerAction && IsWaitingForPeople()) return false;
        awaitForActionTimer -= deltaTime;
        return awaitForActionTimer <= 0;
    }

    /// <summary>Nobody does where all are computer players.</summary>
    private bool IsWaitingForPeople()
    {
        var people = Array.FindAll(battle.players.players, player => !player.isBot);
        return people.Length > 0 && !Array.Exists(people, player => player.values.hasAnyActionComplete);
    }

    private void Act(float deltaTime)
    {
        var (attack, defense) = (aiComplexityInfo.attackParameters, aiComplexityInfo.defenseParameters);
        if (IsDue(ref scanTimer, deltaTime, aiComplexityInfo.analyzePeriod)) ScanPoints();
        if (IsDue(ref defenseTimer, deltaTime, defense.delayBetweenActions, Hesitation))
        {
            DoDefense();
            DoSupport();
        }
        if (IsDue(ref attackTimer, deltaTime, attack.delayBetweenActions, Hesitation)) DoAttack();
        if (IsDue(ref upgradeTimer, deltaTime, aiComplexityInfo.upgradePeriod)) DoUpgrade();
        aiError = float.Min(1, aiError + aiComplexityInfo.additionalErrorPrecentPerSecond / 100 * deltaTime);
    }

    private bool IsDue(ref float timer, float deltaTime, float period, float hesitation = 0)
    {
        timer -= deltaTime;
        if (timer > 0) return false;
        timer = GetPause(period, hesitation);
        return true;
    }

    /// <summary>Chance keeps those who begin together from acting in the same moment.</summary>
    /// <param name="hesitation">The part of the period that it may take longer.</param>
    private float GetPause(float period, float hesitation) => period * module.GetRandom(1, 1 + hesitation);
}
