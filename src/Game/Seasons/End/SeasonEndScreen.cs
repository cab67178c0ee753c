using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Seasons;

/// <summary>The end of a season, with the player's result, the rewards and the start of the next season.</summary>
public sealed class SeasonEndScreen : Container
{
    private const float MedalWidth = 360, SheetWidth = 760;

    /// <summary>The rewards in several rows, which fit beside the medal.</summary>
    private readonly GainsComponent gains = new(new FlowLayout(Theme.gap));
    private readonly LightRaysComponent light = new();
    private SeasonCompletionTO end = null!;
    private LeagueMedalComponent medal = null!;
    private ButtonComponent nextButton = null!;

    protected override bool alwaysEnds => true;

    public void OnParametersPass(SeasonCompletionTO end) => this.end = end;

    /// <summary>The id of the current season. After a long absence, the player may have missed several seasons.</summary>
    private int next => SocialUtils.player.challenges.GetBattlePass()?.seasonId ?? end.season + 1;

    public override void OnInit()
    {
        base.OnInit();
        foreach (var gain in Gain.Sum(SeasonEndManager.GetCredit(end))) gains.AddGain(new GainComponent(gain));
        nextButton.SetCallback(() => Hide());
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var league = LeagueInfo.Get(end.leagueId);
        medal = new LeagueMedalComponent(league, ("SeasonEnd|Title", end.season), ("SeasonEnd|Rating", end.rating));
        nextButton = ui.NextButton();
        nextButton.SetText("SeasonEnd|GoOn", next);
        ui.Module(new BackgroundCloseable { onlyByKey = true });
        ui.Root(light).Shine(league?.color ?? Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        ui.Root(ui.Column(
            ui.Centered(
                ui.Column(medal, MakePlaceButton().Align(Align.Center)).MaxWidth(MedalWidth).Align(Align.Stretch, Align.Center),
                ui.Sheet(SheetWidth, [gains, .. DescribeNext()]))
                .Grow(),
            ui.Centered(nextButton))
            .Margin(Theme.screenMargin));
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        light.Follow(light.ToLocal(medal.placeOnStage.center));
    }

    private IEnumerable<WindowObject> DescribeNext()
    {
        if (end.hadRest) yield return new IconNoteComponent("icon/treasure", "SeasonEnd|Rest");
        if (end.chests is { Length: > 0 }) yield return new IconNoteComponent("icon/chest", "SeasonEnd|Chest");
        if (end.heroSeasonRatingRecalculations is [var first, ..] falls)
        {
            yield return new IconNoteComponent("icon/cup", "SeasonEnd|Heroes", first.recalculatedRating);
            yield return new RatingResetComponent(falls);
        }
        yield return new IconNoteComponent(SeasonInfo.Get(next).iconResource, "SeasonEnd|Next");
        if (LeagueInfo.GetAll().Last() is var highest && end.proLeaguePercentage >= 0)
            yield return end.proLeaguePercentage > 0
                ? new IconNoteComponent(highest.iconResource, "SeasonEnd|Highest", highest.title, end.proLeaguePercentage)
                : new IconNoteComponent(highest.iconResource, "SeasonEnd|NobodyHighest", highest.title);
        if (end.hasMatchMovedOn) yield return new IconNoteComponent("icon/sword", "SeasonEnd|MovedOn");
    }

    /// <summary>Creates a button with the player's place. A press shows the final ranking, which is available only for the previous season.</summary>
    private ButtonComponent MakePlaceButton()
    {
        var button = new ButtonComponent { active = end.place > 0 };
        button.SetText("SeasonEnd|Place", end.place);
        button.SetCallback(() => WindowSystem.Show<SeasonResultScreen>(screen => screen.OnParametersPass(end.season)));
        button.SetEnabledState(next == end.season + 1);
        return button;
    }
}
