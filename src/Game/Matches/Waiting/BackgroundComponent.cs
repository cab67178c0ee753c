using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>Behind those who wait: a flight over the country, and the land of the match as soon as it is known.</summary>
internal sealed class BackgroundComponent(Pictures pictures) : WindowComponent
{
    /// <summary>Seconds in which the land comes into view, when the balloon has flown away.</summary>
    private const float OpeningTime = 0.5f;

    private readonly FlightComponent flight = new();
    private LandComponent? land;

    /// <summary>Shows the land, as soon as it is painted.</summary>
    private Action? showLand;
    private Task painting = Task.CompletedTask;

    public override bool isOpaque => alpha == 1;

    /// <param name="map">None while others are being looked for.</param>
    public void SetMap(MapHeader? map, Matching.Result? match)
    {
        land?.Destroy();
        (land, showLand, flight.active, flight.isOver) = (null, null, true, map != null);
        if (map == null) return;
        var look = match?.specialParameters ?? new(map);
        painting = Frame.IsLive ? LandAhead.Prepare(pictures, map, look, isAwaited: true) : Task.CompletedTask;
        showLand = () => land = AddPart(new LandComponent(pictures, map, look) { alpha = 0 });
    }

    public override void OnInit()
    {
        Add(flight);
        base.OnInit();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (land == null && painting.IsCompletedSuccessfully) showLand?.Invoke();
        if (land == null) return;
        land.alpha = float.Min(1, land.alpha + elapsed / OpeningTime);
        flight.active = land.alpha < 1;
    }
}
