using Stage.Windows;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>
/// Before a search, warns the player if the hero could meet computer players of a much higher level. The player can then raise the hero's level for
/// the match.
/// </summary>
internal static class StrongerOpponentsWarning
{
    private const long Day = 24 * 60 * 60 * 1000;

    private static LocalProfile profile => SocialUtils.player;

    /// <param name="onContinue">Starts the search. Not called if the player goes back.</param>
    public static void Warn(Matching.Parameters parameters, Action onContinue)
    {
        var (hero, today) = (parameters.heroClientId, 1 + profile.nowTs / Day);
        if (parameters.group != "" || profile.GetHeroItem(hero)?.meetsStronger != true || profile.binDataRaw.Get(KeyOf(hero)) == today)
        {
            onContinue();
            return;
        }
        Loader.Show();
        NetworkManager.GetOpponentInfo(hero, parameters.conditions, response => Loader.Hide(() =>
        {
            if (response.data is not { raiseLevel: > 0 } info || GameResourcesManager.IsTooEarly(info.cost ?? [])) onContinue();
            else WindowSystem.Show<OpponentLevelScreen>(screen => screen.OnParametersPass(hero, info), End);
        }));

        void End(int choice)
        {
            if (choice == (int)OpponentLevelScreen.Choice.AsTheyAre) profile.binDataRaw.Set(KeyOf(hero), today); // don't ask again today
            onContinue();
        }
    }

    private static string KeyOf(int hero) => $"Matches.AsTheyAre.{hero}";
}
