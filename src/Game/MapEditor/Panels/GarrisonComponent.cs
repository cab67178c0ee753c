/*
 * Lets the player edit the selected building, or the capacity of the graveyard, through controls
 * that the constructors connect to a shared Buildings object. The building callbacks read
 * selectionTool.building when they run, so the same components serve whichever building is
 * selected at that moment. State flows back through the Show methods, which copy it into the
 * controls without raising their callbacks; otherwise, merely displaying a building would edit it.
 * The callbacks don't call Show themselves, so texts such as the soldier count follow a change
 * once Show is called again.
 */
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;
using VL2.MapEditor.EditorTools;
using VL2.Views;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor.Panels;

/// <summary>The owner, level and garrison of a building.</summary>
internal sealed class GarrisonComponent : WindowComponent
{
    private const float Flag = 52;

    private readonly TextComponent soldiers = new() { role = TextRole.Strong };
    private readonly VariantsComponent level = new();
    private readonly SliderComponent count = new();
    private readonly List<ButtonComponent> flags = [];
    /// <summary>
    /// Index 0 is null, for a building without an owner, and the players follow. The flags and the
    /// numbered Owner texts use the same indices, so the order must stay the same in all three.
    /// </summary>
    private readonly PlayerInfo?[] owners = [null, .. MapPlayers.players];

    public GarrisonComponent(Buildings buildings, SelectionTool selectionTool)
    {
        layout = LineLayout.Column(Theme.smallGap);
        var row = Add(new Group { layout = LineLayout.Row(6) });
        foreach (var (i, owner) in owners.Index())
        {
            var flag = row.Add(new ButtonComponent { meaning = $"Editor|Owner{i}" }.Size(Flag, Flag));
            // A missing owner has no palette, so the flag takes the colour of the neutral player.
            // The callback below still passes null, not that player.
            flag.SetColor((owner ?? nobody).GetPalette()!.flagColor);
            flag.SetCallback(() => buildings.SetOwner(selectionTool.building, owner));
            flags.Add(flag);
        }
        // The control counts from 0 but levels count from 1, so the first item, index 0, sets
        // level 1. Show subtracts the 1 again.
        Add(level).SetCallback(index => buildings.SetLevel(selectionTool.building, index + 1));
        Add(soldiers);
        Add(count).SetRange(0, BuildingDetails.MaxSoldiers, wholeSteps: true);
        count.SetCallback(value => buildings.SetSoldiers(selectionTool.building, (int)value));
    }

    public ButtonComponent first => flags[0];

    private static PlayerInfo nobody => DatabaseManager.GetFilteredFirst<PlayerInfo>(player => player.isNeutral)!;

    public void Show(MapPointsModule.PointInfo point, MapHeader map)
    {
        // Null equals null, so a building without an owner gets its check on the first flag. The
        // other flags are set too, so that the check of the previous owner doesn't stay.
        for (var i = 0; i < owners.Length; i++) flags[i].SetIcon(owners[i] == point.startOwner ? "icon/check" : default);
        var highest = Buildings.FindHighestLevel(map, point.startType);
        // With a single level there is nothing to choose. The items are set before the index,
        // because their number depends on the map and the type of the building.
        level.active = highest > 1;
        level.SetItems(() => [.. Enumerable.Range(1, highest).Select(number => Localization.Get("Editor|Level", number))]);
        level.SetWithoutNotify(point.startLevel - 1);
        // Shows the garrison at index 0 of the difficulties; BuildingDetails has a slider for each
        // of them.
        count.SetWithoutNotify(point.values[0].startValue);
        soldiers.SetText("Editor|Soldiers", point.values[0].startValue);
    }
}

/// <summary>The advanced settings of a building: its type, whether it is a beacon or throne, and its garrison at each difficulty.</summary>
internal sealed class BuildingDetails : WindowComponent
{
    /// <summary>The largest garrison that players can set for the start of a match.</summary>
    public const int MaxSoldiers = 60;

    private const float NameWidth = 130;

    /// <summary>The types of buildings that can be changed into each other.</summary>
    private static readonly PointType[] types = [PointType.House, PointType.Tower, PointType.Smithy];

    private readonly VariantsComponent type = new();
    private readonly CheckboxComponent beacon = new(), throne = new();
    private readonly TextComponent goal = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    /// <summary>
    /// One entry for each of MapPointsModule.complexityTypes, in the same order. Show uses the
    /// position in this list as the index into point.values, which therefore needs at least as many
    /// entries.
    /// </summary>
    private readonly List<(TextComponent name, SliderComponent count)> garrisons = [];

