using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.People;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Matches;

public sealed partial class CompletedMatchPlayerInfoPopupScreen
{
    private const float Width = 620, PortraitSize = 120, FaceSize = 64, NumberWidth = 210;

    private static readonly (LocalizationKey title, Key[] keys)[] counts =
    [
        ("Card|Defeated",
            [Key.UnitsKilledByPlayerAttack, Key.UnitsKilledByPlayerDefense, Key.UnitsKilledByPlayerTower, Key.UnitsKilledByPlayerSkills]),
        ("Card|Largest", [Key.MaxUnitsOnTheField]),
        ("Card|Upgraded", [Key.PointsUpgraded]),
        ("Card|BySkills", [Key.UnitsKilledByPlayerSkills]),
    ];

    protected override void BuildLayout(UiBuilder ui)
    {
        var portrait = new SidePortrait();
        portrait.SetSide(match, player, match.IsAlly(player));
        var rules = ui.Text();
        rules.SetText(DescribeRules);
        rules.active = rules.text.Length > 0;
        var gear = ui.Centered(Bag(), Comparison(ui));
        gear.active = SocialUtils.player.knowsGear;
        ui.Popup(Width,
            ui.Row(
                new BackButtonComponent().Align(Align.Start, Align.Start),
                portrait.Size(PortraitSize, PortraitSize).Align(Align.Center),
                CreateTexts(ui).Grow().Align(Align.Center),
                CreateAvatar(ui).Align(Align.Center)),
            Friendship(),
            ui.Centered([.. FindCards().Select(card => new CardStatisticsComponent(card, player.values))]),
            gear,
            rules,
            ui.Grid(NumberWidth, [.. Numbers(ui)]));
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>Shows the hero's equipment. A press on an item describes it.</summary>
    private HeroInventoryComponent Bag()
    {
        var bag = HeroInventoryManager.Show(player.heroClientId, player.gear, player.forged);
        bag.Pressed = item => WindowSystem.Show<HeroInventoryDisassembleScreen>(screen => screen.OnParametersPass(item.info));
        return bag;
    }

    /// <summary>Creates the button that compares the equipment of two players. It is hidden if neither of them has any.</summary>
    private ButtonComponent Comparison(UiBuilder ui)
    {
        var button = ui.Sign("icon/backpack", "Sign|Bags");
        button.active = Array.Exists(InventoryComparisonScreen.FindSides(match, player), side => side.gear.Length > 0);
        button.SetCallback(() => WindowSystem.Show<InventoryComparisonScreen>(screen => screen.OnParametersPass(match, player)));
        return button;
    }

    private Group CreateTexts(UiBuilder ui)
    {
        var name = new PremiumUsernameComponent { role = TextRole.Heading };
        name.SetText(player.GetName);
        name.isGolden = player.look?.isPremium == true;
        var hero = Line(ui, DescribeHero, TextRole.Body);
        var end = Line(ui, DescribeEnd, TextRole.Strong);
        var texts = ui.Column(name, hero, end);
        texts.layout = LineLayout.Column(4);
        if (player.look is { isComputer: true }) texts.Insert(1, ui.Text("Card|Computer", TextRole.Small));
        if (player.rating != 0 && (player.ratingChange != 0 || SocialUtils.player.knowsRating))
            texts.Add(ui.Row(League(), Line(ui, DescribeRating, TextRole.Strong).Grow()));
        return texts;
    }

    private LeagueBadgeComponent League()
    {
        var badge = new LeagueBadgeComponent();
        badge.SetInfo(player.league);
        return badge;
    }

    private string DescribeHero()
    {
        var title = Localization.Get(player.FindHero().GetTitle());
        return title == player.GetName() ? Localization.Get("Hero|Level", player.heroLevel) : Localization.Get("Card|Hero", title, player.heroLevel);
    }

    private string DescribeRating()
        => Localization.Get("Card|Rating", player.rating) + (player.ratingChange == 0 ? "" : $" ({player.ratingChange:+#;\u2212#})");

    private static TextComponent Line(UiBuilder ui, Func<string> text, TextRole role)
    {
        var line = ui.Text(default, role);
        line.maxLines = 1;
        line.bestFit = true;
        line.SetText(text);
        return line;
    }

    /// <summary>Shows the player's avatar. If they have a profile, a press opens it.</summary>
    private WindowComponent CreateAvatar(UiBuilder ui)
    {
        var avatar = new ProfileAvatarComponent { active = player.look != null }.Size(FaceSize, FaceSize).Align(Align.Center);
        if (player.look is { } look) avatar.SetInfo(look);
        if (!hasProfile) return avatar;
        var button = new ButtonComponent { layout = LineLayout.Column(0), padding = Theme.smallGap };
        button.Add(avatar);
        button.Add(Line(ui, () => Localization.Get("Card|Profile"), TextRole.Badge).Align(Align.Center));
        button.SetCallback(() => Hide(() => ProfilePopupScreen.Open(player.userId)));
        return button;
    }

    /// <summary>Offers the actions that are possible with the player now, such as adding them as a friend.</summary>
    private FriendActionsComponent Friendship()
    {
        var actions = new FriendActionsComponent { active = false };
        if (hasProfile && player.userId != SocialUtils.player.serverUserId) actions.SetInfo(new() { serverUserId = player.userId });
        return actions;
    }

    /// <summary>Shows the player's statistics. If the time ran out, the number of buildings is included.</summary>
    private IEnumerable<Group> Numbers(UiBuilder ui)
    {
        foreach (var (title, keys) in counts) yield return Number(ui, title, keys.Sum(key => player.values.Get(key)));
        if (match.isTimeOver) yield return Number(ui, "Card|Buildings", player.buildings);
    }

    private static Group Number(UiBuilder ui, LocalizationKey title, float number)
    {
        var count = ui.Text(default, TextRole.Number);
        count.SetValue(MathF.Round(number));
        var caption = ui.Text(title, TextRole.Small);
        caption.maxLines = 1;
        caption.bestFit = true;
        return ui.Row(caption.Grow(), count);
    }
}

/// <summary>A card from a finished match with its statistics. Boosters have none.</summary>
internal sealed class CardStatisticsComponent : WindowComponent
{
    private const float Size = 60, SignSize = 18;

    public CardStatisticsComponent(EquippedCard card, StatisticValues deeds)
    {
        layout = LineLayout.Column(2);
        var picture = Add(new EquippedCardsComponent(Size, hasLevels: true));
        picture.SetCards([card]);
        if (card.slot < 0) return;
        AddNumber(NA.X(Count(Key.SkillSlot1)));
        if (Count(Key.SkillSlot1AffectedUnits) is > 0 and var beaten) AddNumber($"{beaten}", "icon/skull");

        int Count(Key first) => (int)deeds.Get(first + (byte)card.slot);
    }

    private void AddNumber(string number, string? sign = null)
    {
        var line = Add(new Group { layout = LineLayout.Row(2, Align.Center) });
        if (sign != null) line.Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Align.Center));
        line.Add(new TextComponent { role = TextRole.Strong }.Align(Align.Center)).SetValue(number);
    }
}
