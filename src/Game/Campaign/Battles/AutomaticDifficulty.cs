using KX;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Managers;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Campaign;

/// <summary>
/// Selects Normal after two easy victories in a row, and Hard after several clear ones. Two defeats in a row lower the difficulty, and so does each
/// further one. Players can go back to the difficulty before. Then it stays until they choose another one themselves.
/// </summary>
public static class AutomaticDifficulty
{
    /// <summary>
    /// The player's least share of the soldiers in an easy victory, on average and compared with the strongest opponent. Simulated players who would
    /// win half of the battles at Normal reach it in two of three victories at Easy; those who would lose nearly all, only in one of four.
    /// </summary>
    private const float EasyShare = 0.65f;

    /// <summary>
    /// The same share for clear victories at Normal, and the most buildings that the player may lose there. Of those who win at Normal against
    /// equals, one in twelve achieves both.
    /// </summary>
    private const float ClearShare = 0.7f;
    private const int MostLost = 3;

    /// <summary>
    /// The easy victories in a row that lead to Normal, and the clear ones that lead to Hard. A single one can be luck, or an easy map.
    /// </summary>
    private const int EasyVictoriesForNormal = 2, ClearVictoriesForHard = 5;

    /// <summary>The defeats in a row that lower the difficulty. After a single one, players usually want to try the same battle again.</summary>
    private const int DefeatsToLower = 2;

    private const string BeforeKey = "Campaign.Difficulty.Before", StreakKey = "Campaign.Difficulty.Streak", FixedKey = "Campaign.Difficulty.Fixed";

    /// <summary>Where release 1.16.0 has stored the difficulty to which the player had gone back. Hard stands there for none.</summary>
    private const string HighestKey = "Campaign.Difficulty.Highest";

    /// <summary>The difficulty before the last battle has changed it; <c>Any</c> if that battle hasn't.</summary>
    public static AIComplexity before
    {
        get => (AIComplexity)PlayerPrefs.GetInt(BeforeKey, (int)AIComplexity.Any);
        private set => PlayerPrefs.SetInt(BeforeKey, (int)value);
    }

    /// <summary>Whether the player has lost the last battle.</summary>
    public static bool hasLost => streak < 0;

    /// <summary>The lower difficulty that was selected after the last battle, which the player has lost; null if none was.</summary>
    public static AIComplexity? lowered => before > last ? last : null;

    private static AIComplexity last
    {
        get => CampaignManager.lastComplexity;
        set => CampaignManager.lastComplexity = value;
    }

    /// <summary>The number of easy victories in a row at the last difficulty, or of defeats as a negative number.</summary>
    private static int streak
    {
        get => PlayerPrefs.GetInt(StreakKey, 0);
        set => PlayerPrefs.SetInt(StreakKey, value);
    }

    /// <summary>Whether the player has gone back to the last difficulty, or has chosen the lowest one, and wants to stay there.</summary>
    private static bool isFixed
    {
        get => PlayerPrefs.GetInt(FixedKey, last < AIComplexity.Hard && PlayerPrefs.GetInt(HighestKey, 0) == (int)last ? 1 : 0) != 0;
        set => PlayerPrefs.SetInt(FixedKey, value ? 1 : 0);
    }

    /// <summary>Selects the difficulty that the player has chosen. Whoever chooses the lowest one wants to stay there.</summary>
    public static void Choose(AIComplexity chosen)
    {
        if (chosen == last) return; // players who have gone back to this difficulty still want to stay there
        streak = chosen > last ? 1 - DefeatsToLower : 0; // it can be too hard for them, so a single defeat lowers it again
        (before, last, isFixed) = (AIComplexity.Any, chosen, chosen == AIComplexity.Easy);
    }

    /// <summary>Undoes the last change.</summary>
    public static void GoBack()
    {
        Choose(before);
        isFixed = true;
    }

    /// <summary>
    /// Selects the difficulty of the next battle, after a battle that is over or that the player has left. Lessons, skirmishes and battles with the
    /// help of friends don't count, nor do victories after which no map of the land is left.
    /// </summary>
    public static void Adjust(PlayedMatch match, CampaignEnd end)
    {
        var earlier = before;
        before = AIComplexity.Any;
        var (battle, isWon) = (end.battle, match.outcome == LocalStatus.Victory);
        if (battle.isLesson || battle.skirmish != null || end.isHelped || !(isWon || match.outcome == LocalStatus.Defeat)) return;
        // The player has repeated a lost battle at its higher difficulty. Who has gone back to a lower one stays there. Further medals of a won map
        // say nothing about new maps: if the next land asks for more medals, the game itself leads to them, even at the highest difficulty.
        if (isWon && !isFixed && end.medals == AIComplexity.Any && battle.complexity > last) (streak, last) = (0, battle.complexity);
        if (battle.complexity != last) return;
        streak = !isWon ? int.Min(streak, 0) - 1 : IsEasy(match, last) ? int.Max(streak, 0) + 1 : 0;
        var coming = isWon ? NextMap.Find(battle.campaign) : new(battle.campaign, battle.index);
        if (isFixed || coming == null || coming.map.tutorial || (isWon && coming.isWon)) return;
        var next = FindNext(last, streak);
        if (next != last && coming.IsAvailable(next)) Change(next);
        else if (!isWon && earlier < last) before = earlier; // after the first defeat at a higher difficulty, players can still go back
    }

    /// <summary>Selects another difficulty without the player, who can go back.</summary>
    public static void Change(AIComplexity next)
    {
        if (next > last) streak = 0;
        (before, last, isFixed) = (last, next, false);
    }

    /// <param name="streak">The number of easy victories in a row at the last difficulty, or of defeats as a negative number.</param>
    public static AIComplexity FindNext(AIComplexity last, int streak) => last switch
    {
        > AIComplexity.Easy when streak <= -DefeatsToLower => last - 1,
        AIComplexity.Easy when streak >= EasyVictoriesForNormal => AIComplexity.Normal,
        AIComplexity.Normal when streak >= ClearVictoriesForHard => AIComplexity.Hard,
        _ => last,
    };

    /// <summary>Whether a victory was easy at its difficulty.</summary>
    public static bool IsEasy(PlayedMatch match, AIComplexity fought)
    {
        if (match.me is not { army.Count: > 0 } me) return false;
        var others = Array.FindAll(match.players, player => player != me && !match.ArePartners(player, me));
        var share = me.army.Select((own, second) => own / MathF.Max(1, own + FindStrongest(second))).Average();
        return fought == AIComplexity.Easy ? share >= EasyShare : share >= ClearShare && me.values.Get(PlayerStatistic.Key.PointsLost) <= MostLost;

        int FindStrongest(int second) => others.Select(other => other.army.ElementAtOrDefault(second)).DefaultIfEmpty().Max();
    }
}
