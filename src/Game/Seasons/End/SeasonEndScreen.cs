using Stage.Windows;
using Stage.Windows.Components;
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

    /// <summary>Seconds in which the window fades in. They are longer than usual, since a press may still be meant for the menu.</summary>
    protected override float showTime => 0.4f;

    /// <summary>The number of the season that runs now. Whoever was away for long has missed some.</summary>
    private int next => SocialUtils.player.challenges.GetBattlePass()?.seasonId ?? end.season + 1;

    public override void OnInit()
    {
        base.OnInit();
        foreach (var gain in Gain.Sum(SeasonEndManager.GetCredit(end))) gains.AddGain(new GainComponent(gain));
        nextButton.SetCallback(() => Hide());
    }

    /// <summary>Tells whoever has shown this window to go on, however it is left.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        End();
    }

    /// <summary>Makes a button with the player's place. A press shows who stood around them, as long as the season was the last one.</summary>
    private ButtonComponent MakePlaceButton()
    {
        var button = new ButtonComponent { active = end.place > 0 };
        button.SetText("SeasonEnd|Place", end.place);
        button.SetCallback(() => WindowSystem.Show<SeasonPlacesScreen>(screen => screen.OnParametersPass(end.season)));
        button.SetEnabledState(next == end.season + 1);
        return button;
    }
}
