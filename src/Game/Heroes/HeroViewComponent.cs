using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay.HUD;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>A large animated hero, who stands on the lower edge of the area and reacts to a press.</summary>
public sealed class HeroViewComponent : WindowComponent
{
    private const float Largest = 400, BubbleWidth = 108, BubbleHeight = 120;

    /// <summary>Seconds between a press on the hero and the call of <see cref="onPressed"/>.</summary>
    private const float TimeToGreet = 0.45f;

    /// <summary>The space beside the hero that the objects need outdoors, relative to the hero's size.</summary>
    private const float Beside = 0.33f;

    /// <summary>
    /// Objects beside a hero outdoors, with their position and size relative to the hero. Living ones aren't covered with snow or moss.
    /// </summary>
    private static readonly (PictureId picture, Rect bounds, bool isAlive)
        bush = ("nature/near-bush", new(-0.14f, 0.72f, 0.42f, 0.32f), false),
        fence = ("nature/near-fence", new(0.83f, 0.575f, 0.5f, 0.425f), false),
        bird = ("nature/near-bird", new(1.007f, 0.552f, 0.262f, 0.169f), true);

    /// <summary>The backlight of heroes who haven't joined.</summary>
    private static readonly Color eveningSun = Color.Parse("#ffc46b");

    private readonly HeroFigure figure = new();
    private readonly ImageComponent bubble = new() { picture = "sign/speech", padding = (18, 18, 18, 34) };
    private readonly EmotionView emotion = new();
    private HeroInfo? hero;
    private SkinHeroInfo? look;
    private int said;

    /// <summary>The look of the current season, which affects the objects beside the hero.</summary>
    private SeasonLand? season;

    public HeroViewComponent()
    {
        Add(figure);
        Add(bubble).SetVisible(false);
        bubble.Add(emotion);
    }

    /// <summary>Whether heroes who haven't joined are shown in grey.</summary>
    public bool applyGrayscale { get; init; } = true;

    /// <summary>Whether the hero stands in the village behind the page, with objects beside them.</summary>
    public bool standsOutside { get; init; }

    /// <summary>Whether something else takes the place of the bush beside the hero.</summary>
    public bool hasNeighbour { private get; set; }

    /// <summary>Called shortly after the player presses the hero. If null, the hero shows their thoughts instead.</summary>
    public Action? onPressed { get; init; }

    public override bool takesPointer => true;

    /// <param name="look">The look to show; null for the look that the player has chosen.</param>
    /// <param name="picture">The picture to show instead of the hero's; empty for the hero's own.</param>
    public void SetInfo(HeroInfo hero, SkinHeroInfo? look = null, PictureId picture = default)
    {
        var isPale = applyGrayscale && !HeroesManager.HasJoined(hero);
        figure.colorMode = isPale ? ColorMode.Grey : ColorMode.Normal;
        figure.rim = isPale ? eveningSun : null;
        season = standsOutside ? SeasonInfo.current?.land : null;
        look ??= hero.GetLook();
        if (hero == this.hero && look == this.look) return;
        if (this.hero != null) figure.motion.Hop();
        this.hero = hero;
        this.look = look;
        said = 0;
        figure.picture = picture.isEmpty ? look.GetIconResource(IconSize.Large) : picture;
        bubble.ownerColor = emotion.ownerColor = look.color;
        bubble.SetVisible(false);
    }

    /// <summary>Lets the hero celebrate a success, such as a new level.</summary>
    public void OnUpgrade()
    {
        figure.Rejoice();
        Say(hero?.temper?.victory);
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        figure.Greet();
    }

    public override bool OnPointerDown(PointerEvent press) => true;

    public override bool OnPointerClicked(PointerEvent click)
    {
        figure.motion.Hop();
        figure.Greet();
        if (onPressed != null)
        {
            Coroutines.RunWaitSeconds(InvokePressed, TimeToGreet, this);
            return true;
        }
        if (hero?.temper is not { } temper) return true;
        EmotionInfo?[] thoughts = [temper.victory, temper.conquest, temper.defence, temper.loss, temper.ruin];
        if (thoughts.OfType<EmotionInfo>().Distinct().ToArray() is { Length: > 0 } own) Say(own[said++ % own.Length]);
        return true;
    }

    /// <summary>Calls <see cref="onPressed"/>, unless another window has been opened since the press.</summary>
    private void InvokePressed()
    {
        if (window == WindowSystem.Current) onPressed!();
    }

    protected override void ArrangeParts()
    {
        var side = MathF.Min(Largest, MathF.Min(size.x, size.y));
        var bounds = new Rect((size.x - side) / 2, size.y - side, side, side);
        figure.Arrange(bounds);
        bubble.Arrange(new(MathF.Min(bounds.xMax - side / 8, size.x - BubbleWidth), MathF.Max(0, bounds.y), BubbleWidth, BubbleHeight));
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (!standsOutside || figure.size.x * Beside > figure.position.x + Theme.gap) return; // the objects would be cut off
        if (!hasNeighbour) DrawBeside(painter, bush);
        DrawBeside(painter, fence);
        DrawBeside(painter, bird);
    }

    private void DrawBeside(Painter painter, (PictureId picture, Rect bounds, bool isAlive) thing)
    {
        var (picture, bounds, isAlive) = thing;
        painter.Draw(painter.pictures.Get(picture, new(cover: isAlive ? null : season?.ground.cover)),
            new(figure.position.x + bounds.x * figure.size.x, figure.position.y + bounds.y * figure.size.y, bounds.width * figure.size.x,
                bounds.height * figure.size.y), season?.lightOnThings ?? Color.white, Color.white);
    }

    /// <summary>Lets the hero express a thought with a speech bubble and an animation.</summary>
    public void Say(EmotionInfo? thought)
    {
        if (thought == null) return;
        if (thought.motion is EmotionMotion.Sob or EmotionMotion.Tremble or EmotionMotion.Duck) figure.Grieve();
        else figure.Rejoice();
        bubble.Show(Appearance.Again);
        emotion.Play(thought, () => bubble.Hide(), playSounds: true);
    }
}
