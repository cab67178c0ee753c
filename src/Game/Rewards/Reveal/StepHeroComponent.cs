using KX;
using KX.Content;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A new hero. They appear first as a silhouette, then step forward, and finally their cards are listed.</summary>
internal sealed class StepHeroComponent : StepRewardComponent
{
    private const float InTheDark = 0.55f, StepForward = 0.3f, WordsWidth = 480;

    private readonly ImageComponent picture;

    public StepHeroComponent(DropEntry entry)
        : this(entry, new ImageComponent { picture = entry.hero!.GetIconResource(IconSize.Large) }) { }

    private StepHeroComponent(DropEntry entry, ImageComponent picture) : base(entry, picture, InTheDark + StepForward)
    {
        this.picture = picture;
        layout = LineLayout.Row(Theme.gap, Align.Center);
        texts.MaxWidth(WordsWidth).Add(new HeroComponent(entry.hero!));
        At(Arrival + InTheDark, () => Sound.Play("reveal/hero"));
    }

    public override LocalizationKey lastAction => "Reveal|Welcome";

    protected override Pose GetPose(float sinceArrival)
    {
        var step = float.Clamp((sinceArrival - InTheDark) / StepForward, 0, 1);
        picture.color = Color.Lerp(Color.black, Color.white, step);
        var pose = Pose.Pop(sinceArrival);
        return pose with { scale = pose.scale * (0.85f + 0.15f * step + 0.1f * MathF.Sin(step * MathF.PI)) };
    }
}

/// <summary>Introduces a hero with their description and cards.</summary>
internal sealed class HeroComponent : PanelComponent
{
    private const float SignSize = 48, SmallSign = 30, CardWidth = 190;

    public HeroComponent(HeroInfo hero)
    {
        layout = LineLayout.Column(Theme.smallGap);
        padding = Theme.gap + 4;
        Write(this, TextRole.Small, 1).SetText("Reveal|Joins");
        Write(this, TextRole.Heading, 1).SetText(hero.GetTitle());
        Write(this, TextRole.Body, 4).SetText(hero.GetDescription());
        var columns = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        foreach (var cards in hero.startSkills.Select(DeckCard.Of).OfType<DeckCard>().ToLookup(HasPlayer).OrderByDescending(cards => cards.Key))
        {
            var column = columns.Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow());
            Write(column, TextRole.Small, 1).SetText(cards.Key ? "Reveal|ForAll" : "Reveal|ForOne");
            var grid = column.Add(new Group { layout = new GridLayout(CardWidth, Theme.smallGap) });
            foreach (var card in cards) Show(grid, card.info);
        }
    }

    /// <summary>Whether the player owns the card, so that all their heroes can use it. Otherwise only the new hero can.</summary>
    private static bool HasPlayer(DeckCard card) => SocialUtils.player.skills.GetSkillById(card.clientId) != null;

    private static void Show(Group grid, SkillDescriptionInfo card)
    {
        var row = grid.Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        var side = WindowSystem.isScreenLow ? SmallSign : SignSize;
        row.Add(new ImageComponent { picture = card.GetIconResource(IconSize.Normal) }.Size(side, side).Align(Align.Center));
        Write(row, TextRole.Strong, 1).Grow().Align(Align.Center).SetText(card.GetTitle());
    }

    private static TextComponent Write(WindowObject container, TextRole role, int maxLines)
        => container.Add(new TextComponent { role = role, maxLines = maxLines, bestFit = true });
}
