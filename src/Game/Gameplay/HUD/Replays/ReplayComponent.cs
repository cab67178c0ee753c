using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Summary;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay.HUD;

/// <summary>The controls for the playback of a recorded match: pause, speed and timeline.</summary>
internal sealed class ReplayComponent : WindowComponent
{
    private const float MinTimelineWidth = 200;

    private readonly Battle battle;
    private readonly Replay replay;
    private readonly KeyPromptButton play;
    private readonly ReplaySpeedComponent speed;
    private readonly SliderComponent timeline = new() { skipsNavigation = true };
    private readonly MatchTimeComponent currentTime = new(), maxTime = new();

    public ReplayComponent(Battle battle, Replay replay)
    {
        (this.battle, this.replay) = (battle, replay);
        layout = LineLayout.Row(Theme.smallGap);
        this.Grow();
        play = AddPart(new KeyPromptButton("icon/pause", "Replay|Pause", Toggle, Key.Space, PadButton.South));
        AddPart(currentTime);
        AddPart(timeline.MinWidth(MinTimelineWidth).Grow());
        AddPart(maxTime);
        speed = AddPart(new ReplaySpeedComponent(battle));
        timeline.SetCallback(value => replay.GoTo((long)(replay.length * value)));
        maxTime.SetValue(ToSeconds(replay.length));
    }

    /// <summary>Handles the keys for the playback. The confirm button of a gamepad also arrives here, as Enter.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (key is Key.Left or Key.Right) return timeline.OnKey(key, repeated);
        if (key is Key.Up or Key.Down) speed.Step(key == Key.Up ? 1 : -1);
        else if (key is not (Key.Space or Key.Enter)) return false;
        else if (!repeated) play.OnClick();
        return true;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (battle.status == Battle.Status.Started) play.Show("icon/pause", "Replay|Pause");
        else if (replay.isAtEnd) play.Show("icon/restart", "Replay|Again");
        else play.Show("icon/arrow", "Replay|Play");
        timeline.SetWithoutNotify((float)replay.tick / replay.length);
        currentTime.SetValue(ToSeconds(replay.tick));
    }

    private static int ToSeconds(long tick) => (int)(tick * Network.Module.ONE_TICK_TIME_MS / 1000);

    private void Toggle()
    {
        if (battle.status == Battle.Status.Started) battle.Pause();
        else replay.Play();
    }
}

/// <summary>Buttons for the playback speed of a replay.</summary>
internal sealed class ReplaySpeedComponent : WindowComponent
{
    private const float ButtonWidth = 56;

    private static readonly (string name, float speed)[] steps = [("×½", 0.5f), ("×1", 1), ("×2", 2), ("×4", 4)];

    private readonly Battle battle;
    private readonly ButtonComponent[] buttons;

    public ReplaySpeedComponent(Battle battle)
    {
        this.battle = battle;
        (layout, box.align) = (LineLayout.Row(2), Align.Center);
        buttons = Array.ConvertAll(steps, step =>
        {
            var button = Add(new ButtonComponent { layout = StackLayout.instance, padding = (2, 4, 2, 12), skipsNavigation = true });
            button.Size(ButtonWidth, 60);
            button.box.minimum = new(ButtonWidth, 60);
            button.SetValue(step.name);
            button.SetCallback(() => battle.clock.timeScale = step.speed);
            return button;
        });
        Prompt(buttons[0], Key.Down, PadButton.Down);
        Prompt(buttons[^1], Key.Up, PadButton.Up);

        static void Prompt(ButtonComponent button, Key key, PadButton onPad)
            => button.AddPart(new KeyPrompt(key, onPad).Margin((0, -18, -4, 0)).Align(Align.End, Align.Start));
    }

    /// <param name="direction">1 for faster, -1 for slower.</param>
    public void Step(int direction)
    {
        var now = Array.FindIndex(steps, step => step.speed == battle.clock.timeScale);
        buttons[int.Clamp(now + direction, 0, steps.Length - 1)].OnClick();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        for (var i = 0; i < steps.Length; i++) buttons[i].SetColor(battle.clock.timeScale == steps[i].speed ? Theme.accent : null);
    }
}

/// <summary>A time in a match, in minutes and seconds.</summary>
internal sealed class MatchTimeComponent : TextComponent
{
    public MatchTimeComponent()
    {
        role = TextRole.Button;
        textAlign = TextAlign.Center;
        valueFormat = ValueFormat.Seconds;
        this.MinWidth(64).Align(Align.Center);
    }
}
