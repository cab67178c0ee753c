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

    /// <summary>The backlight of heroes who haven't joined.</summary>
    private static readonly Color eveningSun = Color.Parse("#ffc46b");

    private readonly HeroFigure figure = new();
    private readonly HeroSurroundings surroundings = new();
    private readonly ImageComponent bubble = new() { picture = "sign/speech", padding = (18, 18, 18, 34) };
    private readonly EmotionView emotion = new();
    private HeroInfo? hero;
    private SkinHeroInfo? look;
    private int said;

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

    /// <inheritdoc cref="HeroSurroundings.hasNeighbour"/>
    public bool hasNeighbour { set => surroundings.hasNeighbour = value; }

    /// <summary>Called shortly after the player presses the hero. If null, the hero shows their thoughts instead.</summary>
    public Action? onPressed { get; init; }

    /// <summary>
    /// Called first for a press beside the hero's body, with its point on the stage. Returns whether the press was meant for something else there.
    /// </summary>
    public Predicate<Vector2>? onPressedBeside { get; init; }

    public override bool takesPointer => true;

    private Rect figurePlace => new(figure.position.x, figure.position.y, figure.size.x, figure.size.y);

    /// <param name="look">The look to show; null for the look that the player has chosen.</param>
    /// <param name="picture">The picture to show instead of the hero's; empty for the hero's own.</param>
    public void SetInfo(HeroInfo hero, SkinHeroInfo? look = null, PictureId picture = default)
    {
        var isPale = applyGrayscale && !HeroesManager.HasJoined(hero);
        figure.colorMode = isPale ? ColorMode.Grey : ColorMode.Normal;
        figure.rim = isPale ? eveningSun : null;
        surroundings.season = SeasonInfo.current?.land;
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
        if (!figure.body.Contains(figure.ToLocal(click.position)) && PressBeside(click.position)) return true;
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

    private bool PressBeside(Vector2 point)
        => (standsOutside && surroundings.Press(ToLocal(point), figurePlace)) || onPressedBeside?.Invoke(point) == true;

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

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        surroundings.Update(elapsed);
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (standsOutside) surroundings.Draw(painter, figurePlace);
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
