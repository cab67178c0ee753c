using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.MapEditor.Hands;
using VL2.Views;

namespace VL2.MapEditor.Boards;

/// <summary>Whose a building is, how large, and how many wait there.</summary>
internal sealed class GarrisonComponent : WindowComponent
{
    private const float Flag = 52;

    private readonly TextComponent soldiers = new() { role = TextRole.Strong };
    private readonly VariantsComponent level = new();
    private readonly SliderComponent count = new();
    private readonly List<ButtonComponent> flags = [];
    private readonly PlayerInfo?[] owners = [null, .. Seats.players];

    public GarrisonComponent(Buildings buildings, MovingHand hand)
    {
        layout = new LineLayout(true, Theme.smallGap);
        var row = Add(new Group { layout = new LineLayout(false, 6) });
        foreach (var (i, owner) in owners.Index())
        {
            var flag = row.Add(new ButtonComponent { meaning = $"Editor|Owner{i}" }.Size(Flag, Flag));
            flag.SetColor((owner ?? nobody).GetPalette()!.flagColor);
            flag.SetCallback(() => buildings.SetOwner(hand.building, owner));
            flags.Add(flag);
        }
        Add(level).SetCallback(index => buildings.SetLevel(hand.building, index + 1));
        Add(soldiers);
        Add(count).SetRange(0, BuildingDetails.MostSoldiers, wholeSteps: true);
        count.SetCallback(value => buildings.SetSoldiers(hand.building, (int)value));
    }

    public ButtonComponent first => flags[0];

    private static PlayerInfo nobody => DatabaseManager.GetFilteredFirst<PlayerInfo>(player => player.isNeutral)!;

    public void Show(MapPointsModule.PointInfo point, MapHeader map)
    {
        for (var i = 0; i < owners.Length; i++) flags[i].SetIcon(owners[i] == point.startOwner ? "icon/check" : default);
        var highest = (map.neutralRace!.buildings ?? []).Where(building => building.parameters!.type == point.startType)
            .Select(building => building.parameters!.level).DefaultIfEmpty(1).Max();
        level.active = highest > 1;
        level.SetItems([.. Enumerable.Range(1, highest).Select(number => Localization.Get("Editor|Level", number))]);
        level.SetSilently(point.startLevel - 1);
        count.SetSilently(point.values[0].startValue);
        soldiers.SetText("Editor|Soldiers", point.values[0].startValue);
    }
}
