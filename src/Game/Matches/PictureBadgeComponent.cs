using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Matches;

/// <summary>A small wooden panel over the edge of a picture, with an icon and a short text.</summary>
internal sealed class PictureBadgeComponent : PanelComponent
{
    public PictureBadgeComponent(float signSize, params WindowObject[] words) : base(PanelKind.Wood)
    {
        layout = LineLayout.Row(4);
        padding = (8, 2, 14, 9);
        Add(sign.Size(signSize, signSize).Align(Align.Center));
        foreach (var part in words) Add(part.Align(Align.Center));
    }

    public ImageComponent sign { get; } = new();
}
