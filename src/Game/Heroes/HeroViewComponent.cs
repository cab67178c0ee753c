using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay.HUD;

namespace VL2.Heroes;

/// <summary>
/// A hero in large, who stands on the lower edge of their place. They take a deep breath now and then, and say what they think when somebody
/// touches them.
/// </summary>
public sealed class HeroViewComponent : WindowComponent
{
    private const float Largest = 400, BreathPause = 11, BreathTime = 0.35f, BubbleWidth = 108, BubbleHeight = 120;

    private readonly ImageComponent picture = new();
    private readonly ImageComponent bubble = new() { picture = "sign/speech", padding = (18, 18, 18, 34) };
    private readonly EmotionView emotion = new();
    private HeroInfo? hero;
    private float time;
    private int said;

    public HeroViewComponent()
    {
        Add(picture);
        Add(bubble).SetVisible(false);
        bubble.Add(emotion);
    }

    /// <summary>Whether heroes who haven't joined the player stand there without colours.</summary>
    public bool applyGrayscale { get; init; } = true;

    public override bool takesPointer => true;

    public void SetInfo(HeroInfo hero)
    {
        picture.look = applyGrayscale && !HeroesManager.HasJoined(hero) ? Look.Grey : Look.Normal;
        if (hero == this.hero) return;
        if (this.hero != null) picture.motion.Hop();
        (this.hero, said) = (hero, 0);
        picture.picture = hero.GetIconResource(IconSize.Large);
        bubble.ownerColor = hero.skin!.defaultSkin!.color;
        bubble.SetVisible(false);
    }

    /// <summary>They have become stronger, and are glad of it.</summary>
    public void OnUpgrade()
    {
        picture.motion.Hop();
        Say(hero?.temper?.victory);
    }

    /// <summary>They have lost a match.</summary>
    public void OnLose() => Say(hero?.temper?.defeat);

    public override bool OnPointerDown(PointerEvent press) => true;

    public override bool OnPointerClicked(PointerEvent click)
    {
        picture.motion.Hop();
        if (hero?.temper is not { } temper) return true;
        EmotionInfo?[] thoughts = [temper.victory, temper.conquest, temper.defence, temper.loss, temper.ruin];
        if (thoughts.OfType<EmotionInfo>().Distinct().ToArray() is { Length: > 0 } own) Say(own[said++ % own.Length]);
        return true;
    }

    protected override void ArrangeParts()
    {
        var side = MathF.Min(Largest, MathF.Min(size.x, size.y));
        var place = new Rect((size.x - side) / 2, size.y - side, side, side);
        picture.Arrange(place);
        bubble.Arrange(new(MathF.Min(place.xMax - side / 8, size.x - BubbleWidth), MathF.Max(0, place.y), BubbleWidth, BubbleHeight));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var before = time;
        time = (time + Frame.UnscaledDeltaTime) % BreathPause;
        if (time < before) picture.motion.Press();
        else if (before < BreathTime && time >= BreathTime) picture.motion.Release();
    }

    private void Say(EmotionInfo? thought)
    {
        if (thought == null) return;
        bubble.Show(Appearance.Again);
        emotion.Play(thought, () => bubble.Hide(), playSounds: true);
    }
}
