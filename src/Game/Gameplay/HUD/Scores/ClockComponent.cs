using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The clock of a timed match: the remaining seconds in a ring that burns down like a fuse. Marks on the ring show when the match will speed up.
/// </summary>
internal sealed class ClockComponent : WindowComponent
{
    private const float Side = 58, Line = 6, TimeEnds = 10, SpeedWidth = 54;

    private const int Corners = 48;

    private static readonly TextStyle number = new(20, TextWeight.Black) { outline = 3, outlineColor = Theme.outline };

    private static readonly Spray sparks = new("effect/spark")
    {
        maximum = 60, life = (0.3f, 0.7f), speed = (60, 180), direction = (0, 360), scale = (0.3f, 0.7f), spin = (-200, 200), drag = 2,
    };

    private readonly Battle battle;
    private readonly BattleParametersInfo.TimeMod.Item[] phases;
    private readonly Emitter bombFire;
    private readonly Label secondsLeft = new() { style = number, position = ring.center };
    private readonly Label speed = new() { style = number, position = new(Side + SpeedWidth / 2, Side / 2), color = Theme.chalk };
    private readonly float whole;
    private int seconds = -1;
    private float shownSpeed;

    public ClockComponent(Battle battle)
    {
        this.battle = battle;
        phases = battle.parameters.common.timeModParameters.items ?? [];
        whole = left;
        Add(secondsLeft);
        bombFire = Add(new Emitter(sparks));
        box.minimum = new(Side, Side);
        if (phases.Length == 0) return;
        Add(speed);
        box.minimum = new(Side + SpeedWidth, Side); // however long the speed is, so that the scores beside the clock never leap
    }

    /// <summary>The background of the clock: the colour of the leading side; null if no side leads.</summary>
    public Color? background { get; set; }

    public override string description => $"clock \"{seconds}\"";
    public override bool takesPointer => true;

    private float left => MathF.Max(0, battle.gameMod.values.cooldown);

    private static Rect ring => new(0, 0, Side, Side);

    public static string Write(float speed) => string.Create(Localization.numbers, $"x{speed:0.##}");

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        ShowSpeed();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (Utilities.Set(ref shownSpeed, battle.time.GetTimeScale(ModuleGroup.Gameplay))) ShowSpeed();
        var now = (int)MathF.Ceiling(left);
        if (now == seconds) return;
        if (Array.Exists(phases, phase => phase.cooldown >= now && phase.cooldown < seconds)) Spark(15);
        if (now < TimeEnds && seconds >= 0) Tick(now);
        seconds = now;
        secondsLeft.text = $"{now}";
        secondsLeft.color = now <= TimeEnds ? Theme.tooExpensive : Theme.chalk;
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(ring, Theme.outline, Side / 2);
        painter.Fill(ring.Inset(Line + 4), background ?? Theme.disabled, Side / 2 - Line - 4);
        DrawFuse(painter);
        foreach (var phase in phases)
            if (phase.cooldown < left) painter.Fill(new Rect(Around(phase.cooldown).x, Around(phase.cooldown).y, 0, 0).Inset(-4), Theme.chalk, 4);
    }

    /// <summary>Shows the current speed of the match. The tooltip lists the speeds that are still to come.</summary>
    private void ShowSpeed()
    {
        if (phases.Length == 0) return;
        speed.text = Write(shownSpeed);
        var coming = from phase in phases where phase.cooldown < left select Localization.Get("Sign|ClockMark", phase.cooldown, Write(phase.speed));
        meaning = string.Join('\n', coming.Prepend(Localization.Get("Sign|Clock")));
    }

    /// <summary>Draws the fuse from its burning end to the top, where it ends.</summary>
    private void DrawFuse(Painter painter)
    {
        Span<Vector2> points = stackalloc Vector2[Corners];
        for (var i = 0; i < Corners; i++) points[i] = Around(left * i / (Corners - 1));
        painter.Line(points, Theme.accent, Line);
    }

    /// <summary>The position of the burning end for this number of remaining seconds.</summary>
    private Vector2 Around(float seconds)
    {
        var (sin, cos) = MathF.SinCos((1 - seconds / whole) * MathF.Tau);
        return ring.center + new Vector2(sin, -cos) * ((Side - Line - 3) / 2);
    }

    /// <summary>Plays a sound for each of the last seconds, and at the end shows an explosion of sparks.</summary>
    private void Tick(int now)
    {
        motion.Hop();
        if (now > 0) Sound.Play("match/count");
        else Spark(60);
    }

    private void Spark(int count) => bombFire.Emit(count, Around(left));
}
