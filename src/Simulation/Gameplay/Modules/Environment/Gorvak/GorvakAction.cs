using KX;
using KX.Content;
using VL2.Database.EnergySkills;
using VL2.Database.Map;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>Something that the giant does. All matches share the record.</summary>
public abstract class GorvakAction
{
    /// <summary>How many beacons the player has to hold before the giant does it.</summary>
    public int minimumDominationPointsCount;

    /// <summary>The seconds until he does anything else, from the end of this action on.</summary>
    public float nextActionTimeout;

    /// <summary>How he moves meanwhile.</summary>
    public StateAnimationSequenceConfig.State movement = StateAnimationSequenceConfig.State.Cast;

    /// <summary>What shines in his hands.</summary>
    public Color glow = Color.white;

    /// <summary>What will come of it, as a sign at the buildings that he means.</summary>
    public PictureId icon;

    /// <summary>What he says while he works on it.</summary>
    public LocalizationKey says;

    internal virtual void OnLoad(GorvakBoss gorvak) { }

    internal virtual bool CanStart(GorvakBoss gorvak)
        => minimumDominationPointsCount <= 0 || gorvak.CountBeacons(gorvak.player) >= minimumDominationPointsCount;

    /// <summary>Chooses where it will happen, if that is at certain buildings.</summary>
    /// <returns>False when there is no such building: then he thinks of something else.</returns>
    internal virtual bool Aim(GorvakBoss gorvak, ref GorvakTargets targets) => true;

    /// <returns>Whether anything has come of it.</returns>
    internal abstract bool Execute(GorvakBoss gorvak, in GorvakTargets targets);
}

/// <summary>A movement that changes nothing in the match.</summary>
public sealed class Animation : GorvakAction
{
    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => true;
}

/// <summary>The giant fills buildings with soldiers, and lets these march.</summary>
public sealed class AddUnits : GorvakAction
{
    /// <summary>The buildings where the soldiers come from. Numbers behind those of the map's points mean the places outside it.</summary>
    [PointIndex] public int[] sourcePointIndices = [];

    /// <summary>The buildings where they go. Without any, chance decides among the buildings of a side.</summary>
    [PointIndex] public int[] targetPointIndices = [];
    public int targetPointsCount = 3;
    public int unitsPerPoint = 24;

    // Whose buildings they may go to.
    public bool moveToPlayer = true;
    public bool moveToBot = true;
    public bool isSkeleton;

    /// <summary>Chooses where the soldiers come from. What the player has taken is of no use to the giant any more.</summary>
    internal override bool Aim(GorvakBoss gorvak, ref GorvakTargets targets)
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

/// <summary>A skill that the giant casts for the side that he helps. It costs that side nothing.</summary>
public abstract class GorvakSkillAction : GorvakAction
{
    public SkillData skillDataResource = null!;

    /// <summary>Lets the match know the skill, as it has to from the beginning.</summary>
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

/// <summary>A skill for the player's best building, or for the fullest one.</summary>
public sealed class CastCaldron : GorvakSkillAction
{
    private const PointInfo.Type Kinds = PointInfo.Type.House | PointInfo.Type.Tower | PointInfo.Type.Smithy;

    internal override bool Aim(GorvakBoss gorvak, ref GorvakTargets targets)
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

/// <summary>A skill that goes out from the giant himself.</summary>
public sealed class CastRingSkill : GorvakSkillAction
{
    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => Cast(gorvak, gorvak.config.position);
}

/// <summary>A skill that falls on several buildings by chance, of those that it can hit.</summary>
public sealed class SkeletonAttack2 : GorvakSkillAction
{
    public int targetPointsCount = 1;

    internal override bool Aim(GorvakBoss gorvak, ref GorvakTargets targets)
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

/// <summary>A skill for when the player's army is in much better spirits than that of the opponent.</summary>
public sealed class AverageMoral : GorvakSkillAction
{
    /// <summary>How many more stars than the opponent the player must have.</summary>
    public float moraleStarDiff = 1;

    internal override bool CanStart(GorvakBoss gorvak)
        => base.CanStart(gorvak) && gorvak.player.morale.GetMoraleStarsCount() - gorvak.bot.morale.GetMoraleStarsCount() >= moraleStarDiff;

    internal override bool Execute(GorvakBoss gorvak, in GorvakTargets targets) => Cast(gorvak, Vector2.zero);
}
