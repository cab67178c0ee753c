using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Gameplay.Modules.Gameplay;

// For computer players and the interface: nothing in the match itself depends on who listens. Lessons belong to it, so they are always told.
public sealed partial class Module
{
    public event Action<PointInfo>? onPointUpgradeBegin;

    /// <summary>The builders are done. Listeners hear whether they were interrupted.</summary>
    public event Action<PointInfo, bool>? onPointUpgradeEnd;

    /// <summary>Builders begin to turn a building of one type into another, or into the next level of the same.</summary>
    public event Action<PointInfo, PointInfo.Type, PointInfo.Type>? onPointConvertBegin;
    public event Action<PointInfo, PointInfo.Type>? onPointConvertEnd;

    /// <summary>Somebody has taken a building from its old owner.</summary>
    public event Action<Player, PointInfo>? onPointCaught;

    internal void RaisePointUpgradeBegin(PointInfo point) => onPointUpgradeBegin?.Invoke(point);

    internal void RaisePointUpgradeEnd(PointInfo point, bool interrupted) => onPointUpgradeEnd?.Invoke(point, interrupted);

    internal void RaisePointConvertBegin(PointInfo point, PointInfo.Type oldType, PointInfo.Type newType)
    {
        onPointConvertBegin?.Invoke(point, oldType, newType);
        Tell(point, oldType == newType ? LessonEvent.UpgradeStarted : LessonEvent.ConvertStarted, newType);
    }

    /// <param name="oldType">The type that stood there before: the same if it is the next level.</param>
    internal void RaisePointConvertEnd(PointInfo point, PointInfo.Type oldType, PointInfo.Type newType)
    {
        onPointConvertEnd?.Invoke(point, newType);
        Tell(point, oldType == newType ? LessonEvent.Upgraded : LessonEvent.Converted, newType);
    }

    internal void RaisePointCaught(Player oldOwner, PointInfo point)
    {
        onPointCaught?.Invoke(oldOwner, point);
        Tell(point, LessonEvent.Caught, point.type);
    }

    private void Tell(PointInfo point, LessonEvent what, PointInfo.Type type)
        => battle.tutorials.Hear(point.owner, new(what, point.index, count: (int)type));
}
