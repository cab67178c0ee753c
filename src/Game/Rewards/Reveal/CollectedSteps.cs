using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Rewards;

/// <summary>Souls of one hero, which fly to the hero's portrait.</summary>
internal sealed class StepSoulsComponent : StepRewardComponent
{
    private const int Most = 14;
    private const float FirstSoul = 0.2f, Pause = 0.06f, FlightTime = 0.8f;

    private readonly ReceivedCopiesComponent receivedCopies;

    public StepSoulsComponent(DropEntry entry) : base(entry, MakePortrait(entry), unveiling: 0.6f)
    {
        AddText(TextRole.Title).SetText("Reveal|SoulsOf", entry.hero!.GetTitle());
        receivedCopies = texts.Add(ReceivedCopiesComponent.OfSouls(entry));
    }

    protected override float length => base.length + Theme.countTime;

    protected override void ShowTexts()
    {
        base.ShowTexts();
        receivedCopies.Grow();
    }

    protected override void DrawOver(Painter painter)
    {
        for (var i = 0; i < int.Min(entry.count, Most); i++)
            if ((time - FirstSoul - i * Pause) / FlightTime is > 0 and < 1 and var way)
                DrawSoul(painter, way, side: i % 2 == 0 ? 1 : -1, width: 60 + i * 47 % 200);
    }

    /// <summary>Draws a soul that flies from the lower edge to the hero in an arc, and shrinks.</summary>
    private void DrawSoul(Painter painter, float way, int side, float width)
    {
        var picture = painter.pictures.Get("effect/ghost");
        var position = Vector2.Lerp(new(size.x / 2, size.y), focus, way * way) + new Vector2(side * width * MathF.Sin(way * MathF.PI), 0);
        var drawn = picture.size * (1.7f - way);
        painter.Draw(picture, new(position.x - drawn.x / 2, position.y - drawn.y / 2, drawn.x, drawn.y), Color.white.WithAlpha(1 - way * way * way),
            Color.Lerp(shine, Color.white, 0.5f));
    }

    private static PortraitComponent MakePortrait(DropEntry entry)
    {
        var portrait = new PortraitComponent();
        portrait.SetHero(entry.hero!.GetLook());
        return portrait;
    }
}

/// <summary>Copies of a card, which turns face up.</summary>
internal sealed class StepCardsComponent : StepRewardComponent
{
    private const float FirstLook = 0.4f, TurnTime = 0.36f;

    private readonly CardComponent card;
    private readonly ReceivedCopiesComponent receivedCopies;

    public StepCardsComponent(DropEntry entry) : this(entry, new CardComponent()) { }

    private StepCardsComponent(DropEntry entry, CardComponent card) : base(entry, card, FirstLook + TurnTime)
    {
        this.card = card;
        var shown = DeckCard.Of(entry.card)!;
        card.SetInfo(shown, CardState.Of(SocialUtils.player.skills.GetSkillById(entry.id)));
        card.meaning = card.DescribeLevel();
        if (entry.isNew) AddText(TextRole.Heading).SetText(CardText.DescribeNews(shown));
        AddText(TextRole.Body, maxLines: 3).SetText(() => shown.ownSkill.Describe());
        if (DescribeUse() != "") AddText(TextRole.Strong).SetText(DescribeUse);
        receivedCopies = texts.Add(ReceivedCopiesComponent.OfCopies(entry));
        At(Arrival + FirstLook, () => Sound.Play("reveal/turn"));

        string DescribeUse() => entry.isNew ? CardText.DescribePlace(shown) : CardText.DescribeNext(shown);
    }

    protected override float length => base.length + Theme.countTime;

    protected override Pose GetPose(float sinceArrival)
    {
        var turn = float.Clamp((sinceArrival - FirstLook) / TurnTime, 0, 1);
        card.isFaceDown = turn < 0.5f;
        return turn is 0 or 1 ? Pose.Pop(sinceArrival) : new(new(MathF.Abs(MathF.Cos(turn * MathF.PI)), 1 + 0.08f * MathF.Sin(turn * MathF.PI)));
    }

    protected override void ShowTexts()
    {
        base.ShowTexts();
        receivedCopies.Grow();
    }
}

/// <summary>Shows how many copies or souls the player has received, and the progress to the next level.</summary>
internal sealed class ReceivedCopiesComponent : WindowComponent
{
    private const float BarWidth = 300, SmallBar = 26;

    private readonly int gained, owned, needed;
    private readonly TextComponent number = new() { role = TextRole.BigNumber, textAlign = TextAlign.Center };
    private readonly ProgressComponent bar = new();

    /// <summary>The format of the text on the bar.</summary>
    private string format;

    /// <param name="owned">The number of copies or souls that the player has now.</param>
    /// <param name="needed">The number that the next level costs; 0 to show no progress.</param>
    private ReceivedCopiesComponent(int gained, int owned, int needed, string format)
    {
        (this.gained, this.owned, this.needed, this.format) = (gained, owned, needed, format);
        layout = LineLayout.Column(Theme.smallGap);
        Add(number).SetValue(gained, "+{0:#,0}");
        if (needed == 0) return;
        Add(bar.Width(BarWidth).Align(Align.Center));
        ShowOwned(int.Max(0, owned - gained), isCounting: false);
    }

    private static LocalProfile profile => SocialUtils.player;

    /// <summary>Creates the component for a reward; null if there is no progress to show.</summary>
    public static ReceivedCopiesComponent? Find(DropEntry entry)
    {
        var receivedCopies = entry.kind switch { GiftType.Card => OfCopies(entry), GiftType.Soul => OfSouls(entry), _ => null };
        return receivedCopies?.needed > 0 ? receivedCopies : null;
    }

    public static ReceivedCopiesComponent OfSouls(DropEntry entry)
    {
        var hero = profile.GetHeroItem(entry.id);
        return new(entry.count, hero?.souls ?? 0, hero == null ? 0 : HeroesManager.GetItem(entry.id).GetSoulsByLevel(hero.level),
            $"{Localization.Get("Resource|Souls")}: {TextComponent.Share}");
    }

    public static ReceivedCopiesComponent OfCopies(DropEntry entry)
    {
        var card = profile.skills.GetSkillById(entry.id);
        var receivedCopies = new ReceivedCopiesComponent(entry.count, card?.cards ?? 0, card?.nextLevel?.cards ?? 0,
            Localization.Get("Deck|Copies", TextComponent.Share));
        if (entry.isNew) receivedCopies.number.active = false; // hidden, because the number includes the card itself, which the bar doesn't count
        return receivedCopies;
    }

    /// <summary>Shows only the bar, for places where the gained number is already shown.</summary>
    public ReceivedCopiesComponent Shrink(float width)
    {
        number.active = false;
        bar.Size(width, SmallBar);
        format = TextComponent.Share;
        if (needed > 0) ShowOwned(int.Max(0, owned - gained), isCounting: false);
        return this;
    }

    public void Grow()
    {
        number.SetValue(0);
        number.SetValue(gained, "+{0:#,0}", countUp: true);
        if (needed > 0) ShowOwned(owned, isCounting: true);
    }

    private void ShowOwned(int count, bool isCounting)
    {
        bar.label.SetValue(count, format, isCounting, needed);
        if (isCounting) bar.AnimateTo((float)count / needed);
        else bar.SetValue((float)count / needed);
    }
}
