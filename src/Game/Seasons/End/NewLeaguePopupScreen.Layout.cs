using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Seasons;

public sealed partial class NewLeaguePopupScreen
{
    private const float SheetWidth = 640, LeastColumn = 300;

    private ButtonComponent laterButton = null!, nextButton = null!;

    protected override void BuildLayout(Ui ui)
    {
        var info = LeagueInfo.Get(league);
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightComponent()).Shine(info?.color ?? Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        var medal = new LeagueMedalComponent(info, Localization.Get("NewLeague|Title"));
        var gains = ui.Sheet(SheetWidth, [new LeagueGainsComponent(info, last), .. TellChest(info?.terms)]);
        ui.Root(ui.Column(
            (WindowSystem.isLow ? ui.Columns(LeastColumn, medal, gains) : ui.Column(medal, gains)).Grow(),
            ui.Centered(laterButton = ui.Button("Common|Later"), nextButton = ui.NextButton("Feature|Look")))
            .Margin(Theme.screenMargin));
    }

    private static IEnumerable<WindowObject> TellChest(LeaderboardAwardsTO.AwardTO? terms)
    {
        if (ChestsManager.GetItem(terms?.chestId ?? 0) is { } chest) yield return new SeasonNoteComponent(chest.iconResource, "NewLeague|Chest");
    }
}
