using KX;
using KX.Content;
using VL2.Database.EnergySkills;
using VL2.Database.Map;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>An action of the giant. All matches share these objects, so they have no state.</summary>
public abstract class GorvakAction
{
    /// <summary>The giant can start this action only if the player holds at least this many beacons.</summary>
    public int minimumDominationPointsCount;

    /// <summary>Seconds for which the giant rests after this action.</summary>
    public float nextActionTimeout;

    /// <summary>His movement during the action.</summary>
    public StateAnimationSequenceConfig.State movement = StateAnimationSequenceConfig.State.Cast;

    /// <summary>The colour of his spell, and of the marks that warn of it.</summary>
    public Color glow = Color.white;

    /// <summary>The icon shown above the buildings that the action affects.</summary>
    public PictureId icon;

    /// <summary>What he says while he prepares the action.</summary>
    public LocalizationKey says;

    internal virtual void OnLoad(GorvakBoss gorvak) { }

    internal virtual bool CanStart(GorvakBoss gorvak)
        => minimumDominationPointsCount <= 0 || gorvak.CountBeacons(gorvak.player) >= minimumDominationPointsCount;

    /// <summary>Chooses the buildings that the action affects, if it needs any.</summary>
    /// <returns>False if there is no suitable building. The action then doesn't start.</returns>
    internal virtual bool ChooseTargets(GorvakBoss gorvak, ref GorvakTargets targets) => true;

    /// <returns>False if the action couldn't be carried out.</returns>
    internal abstract bool Execute(GorvakBoss gorvak, in GorvakTargets targets);
}

/// <summary>A movement without any effect on the match.</summary>
public sealed class Animation : GorvakAction
{
    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => true;
}

/// <summary>Places units in some buildings and sends them to other buildings.</summary>
public sealed class AddUnits : GorvakAction
{
    /// <summary>The indexes of the buildings that the units come from. Indexes after the last building stand for places outside the map.</summary>
    [PointIndex] public int[] sourcePointIndices = [];

    /// <summary>The indexes of the buildings that the units are sent to. If there are none, random buildings are chosen.</summary>
    [PointIndex] public int[] targetPointIndices = [];
    public int targetPointsCount = 3;
    public int unitsPerPoint = 24;

    // Whether the units can go to random buildings of the player, and of the computer player.
    public bool moveToPlayer = true;
    public bool moveToBot = true;
    public bool isSkeleton;

    /// <summary>Chooses the buildings that the units come from, except those that the player holds.</summary>
    internal override bool ChooseTargets(GorvakBoss gorvak, ref GorvakTargets targets)
    {
        foreach (var index in sourcePointIndices)
            if (gorvak.battle.gameplay.GetPointInfo(index) is { } source && source.owner != gorvak.player) targets.Add(source);
        return targets.count > 0 && (moveToPlayer || moveToBot);
    }

    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets)
    {
        var goals = FindGoals(gorvak);
        for (var i = 0; i < targets.count; i++)
        {
            var source = targets.Get(gorvak.battle, i);
            if (source.owner != gorvak.player) Send(source, goals);
        }
        return true;
    }

    private List<PointInfo> FindGoals(GorvakBoss gorvak)
    {
        var goals = new List<PointInfo>();
        var (battle, random) = (gorvak.battle, gorvak.battle.random);
        var owner = moveToPlayer && (!moveToBot || random.GetBool()) ? gorvak.player : gorvak.bot;
        foreach (var point in battle.gameplay.points)
            if (targetPointIndices.Length > 0 ? targetPointIndices.Contains(point.index) : point.owner == owner) goals.Add(point);
        if (targetPointIndices.Length > 0) return goals;
        while (goals.Count > targetPointsCount) goals.RemoveAt(random.GetInt(0, goals.Count));
        return goals;
    }

    private void Send(PointInfo source, List<PointInfo> goals)
    {
        source.garrison.value = unitsPerPoint;
        foreach (var goal in goals)
            if (goal != source) source.battle.units.Go(source, goal, unitsPerPoint / goals.Count, isSkeletons: isSkeleton);
    }
}

/// <summary>A skill that the giant casts for his team, at no cost.</summary>
public abstract class GorvakSkillAction : GorvakAction
{
    public SkillData skillDataResource = null!;

    /// <summary>Registers the skill with the match, which must happen before the start.</summary>
    internal sealed override void OnLoad(GorvakBoss gorvak) => gorvak.battle.skills.AddCustomSkill(gorvak.bot, skillDataResource);

    private protected bool Cast(GorvakBoss gorvak, Vector2 place)
        => gorvak.battle.skills.StartSkillForPlayer(gorvak.bot, place, skillDataResource, checkCooldown: false);

    private protected bool CastAtAll(GorvakBoss gorvak, in GorvakTargets targets)
    {
        var isAnyCast = false;
        for (var i = 0; i < targets.count; i++) isAnyCast |= Cast(gorvak, targets.Get(gorvak.battle, i).position);
        return isAnyCast;
    }
}

/// <summary>A skill cast on the player's building with the highest level or the largest garrison.</summary>
public sealed class CastCaldron : GorvakSkillAction
{
    private const PointInfo.Type Kinds = PointInfo.Type.House | PointInfo.Type.Tower | PointInfo.Type.Smithy;

    internal override bool ChooseTargets(GorvakBoss gorvak, ref GorvakTargets targets)
    {
        var owner = gorvak.player;
        PointInfo? best = null, fullest = null;
        foreach (var point in gorvak.battle.gameplay.points)
        {
            if (point.owner != owner || (point.type & Kinds) == 0) continue;
            if (best == null || point.level > best.level) best = point;
            if (fullest == null || point.garrison.value > fullest.garrison.value) fullest = point;
        }
        if (best != null) targets.Add(gorvak.battle.random.GetBool() ? best : fullest!);
        return best != null;
    }

    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => CastAtAll(gorvak, targets);
}

/// <summary>A skill cast at the giant's own position.</summary>
public sealed class CastRingSkill : GorvakSkillAction
{
    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => Cast(gorvak, gorvak.config.position);
}

/// <summary>A skill cast on random buildings among its possible targets.</summary>
public sealed class SkeletonAttack2 : GorvakSkillAction
{
    public int targetPointsCount = 1;

    internal override bool ChooseTargets(GorvakBoss gorvak, ref GorvakTargets targets)
    {
        var possible = new List<IModifiable>();
        skillDataResource.items.First(element => element.isSpendsEnergy).filter!.FindPossible(possible,
            new(gorvak.bot, skillDataResource, default, 0, isAimed: true));
        for (var i = 0; i < int.Min(possible.Count, targetPointsCount); i++)
            if (possible[gorvak.battle.random.GetInt(0, possible.Count)] is PointInfo point) targets.Add(point);
        return targets.count > 0;
    }

    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => CastAtAll(gorvak, targets);
}

/// <summary>A skill that the giant can cast only if the player has more morale than the giant's team.</summary>
public sealed class AverageMoral : GorvakSkillAction
{
    /// <summary>How many more stars of morale the player must have than the giant's team.</summary>
    public float moraleStarDiff = 1;

    internal override bool CanStart(GorvakBoss gorvak)
        => base.CanStart(gorvak) && gorvak.player.morale.GetMoraleStarsCount() - gorvak.bot.morale.GetMoraleStarsCount() >= moraleStarDiff;

    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => Cast(gorvak, Vector2.zero);
}
