using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events;
using VL2.Events.Battles;
using VL2.Heroes;
using VL2.Rewards;
using VL2.ServerApi.Gifts;
using VL2.UI;

namespace VL2.Matches;

/// <summary>The page with the battle of an event. Tournaments don't need it, because they have their own button for the battle.</summary>
internal sealed class EventBattlePage() : EventPage(10, "Event|Battle", "icon/sword")
{
    public override bool HasContent(CurrentEvent current) => current.rules.dailyTournament == null && EventBattle.Find(current.number) != null;

    public override EventComponent Open() => new EventBattleComponent();
}

/// <summary>Describes the battle of an event. Here the player chooses a hero and starts the battle.</summary>
internal sealed class EventBattleComponent : EventComponent
{
    private const float PictureSize = 130, BoosterSize = 72, Width = 640, FaceSize = 72, HeroesWidth = 380;

    private readonly ImageComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { role = TextRole.Strong, maxLines = 6, bestFit = true };
    private readonly TextComponent gain = new(), basket = new();
    private readonly ListComponent boosters = new()
    {
        template = () => new RewardItemComponent(BoosterSize), layout = new FlowLayout(Theme.smallGap),
    };
    private readonly ButtonComponent play = new() { kind = ButtonKind.Next };
    private readonly CostComponent price = new();
    private readonly HeroesGridComponent heroes = new(HomeScreen.current!.pictures, FaceSize, hasWords: true) { isPermanent = true };

    public EventBattleComponent()
    {
        layout = LineLayout.Column(Theme.gap, Align.End);
        var row = Add(new Group { layout = LineLayout.Row(Theme.gap) });
        var panel = row.Add(new PanelComponent { layout = LineLayout.Column(Theme.gap), padding = (Theme.panelPadding, 24) }.MaxWidth(Width).Grow()
            .Align(Align.Stretch, Align.End));
        row.Add(new PanelComponent { padding = (Theme.gap, 14, Theme.gap, 18) }.Width(HeroesWidth).Align(Align.End, Align.End)).Add(heroes);
        var rule = panel.Add(new Group { layout = LineLayout.Row(Theme.gap) });
        rule.Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        var texts = rule.Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow().Align(Align.Stretch, Align.Center));
        texts.Add(title);
        texts.Add(text);
        texts.Add(gain);
        panel.Add(basket);
        panel.Add(boosters.Align(Align.Start));
        panel.Add(play);
        play.SetIcon("icon/sword");
        play.SetText("Match|Play");
        play.Add(price.Align(Align.Center));
    }

    public override void SetInfo(CurrentEvent current)
    {
        if (EventBattle.Find(current.number) is not { } battle) return;
        picture.picture = battle.picture;
        picture.active = battle.picture != current.picture; // the event's picture is already behind this page
        title.SetShown(battle.title != current.title); // the event's name is already above this page
        title.SetText(battle.title);
        battle.Explain(text);
        var choice = new EventHeroes(current);
        heroes.Chosen = () => ShowGain(current, choice.GetPoints(heroes.leader));
        choice.ShowIn(heroes);
        heroes.Chosen();
        ShowBoosters(battle.boosters);
        price.SetInfo(battle.price);
        play.SetCallback(() => EventBattle.Begin(HomeScreen.current!.pictures, current.number));
    }

    private void ShowGain(CurrentEvent current, int points)
    {
        if (current.rules.ruleGroup != null) gain.SetText("Event|BattleLeadsOn");
        else if (points > 0) gain.SetText("Event|BattleBrings", points);
        else gain.SetText("Event|BattleCounts");
    }

    private void ShowBoosters(Card[]? owned)
    {
        basket.active = owned != null;
        basket.SetText(owned is [_, ..] ? "Booster|Basket" : "Booster|Empty");
        boosters.Fill<RewardItemComponent>(owned?.Length ?? 0,
            (item, index) => item.SetInfo(CraftManager.MakeCargo(GiftType.Booster, owned![index].skillId, owned[index].count)));
    }
}
