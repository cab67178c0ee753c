using KX;
using KX.Content;
using KX.Engine;
using SkiaSharp;
using Stage.Animation;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Sounds;
using Stage.Windows;
using VL2.Views;

namespace VL2.UI.Wheel;

/// <summary>A wheel of fortune on its stand. A leather pointer at the top hits the pegs, and shows the winning field at the end.</summary>
public sealed class TurningWheelComponent : WindowComponent
{
    private const float Foot = 18, TongueLength = 46, TongueWidth = 15, LargestPicture = 60, SmallestPicture = 30;

    /// <summary>The size of the component below which the pointer is scaled down together with the wheel.</summary>
    private const float MinSize = 165;

    private static readonly Color wood = Color.Parse("#7a4a2c"), leather = Color.Parse("#b8402c");

    /// <summary>The speed of an idle wheel, in turns per second.</summary>
    private const float Drift = 0.03f;

    /// <summary>The points of the highlight on the rim, in turns from the top. It doesn't rotate with the wheel.</summary>
    private static readonly float[] shine = [.. Enumerable.Range(0, 13).Select(step => 0.8f + step * 0.01f)];

    private WheelSurface surface = new([], []);
    private PictureId[] pictures = [];
    private WheelSpin? spin;
    private Action? onEnd;
    private Spring tongue = new(0), sway = new(0);
    private float turned;

    /// <summary>Raised when the player presses the wheel.</summary>
    public event Action? Pressed;

    public bool isTurning => spin != null;

    /// <summary>Whether the wheel turns slowly while it is idle, to attract attention.</summary>
    public bool isInviting { get; set; }

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => press.button == 0;

    public override bool OnPointerClicked(PointerEvent click)
    {
        Pressed?.Invoke();
        return true;
    }

    /// <summary>The index of the field at the top of the wheel, where the leather pointer is.</summary>
    public int fieldAtTop { get; private set; }

    /// <param name="fields">The picture and the chance of each field. The chances add up to 1, unless the wheel is empty.</param>
    /// <returns>The colours of the fields.</returns>
    public Color[] SetInfo((PictureId picture, float chance)[] fields)
    {
        var edges = new float[fields.Length];
        for (var i = 0; i < edges.Length; i++) edges[i] = (i == 0 ? 0 : edges[i - 1]) + fields[i].chance;
        if (!surface.edges.SequenceEqual(edges))
        {
            surface = new(edges, WheelColors.Choose(fields.Select(field => field.chance)));
            turned = -edges[0] / 2;
            fieldAtTop = 0;
        }
        pictures = Array.ConvertAll(fields, field => field.picture);
        return surface.colors;
    }

    /// <summary>Turns the wheel until the pointer is at a random position in a field.</summary>
    /// <param name="field">The index of the field. If it doesn't exist, the wheel doesn't turn.</param>
    public void Turn(int field, int turns, float seconds, Action onEnd)
    {
        if (field < 0 || field >= surface.edges.Length)
        {
            onEnd();
            return;
        }
        var (begin, end) = surface.FindField(field);
        spin = new(turned, float.Lerp(begin, end, GlobalRandom.Range(0.1f, 0.9f)), turns, seconds);
        this.onEnd = onEnd;
    }

    /// <summary>Moves the wheel to its final position immediately.</summary>
    public void Finish()
    {
        spin?.End();
        Step(0);
    }

