using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.MapEditor.Boards;

/// <summary>How many of the fallen have room in the graveyard. Nobody owns it, and it begins empty.</summary>
internal sealed class GravesComponent : WindowComponent
{
    private readonly TextComponent title = new() { role = TextRole.Strong };

    public GravesComponent(Buildings buildings)
    {
        layout = new LineLayout(true, Theme.smallGap);
        Add(title);
        Add(count).SetRange(Graveyard.Fewest, Graveyard.Most, wholeSteps: true);
        count.SetCallback(value => buildings.SetGraves((int)value));
    }

    public SliderComponent count { get; } = new();

    public void Show(MapData map)
    {
        var room = Graveyard.CountRoom(map);
        count.SetSilently(room);
        title.SetText("Editor|Graves", room);
    }
}
