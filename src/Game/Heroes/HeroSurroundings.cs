using KX;
using KX.Content;
using Stage.Animation;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>The bush, the fence and the bird beside a hero who stands outdoors.</summary>
internal sealed class HeroSurroundings
{
    /// <summary>The space beside the hero that the things need, relative to the hero's size.</summary>
    private const float Beside = 0.33f;

    /// <summary>The movement of the bird after a press, relative to the hero's size.</summary>
    private const float HopStiffness = 300, HopDamping = 0.5f, HopPush = 2.2f;

    /// <summary>The things, with their position and size relative to the hero. Living ones aren't covered with snow or moss.</summary>
    private static readonly (PictureId picture, Rect bounds, bool isAlive)
        bush = ("nature/near-bush", new(-0.14f, 0.72f, 0.42f, 0.32f), false),
        fence = ("nature/near-fence", new(0.83f, 0.575f, 0.5f, 0.425f), false),
        bird = ("nature/near-bird", new(1.007f, 0.552f, 0.262f, 0.169f), true);

    private Spring hop = new(0);

    /// <summary>Whether something else takes the place of the bush.</summary>
    public bool hasNeighbour { private get; set; }

    /// <summary>The look of the current season.</summary>
    public SeasonLand? season { private get; set; }

    public void Update(float elapsed) => hop.Step(elapsed, HopStiffness, HopDamping);

    /// <summary>Lets the bird hop and sing if it is at this point.</summary>
    public bool Press(Vector2 point, Rect hero)
    {
        if (!HasRoom(hero) || !Place(bird.bounds, hero).Contains(point)) return false;
        hop.velocity -= HopPush;
        Sound.Play("ambience/bird");
        return true;
    }

    public void Draw(Painter painter, Rect hero)
    {
        if (!HasRoom(hero)) return;
        if (!hasNeighbour) Draw(painter, bush, hero);
        Draw(painter, fence, hero);
        Draw(painter, bird with { bounds = bird.bounds with { y = bird.bounds.y + MathF.Min(0, hop.value) } }, hero);
    }

    /// <summary>Whether nothing would be cut off.</summary>
    private static bool HasRoom(Rect hero) => hero.width * Beside <= hero.x + Theme.gap;

    private static Rect Place(Rect bounds, Rect hero)
        => new(hero.x + bounds.x * hero.width, hero.y + bounds.y * hero.height, bounds.width * hero.width, bounds.height * hero.height);

    private void Draw(Painter painter, (PictureId picture, Rect bounds, bool isAlive) thing, Rect hero)
        => painter.Draw(painter.pictures.Get(thing.picture, new(cover: thing.isAlive ? null : season?.ground.cover)), Place(thing.bounds, hero),
            season?.lightOnThings ?? Color.white, Color.white);
}
