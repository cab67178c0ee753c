using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using VL2.ServerApi;
using VL2.Views;

namespace VL2.Events.SlotMachine;

/// <summary>
/// The slot machine with its lever. Its lamps flash while the reels turn, and faster while the last reel can win a piece of the prize.
/// </summary>
public sealed class SlotMachineComponent : WindowComponent
{
    /// <summary>The aspect ratio including the lever, and the lever's share of the width.</summary>
    private const float Ratio = 1.16f, LeverShare = 0.13f;

    private const float Near = 1.06f;

    private const int Lamps = 9;

    /// <summary>The speed of the moving lights, in lamps per second: normally, and while the last reel can win a piece of the prize.</summary>
    private const float Running = 9, Hurrying = 26;

    private static readonly Color lit = Color.Parse("#fff0a0"), unlit = Color.Parse("#a8642a"), knob = Color.Parse("#d8503a"),
        steel = Color.Parse("#b9c0c4");

    private readonly Reel[] reels = [new(), new(), new()];
    private Spring lever = new(0);
    private float lamps;

    /// <summary>Raised when the player presses the machine.</summary>
    public event Action? Pressed;

    /// <summary>Raised with the index of a reel when it has stopped.</summary>
    public event Action<int>? Stopped;

    /// <summary>Whether the machine is enlarged for a moment of suspense.</summary>
    public bool isTense
    {
        get;
        set
        {
            field = value;
            motion.ScaleTo(value ? Near : 1);
        }
    }

    /// <summary>The number of highlighted symbols, counted from the left.</summary>
    public int highlightedCount { get; set; }

    public bool isTurning => Array.Exists(reels, reel => reel.isTurning);

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => press.button == 0;

    public override bool OnPointerClicked(PointerEvent click)
    {
        Pressed?.Invoke();
        return true;
    }

    public void SetInfo(RollDataType[][] symbols)
    {
        for (var i = 0; i < reels.Length; i++) reels[i].SetInfo([.. symbols[i].Select(EventSlotMachine.GetPicture)]);
    }

    public void PullLever()
    {
        lever.velocity = 16;
        highlightedCount = 0;
        Sound.Play("reels/lever");
    }

    /// <inheritdoc cref="Reel.Turn"/>
    public void Turn(int reel, int stop, int turns, float seconds, float creeping) => reels[reel].Turn(stop, turns, seconds, creeping);

    /// <summary>Moves all reels to their final positions immediately.</summary>
    public void Finish()
    {
        foreach (var reel in reels) reel.Finish();
        Step(0);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        lever.Step(Frame.UnscaledDeltaTime, 120, 0.5f);
        Step(Frame.UnscaledDeltaTime);
    }

    protected override void Draw(Painter painter)
    {
        var height = MathF.Min(size.y, size.x / Ratio);
        var width = height * Ratio;
        var body = new Rect((size.x - width) / 2, (size.y - height) / 2, width * (1 - LeverShare), height);
        painter.DrawShadow(new(body.x - 8, body.yMax - height * 0.06f, body.width * 1.12f, height * 0.09f));
        DrawLever(painter, new(body.xMax - 4, body.y + height * 0.56f), height * 0.3f, width * LeverShare);
        painter.Draw(new SlotMachineSurface(), body, Color.white);
        for (var i = 0; i < reels.Length; i++)
        {
            var window = SlotMachineSurface.GetWindow(body, i, reels.Length);
            if (i < highlightedCount)
                painter.Fill(new(window.x, window.center.y - window.height * 0.2f, window.width, window.height * 0.4f), Theme.accent.WithAlpha(0.55f),
                    8);
            reels[i].Draw(painter, window);
            painter.Draw(new ReelShade(), window, Color.white);
        }
        for (var i = 0; i < Lamps; i++)
            DrawLamp(painter, SlotMachineSurface.GetLamp(body, i / (Lamps - 1f)), height * 0.021f,
                (i + (int)lamps) % 3 == 0 || highlightedCount == reels.Length);
    }

    private void Step(float elapsed)
    {
        if (!isTurning) return;
        lamps = (lamps + elapsed * (isTense ? Hurrying : Running)) % Lamps;
        for (var i = 0; i < reels.Length; i++)
        {
            if (!reels[i].isTurning) continue;
            if (reels[i].Step(elapsed)) Sound.Play("reels/tick");
            if (!reels[i].isTurning) Stopped?.Invoke(i);
        }
    }

    /// <summary>Draws the lever, which stands upright at rest. When it is pulled, it moves down and towards the viewer.</summary>
    private void DrawLever(Painter painter, Vector2 foot, float length, float reach)
    {
        var down = Math.Clamp(lever.value, -0.1f, 1);
        var elbow = foot + new Vector2(reach * 0.5f, 0);
        var end = foot + new Vector2(reach * 0.62f, -length * (1 - 1.7f * down));
        foreach (var (color, thick) in new[] { (Theme.outline, 16f), (steel, 9f) }) painter.Line([foot, elbow, end], color, thick);
        DrawLamp(painter, end, length * (0.13f + 0.03f * down), isLit: false, knob);
    }

    private static void DrawLamp(Painter painter, Vector2 position, float radius, bool isLit, Color? color = null)
    {
        if (isLit) Disc(radius * 2, lit.WithAlpha(0.35f));
        Disc(radius + Theme.line, Theme.outline);
        Disc(radius, color ?? (isLit ? lit : unlit));
        painter.Fill(new(position.x - radius * 0.55f, position.y - radius * 0.6f, radius * 0.5f, radius * 0.5f), Color.white.WithAlpha(0.7f),
            radius * 0.25f);

        void Disc(float size, Color paint) => painter.Fill(new(position.x - size, position.y - size, 2 * size, 2 * size), paint, size);
    }
}
