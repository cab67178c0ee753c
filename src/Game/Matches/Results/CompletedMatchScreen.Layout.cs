using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.MapEditor;
using VL2.UI.Components;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

public sealed partial class CompletedMatchScreen
{
    /// <summary>
    /// The least width of a large button in the bottom row. If a chest can appear, the first and the last button both have it, so that the free space
    /// between them (see <see cref="RoomBelowChest"/>) is in the middle of the screen.
    /// </summary>
    private const float NextWidth = 210;

    /// <summary>
    /// The width of the free space in the middle of the bottom row if there is no photo. The last button of the chest's window is at the same place,
    /// and an accidental second press there must not hit another button.
    /// </summary>
    private const float RoomBelowChest = 98;

    private const float MaxWidth = 1240;

    /// <summary>The least screen height for showing the podium and the sheet together. On a lower screen, the heroes would be tiny.</summary>
    private const float MinHeightForPodium = 660;

    /// <summary>The least width for each hero beside the sheet, so that their names fit.</summary>
    private const float MinHeroWidth = 115;

    /// <summary>The width of the sheet beside two heroes, and beside more than two.</summary>
    private const float SheetWidth = 560, NarrowSheetWidth = 460;

    /// <summary>The height of everything except the headline and the sheet.</summary>
    private const float RestHeight = 160;

    /// <summary>The least height reserved for the portraits beside the headline.</summary>
    private const float MinFacesHeight = 64;

    /// <summary>The height reserved for the sheet if no rewards from the server are expected.</summary>
    private const float UsualSheetHeight = 130;

    private ButtonComponent again = null!, toReplay = null!, toStory = null!, toNextMap = null!;
    private BackButtonComponent back = null!;

    /// <summary>The heroes and the rewards. They are hidden while the statistics are shown.</summary>
    private Group result = null!;

    /// <summary>Whether a sheet with rewards or advice can appear.</summary>
    private bool hasSheet => server != null || victory != null || advice != null || isConquest;

    /// <summary>
    /// Whether the buttons are arranged for a chest, as <see cref="RoomBelowChest"/> describes. There is no space for this with the additional
    /// buttons after a defeat.
    /// </summary>
    private bool canBringChest => server != null && help == null && easier == null;

    protected override void BuildLayout(UiBuilder ui)
    {
        if (match.outcome == LocalStatus.Victory) ui.Root(new CelebrationComponent());
        ui.Root(ui.Column(
            Headline(ui),
            ui.Stack(result = FightersAndGains(ui)).MaxWidth(MaxWidth).Grow(),
            ui.Centered([CreateLeaveButton(ui), toReplay = ui.Sign("icon/replay", "Sign|Replay"), Photo(),
                toStory = ui.Sign("icon/chart", "Sign|Numbers"), .. CreateContinueButtons(ui)]))
            .Margin((Theme.screenMargin, Theme.gap)));
    }

    public override void Arrange(Rect bounds)
    {
        if (Get<PodiumComponent>() is { } podium) Fit(podium, bounds.size);
        base.Arrange(bounds);
    }

    /// <summary>
    /// Shows the heroes on the podium, or as portraits beside the headline if there is little room. While the statistics are shown, the portraits are
    /// hidden, because the statistics contain them as well.
    /// </summary>
    private void Fit(PodiumComponent podium, Vector2 space)
    {
        var sheet = Get<EndMatchResultsComponent>()!;
        sheet.ChooseRows();
        var container = (sheet.parent as WindowObject)!;
        var isHigh = WindowSystem.screen.height >= MinHeightForPodium;
        var isBeside = isHigh && (server != null || match.players.Length < 4); // otherwise the sheet is below the heroes
        var width = match.players.Length > 2 ? NarrowSheetWidth : SheetWidth;
        var widthOfHeroes = MathF.Min(MaxWidth, space.x - 2 * Theme.screenMargin) - Theme.gap - width;
        (podium.parent as WindowObject)!.layout = new LineLayout(!isBeside, Theme.gap, Align.Center);
        podium.active = !hasSheet || (isHigh && (!isBeside || widthOfHeroes >= match.players.Length * MinHeroWidth));
        if (isBeside) container.Width(podium.active ? width : SheetWidth).MinHeight(0);
        else container.Width(float.NaN).MinHeight(sheet.expectedHeight); // reserves the full height, so that the heroes stay in place
        var height = podium.active || Get<MatchSummaryPanel>() != null ? 0
            : MathF.Max(MinFacesHeight, space.y - RestHeight - MathF.Max(UsualSheetHeight, sheet.expectedHeight));
        Get<ResultHeadlineComponent>()!.Fit(new(space.x - 2 * Theme.screenMargin, height));
    }