    public BuildingDetails(Buildings buildings, SelectionTool selectionTool)
    {
        layout = LineLayout.Column(4);
        Add(type).SetCallback(index => buildings.SetType(selectionTool.building, types[index]));
        type.SetItems(() => Array.ConvertAll(types, type => Localization.Get($"Editor|{type}")));
        var roles = Add(new Group { layout = LineLayout.Row(4) });
        roles.Add(beacon.Grow()).SetText("Editor|Beacon");
        beacon.SetCallback(isOn => buildings.Change(selectionTool.building, point => point.isDominationPoint = isOn));
        roles.Add(throne.Grow()).SetText("Editor|Throne");
        throne.SetCallback(isOn => buildings.Change(selectionTool.building, point => point.isKingOfTheHillPoint = isOn));
        Add(goal);
        Add(new TextComponent { role = TextRole.Strong }).SetText("Editor|SoldiersAtStart");
        for (var i = 0; i < MapPointsModule.complexityTypes.Length; i++)
        {
            // A for loop shares one variable among all closures. Without this copy, each slider
            // would later use the final i, which is complexityTypes.Length and thus past the last
            // difficulty.
            var difficulty = i;
            var row = Add(new Group { layout = LineLayout.Row(4) });
            var name = row.Add(new TextComponent { role = TextRole.Small, maxLines = 1, bestFit = true }
                .Width(NameWidth).Align(Align.Center));
            var count = row.Add(new SliderComponent().Grow());
            count.SetRange(0, MaxSoldiers, wholeSteps: true);
            // The text in the last argument is built anew at each call and combines difficulty and
            // building, such as "1 7", so it differs between sliders and between buildings.
            count.SetCallback(value => buildings.Change(selectionTool.building,
                point => StartGarrison.Set(point.values[difficulty], (int)value), $"{difficulty} {selectionTool.building}"));
            garrisons.Add((name, count));
        }
    }

    /// <summary>Whether the panel shows the type of the building, so that it needs no title.</summary>
    public bool namesBuilding => type.active;

    /// <param name="map">The building's map. If the building is a beacon or throne, but no win mode of the map uses it, the panel says so.</param>
    public void Show(MapPointsModule.PointInfo point, MapHeader map)
    {
        type.active = types.Contains(point.startType);
        // IndexOf gives -1 for a type outside the list, but then the line above has hidden the
        // control.
        type.SetWithoutNotify(Array.IndexOf(types, point.startType));
        beacon.active = throne.active = point.startType != PointType.Cave; // a beacon or throne would replace the door of the burrow
        // Pairs each role with its win mode and keeps the modes that the building has a role for
        // but the map has turned off. A building that is both beacon and throne, on a map with
        // only Domination, leaves KingOfTheHill.
        ModType[] missing = [.. new[] { (point.isDominationPoint, ModType.Domination), (point.isKingOfTheHillPoint, ModType.KingOfTheHill) }
            .Where(role => role.Item1 && !map.HasModType(role.Item2)).Select(role => role.Item2)];
        goal.active = missing.Length > 0;
        // The line has room for one message. If both modes are missing, Domination is named,
        // because it comes first in the array above.
        if (goal.active) goal.SetText("Editor|NoGoal", WinModeInfo.Find(missing[0], map).title);
        beacon.SetWithoutNotify(point.isDominationPoint);
        throne.SetWithoutNotify(point.isKingOfTheHillPoint);
        foreach (var (i, (name, count)) in garrisons.Index())
        {
            var soldiers = point.values[i].startValue;
            // The closure keeps the i and soldiers of its own iteration, so the text shows the
            // number read in this call until Show runs again.
            name.SetText(() => $"{Localization.Get($"Complexity|{MapPointsModule.complexityTypes[i]}")}: {soldiers}");
            count.SetWithoutNotify(soldiers);
        }
    }
}

/// <summary>The capacity of the graveyard. A graveyard has no owner, and is empty at the start.</summary>
internal sealed class GraveyardComponent : WindowComponent
{
    private readonly TextComponent title = new() { role = TextRole.Strong };

    public GraveyardComponent(Buildings buildings)
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(title);
        Add(count).SetRange(Graveyard.Fewest, Graveyard.Most, wholeSteps: true);
        count.SetCallback(value => buildings.SetGraves((int)value));
    }

    public SliderComponent count { get; } = new();

    public void Show(MapData map)
    {
        // The capacity is counted from the map rather than read from a selected point, which is
        // why this component needs no SelectionTool.
        var room = Graveyard.CountRoom(map);
        count.SetWithoutNotify(room);
        title.SetText("Editor|Graves", room);
    }
}
