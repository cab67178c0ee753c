using Stage.Windows;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Seasons;

/// <summary>
/// Celebrates each league that somebody has fought their way into for the first time ever. In later seasons the window at the end says how far they
/// have come.
/// </summary>
public sealed class LeaguesManager() : PopupManager<LeaguesManager>(PopupQueue.Urgency.Reward, CallbackEventType.LeagueChanged)
{
    private const string ToldKey = "Leagues.Told";

    /// <summary>How many leagues the player was told of, from the first on; 0 if they were never told of any.</summary>
    private int told
    {
        get => (int)profile.binDataRaw.Get(ToldKey);
        set => profile.binDataRaw.Set(ToldKey, value);
    }

    protected override bool hasNews => profile.bestLeagueIndex >= told;

    protected override void Refresh()
    {
        if (told == 0) told = profile.bestLeagueIndex + 1; // also for those who were there before
        base.Refresh();
    }

    protected override void ShowNews()
    {
        var last = told - 1;
        told = profile.bestLeagueIndex + 1;
        WindowSystem.Show<NewLeaguePopupScreen>(screen => screen.OnParametersPass(profile.bestLeagueIndex, last));
    }
}
