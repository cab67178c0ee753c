using KX;
using KX.Content;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Rewards;

/// <summary>A hero joins the player: first a shape against the light, then they step forward, and then one learns what they can do.</summary>
internal sealed class StepHeroComponent : StepThingComponent
{
    private const float InTheDark = 0.55f, StepForward = 0.3f, WordsWidth = 480;

    private readonly ImageComponent picture;

    public StepHeroComponent(DropEntry entry)
        : this(entry, new ImageComponent { picture = entry.hero!.GetIconResource(IconSize.Large) }) { }

    private StepHeroComponent(DropEntry entry, ImageComponent picture) : base(entry, picture, InTheDark + StepForward)
    {
        this.picture = picture;
        layout = LineLayout.Row(Theme.gap, Align.Center);
        words.MaxWidth(WordsWidth).Add(new HeroComponent(entry.hero!));
        At(Arrival + InTheDark, () => Sound.Play("reveal/hero"));
    }

    /// <summary>The text of the last button: a hero is welcomed, not taken.</summary>
    public override LocalizationKey lastAction => "Reveal|Welcome";

    protected override Pose GetPose(float sinceArrival)
    {
        var step = float.Clamp((sinceArrival - InTheDark) / StepForward, 0, 1);
        picture.color = Color.Lerp(Color.black, Color.white, step);
        var pose = Pose.Pop(sinceArrival);
        return pose with { scale = pose.scale * (0.85f + 0.15f * step + 0.1f * MathF.Sin(step * MathF.PI)) };
    }
}

/// <summary>Introduces a hero: who they are, and what they can do.</summary>
internal sealed class HeroComponent : PanelComponent
{
    private const float SignSize = 48, SkillWidth = 190;

    public HeroComponent(HeroInfo hero)
    {
        layout = LineLayout.Column(Theme.smallGap);
        padding = Theme.gap + 4;
        Write(this, TextRole.Small, 1).SetText("Reveal|Joins");
        Write(this, TextRole.Heading, 1).SetText(hero.GetTitle());
        Write(this, TextRole.Strong, 1).SetText("Look|OfOnePeople", hero.race!.GetTitle());
        Write(this, TextRole.Body, 4).SetText(hero.GetDescription());
        var skills = Add(new Group { layout = new GridLayout(SkillWidth, Theme.smallGap) });
        foreach (var skill in hero.startSkills.Select(card => card.skill?.skillDescription).OfType<SkillDescriptionInfo>())
        {
            var row = skills.Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
            row.Add(new ImageComponent { picture = skill.GetIconResource(IconSize.Normal) }.Size(SignSize, SignSize)
                .Align(Align.Center));
            Write(row, TextRole.Strong, 1).Grow().Align(Align.Center).SetText(skill.GetTitle());
        }
    }

    private static TextComponent Write(WindowObject place, TextRole role, int maxLines)
        => place.Add(new TextComponent { role = role, maxLines = maxLines, bestFit = true });
}
