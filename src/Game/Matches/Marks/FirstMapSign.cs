using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Matches;

/// <summary>Tells newcomers among many maps where to begin. Whoever has won somewhere finds their own way.</summary>
internal sealed class FirstMapSign : PanelComponent
{
    private MapHeader? map;

    public FirstMapSign() : base(PanelKind.Wood)
    {
        (color, padding) = (Theme.accent, (18, 3, 18, 11));
        Add(new TextComponent { role = TextRole.Button }.Align(Align.Center)).SetText("Map|First");
    }

    /// <param name="map">None if it can't be chosen.</param>
    public void SetMap(MapHeader? map)
    {
        this.map = map;
        Show();
    }

    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Show();
    }

    private void Show() => active = map != null && map == MapOrder.first;
}
