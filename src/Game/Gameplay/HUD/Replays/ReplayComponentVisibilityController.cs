using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Takes the board of a replay away while the match runs and the player only looks on. Whatever they touch brings it back.</summary>
internal sealed class ReplayComponentVisibilityController : WindowComponent
{
    private const float replayComponentIdleDuration = 3;

    private readonly Battle battle;
    private readonly ReplayComponent replayComponent;
    private float idleTime;
    private Vector2 lastMouse;

    public ReplayComponentVisibilityController(Battle battle, ReplayComponent replayComponent)
        => (this.battle, this.replayComponent) = (battle, Add(replayComponent));

    public override bool OnKey(Key key, bool repeated)
    {
        idleTime = 0;
        return replayComponent.OnKey(key, repeated);
    }

    public bool OnPadButton(PadButton button)
    {
        idleTime = 0;
        return replayComponent.OnPadButton(button);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isTouched = Pointers.mouse != lastMouse || Pointers.IsMouseDown() || Pointers.touches.Count > 0;
        idleTime = isTouched || battle.status != Battle.Status.Started ? 0 : idleTime + Frame.UnscaledDeltaTime;
        lastMouse = Pointers.mouse;
        replayComponent.SetShown(idleTime < replayComponentIdleDuration);
    }
}
