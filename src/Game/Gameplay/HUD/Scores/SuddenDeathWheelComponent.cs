using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.UI.Wheel;

namespace VL2.Gameplay.HUD;

/// <summary>Shows which special rule counts until the end of the match. The match has drawn it long before.</summary>
internal sealed class SuddenDeathWheelComponent : WindowComponent
{
    /// <summary>Small, since all around it people fight.</summary>
    private const float Size = 120;

    private const float ReadingTime = 4, Patience = 0.3f;
    private const int Turns = 3;

    private readonly SuddenDeathModule module;
    private readonly TurningWheelComponent wheel = new();
    private readonly Action onEnd;
    private bool hasTurned;

    public SuddenDeathWheelComponent(SuddenDeathModule module, Action onEnd)
    {
        (this.module, this.onEnd) = (module, onEnd);
        wheel.SetInfo(Array.ConvertAll(module.configs, rule => (rule.GetIconResource(IconSize.Large), 1f / module.configs.Length)));
        Add(wheel);
        box.minimum = new(Size, Size);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!hasTurned) Turn();
        // on a busy machine the wheel falls behind, and nobody shall have less time to read what it says
        if (wheel.isTurning && module.GetPreviewPhaseTime() < ReadingTime - Patience) wheel.Finish();
    }

    /// <summary>Whoever comes late, such as after a break of the line, sees at once where it stands.</summary>
    private void Turn()
    {
        hasTurned = true;
        wheel.Turn(Array.IndexOf(module.configs, module.rules), Turns, float.Max(0, module.GetPreviewPhaseTime() - ReadingTime), onEnd);
    }
}
