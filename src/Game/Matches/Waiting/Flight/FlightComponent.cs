using KX;
using Stage.Windows;

namespace VL2.Matches;

/// <summary>
/// Shortens the time for those who wait for others: their hero floats over the country in a balloon, follows the pointer, and throws apples at
/// whatever else is in the air.
/// </summary>
internal sealed class FlightComponent : WindowComponent
{
    private readonly PassingLand land;
    private readonly Balloon balloon;
    private readonly Toys toys;
    private readonly Pilot pilot = new();

    public FlightComponent()
    {
        land = Add(new PassingLand());
        toys = Add(new Toys());
        balloon = Add(new Balloon());
    }

    /// <summary>Somebody has come: the balloon rises out of sight.</summary>
    public bool isOver { get; set; }

    protected override void ArrangeParts() => land.size = toys.size = size;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        balloon.Fly(isOver ? null : pilot.FindWay(size, elapsed) ?? size * new Vector2(0.3f, 0.55f), size, elapsed);
        if (pilot.Throws(elapsed) && !isOver) toys.Throw(balloon.position);
    }
}
