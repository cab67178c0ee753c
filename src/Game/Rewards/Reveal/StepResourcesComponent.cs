using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>Gold, gems and all else that is only a number.</summary>
internal sealed class StepResourcesComponent : RevealStep
{
    private readonly int count;

    public StepResourcesComponent(DropEntry[] entries)
    {
        count = entries.Length;
        layout = new LineLayout(false, Theme.gap, Stage.Windows.Align.Center);
        foreach (var entry in entries)
        {
            var column = Add(new Group { layout = new LineLayout(true, Theme.gap) }.Align(Stage.Windows.Align.Center));
            column.Add(new ImageComponent { picture = entry.picture }.Size(140, 140).Align(Stage.Windows.Align.Center));
            column.Add(new TextComponent { role = TextRole.BigNumber, textAlign = Stage.Drawing.TextAlign.Center }).SetValue(entry.count, "+{0:#,0}");
        }
    }

    public override int thingCount => count;

    protected override float length => 0.3f;
}
