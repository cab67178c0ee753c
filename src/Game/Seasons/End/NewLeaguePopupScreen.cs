using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Seasons;

/// <summary>Announces a new league and its advantages.</summary>
public sealed class NewLeaguePopupScreen : Container
{
    private const float SheetWidth = 640, MinColumnWidth = 300;

    private readonly LightRaysComponent light = new();
    private int league, last;
    private LeagueMedalComponent medal = null!;
    private ButtonComponent laterButton = null!, nextButton = null!;

    /// <summary>Whether the player can look at the road of the season, where a chest waits.</summary>
    private static bool knowsSeason => FeaturesManager.IsAvailable(FeatureId.Season);

    /// <param name="league">The index of the league, starting with 0.</param>
    /// <param name="last">The index of the highest league that the player already knew. Several leagues may lie in between.</param>
    public void OnParametersPass(int league, int last) => (this.league, this.last) = (league, last);

    public override void OnInit()
    {
        base.OnInit();
        laterButton.SetCallback(() => Hide());
        nextButton.SetCallback(knowsSeason ? () => HomeScreen.current?.Open(FeatureId.Season) : () => Hide());
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var info = LeagueInfo.Get(league);
        ui.Module(new BackgroundCloseable());
        ui.Root(light).Shine(info?.color ?? Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        medal = new LeagueMedalComponent(info, ("NewLeague|Title", 0),
            info is { recommendedLevel: > 0 and var level } ? ("NewLeague|Level", level) : default);
        var gains = ui.Sheet(SheetWidth, [new LeagueBenefitsComponent(info, last), .. knowsSeason ? DescribeChest(info?.terms) : []]);
        ui.Root(ui.Column(
            (WindowSystem.isScreenLow ? ui.Columns(MinColumnWidth, medal, gains) : ui.Column(medal, gains)).Grow(),
            ui.Centered(laterButton = ui.Button("Common|Later"), nextButton = ui.NextButton(knowsSeason ? "Feature|Look" : "Common|Ok")))
            .Margin(Theme.screenMargin));
        laterButton.active = knowsSeason;
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        light.Follow(light.ToLocal(medal.placeOnStage.center));
    }

    private static IEnumerable<WindowObject> DescribeChest(LeaderboardAwardsTO.AwardTO? terms)
    {
        if (ChestsManager.GetItem(terms?.chestId ?? 0) is { } chest) yield return new IconNoteComponent(chest.iconResource, "NewLeague|Chest");
    }
}
