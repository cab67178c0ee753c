using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Takes the board away while the match runs and the player only looks on. Whatever they touch brings it back.</summary>
internal sealed class WatchBoardVisibilityController : WindowComponent
{
    private const float idleDuration = 3;

    private readonly Battle battle;
    private readonly WatchBoardComponent board;
    private float idleTime;
    private Vector2 lastMouse;

    public WatchBoardVisibilityController(Battle battle, WatchBoardComponent board)
        => (this.battle, this.board) = (battle, Add(board));

    public override bool OnKey(Key key, bool repeated)
    {
        idleTime = 0;
        return board.OnKey(key, repeated);
    }

    public bool OnPadButton(PadButton button)
    {
        idleTime = 0;
        return board.OnPadButton(button);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isTouched = Pointers.mouse != lastMouse || Pointers.IsMouseDown() || Pointers.touches.Count > 0;
        idleTime = isTouched || battle.status != Battle.Status.Started ? 0 : idleTime + Frame.UnscaledDeltaTime;
        lastMouse = Pointers.mouse;
        board.SetShown(idleTime < idleDuration);
        board.FollowMatch();
    }
}
