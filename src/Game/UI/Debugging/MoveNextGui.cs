using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI.Debugging;

/// <summary>Lets a developer lead routines step by step through the gates of <see cref="GameProfiler.WaitNext"/>.</summary>
public sealed partial class MoveNextGui : LayoutWindow
{
    public MoveNextGui() => isOverlay = letsPointerThrough = true;

    public override void OnInit()
    {
        base.OnInit();
        var skipAll = Get<CheckboxComponent>()!;
        skipAll.SetCallback(GameProfiler.SkipAll);
        skipAll.SetValue(true);
        Get<ButtonComponent>()!.SetCallback(GameProfiler.MoveNext);
    }
}
