using Stage.Windows;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Seasons;

/// <summary>
/// Announces a new league when the player reaches it for the first time ever, or as soon as they know leagues. Leagues that are reached again in
/// later seasons aren't announced.
/// </summary>
public sealed class LeaguesManager()
    : PopupManager<LeaguesManager>(PopupQueue.Urgency.Reward, CallbackEventType.LeagueChanged, CallbackEventType.FeaturesChanged)
{
    private const string ToldKey = "Leagues.Told";

    /// <summary>The index of the highest league that the player already knows, plus 1; 0 before the first check.</summary>
    private int announcedLeague
    {
        get => (int)profile.binDataRaw.Get(ToldKey);
        set => profile.binDataRaw.Set(ToldKey, value);
    }

    protected override bool hasNews => profile.knowsRating && profile.bestLeagueIndex >= announcedLeague;

    protected override void Refresh()
    {
        // Leagues that were already reached at the first check aren't announced.
        if (announcedLeague == 0) announcedLeague = profile.bestLeagueIndex + 1;
        base.Refresh();
    }

    protected override void ShowNews()
    {
        var last = announcedLeague - 1;
        announcedLeague = profile.bestLeagueIndex + 1;
        WindowSystem.Show<NewLeaguePopupScreen>(screen => screen.OnParametersPass(profile.bestLeagueIndex, last));
    }
}