    private Group Headline(UiBuilder ui)
    {
        var outcome = new OutcomeComponent(() => WinnerNames.Describe(match) ?? Localization.Get($"Match|{match.outcome}"), match.outcome);
        var texts = ui.Column(new ResultHeadlineComponent(match, outcome, ShowCard), Reason(ui));
        texts.layout = LineLayout.Column(0);
        return texts;
    }

    private Group FightersAndGains(UiBuilder ui)
    {
        Func<string>? easing = campaign?.lowered is { } lower
            ? () => Localization.Get("Campaign|AgainEasier", Localization.Get($"Complexity|{lower}")) : null;
        var place = ui.Stack(new EndMatchResultsComponent(advice, isAwaited: server != null, isOffer: help != null,
            isBeaten: match.outcome == LocalStatus.Defeat, easing)).Align(Align.Center, Align.End);
        place.active = hasSheet;
        var all = ui.Column(new PodiumComponent(match, ShowCard).Grow(), place);
        all.layout = LineLayout.Column(Theme.gap, Align.Center);
        return all;
    }

    private TextComponent Reason(UiBuilder ui)
    {
        var text = ui.Text(default, TextRole.Strong);
        text.textAlign = TextAlign.Center;
        text.maxLines = 1;
        text.bestFit = true;
        var turns = new TextVariants();
        text.SetText(() => EndReasonText.Describe(match, turns));
        return text.MaxWidth(MatchSummaryPanel.Width);
    }

    /// <summary>Creates a thumbnail of the best moment, if there is one. A press enlarges it.</summary>
    private WindowObject Photo()
    {
        if (screenshot == null) return new Group { active = canBringChest }.Width(RoomBelowChest);
        var photo = new ButtonComponent { kind = ButtonKind.Bare, padding = 0 };
        photo.Add(new PhotoComponent(screenshot.photo, Theme.buttonHeight));
        photo.SetCallback(ShowPhoto);
        return photo.Align(Align.Center, Align.Center);
    }

    private ButtonComponent CreateLeaveButton(UiBuilder ui)
    {
        var button = isConquest ? Again(ui) : Leave();
        return !canBringChest ? button : button.MinWidth(NextWidth);
    }

    private ButtonComponent[] CreateContinueButtons(UiBuilder ui)
    {
        if (isConquest) return [CreateContinueButton()];
        Again(ui);
        if (nextMap != null) return [again, toNextMap = ui.NextButton(default, "icon/arrow").Align(Align.Stretch)];
        again.kind = ButtonKind.Next;
        again.MinWidth(NextWidth);
        if (help != null) return [CreateHelpButton(ui), again];
        return easier is { } complexity ? [Ease(ui, complexity), again] : [again];
    }

    private ButtonComponent Again(UiBuilder ui)
    {
        again = ui.Button("Match|Again", "icon/restart");
        again.isHarmless = match.type != BattleType.Challenge; // an event's battles can cost tokens, so they need a deliberate press
        return again;
    }

    /// <summary>Creates the button that leaves the match. Its text says where it leads.</summary>
    private BackButtonComponent Leave()
    {
        if (match.type == BattleType.Custom) return CreateBackButton("Room|ToRoom", "icon/home");
        if (WindowSystem.IsOpen<EditorHUDScreen>()) return CreateBackButton("Editor|GoOn", "icon/brush");
        if (BotFriendMatch.Is(match.script?.matchingParameters)) return CreateBackButton("Menu|ToFriends", "icon/portrait");
        if (campaign != null) return CreateBackButton("Campaign|ToLand", "icon/map");
        return server == null ? CreateBackButton("Menu|ToMaps", "icon/map") : CreateBackButton("Menu|Home", "icon/home");
    }

    /// <summary>Creates the button that leads back to the campaign's map after a victory.</summary>
    private ButtonComponent CreateContinueButton()
    {
        var button = CreateBackButton("Campaign|GoOn", "icon/arrow");
        (button.kind, button.isHarmless) = (ButtonKind.Next, true);
        return button.MinWidth(NextWidth).Align(Align.Stretch);
    }

    private ButtonComponent Ease(UiBuilder ui, AIComplexity complexity)
    {
        var button = ui.Button();
        button.SetText("Match|Easier", (LocalizationKey)$"Complexity|{complexity}");
        button.SetCallback(() => Choose(Result.Easier));
        return button;
    }

    private ButtonComponent CreateHelpButton(UiBuilder ui)
    {
        var button = ui.Button("Campaign|WithHelp", "icon/allies");
        button.SetCallback(() => Choose(Result.Help));
        return button;
    }

    private BackButtonComponent CreateBackButton(LocalizationKey text, PictureId icon)
    {
        back = new();
        back.SetText(text);
        back.SetIcon(icon);
        back.behaviour.action = BackAction.None;
        return back;
    }
}
