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

/// <summary>A hero in large, who stands on the lower edge of their place, lives there, and says what they think when somebody touches them.</summary>
public sealed class HeroViewComponent : WindowComponent
{
    private const float Largest = 400, BubbleWidth = 108, BubbleHeight = 120;

    /// <summary>Seconds for which heroes greet before they lead on.</summary>
    private const float TimeToGreet = 0.45f;

    /// <summary>Room on both sides that things beside a hero outdoors need, as a part of the hero's size.</summary>
    private const float Beside = 0.33f;

    /// <summary>
    /// Things beside a hero outdoors: where each begins and how large it is, both in parts of the hero's size. On what lives there nothing settles.
    /// </summary>
    private static readonly (PictureId picture, Rect place, bool isAlive)
        bush = ("nature/near-bush", new(-0.14f, 0.72f, 0.42f, 0.32f), false),
        fence = ("nature/near-fence", new(0.83f, 0.575f, 0.5f, 0.425f), false),
        bird = ("nature/near-bird", new(1.007f, 0.552f, 0.262f, 0.169f), true);

    /// <summary>The light behind heroes who haven't joined the player.</summary>
    private static readonly Color eveningSun = Color.Parse("#ffc46b");

    private readonly HeroFigure figure = new();
    private readonly ImageComponent bubble = new() { picture = "sign/speech", padding = (18, 18, 18, 34) };
    private readonly EmotionView emotion = new();
    private HeroInfo? hero;
    private SkinHeroInfo? look;
    private int said;

    /// <summary>The season around heroes who stand outdoors.</summary>
    private SeasonLand? season;

    public HeroViewComponent()
    {
        Add(figure);
        Add(bubble).SetVisible(false);
        bubble.Add(emotion);
    }

    /// <summary>Whether heroes who haven't joined the player are shown without colours.</summary>
    public bool applyGrayscale { get; init; } = true;

    /// <summary>Whether the hero stands in the village behind the page, among things as near as themselves.</summary>
    public bool standsOutside { get; init; }

    /// <summary>Whether something else stands where the bush of heroes outdoors grows.</summary>
    public bool hasNeighbour { private get; set; }

    /// <summary>Where the hero leads whoever touches them. Heroes who lead nowhere say what they think.</summary>
    public Action? leadsOn { get; init; }

    public override bool takesPointer => true;

    /// <param name="look">The hero as somebody else has dressed them; null for the player's own.</param>
    /// <param name="face">The face of whoever leads in the place of the hero; none for themselves.</param>
    public void SetInfo(HeroInfo hero, SkinHeroInfo? look = null, PictureId face = default)
    {
        var isPale = applyGrayscale && !HeroesManager.HasJoined(hero);
        figure.look = isPale ? Look.Grey : Look.Normal;
        figure.rim = isPale ? eveningSun : null;
        season = standsOutside ? SeasonInfo.current?.land : null;
        look ??= hero.GetLook();
        if (hero == this.hero && look == this.look) return;
        if (this.hero != null) figure.motion.Hop();
        this.hero = hero;
        this.look = look;
        said = 0;
        figure.picture = face.isEmpty ? look.GetIconResource(IconSize.Large) : face;
        bubble.ownerColor = emotion.ownerColor = look.color;
        bubble.SetVisible(false);
    }

    /// <summary>Lets the hero be glad that they have become stronger.</summary>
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
        if (leadsOn != null)
        {
            Coroutines.RunWaitSeconds(LeadOn, TimeToGreet, this);
            return true;
        }
        if (hero?.temper is not { } temper) return true;
        EmotionInfo?[] thoughts = [temper.victory, temper.conquest, temper.defence, temper.loss, temper.ruin];
        if (thoughts.OfType<EmotionInfo>().Distinct().ToArray() is { Length: > 0 } own) Say(own[said++ % own.Length]);
        return true;
    }

    /// <summary>Leads on, unless the player has gone somewhere else meanwhile.</summary>
    private void LeadOn()
    {
        if (window == WindowSystem.Current) leadsOn!();
    }

    protected override void ArrangeParts()
    {
        var side = MathF.Min(Largest, MathF.Min(size.x, size.y));
        var place = new Rect((size.x - side) / 2, size.y - side, side, side);
        figure.Arrange(place);
        bubble.Arrange(new(MathF.Min(place.xMax - side / 8, size.x - BubbleWidth), MathF.Max(0, place.y), BubbleWidth, BubbleHeight));
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (!standsOutside || figure.size.x * Beside > figure.position.x + Theme.gap) return; // one would see only scraps of it
        if (!hasNeighbour) DrawBeside(painter, bush);
        DrawBeside(painter, fence);
        DrawBeside(painter, bird);
    }

    private void DrawBeside(Painter painter, (PictureId picture, Rect place, bool isAlive) thing)
    {
        var (picture, place, isAlive) = thing;
        painter.Draw(painter.pictures.Get(picture, new(cover: isAlive ? null : season?.ground.cover)),
            new(figure.position.x + place.x * figure.size.x, figure.position.y + place.y * figure.size.y, place.width * figure.size.x,
                place.height * figure.size.y), season?.lightOnThings ?? Color.white, Color.white);
    }

    /// <summary>Lets the hero say something, and show it with all of their face.</summary>
    public void Say(EmotionInfo? thought)
    {
        if (thought == null) return;
        if (thought.motion is EmotionMotion.Sob or EmotionMotion.Tremble or EmotionMotion.Duck) figure.Grieve();
        else figure.Rejoice();
        bubble.Show(Appearance.Again);
        emotion.Play(thought, () => bubble.Hide(), playSounds: true);
    }
}
