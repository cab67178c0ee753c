using Stage.Windows;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Seasons;

/// <summary>
/// Announces each league that the player reaches for the first time ever. In later seasons, only the window at the season's end shows how far they
/// have come.
/// </summary>
public sealed class LeaguesManager() : PopupManager<LeaguesManager>(PopupQueue.Urgency.Reward, CallbackEventType.LeagueChanged)
{
    private const string ToldKey = "Leagues.Told";

    /// <summary>The number of leagues that were announced, counted from the first; 0 if none were yet.</summary>
    private int told
    {
        get => (int)profile.binDataRaw.Get(ToldKey);
        set => profile.binDataRaw.Set(ToldKey, value);
    }

    protected override bool hasNews => profile.bestLeagueIndex >= told;

    protected override void Refresh()
    {
        if (told == 0) told = profile.bestLeagueIndex + 1; // for players who had reached a league before this feature existed
        base.Refresh();
    }

    protected override void ShowNews()
    {
        var last = told - 1;
        told = profile.bestLeagueIndex + 1;
        WindowSystem.Show<NewLeaguePopupScreen>(screen => screen.OnParametersPass(profile.bestLeagueIndex, last));
    }
}
