using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>The smithy, where the smith hammers while he makes an artifact.</summary>
internal sealed class Smithy : IndoorBackground
{
    /// <summary>The progress of a stroke at which the hammer hits.</summary>
    private const float Hit = 0.45f;

    private static readonly Vector2 worksAt = new(-0.7f, 0.8f);

    private readonly HearthLight light;
    private readonly AnvilItemView onAnvil;
    private readonly HeroFigure smith;
    private float progress;

    public Smithy(WindowObject free) : base(free)
    {
        light = Place(new HearthLight { position = new(402, 572) });
        onAnvil = Place(new AnvilItemView { position = new(536, 630) });
        smith = Place(new HeroFigure { picture = "smithy/smith" });
        smith.Arrange(new(494, 300, 380, 400));
    }

    protected override PictureId picture => "smithy/room";
    protected override Rect heart => new(272, 322, 620, 382);
    protected override float floorLine => 600;
    protected override Color wall { get; } = Color.Parse("#5f4747");
    protected override Color floor { get; } = Color.Parse("#4d382f");

    public void Show(AnvilItem item)
    {
        onAnvil.item = item;
        var isAtWork = item.state == ProfileForgeState.Building;
        smith.isAtWork = isAtWork;
        smith.interest = isAtWork ? worksAt : null;
        light.isBright = isAtWork;
    }

    public void Rejoice() => smith.Rejoice();

    protected override void Update(float elapsed)
    {
        if (smith.isAtWork && progress < Hit && smith.progress >= Hit) onAnvil.Strike();
        progress = smith.progress;
    }
}

/// <summary>The light of a fire. It flickers unless the player is inactive.</summary>
internal sealed class HearthLight : Node
{
    private const float StepTime = 1 / 10f, Radius = 150;

    private static readonly Color color = Color.Parse("#ffb04a");

    private float time, sinceStep;

    public bool isBright { get; set; }

    protected override void Update(float elapsed)
    {
        sinceStep += elapsed;
        if (sinceStep < StepTime || LastInputDevice.isIdle) return;
        time += sinceStep;
        sinceStep = 0;
    }

    public override void DrawTree(Painter painter)
    {
        painter.BeginRepaintRegion(new(position.x - Radius, position.y - Radius, 2 * Radius, 2 * Radius));
        base.DrawTree(painter);
        painter.EndRepaintRegion();
    }

    protected override void Draw(Painter painter)
    {
        var flicker = MathF.Sin(5.1f * time) * MathF.Sin(3.7f * time + 1); // two frequencies, so that the flickering looks irregular
        painter.DrawGlow(Vector2.zero, Radius, color.WithAlpha((isBright ? 0.5f : 0.26f) + 0.12f * flicker));
    }
}
