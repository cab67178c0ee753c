using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Tutorials;

/// <summary>A hand that taps on what is to be pressed. It comes from another side in each step, so that the player notices the next.</summary>
public sealed class WaitForClickComponent : TutorialComponent
{
    private const float HandSize = 84, Reach = 34, TapTime = 0.9f;

    private int step;
    private float time;

    public void SetInfo(WindowObject component, int iterationIndex)
    {
        SetInfo(component);
        StartStep(iterationIndex);
        WindowSystem.Select(component); // for keys and gamepads
    }

    public void StartStep(int index) => (step, time) = (index, 0);

    /// <summary>The player has done it.</summary>
    public void Complete() => window!.Hide();

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time += Frame.UnscaledDeltaTime / TapTime;
    }

    /// <summary>Over the shade.</summary>
    protected override void DrawChildren(Painter painter)
    {
        base.DrawChildren(painter);
        if (shown is not { } hole) return;
        var distance = Reach * MathF.Abs(MathF.Sin(time * MathF.PI));
        var x = step % 2 == 0 ? 1 : -1;
        var y = hole.center.y + Reach + HandSize < size.y ? 1 : -1; // from above where there is no room below
        painter.Push(new(x, 0, 0, y, hole.center.x + x * distance, hole.center.y + y * distance));
        painter.Draw(painter.pictures.Get(distance < Reach / 4 ? "cursor/press" : "cursor/hand"), new(0, 0, HandSize, HandSize), Color.white, Color.white);
        painter.Pop();
    }
}
