using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>
/// The room behind the page: the smith stands at his anvil before the fire. What has to be seen of it takes the place that the boards leave free.
/// </summary>
/// <param name="free">That place.</param>
internal sealed class Smithy(WindowObject free) : Node
{
    private const float Closest = 1.5f;

    /// <summary>The moment of a blow at which the hammer is down.</summary>
    private const float Hit = 0.45f;

    /// <summary>Fire, anvil and smith, in the units of the room's picture, and the line between its wall and its floor.</summary>
    private static readonly Rect heart = new(272, 322, 620, 382);
    private const float FloorLine = 600;

    private static readonly Vector2 worksAt = new(-0.7f, 0.8f);
    private static readonly Color wall = Color.Parse("#5f4747"), floor = Color.Parse("#4d382f");

    private readonly Node room = new();
    private readonly HearthLight light = new() { position = new(402, 572) };
    private readonly AnvilPiece piece = new() { position = new(536, 630) };
    private readonly HeroFigure smith = new() { picture = "smithy/smith" };
    private float progress;

    public void Show(AnvilLoad load)
    {
        if (room.parent == null) Furnish();
        piece.load = load;
        var isAtWork = load.state == ProfileForgeState.Building;
        (smith.isAtWork, smith.interest, light.isBright) = (isAtWork, isAtWork ? worksAt : null, isAtWork);
    }

    public void Rejoice() => smith.Rejoice();

    protected override void Update(float elapsed)
    {
        if (smith.isAtWork && progress < Hit && smith.progress >= Hit) piece.Strike();
        progress = smith.progress;
    }

    protected override void Draw(Painter painter)
    {
        var place = free.placeOnStage;
        var toRoom = worldTransform.Inverse();
        var (corner, end) = (toRoom.Apply(place.position), toRoom.Apply(place.position + place.size));
        var scale = float.Clamp(MathF.Min((end.x - corner.x) / heart.width, (end.y - corner.y) / heart.height), 0.1f, Closest);
        room.scale = Vector2.one * scale;
        room.position = new((corner.x + end.x) / 2 - heart.center.x * scale, end.y - heart.yMax * scale);
        var line = room.position.y + FloorLine * scale;
        painter.Fill(new(0, 0, size.x, line), wall);
        painter.Fill(new(0, line, size.x, MathF.Max(0, size.y - line)), floor);
    }

    private void Furnish()
    {
        Add(room).Add(new Cutout("smithy/room"));
        room.Add(light);
        room.Add(piece);
        room.Add(smith).Arrange(new(494, 300, 380, 400));
    }
}
