using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.People;

/// <summary>The profile of a bot friend, a well-known computer player.</summary>
public sealed class BotFriendScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "NeighbourScreen";

    /// <summary>The number of village levels per level of strength. Stronger bot friends have larger villages.</summary>
    private const int LevelsOfStrength = 4;
    private const float MinColumnWidth = 350, PortraitSize = 120, MinFigureSize = 200, CardsHeight = 420, SheetOverlap = 12;

    private readonly PlayerVillage village = new();
    private readonly ProfileAvatarComponent avatar = new();
    private readonly TextComponent userName = new() { role = TextRole.Title, maxLines = 2, bestFit = true };
    private readonly TextComponent saying = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly TextComponent strength = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly FriendActionsComponent actions = new() { highlightsNext = true };
    private readonly BotFriendHoursComponent hours = new();
    private readonly ListComponent rules = new() { layout = LineLayout.Column(Theme.smallGap), template = () => new BotFriendRuleComponent() };
    private readonly HeroViewComponent figure = new() { applyGrayscale = false };
    private readonly TextComponent title = new() { role = TextRole.Heading, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent character = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly ListComponent cards = new() { layout = new CardsLayout(Theme.gap), template = () => new CardItemComponent() };
    private BotFriendInfo info = null!;

    public void OnParametersPass(BotFriendInfo info) => this.info = info;

    public override void OnInit()
    {
        base.OnInit();
        var botFriend = new BotProfile(info);
        var hero = info.heroInfo!;
        village.SetOwner(LevelsOfStrength * (int)info.aiComplexity, hero, new() { clientId = hero.clientId });
        avatar.SetInfo(botFriend);
        userName.SetText(info.nameLocalized);
        saying.SetText(info.saying.IsNone() ? "Friends|Computer" : info.saying);
        strength.SetText("Neighbour|Strength", (LocalizationKey)$"Complexity|{info.aiComplexity}");
        actions.SetInfo(botFriend);
        hours.SetInfo(info);
        figure.SetInfo(hero, hero.GetLook(0), info.portrait);
        title.SetText(hero.GetTitle());
        character.SetText(hero.GetDescription());
        ShowRules();
        ShowCards();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var texts = ui.Column(userName, saying, strength);
        texts.layout = LineLayout.Column(0);
        var leader = new Group { layout = LineLayout.Column(-SheetOverlap) }; // the figure of the leading hero stands behind the panel
        leader.Add(figure.MinHeight(MinFigureSize).Grow());
        leader.Add(ui.Panel(title, character));
        var gear = ui.Panel(ui.Row(ui.Text("Resource|Gear", TextRole.Heading).Grow().Align(Align.Stretch, Align.Center),
            HeroInventoryManager.Show(info.heroInfo!.clientId, info.worn, forged: [])));
        gear.active = info.gear.Length > 0 && SocialUtils.player.knowsGear;
        ui.Page("Neighbour|Title", ui.Columns(MinColumnWidth,
            ui.Column(ui.Panel(ui.Row(avatar.Size(PortraitSize, PortraitSize).Align(Align.Center), texts.Grow().Align(Align.Center)), actions),
                ui.Panel(ui.Text("Neighbour|Rules", TextRole.Heading), rules), gear),
            ui.Column(leader.Grow(), hours),
            ui.Panel(PanelKind.Wood, ui.Text("Neighbour|Cards", TextRole.Heading), cards.MinHeight(CardsHeight).Grow())))
            .Land(village).Back(new BackButtonComponent());
    }

    /// <summary>
    /// Shows the special rules of a match with the bot friend: those for human players, and the bot friend's own rule for the player's league.
    /// </summary>
    private void ShowRules()
    {
        var ofLeague = info.GetCustomRuleByLeague(SocialUtils.player.leagueIndex);
        CustomRulesInfo[] all = [.. info.playerCustomRules.Append(ofLeague).OfType<CustomRulesInfo>()];
        rules.Fill<BotFriendRuleComponent>(all.Length, (item, index) => item.SetInfo(all[index]));
    }

    private void ShowCards()
    {
        DeckCard[] all = [.. info.skills.Select(card => DeckCard.Of(card.header)).Append(DeckCard.Of(info.talent)).OfType<DeckCard>()];
        cards.Fill<CardItemComponent>(all.Length, (item, index) => item.SetInfo(all[index]));
    }
}