    /// <summary>Lets the wheel swing slightly when it appears.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        sway.value = 0;
        sway.velocity = 0.16f;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        tongue.Step(Frame.UnscaledDeltaTime, 700, 0.35f);
        sway.Step(Frame.UnscaledDeltaTime, 40, 0.3f);
        Step(Frame.UnscaledDeltaTime);
    }

    protected override void Draw(Painter painter)
    {
        var scale = MathF.Min(1, MathF.Min(size.x, size.y) / MinSize);
        var space = size / scale;
        painter.Push(Transform2D.From(Vector2.zero, new(scale, scale), 0));
        var radius = MathF.Min(space.x, space.y - TongueLength / 2 - Foot) / 2;
        var middle = new Vector2(space.x / 2, TongueLength / 2 + radius);
        DrawStand(painter, middle, radius, space.y - 10);
        painter.Fill(new(middle.x - radius + 4, middle.y - radius + 10, 2 * radius, 2 * radius), Theme.outline.WithAlpha(0.3f), radius);
        painter.Push(Transform2D.From(middle, Vector2.one, (turned + sway.value) * 360));
        painter.Draw(surface, new(-radius, -radius, 2 * radius, 2 * radius), Color.white);
        for (var i = 0; i < pictures.Length; i++) DrawPicture(painter, i, radius);
        painter.Pop();
        painter.Line([.. shine.Select(turn => middle + WheelSurface.At(turn, radius * (1 - WheelSurface.Rim * 0.3f)))], Color.white.WithAlpha(0.5f),
            radius * 0.02f);
        DrawTongue(painter, middle - new Vector2(0, radius + TongueLength * 0.3f));
        painter.Pop();
    }

    private void Step(float elapsed)
    {
        if (spin == null && (!isInviting || LastInputDevice.isIdle)) return;
        spin?.Step(elapsed);
        turned = spin?.angle ?? WheelSpin.Wrap(turned + elapsed * Drift);
        var now = surface.FindFieldAt(WheelSpin.Wrap(-turned));
        if (now != fieldAtTop)
        {
            fieldAtTop = now;
            tongue.value = 1;
            if (spin != null) Sound.Play("wheel/peg");
        }
        if (spin is not { hasEnded: true }) return;
        spin = null;
        onEnd!();
    }

    /// <summary>Draws the picture of a field. In a narrow field it is on the rim, where there is more room.</summary>
    private void DrawPicture(Painter painter, int field, float radius)
    {
        var (begin, end) = surface.FindField(field);
        if (begin == end) return; // the field has been removed from the wheel
        var space = (end - begin) * MathF.Tau * radius * 0.6f;
        var isNarrow = space < SmallestPicture;
        var side = isNarrow ? SmallestPicture : MathF.Min(space, LargestPicture);
        var turn = (begin + end) / 2;
        painter.Push(Transform2D.From(WheelSurface.At(turn, radius * (isNarrow ? 1 - WheelSurface.Rim / 2 : 0.66f)), Vector2.one, turn * 360));
        if (isNarrow) DrawMedal(painter, SmallestPicture * 0.68f, surface.colors[field]);
        var picture = painter.pictures.Get(pictures[field]);
        var fit = side / MathF.Max(picture.size.x, picture.size.y);
        painter.Draw(picture, new(-picture.size.x * fit / 2, -picture.size.y * fit / 2, picture.size.x * fit, picture.size.y * fit), Color.white,
            Color.white);
        painter.Pop();
    }

    private static void DrawMedal(Painter painter, float radius, Color color)
    {
        painter.Fill(new(-radius, -radius, 2 * radius, 2 * radius), Theme.outline, radius);
        radius -= Theme.line;
        painter.Fill(new(-radius, -radius, 2 * radius, 2 * radius), color, radius);
    }

    private void DrawStand(Painter painter, Vector2 middle, float radius, float ground)
    {
        foreach (var side in (float[])[-1, 1])
        {
            Vector2[] leg = [middle, new(middle.x + side * radius * 0.62f, ground)];
            painter.DrawShadow(new(leg[1].x - 28, ground - 4, 76, 22));
            painter.Line(leg, Theme.outline, 26);
            painter.Line(leg, wood, 20);
        }
    }

    private void DrawTongue(Painter painter, Vector2 top)
    {
        painter.Push(Transform2D.From(top, Vector2.one, tongue.value * 32));
        using var builder = new SKPathBuilder();
        builder.AddPoly([new(-TongueWidth, 0), new(TongueWidth, 0), new(0, TongueLength)]);
        using var shape = builder.Detach();
        painter.Outline(shape, Theme.outline, 2 * Theme.line);
        painter.Area(shape, leather);
        painter.Pop();
    }
}
