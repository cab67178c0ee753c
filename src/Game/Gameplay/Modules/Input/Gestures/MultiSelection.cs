using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>A finger gathers every own building that it passes, and sends from all of them to where it leaves the screen.</summary>
public sealed class MultiSelection(PlayerInput person, PointInfo? start) : WayDrawing(person, 0, start)
{
    public override void Update()
    {
        var passed = person.FindPoint(pointer, player.battle.parameters.input.multiSelectThreshold);
        if (passed?.Obeys(player) == true && !person.selection.points.Contains(passed)) person.selection.Select(passed, toggles: true);
        base.Update();
    }
}
