using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Story;
using VL2.MapEditor.Hands;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor.Boards;

/// <summary>What few people ask of a building: whether a match is about it, and how many wait there at each difficulty.</summary>
internal sealed class BuildingDetails : WindowComponent
{
    /// <summary>That a board offers at the start.</summary>
    public const int MostSoldiers = 60;

    private const float NameWidth = 130;

    private readonly CheckboxComponent beacon = new(), throne = new();
    private readonly TextComponent goal = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly List<(TextComponent name, SliderComponent count)> garrisons = [];

    public BuildingDetails(Buildings buildings, MovingHand hand)
    {
        layout = new LineLayout(true, 4);
        Add(beacon).SetText("Editor|Beacon");
        beacon.SetCallback(isOn => buildings.Change(hand.building, point => point.isDominationPoint = isOn));
        Add(throne).SetText("Editor|Throne");
        throne.SetCallback(isOn => buildings.Change(hand.building, point => point.isKingOfTheHillPoint = isOn));
        Add(goal);
        for (var i = 0; i < MapPointsModule.complexityTypes.Length; i++)
        {
            var difficulty = i;
            var row = Add(new Group { layout = new LineLayout(false, 4) });
            var name = row.Add(new TextComponent { role = TextRole.Small, maxLines = 1, bestFit = true }
                .Width(NameWidth).Align(Align.Center));
            var count = row.Add(new SliderComponent().Grow());
            count.SetRange(0, MostSoldiers, wholeSteps: true);
            count.SetCallback(value => buildings.Change(hand.building,
                point => Buildings.Set(point.values[difficulty], (int)value), $"{difficulty} {hand.building}"));
            garrisons.Add((name, count));
        }
    }

    /// <param name="map">Its battles can be about something else.</param>
    public void Show(MapPointsModule.PointInfo point, MapHeader map)
    {
        beacon.active = throne.active = point.startType != PointType.Cave; // it would be no door any more
        ModType[] missing = [.. new[] { (point.isDominationPoint, ModType.Domination), (point.isKingOfTheHillPoint, ModType.KingOfTheHill) }
            .Where(role => role.Item1 && !map.HasModType(role.Item2)).Select(role => role.Item2)];
        goal.active = missing.Length > 0;
        if (goal.active) goal.SetText("Editor|NoGoal", Localization.Get(WinModeInfo.Find(missing[0], map).title));
        beacon.SetSilently(point.isDominationPoint);
        throne.SetSilently(point.isKingOfTheHillPoint);
        foreach (var (i, (name, count)) in garrisons.Index())
        {
            name.SetValue($"{Localization.Get($"Complexity|{MapPointsModule.complexityTypes[i]}")}: {point.values[i].startValue}");
            count.SetSilently(point.values[i].startValue);
        }
    }
}
