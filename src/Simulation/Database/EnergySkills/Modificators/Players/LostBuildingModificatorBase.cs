using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An effect on players that attaches to a building for a while when they lose it.</summary>
public abstract class SkillLostBuildingModificatorInfoBase
    : SkillPlayersModificatorInfoBase, IModifiableEffectDurationSingle, IModifiableEffectDurationRange
{
    // Seconds until the effect can attach to the first building, and from one building to the next.
    public float initialDelay = 5;
    public float period = 30;

    /// <summary>Seconds for which the effect stays on a building.</summary>
    public abstract float duration { get; set; }

    float IModifiableEffectDurationSingle.effectDuration { get => duration; set => duration = value; }
    float IModifiableEffectDurationRange.effectDurationFromValue { get => initialDelay; set => initialDelay = value; }
    float IModifiableEffectDurationRange.effectDurationToValue { get => period; set => period = value; }
}

public abstract class LostBuildingModificatorBase(SkillLostBuildingModificatorInfoBase info) : PlayersModificatorBase(info)
{
    public sealed override IEnumerable<PointInfo> FindShownPoints() => points;

    /// <summary>Attaches to a building that the effect's players have lost, and leaves it when they take it back.</summary>
    public sealed override void OnAfterCaught(Player oldOwner, PointInfo point, bool isGameEnd)
    {
        if (!values.isUsed) return;
        var isBack = IsAppliedTo(point.owner);
        if (IsAppliedTo(point))
        {
            if (isBack) Leave(point);
        }
        else if (!isBack && !isGameEnd && Memory<State>().pause <= 0 && IsAppliedTo(oldOwner)) Come(point);
    }

    protected sealed override void OnUsed() => Memory<State>().pause = info.initialDelay;

    protected sealed override void OnTick(float deltaTime)
    {
        Memory<State>().pause -= deltaTime;
        foreach (var point in points)
            if ((TimeAt(point) -= deltaTime) <= 0) Leave(point);
    }

    protected sealed override void OnDeactivate()
    {
        foreach (var point in points) Leave(point);
        base.OnDeactivate();
    }

    /// <summary>Applies the effect to a building to which it has attached.</summary>
    protected virtual void Apply(PointInfo point) { }

    /// <summary>Undoes the changes to a building when the effect leaves it.</summary>
    protected virtual void Undo(PointInfo point) { }

    private ref float TimeAt(PointInfo point) => ref battle.skills.links.GetLink(this, false, point.index).timer;

    private void Come(PointInfo point)
    {
        Memory<State>().pause = info.period;
        point.AddModificator(this);
        TimeAt(point) = info.duration;
        Apply(point);
    }

    private void Leave(PointInfo point)
    {
        Undo(point);
        point.RemoveModificator(this);
    }

    private struct State
    {
        /// <summary>Seconds until the effect can attach to the next building.</summary>
        public float pause;
    }
}

/// <summary>Makes a building easier to take for a while after the affected players have lost it.</summary>
public sealed class PlayersLowerCaughtDefense : SkillLostBuildingModificatorInfoBase
{
    /// <summary>How the defence of the building changes.</summary>
    public FloatValue defenseChange = new();

    /// <summary>In seconds.</summary>
    public float effectTime = 5;

    public override float duration { get => effectTime; set => effectTime = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersLowerCaughtDefense info) : LostBuildingModificatorBase(info)
    {
        protected override void Apply(PointInfo point) => ValueOf(point) = point.defence.Change(info.defenseChange);

        protected override void Undo(PointInfo point) => point.defence.values.personalDefenceValue /= ValueOf(point);
    }
}

/// <summary>Lets players see for a while how many units are in a building that they have lost.</summary>
public sealed class PlayersShowAmountCaught : SkillLostBuildingModificatorInfoBase
{
    /// <summary>In seconds.</summary>
    public float showTime = 5;

    public override float duration { get => showTime; set => showTime = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersShowAmountCaught info) : LostBuildingModificatorBase(info)
    {
        public override bool IsShowingCount(PointInfo point) => IsAppliedTo(point);
    }
}
