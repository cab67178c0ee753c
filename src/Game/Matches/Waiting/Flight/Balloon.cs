using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>The player's hero in a balloon. The position is that of the hero in the basket.</summary>
internal sealed class Balloon : Node
{
    private const float Haste = 2.2f, LeanPerSpeed = 0.03f, MaxLean = 9, SwayHeight = 9, HeroSize = 104;

    /// <summary>The least window height at which the balloon has its full size. In lower windows it is smaller.</summary>
    private const float UsualSky = 720;

    /// <summary>The least distance of the hero from the sides of the sky, and from a panel beside the hero.</summary>
    public const float Beside = 110;

    /// <summary>The least distances of the hero from the upper and the lower edge of the sky.</summary>
    private const float Above = 250, Below = 90;

    private static readonly Vector2 start = new(-200, 260);

    private readonly SkinHeroInfo hero = HeroesManager.instance.leader.GetLook();
    private Vector2 place = start;
    private float time;

    /// <param name="target">Where the player wants to fly; null to let the balloon rise out of sight.</param>
    /// <param name="floor">The y position below which the balloon wouldn't be visible.</param>
    public void Fly(Vector2? target, Vector2 sky, float floor, float elapsed)
    {
        time += elapsed;
        var share = float.Min(1, sky.y / UsualSky);
        scale = Vector2.one * share;
        var (above, below, beside) = (Above * share, Below * share, Beside * share);
        var goal = target is { } there
            ? new(float.Clamp(there.x, beside, sky.x - beside), float.Clamp(there.y, above, MathF.Max(above, floor - below)))
            : new Vector2(place.x + 60, -Above);
        var delta = (goal - place) * float.Min(1, Haste * elapsed);
        place += delta;
        position = place + new Vector2(0, SwayHeight * MathF.Sin(time * 1.3f));
        var lean = elapsed > 0 ? float.Clamp(delta.x / elapsed * LeanPerSpeed, -MaxLean, MaxLean) : 0;
        angle += (lean - angle) * float.Min(1, 4 * elapsed);
    }

    protected override void Draw(Painter painter)
    {
        Draw("flight/balloon", -222, hero.color);
        var face = painter.pictures.Get(hero.GetIconResource(IconSize.Normal));
        painter.Draw(face, new(-HeroSize / 2, 32 - HeroSize, HeroSize, HeroSize), Color.white, hero.color);
        Draw("flight/basket", 18, hero.color);

        void Draw(string name, float top, Color owner)
        {
            var picture = painter.pictures.Get(name);
            painter.Draw(picture, new(-picture.size.x / 2, top, picture.size.x, picture.size.y), Color.white, owner);
        }
    }
}
