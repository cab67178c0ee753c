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
internal sealed class ReplayComponent : BoardComponent
{
    private const float LeastTimeline = 260, ButtonWidth = 60;

    private readonly Battle battle;
    private readonly Replay replay;
    private readonly ButtonComponent play, arrows;
    private readonly SliderComponent timeline = new() { skipsNavigation = true };
    private readonly TextComponent currentTime = CreateTime(), maxTime = CreateTime();

    public ReplayComponent(HUDScreen hud, Replay replay)
    {
        (battle, this.replay) = (hud.gameplay.battle, replay);
        (layout, padding) = (new LineLayout(false, Theme.smallGap), (12, 8, 12, Hidden + 2));
        AddPart(CreateButton("icon/back", ButtonWidth, hud.OnBackAction));
        play = AddPart(CreateButton("icon/pause", ButtonWidth, Toggle));
        AddPart(currentTime);
        AddPart(timeline.MinWidth(LeastTimeline).Grow());
        AddPart(maxTime);
        AddPart(new ReplaySpeedComponent(battle));
        AddPart(new ReplayViewersComponent(battle));
        arrows = AddPart(CreateButton("icon/orders", ButtonWidth, () => ShowArrows(!battle.HasMode(Battle.Mode.ShowArrows))));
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
        if (key is not (Key.Space or Key.Enter)) return timeline.OnKey(key, repeated);
        if (!repeated) play.OnClick();
        return true;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        play.SetIcon(battle.status == Battle.Status.Started ? "icon/pause" : replay.isAtEnd ? "icon/restart" : "icon/arrow");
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
