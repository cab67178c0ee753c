using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.MapEditor;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class MapScreen
{
    private const float PictureHeight = 150, SheetWidth = 400, SeatWidth = 145, Portrait = 74, SmallPortrait = 48;

    /// <summary>The greatest height of the picture and the panel beside it on a wide screen, as a share of the screen's width.</summary>
    private const float HighestPart = 0.485f;

    /// <summary>
    /// The greatest height that the scrolling part with the seats asks for, on maps with more than three players and on all others.
    /// </summary>
    private const float SeatsHeight = 120, SeatsAndRulesHeight = 142;

    /// <summary>The picture and the panel beside it may always be this high, even on a narrow screen.</summary>
    private const float MinSheetHeight = 350;

    /// <summary>The least screen height for one seat per row. On lower screens there are two per row.</summary>
    private const float HighScreen = 620;

    private readonly ShareButtonComponent share = new();
    private ButtonComponent change = null!, copy = null!, file = null!, remove = null!, play = null!, options = null!;
    private TextComponent descriptionText = null!;
    private Group difficulty = null!;
    private VariantsComponent complexity = null!, teams = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        var isCrowded = map.players!.Length > 3;
        var portrait = isCrowded ? SmallPortrait : Portrait;
        var seatsInRow = isCrowded || WindowSystem.screen.height < HighScreen ? 2 : 1;
        var question = ui.Text("Map|Complexity", TextRole.Small);
        question.maxLines = 1;
        question.bestFit = true;
        descriptionText = ui.Text(default, TextRole.Strong);
        descriptionText.textAlign = TextAlign.Center;
        var plaque = ui.Panel(PanelKind.Wood, descriptionText).Padding((Theme.gap, 4, Theme.gap, 12)).Margin(Theme.smallGap)
            .Align(Align.Center, Align.End);
        change = ui.Sign("icon/brush", "Editor|Change");
        change.active = map is { isWide: false, isForMany: false };
        copy = ui.Sign("icon/copy", "Editor|CopyIt");
        file = ui.Button(default, "icon/copy");
        remove = ui.Sign("icon/bin", "Map|Remove");
        file.meaning = "Map|CopyFile";
        file.maxLabelLines = 1;
        copy.active = file.active = remove.active = EditorLauncher.IsOwn(map);
        var settings = ui.Column(
            new ListComponent { template = () => new SeatComponent(portrait), layout = new GridLayout(SeatWidth, Theme.smallGap, seatsInRow) },
            new RulesComponent(),
            teams = ui.Variants(),
            file);
        settings.layout = LineLayout.Column(Theme.smallGap);
        ui.Page(default, ui.Row(
            ui.Stack(new MapPictureComponent { cover = plaque }.MinHeight(PictureHeight), plaque).Grow(2).Align(Align.Stretch),
            ui.Panel(
                new ScrollComponent(settings) { maxPreferredHeight = isCrowded ? SeatsHeight : SeatsAndRulesHeight }.Grow(),
                difficulty = ui.Column(
                    ui.Row(question.Grow().Align(Align.Center), new MapMedalsComponent().Margin((-Theme.smallGap, 0, 0, 0)))
                    .Margin((0, 0, 0, -Theme.smallGap)),
                    complexity = ui.Variants(() => [.. complexities.Select(complexity => Localization.Get($"Complexity|{complexity}"))])),
                ui.Row(change, copy, play = ui.NextButton("Map|Play").Grow().Align(Align.Stretch)).Align(Align.Stretch))
            .MinWidth(SheetWidth).Grow().Align(Align.Stretch))
            .MaxHeight(MathF.Max(MinSheetHeight, HighestPart * WindowSystem.screen.width)).Align(Align.Stretch, Align.Start))
            .Back(new BackButtonComponent())
            .Corner(new LocalPlayersComponent(map.maxLocalPlayers).Align(Align.Center))
            .Corner(remove).Corner(share).Corner(options = ui.Sign("icon/options", "Options|Title"));
    }
}

/// <summary>A seat on a map: the hero in the colour of their side, and their race or their relation to the player, such as "Ally".</summary>
public sealed class SeatComponent : WindowComponent
{
    private readonly PortraitComponent portrait = new();
    private readonly TextComponent hero = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly TextComponent race = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly TeamRelationComponent relation = new();
    private readonly RemoveButtonComponent removeButton = new();

    public SeatComponent(float portraitSize)
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(portrait.Size(portraitSize, portraitSize).Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Center));
        texts.Add(hero);
        texts.Add(race);
        texts.Add(relation.Align(Align.Start));
        portrait.Add(removeButton.Margin((-8, -6, 0, 0)).Align(Align.Start, Align.Start));
    }

    /// <param name="sendAway">Removes the guest from this seat; null if no guest has the seat.</param>
    public void SetSeat(Contender contender, Action? sendAway)
    {
        var info = HeroesManager.GetInfo(contender.player.user.hero.clientId)!;
        portrait.SetHero(HeroLook.Of(contender.player.user.hero)!, contender.seat.player!);
        hero.SetText(info.GetTitle());
        race.SetText(contender.seat.race!.GetTitle());
        relation.SetRelation(contender.relation);
        removeButton.active = sendAway != null;
        removeButton.onPress = sendAway;
        race.active = !relation.active;
    }
}
