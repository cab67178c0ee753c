using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The board below a match that is watched again: it leads through the time of the match, and chooses how fast it goes and whose side is
/// shown. Where there isn't room for all of it everything gets smaller.
/// </summary>
internal sealed class ReplayComponent : HangingBoardComponent
{
    private const float LeastTimeline = 200;

    private readonly Battle battle;
    private readonly Replay replay;
    private readonly ReplayButton back, play, arrows;
    private readonly ReplaySpeedComponent speed;
    private readonly ReplayViewersComponent viewers;
    private readonly SliderComponent timeline = new() { skipsNavigation = true };
    private readonly TextComponent currentTime = CreateTime(), maxTime = CreateTime();

    public ReplayComponent(HUDScreen hud, Replay replay)
    {
        (battle, this.replay) = (hud.gameplay.battle, replay);
        (layout, padding) = (new LineLayout(false, Theme.smallGap), (12, 8, 12, Hidden + 2));
        back = AddPart(new ReplayButton("icon/back", "Replay|Leave", hud.Leave, Key.Backspace, PadButton.Back));
        play = AddPart(new ReplayButton("icon/pause", "Replay|Pause", Toggle, Key.Space, PadButton.South));
        AddPart(currentTime);
        AddPart(timeline.MinWidth(LeastTimeline).Grow());
        AddPart(maxTime);
        speed = AddPart(new ReplaySpeedComponent(battle));
        viewers = AddPart(new ReplayViewersComponent(battle));
        arrows = AddPart(new ReplayButton("icon/orders", "Replay|Orders", () => ShowArrows(!battle.HasMode(Battle.Mode.ShowArrows)), Key.O, PadButton.West));
        timeline.SetCallback(value => replay.GoTo((long)(replay.length * value)));
        maxTime.SetValue(ToSeconds(replay.length));
    }

    public override Vector2 Measure(Vector2 available)
    {
        var wanted = base.Measure(Vector2.one * float.PositiveInfinity);
        return new(available.x, wanted.y * FitInto(available.x));
    }

    public override void Arrange(Rect place)
    {
        scale = Vector2.one * FitInto(place.width);
        base.Arrange(place with { width = place.width / scale.x, height = place.height / scale.y });
    }

    /// <summary>They work wherever the player has pressed last. A gamepad's button to confirm comes as Enter.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (key is Key.Left or Key.Right) return timeline.OnKey(key, repeated);
        if (key is Key.Up or Key.Down) speed.Step(key == Key.Up ? 1 : -1);
        else if (key is >= Key.Digit1 and <= Key.Digit9) return viewers.Press(key - Key.Digit1);
        else if (FindButton(key) is not { } button) return false;
        else if (!repeated) button.OnClick();
        return true;
    }

    /// <summary>What the keys don't do for it.</summary>
    public bool OnPadButton(PadButton button)
    {
        if (button is PadButton.LeftShoulder or PadButton.RightShoulder) viewers.Step(button == PadButton.RightShoulder ? 1 : -1);
        else if (button == PadButton.West) arrows.OnClick();
        else if (button == PadButton.Back) back.OnClick();
        else return false;
        return true;
    }

    private ButtonComponent? FindButton(Key key) => key switch
    {
        Key.Space or Key.Enter => play,
        Key.O => arrows,
        Key.Backspace => back,
        _ => null,
    };

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (battle.status == Battle.Status.Started) play.Show("icon/pause", "Replay|Pause");
        else if (replay.isAtEnd) play.Show("icon/restart", "Replay|Again");
        else play.Show("icon/arrow", "Replay|Play");
        arrows.SetColor(battle.HasMode(Battle.Mode.ShowArrows) ? Theme.accent : null);
        timeline.SetSilently((float)replay.tick / replay.length);
        currentTime.SetValue(ToSeconds(replay.tick));
    }

    private static TextComponent CreateTime() => new TextComponent
    {
        role = TextRole.Button, textAlign = Stage.Drawing.TextAlign.Center, valueFormat = ValueFormat.Seconds,
    }.MinWidth(64).Align(Stage.Windows.Align.Center);

    private static int ToSeconds(long tick) => (int)(tick * Network.Module.ONE_TICK_TIME_MS / 1000);

    private void Toggle()
    {
        if (battle.status == Battle.Status.Started) battle.Pause();
        else replay.Play();
    }

    private void ShowArrows(bool state)
    {
        if (state) battle.AddMode(Battle.Mode.ShowArrows);
        else battle.RemoveMode(Battle.Mode.ShowArrows);
    }

    /// <returns>The scale that everything needs.</returns>
    private float FitInto(float room) => MathF.Min(1, room / base.Measure(Vector2.one * float.PositiveInfinity).x);
}
