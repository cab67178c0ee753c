using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Leaderboards;

/// <summary>A number of points with their icon.</summary>
internal sealed class PointsComponent : WindowComponent
{
    private const float SignSize = 24;

    private readonly TextComponent number = new() { role = TextRole.Number, textAlign = TextAlign.Right };

    public PointsComponent(PointsKind points)
    {
        layout = LineLayout.Row(Theme.smallGap);
        purpose = points.purpose;
        this.Align(Align.Center);
        Add(number.Align(Align.Center));
        Add(new ImageComponent { picture = points.sign }.Size(SignSize, SignSize).Align(Align.Center));
    }

    public void SetPoints(int points) => number.SetValue(points);
}
