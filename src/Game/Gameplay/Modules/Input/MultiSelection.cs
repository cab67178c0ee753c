using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>A finger gathers every own building that it passes, and sends from all of them to where it leaves the screen.</summary>
public sealed class MultiSelection(Module input, Player actor, PointInfo? start) : WayDrawing(input, actor, 0, start)
{
    public override void Update()
    {
        var passed = input.FindPoint(pointer, actor.battle.parameters.input.multiSelectThreshold);
        if (passed?.owner == actor && !input.GetSelectedPoints(actor).Contains(passed)) input.Select(actor, passed, toggles: true);
        base.Update();
    }
}
