using Stage.Drawing;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>Holds a part that stands in another pose than its place in the layout would have it. At first it isn't there yet.</summary>
internal sealed class PosedComponent : WindowComponent
{
    public PosedComponent() => alpha = 0;

    public Pose pose
    {
        get;
        set => (field, alpha) = (value, value.scale.x > 0 ? 1 : 0);
    }

    protected override void DrawChildren(Painter painter)
    {
        painter.Push(pose.Around(size / 2));
        base.DrawChildren(painter);
        painter.Pop();
    }
}
