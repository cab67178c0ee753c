using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map;
using VL2.Managers;

namespace VL2.Campaign;

/// <summary>A star for each strength of opponents who were beaten on a map, and hollow ones for those who are left.</summary>
internal sealed class StarsComponent : WindowComponent
{
    private const float StarSize = 20;

    private static readonly Color hollow = Color.black.WithAlpha(0.35f);

    private readonly ImageComponent[] stars = Array.ConvertAll(MapPointsModule.complexityTypes, _ => new ImageComponent { picture = "icon/star" });

    public StarsComponent()
    {
        (layout, padding) = (new LineLayout(false, 0), (8, 2));
        foreach (var star in stars) Add(star.Size(StarSize, StarSize));
    }

    public void SetVictory(AIComplexity victory)
    {
        for (var i = 0; i < stars.Length; i++) stars[i].color = i < (int)victory ? Color.white : hollow;
    }

    protected override void Draw(Painter painter) => painter.Fill(new Rect(0, 0, size.x, size.y), Theme.shade, size.y / 2);
}
