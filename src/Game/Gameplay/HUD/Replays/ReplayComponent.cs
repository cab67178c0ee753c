using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay.HUD;

/// <summary>Leads through the time of a match that is watched again, and chooses how fast it goes.</summary>
internal sealed class ReplayComponent : WindowComponent
{
    private const float LeastTimeline = 200;

    private readonly Battle battle;
    private readonly Replay replay;
    private readonly ReplayButton play;
    private readonly ReplaySpeedComponent speed;
    private readonly SliderComponent timeline = new() { skipsNavigation = true };
    private readonly TimeOfMatch currentTime = new(), maxTime = new();

    public ReplayComponent(Battle battle, Replay replay)
    {
        (this.battle, this.replay) = (battle, replay);
        layout = new LineLayout(false, Theme.smallGap);
        this.Grow();
        play = AddPart(new ReplayButton("icon/pause", "Replay|Pause", Toggle, Key.Space, PadButton.South));
        AddPart(currentTime);
        AddPart(timeline.MinWidth(LeastTimeline).Grow());
        AddPart(maxTime);
        speed = AddPart(new ReplaySpeedComponent(battle));
        timeline.SetCallback(value => replay.GoTo((long)(replay.length * value)));
        maxTime.SetValue(ToSeconds(replay.length));
    }

    /// <summary>A gamepad's button to confirm comes as Enter.</summary>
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
        timeline.SetSilently((float)replay.tick / replay.length);
        currentTime.SetValue(ToSeconds(replay.tick));
    }

    private static int ToSeconds(long tick) => (int)(tick * Network.Module.ONE_TICK_TIME_MS / 1000);

    private void Toggle()
    {
        if (battle.status == Battle.Status.Started) battle.Pause();
        else replay.Play();
    }
}
