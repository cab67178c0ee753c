using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Database;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>The object on the anvil: a blank in the colour of its rarity, or the finished artifact.</summary>
/// <param name="made">The finished artifact; null until the server has sent it, shortly after the work is complete.</param>
internal readonly record struct AnvilItem(ArtifactSlotType slotType, HeroInventoryItemRarity rarity, ProfileForgeState state,
    HeroInventoryItemInfo? made = null);

/// <summary>Draws the object on the anvil, and the sparks when the hammer hits it.</summary>
internal sealed class AnvilItemView : Node
{
    private const float Reach = 190, Width = 186, Height = 152, Cooling = 1.6f, Ember = 0.55f;
    private const int Sparks = 18;

    private static readonly Color white = Color.Parse("#fff6d8");
    private static readonly Spray spray = new("effect/spark")
    {
        maximum = 50, life = (0.3f, 0.7f), speed = (160, 460), direction = (-170, -10), scale = (0.5f, 1.3f), gravity = new(0, 900), drag = 0.8f,
        colorOverLife = new(new(0, Color.white), new(0.6f, Color.white), new(1, Color.clear)),
    };

    /// <summary>The pictures of unfinished pieces, and the icons of each type of artifact, in the order of <see cref="ArtifactSlotType"/>.</summary>
    private static readonly PictureId[] blanks = ["smithy/weapon", "smithy/shield", "smithy/amulet"],
        signs = ["gear/artifacts/forged-weapon", "gear/artifacts/forged-shield", "gear/artifacts/forged-amulet"];

    /// <summary>Updated by this node, so that the sparks move at the reduced frame rate of the smithy.</summary>
    private readonly Emitter sparks = new(spray);

    private float heat = Ember, sinceStep;

    public AnvilItem item { get; set; } = new(ArtifactSlotType.Weapon, default, default);

    /// <summary>The icon that stands for a type of artifact.</summary>
    public static PictureId GetSign(ArtifactSlotType slotType) => signs[(int)slotType - 1];

    private Vector2 middle => new(0, -Height / 2);

    public void Strike()
    {
        heat = 1;
        sparks.Emit(Sparks, middle);
    }

    protected override void Update(float elapsed)
    {
        sinceStep += elapsed;
        if (sinceStep < HeroFigure.StepTime) return;
        if (!sparks.isOver) sparks.Simulate(sinceStep, restart: false);
        heat = MathF.Max(Ember, heat - sinceStep / Cooling);
        sinceStep = 0;
    }

    public override void DrawTree(Painter painter)
    {
        painter.BeginRepaintRegion(new(position.x - Reach, position.y - Height / 2 - Reach, 2 * Reach, 2 * Reach));
        base.DrawTree(painter);
        painter.EndRepaintRegion();
    }

    protected override void Draw(Painter painter)
    {
        var bounds = new Rect(-Width / 2, -Height, Width, Height);
        var color = GearPictureComponent.GetColor(item.rarity);
        if (item.state == ProfileForgeState.Ready) painter.DrawSunburst(new(-Reach, middle.y - Reach, 2 * Reach, 2 * Reach), middle, 1);
        if (item.made is { } made)
        {
            GearPictureComponent.DrawPicture(painter, made, bounds);
            return;
        }
        var isHot = item.state == ProfileForgeState.Building;
        painter.DrawGlow(middle, Reach, color.WithAlpha(isHot ? 1 : 0.4f));
        if (isHot) painter.DrawGlow(middle, Reach * (0.5f + 0.4f * heat), white.WithAlpha(heat));
        Draw(painter, blanks[(int)item.slotType - 1], bounds, isHot ? Color.Lerp(color, white, heat * 0.6f) : color);
        sparks.DrawTree(painter);
    }

    private static void Draw(Painter painter, PictureId picture, Rect bounds, Color color)
    {
        var shown = painter.pictures.Get(picture);
        var size = shown.size * MathF.Min(bounds.width / shown.size.x, bounds.height / shown.size.y);
        painter.Draw(shown, new(bounds.center.x - size.x / 2, bounds.yMax - size.y, size.x, size.y), Color.white, color);
    }
}
