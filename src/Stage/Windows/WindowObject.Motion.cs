using KX.Engine;
using Stage.Drawing;

namespace Stage.Windows;

// Movement of its look.
public abstract partial class WindowObject
{
    public Motion motion { get; } = new();

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        motion.Step(Frame.UnscaledDeltaTime);
    }

    public override void DrawTree(Painter painter)
    {
        if (motion.isPlain)
        {
            base.DrawTree(painter);
            return;
        }
        if (motion.alpha <= 0) return;
        painter.Push(motion.Around(new(position.x, position.y, size.x, size.y)), motion.alpha);
        base.DrawTree(painter);
        painter.Pop();
    }
}
