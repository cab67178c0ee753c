using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Units that leave a building or die in it.</summary>
public sealed partial class BaseModule
{
    /// <summary>The units inside. Caves of one group share them.</summary>
    public float value
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>So many units fit in.</summary>
    public int maxValue => throw new NotImplementedException();

    public void Add(float count) => throw new NotImplementedException();

    /// <summary>Takes units out for a group that leaves.</summary>
    /// <returns>How many there were.</returns>
    public int Allocate(int count, bool decreaseUnits) => throw new NotImplementedException();

    /// <returns>The group that goes, or none when nobody can.</returns>
    public UnitGroup? Go(PointInfo target, int count, bool checkCount = true, bool isSentByEnemySkill = false,
        Player? defaultOwner = null, Player? sender = null, bool isSkeletons = false) => throw new NotImplementedException();

    /// <returns>How many have died.</returns>
    public int KillUnits(int count, PlayerStatistic.Key reason, bool silentKill = false, bool shakeBuilding = true)
        => throw new NotImplementedException();
}
