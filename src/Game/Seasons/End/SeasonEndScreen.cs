using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Seasons;

/// <summary>A season is over: how far the player has come, what they get for it, and how the next one begins.</summary>
public sealed partial class SeasonEndScreen : Container
{
    private SeasonCompletionTO end = null!;

    public void OnParametersPass(SeasonCompletionTO end) => this.end = end;

    /// <summary>A press may still be meant for the menu.</summary>
    protected override float showTime => 0.4f;

    /// <summary>Whoever was away for long has missed some.</summary>
    private int next => SocialUtils.player.challenges.GetBattlePass()?.seasonId ?? end.season + 1;

    public override void OnInit()
    {
        base.OnInit();
        foreach (var gain in Gain.Sum(SeasonEndManager.GetCredit(end))) gains.AddGain(new GainComponent(gain));
        nextButton.SetCallback(() => Hide());
        NetworkManager.GetLeaderboard(end.season, answer =>
        {
            if (answer.data?.myInfoTo is { } own) ShowPlace(own.position);
        });
    }

    /// <summary>However it is left, whoever has shown it goes on from there.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        End();
    }

    /// <summary>A press shows who stands around the player.</summary>
    internal void ShowPlace(int place)
    {
        if (IsDestroyed) return;
        var button = new ButtonComponent();
        button.SetText("SeasonEnd|Place", place);
        button.SetCallback(() => WindowSystem.Show<SeasonPlacesScreen>(screen => screen.OnParametersPass(end.season)));
        placeRoom.AddPart(button.Align(Align.Center)).motion.Appear();
    }
}
