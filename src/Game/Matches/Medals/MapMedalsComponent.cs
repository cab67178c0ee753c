using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Campaign;
using VL2.Database;
using VL2.Managers;

namespace VL2.Matches;

/// <summary>Shows the medals that the player has won on a map, and the best time there.</summary>
public sealed class MapMedalsComponent : WindowComponent
{
    private const float ClockSize = 20;

    private readonly Group clock = new() { layout = LineLayout.Row(4) };
    private readonly TextComponent time = new() { role = TextRole.Small, valueFormat = ValueFormat.Seconds };
    private readonly StarsComponent medals = new();
    private MapHeader? map;
    private AIComplexity? strength;

    public MapMedalsComponent()
    {
        layout = LineLayout.Row(2);
        Add(clock.Align(Align.Center).Margin((0, 0, 6, 0)));
        clock.Add(new ImageComponent { picture = "icon/clock" }.Size(ClockSize, ClockSize).Align(Align.Center));
        clock.Add(time);
        Add(medals.Align(Align.Center));
    }

    /// <param name="strength">
    /// The shown best time is against opponents of this strength; null for the strongest that the player has beaten on the map.
    /// </param>
    public void SetMap(MapHeader map, AIComplexity? strength = null)
    {
        (this.map, this.strength) = (map, strength);
        Show();
    }

    /// <summary>Updates the medals, since the player may have just won.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Show();
    }

    private void Show()
    {
        if (map == null) return;
        var victories = FinishedMatches.instance.mapVictories;
        medals.SetVictory(victories.GetStrongest(map.mapId) ?? AIComplexity.Any);
        var best = (strength ?? victories.GetStrongest(map.mapId)) is { } shown ? victories.GetBestTime(map.mapId, shown) : null;
        clock.active = best != null;
        time.SetValue(best ?? 0);
    }
}
