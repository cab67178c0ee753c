using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Summary;

namespace VL2.Gameplay.HUD;

/// <summary>The control panel for a replay or a watched live match, at the bottom of the screen.</summary>
internal sealed class PlaybackPanelComponent : WoodenPanelComponent
{
    private readonly Battle battle;
    private readonly WindowComponent time;
    private readonly KeyPromptButton back, arrows, rules;
    private readonly PerspectivesComponent perspectives;

    /// <param name="time">The clocks of the match, with the playback controls in a replay.</param>
    public PlaybackPanelComponent(HUDScreen hud, WindowComponent time)
    {
        battle = hud.gameplay.battle;
        layout = LineLayout.Row(Theme.smallGap);
        padding = (12, 8, 12, Hidden + 2);
        box.align = Align.Center;
        back = AddPart(new KeyPromptButton("icon/back", "Replay|Leave", hud.Leave, Key.Backspace, PadButton.Back));
        this.time = AddPart(time);
        perspectives = AddPart(new PerspectivesComponent(battle, hud.gameplay.perception.frame));
        arrows = AddPart(new KeyPromptButton("icon/orders", "Replay|Orders", () => ShowArrows(!battle.HasMode(Battle.Mode.ShowArrows)), Key.O,
            PadButton.West));
        rules = AddPart(new KeyPromptButton(BattleGoal.Of(battle).rules.GetIconResource(IconSize.Normal), "Replay|Rules",
            () => hud.goal.Toggle(), Key.R, PadButton.North));
    }

    /// <summary>The size that the whole panel needs.</summary>
    public Vector2 wanted => base.Measure(Vector2.one * float.PositiveInfinity);

    public override Vector2 Measure(Vector2 available)
    {
        var all = wanted;
        return all with { x = time.box.grow > 0 ? available.x : MathF.Min(available.x, all.x) };
    }

    /// <summary>Handles the keys of the panel, even if no part of it is selected.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (time.OnKey(key, repeated)) return true;
        if (key is >= Key.Digit1 and <= Key.Digit9) return perspectives.Press(key - Key.Digit1);
        if ((key switch { Key.O => arrows, Key.R => rules, Key.Backspace => back, _ => null }) is not { } button) return false;
        if (!repeated) button.OnClick();
        return true;
    }

    /// <summary>Handles the gamepad buttons that don't arrive as keys.</summary>
    public bool OnPadButton(PadButton button)
    {
        if (button is PadButton.LeftShoulder or PadButton.RightShoulder) perspectives.Step(button == PadButton.RightShoulder ? 1 : -1);
        else if (button == PadButton.West) arrows.OnClick();
        else if (button == PadButton.North) rules.OnClick();
        else if (button == PadButton.Back) back.OnClick();
        else return false;
        return true;
    }

    /// <summary>Shows other players if all shown ones are defeated. Must be called in each frame, even while the panel is hidden.</summary>
    public void FollowMatch() => perspectives.Follow();

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        arrows.SetColor(battle.HasMode(Battle.Mode.ShowArrows) ? Theme.accent : null);
    }

    private void ShowArrows(bool state)
    {
        if (state) battle.AddMode(Battle.Mode.ShowArrows);
        else battle.RemoveMode(Battle.Mode.ShowArrows);
    }
}

/// <summary>Contains the control panel. While the match runs, the panel is hidden after some seconds without input.</summary>
internal sealed class PlaybackControls : WindowComponent
{
    private const float idleDuration = 3;

    private readonly Battle battle;
    private readonly PlaybackPanelComponent panel;
    private float idleTime;
    private Vector2 lastMouse;

    public PlaybackControls(Battle battle, PlaybackPanelComponent panel)
        => (this.battle, this.panel, box.largest) = (battle, Add(panel.Margin((0, 0, 0, -WoodenPanelComponent.Hidden))), 1);

    public override bool OnKey(Key key, bool repeated)
    {
        idleTime = 0;
        return panel.OnKey(key, repeated);
    }

    public bool OnPadButton(PadButton button)
    {
        idleTime = 0;
        return panel.OnPadButton(button);
    }

    protected override float FindScale(float space) => MathF.Min(base.FindScale(space), space / panel.wanted.x);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isTouched = Pointers.mouse != lastMouse || Pointers.IsMouseDown() || Pointers.touches.Count > 0;
        idleTime = isTouched || battle.status != Battle.Status.Started ? 0 : idleTime + Frame.UnscaledDeltaTime;
        lastMouse = Pointers.mouse;
        panel.SetShown(idleTime < idleDuration);
        panel.FollowMatch();
    }
}
