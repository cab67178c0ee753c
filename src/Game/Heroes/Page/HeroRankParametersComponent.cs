using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The bonuses that a hero's levels grant to all of the player's heroes. The text describes the bonus that was just unlocked, or the next one.
/// </summary>
internal sealed class HeroRankParametersComponent : WindowComponent
{
    private const float WordsHeight = 50;

    private readonly ListComponent bonuses = new()
    {
        template = () => new HeroRankParametersItemComponent().Grow(), layout = LineLayout.Row(0),
    };
    private readonly TextComponent words = new() { maxLines = 3, bestFit = true };
    private int level;

    /// <summary>Whether the current level has just unlocked a bonus.</summary>
    private bool isNew;

    public HeroRankParametersComponent()
    {
        layout = LineLayout.Column(4);
        Add(bonuses);
        var place = Add(new Group().Height(WordsHeight)); // fixed, so that the panel doesn't resize when the text changes
        place.Add(words.Align(Align.Stretch, Align.Start));
    }

    /// <param name="isAnimated">Whether newly unlocked bonuses are described and animated.</param>
    public void SetInfo(ProfileHero hero, bool isAnimated)
    {
        (int level, CustomRulesInfo rules)[] all =
        [
            .. from bonus in hero.sharedModifiers
               let rules = DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == bonus.clientId)
               where rules != null
               select (bonus.requiredLevel, rules),
        ];
        active = all.Length > 0;
        bonuses.Fill<HeroRankParametersItemComponent>(all.Length,
            (item, index) => item.SetInfo(all[index].rules, all[index].level, hero.level, isFirst: index == 0, isAnimated));
        if (!isAnimated || hero.level != level) isNew = isAnimated && Array.Exists(all, bonus => bonus.level == hero.level);
        level = hero.level;
        var described = Array.Find(all, bonus => isNew ? bonus.level == level : bonus.level > level);
        if (described.rules == null) words.SetValue("");
        else words.SetText(() => Localization.Get(isNew ? "Hero|NewBonus" : "Hero|NextBonus", described.level,
            TextPlaceholders.WriteIncrease(described.rules.GetDescription(), described.rules.rules, CountHeroes(described.rules) - (isNew ? 1 : 0))));
        words.role = isNew ? TextRole.Strong : TextRole.Small;
    }

    /// <summary>The number of heroes who have unlocked the bonus. Its effect counts once for each of them.</summary>
    private static int CountHeroes(CustomRulesInfo rules) => SocialUtils.player.heroes.Count(hero => hero.CanPlay()
        && Array.Exists(hero.sharedModifiers, bonus => bonus.clientId == rules.clientId && bonus.requiredLevel <= hero.level));
}

/// <summary>A bonus for all heroes, highlighted if it is unlocked. A press describes it.</summary>
internal sealed class HeroRankParametersItemComponent : ButtonComponent
{
    private const float Disc = 52, IconSize = 34, Line = 6;

    private CustomRulesInfo rules = null!;
    private int requiredLevel, level;
    private bool isFirst, isReached;

    public HeroRankParametersItemComponent()
    {
        kind = ButtonKind.Bare;
        layout = LineLayout.Column(0, Align.Center);
        padding = 0;
        box.minimum = default;
        icon.Size(IconSize, IconSize).Margin((Disc - IconSize) / 2);
        label.role = TextRole.Badge;
        SetCallback(() => Tips.Explain(this, new BonusTipComponent(rules, requiredLevel, isReached)));
    }

    /// <param name="isAnimated">Whether unlocking is animated.</param>
    public void SetInfo(CustomRulesInfo rules, int requiredLevel, int level, bool isFirst, bool isAnimated)
    {
        (this.rules, this.requiredLevel, this.level, this.isFirst) = (rules, requiredLevel, level, isFirst);
        SetIcon(rules.GetIconResource(VL2.Database.IconSize.Normal));
        SetValue($"{requiredLevel}");
        var opens = isAnimated && !isReached && level >= requiredLevel;
        if (opens) Coroutines.RunWaitSeconds(Open, Theme.countTime); // waits until the displayed level has counted up
        else SetReached(level >= requiredLevel);
    }

    private void Open()
    {
        if (IsDestroyed || isReached || level < requiredLevel) return; // the player may have switched to another hero
        SetReached(true);
        motion.Hop();
        Sound.Play("hero/bonus");
    }

    private void SetReached(bool isReached)
    {
        this.isReached = isReached;
        icon.colorMode = isReached ? ColorMode.Normal : ColorMode.Grey;
        icon.alpha = isReached ? 1 : 0.6f;
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        var middle = new Vector2(size.x / 2, Disc / 2);
        if (!isFirst)
            painter.Line([new(-size.x / 2 + Disc / 2, middle.y), new(middle.x - Disc / 2, middle.y)], isReached ? Theme.good : Theme.disabled, Line);
        var bounds = new Rect(middle.x - Disc / 2, 0, Disc, Disc);
        painter.Fill(bounds, isReached ? Theme.good : Theme.disabled, Disc / 2);
        painter.Stroke(bounds, Theme.outline, Theme.line, Disc / 2);
    }
}

/// <summary>Describes a bonus, and says whether it is active.</summary>
internal sealed class BonusTipComponent : WindowComponent
{
    public BonusTipComponent(CustomRulesInfo bonus, int requiredLevel, bool isReached)
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(new TextComponent { role = TextRole.Strong }).SetText(bonus.GetTitle());
        Add(new TextComponent()).SetText(() => TextPlaceholders.Write(bonus.GetDescription(), bonus.rules));
        Add(new TextComponent { role = TextRole.Small }).SetText(isReached ? "Hero|BonusWorks" : "Hero|BonusComes", requiredLevel);
    }
}
