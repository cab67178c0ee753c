using KX;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The buildings of a match.</summary>
public sealed partial class Module(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>Those on the map, in its order: a building's place is its index.</summary>
    public IReadOnlyList<PointInfo> points => throw new NotImplementedException();

    /// <summary>Those from which armies come to the map. Their indexes follow those of the others.</summary>
    public IReadOnlyList<PointInfo> outmapPoints => throw new NotImplementedException();

    public IReadOnlyList<CaveGroup> caves => throw new NotImplementedException();

    /// <summary>The one that gathers souls, if the map has any.</summary>
    public PointInfo? graveyard => throw new NotImplementedException();

    /// <summary>None for an index without a building.</summary>
    public PointInfo? GetPointInfo(int index) => throw new NotImplementedException();

    public PointInfo? GetNearestPoint(Vector2 position, float maxRadius, Func<PointInfo, bool>? filter = null)
        => throw new NotImplementedException();
}
