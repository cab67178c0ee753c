using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Leaderboards;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Events.Contests;

/// <summary>The result of a race, a tournament day or a whole tournament, with the player's place, their reward and the ranking.</summary>
public sealed class ContestEndScreen : Container
{
    private const float SheetWidth = 720, PictureSize = 92, RewardSize = 76;

    private ChallengesTO.ChallengeRaceResult end = null!;

    protected override bool alwaysEnds => true;

    public void OnParametersPass(ChallengesTO.ChallengeRaceResult end) => this.end = end;

    protected override void BuildLayout(UiBuilder ui)
    {
        var title = ui.Text(default, TextRole.Title);
        title.SetText(end.day > 0 ? "Event|DayOver" : end.isTournament ? "Event|AllDaysOver" : "Event|RaceOver",
            (LocalizationKey)$"Event|{end.name}", end.day);
        title.textAlign = Stage.Drawing.TextAlign.Center;
        var words = ui.Text(default, TextRole.Heading);
        words.SetText("Event|YourPlace", end.position, end.topPlayers?.Length ?? 0);
        WindowObject[] rewards = [.. (end.drops ?? []).SelectMany(drop => drop.slots ?? []).Select(ShowReward)];
        var result = ui.Panel(PanelKind.Parchment, ui.Centered([ui.Image(end.picture).Size(PictureSize, PictureSize), words, .. rewards]));
        var button = ui.NextButton(rewards.Length > 0 ? "Reveal|Take" : "Common|Ok");
        button.SetCallback(() => Hide());
        var leaderboard = new LeaderboardComponent(PointsKind.ofContests, _ => { });
        leaderboard.SetRows(ContestRows.Of(end.topPlayers ?? [], end.rewards ?? []));
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightRaysComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        ui.Root(ui.Column(title, result.MaxWidth(SheetWidth), ui.Panel(PanelKind.Wood, leaderboard.Grow()).MaxWidth(SheetWidth).Grow(),
            ui.Centered(button))
            .Margin(Theme.screenMargin));
    }

    private static WindowObject ShowReward(CargoTO cargo)
    {
        var item = new RewardItemComponent(RewardSize);
        item.SetInfo(cargo);
        return item.Align(Align.Center);
    }
}
