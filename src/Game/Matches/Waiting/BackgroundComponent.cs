using Stage.Drawing;
using Stage.Windows;
using VL2.Database;

namespace VL2.Matches;

/// <summary>Behind those who wait: a flight over the country, and the land of the match as soon as it is known.</summary>
internal sealed class BackgroundComponent(Pictures pictures) : WindowComponent
{
    /// <summary>Seconds in which the land comes into view, when the balloon has flown away.</summary>
    private const float OpeningTime = 0.5f;

    private readonly FlightComponent flight = new();
    private LandComponent? land;

    public override bool isOpaque => alpha == 1;

    /// <param name="map">None while others are being looked for.</param>
    public void SetMap(MapHeader? map)
    {
        land?.Destroy();
        land = map == null ? null : AddPart(new LandComponent(pictures, map) { alpha = 0 });
        (flight.active, flight.isOver) = (true, map != null);
    }

    public override void OnInit()
    {
        Add(flight);
        base.OnInit();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (land == null) return;
        land.alpha = float.Min(1, land.alpha + elapsed / OpeningTime);
        flight.active = land.alpha < 1;
    }
}
