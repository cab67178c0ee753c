using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers;

namespace VL2.Matches;

/// <summary>
/// Which opponents the player has beaten on a map: a mark for each strength, where those still to be won are hollow. The best
/// time stands beside them.
/// </summary>
public sealed class MarksComponent : WindowComponent
{
    private const float MarkSize = 26, ClockSize = 20;

    private static readonly Color hollow = Color.black.WithAlpha(0.14f);

    private readonly Group clock = new() { layout = new LineLayout(false, 4) };
    private readonly TextComponent time = new() { role = TextRole.Small, valueFormat = ValueFormat.Seconds };
    private readonly ImageComponent[] marks
        = Array.ConvertAll(MapPointsModule.complexityTypes, strength => new ImageComponent { picture = GetPicture(strength) });
    private MapHeader? map;
    private AIComplexity? strength;

    public MarksComponent()
    {
        layout = new LineLayout(false, 2);
        Add(clock.Align(Stage.Windows.Align.Center).Margin((0, 0, 6, 0)));
        clock.Add(new ImageComponent { picture = "icon/clock" }.Size(ClockSize, ClockSize).Align(Stage.Windows.Align.Center));
        clock.Add(time);
        foreach (var mark in marks) Add(mark.Size(MarkSize, MarkSize).Align(Stage.Windows.Align.Center));
    }

    public static PictureId GetPicture(AIComplexity strength) => $"mark/{strength}".ToLowerInvariant();

    /// <param name="strength">Whose best time is shown; without it that of the strongest who were beaten.</param>
    public void SetMap(MapHeader map, AIComplexity? strength = null)
    {
        (this.map, this.strength) = (map, strength);
        Show();
    }

    /// <summary>The player may come from a victory.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Show();
    }

    private void Show()
    {
        if (map == null) return;
        var won = MatchesManager.instance.wonMaps;
        for (var i = 0; i < marks.Length; i++)
            marks[i].color = won.IsWon(map.mapId, MapPointsModule.complexityTypes[i]) ? Color.white : hollow;
        var best = (strength ?? won.GetStrongest(map.mapId)) is { } shown ? won.GetBestTime(map.mapId, shown) : null;
        clock.active = best != null;
        time.SetValue(best ?? 0);
    }
}
