using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>A hero joins the player: first a shape against the light, then they step forward, and then one learns what they can do.</summary>
internal sealed class StepHeroComponent : StepThingComponent
{
    private const float InTheDark = 0.55f, StepForward = 0.3f, WordsWidth = 480;

    private readonly ImageComponent picture;

    public StepHeroComponent(DropEntry entry)
        : this(entry, new ImageComponent { picture = entry.hero!.GetIconResource(VL2.Database.IconSize.Large) }) { }

    private StepHeroComponent(DropEntry entry, ImageComponent picture) : base(entry, picture, InTheDark + StepForward)
    {
        this.picture = picture;
        layout = new LineLayout(false, Theme.gap, Align.Center);
        words.MaxWidth(WordsWidth).Add(new HeroComponent(entry.hero!));
        At(Arrival + InTheDark, () => Stage.Sounds.Sound.Play("reveal/hero"));
    }

    /// <summary>Nobody takes people.</summary>
    public override LocalizationKey lastAction => "Reveal|Welcome";

    protected override Pose GetPose(float sinceArrival)
    {
        var step = float.Clamp((sinceArrival - InTheDark) / StepForward, 0, 1);
        picture.color = Color.Lerp(Color.black, Color.white, step);
        var pose = Pose.Pop(sinceArrival);
        return pose with { scale = pose.scale * (0.85f + 0.15f * step + 0.1f * MathF.Sin(step * MathF.PI)) };
    }
}
