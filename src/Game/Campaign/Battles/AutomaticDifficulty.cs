using KX;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Managers;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Campaign;

/// <summary>
/// Selects Normal after an easy victory, and Hard after several clear victories in a row. After two defeats in a row, the difficulty is lowered
/// again. If players have chosen a higher one themselves, a single defeat is enough. They can go back each time, and then it isn't lowered again.
/// </summary>
public static class AutomaticDifficulty
{
    /// <summary>The highest difficulty that is selected without the player.</summary>
    private const AIComplexity Highest = AIComplexity.Hard;

    /// <summary>
    /// The player's least share of the soldiers in an easy victory, on average and compared with the strongest opponent. Nearly all simulated
    /// beginners who win at Easy reach it.
    /// </summary>
    private const float EasyShare = 0.6f;

    /// <summary>
    /// The same share for clear victories at Normal, and the most buildings that the player may lose there. Of those who win at Normal against
    /// equals, one in twelve achieves both.
    /// </summary>
    private const float ClearShare = 0.7f;
    private const int MostLost = 3;

    /// <summary>The clear victories in a row at Normal that lead to Hard. A single one can be luck, or an easy map.</summary>
    private const int ClearVictoriesForHard = 5;

    /// <summary>
    /// The defeats in a row that lower the difficulty again. After a single one, players usually want to try the same battle again. Only a difficulty
    /// that they have chosen themselves, and at which they haven't won yet, is lowered at once: it can be a wall.
    /// </summary>
    private const int DefeatsToLower = 2;

    private const string LowestKey = "Campaign.Difficulty.Lowest", HighestKey = "Campaign.Difficulty.Highest",
        SuitableKey = "Campaign.Difficulty.Suitable", BeforeKey = "Campaign.Difficulty.Before",
        ClearVictoriesKey = "Campaign.Difficulty.ClearVictories", DefeatsKey = "Campaign.Difficulty.Defeats";

    /// <summary>The difficulty before the last battle has changed it; <c>Any</c> if that battle hasn't.</summary>
    public static AIComplexity before
    {
        get => Read(BeforeKey, AIComplexity.Any);
        private set => PlayerPrefs.SetInt(BeforeKey, (int)value);
    }

    /// <summary>The lower difficulty that was selected after the last battle, which the player has lost; null if none was.</summary>
    public static AIComplexity? lowered => before > last ? last : null;

    private static AIComplexity last
    {
        get => CampaignManager.lastComplexity;
        set => CampaignManager.lastComplexity = value;
    }

    /// <summary>The clear victories at Normal since the last other result of a battle.</summary>
    private static int clearVictories
    {
        get => PlayerPrefs.GetInt(ClearVictoriesKey, 0);
        set => PlayerPrefs.SetInt(ClearVictoriesKey, value);
    }

    /// <summary>The defeats since the last victory, or since the difficulty was changed.</summary>
    private static int defeats
    {
        get => PlayerPrefs.GetInt(DefeatsKey, 0);
        set => PlayerPrefs.SetInt(DefeatsKey, value);
    }

    /// <summary>
    /// The difficulty that was last selected without the player, or at which they have won since. A defeat at a higher one leads back to it.
    /// </summary>
    private static AIComplexity suitable
    {
        get => Read(SuitableKey, last);
        set => PlayerPrefs.SetInt(SuitableKey, (int)value);
    }

    // The limits for changes without the player. Until the first change, the last difficulty is the lowest.
    private static AIComplexity lowest
    {
        get => Read(LowestKey, last);
        set => PlayerPrefs.SetInt(LowestKey, (int)value);
    }

    private static AIComplexity highest => Read(HighestKey, Highest);

    /// <summary>Selects the difficulty that the player has chosen.</summary>
    public static void Choose(AIComplexity chosen)
    {
        if (chosen > highest) PlayerPrefs.SetInt(HighestKey, (int)Highest);
        (suitable, lowest) = (suitable, chosen < lowest ? chosen : lowest); // stored now, because both are read from the last difficulty until then
        last = chosen;
        before = AIComplexity.Any;
    }

    /// <summary>
    /// Undoes the last change, which then doesn't happen again: after a raised difficulty until the player chooses a higher one, and after a lowered
    /// one until they choose a lower one.
    /// </summary>
    public static void GoBack()
    {
        var wanted = before;
        if (wanted < last) PlayerPrefs.SetInt(HighestKey, (int)wanted);
        Choose(wanted);
        suitable = lowest = wanted;
    }

    /// <summary>
    /// Selects the difficulty of the next battle, after a battle that was fought to its end. Skirmishes and battles with the help of friends don't
    /// count, nor do lessons that are followed by another one, nor victories after which no map of the land is left.
    /// </summary>
    public static void Adjust(PlayedMatch match, CampaignEnd end)
    {
        before = AIComplexity.Any;
        var (battle, isWon) = (end.battle, match.outcome == LocalStatus.Victory);
        if (battle.skirmish != null || end.isHelped || !(isWon || match.outcome == LocalStatus.Defeat)) return;
        defeats = isWon ? 0 : defeats + 1;
        var isReady = IsReadyForMore(battle.complexity, isWon && IsEasy(match, battle.complexity));
        var coming = isWon ? NextMap.Find(battle.campaign) : new(battle.campaign, battle.index);
        if (coming == null || coming.map.tutorial) return;
        if (isWon && battle.complexity >= last) suitable = last = battle.complexity; // also if the player has repeated a lost battle that was harder
        if (!isWon && last <= suitable && defeats < DefeatsToLower) return;
        var next = FindNext(battle.complexity, last, isWon, isReady, suitable, lowest, highest);
        if (next != last && coming.IsAvailable(next)) Change(next);
    }

    /// <summary>Selects another difficulty without the player, who can go back.</summary>
    public static void Change(AIComplexity next)
    {
        PlayerPrefs.SetInt(LowestKey, (int)lowest); // stored now, because it is read from the last difficulty until then
        (before, last, suitable) = (last, next, next);
        clearVictories = defeats = 0;
    }

    /// <summary>Counts the result of a battle, and returns whether the next difficulty suits the player now.</summary>
    /// <param name="isEasy">Whether the battle was an easy victory.</param>
    public static bool IsReadyForMore(AIComplexity fought, bool isEasy)
    {
        clearVictories = isEasy && fought == AIComplexity.Normal ? clearVictories + 1 : 0;
        return isEasy && (fought != AIComplexity.Normal || clearVictories >= ClearVictoriesForHard);
    }

    /// <param name="fought">The difficulty of the battle that has ended.</param>
    /// <param name="last">The difficulty that is selected now.</param>
    /// <param name="isReady">Whether the next difficulty suits the player.</param>
    /// <param name="suitable">The difficulty to which a defeat leads back if the player has chosen a higher one.</param>
    /// <param name="lowest">The lowest difficulty that may be selected without the player.</param>
    /// <param name="highest">The highest difficulty that may be selected without the player.</param>
    public static AIComplexity FindNext(
        AIComplexity fought, AIComplexity last, bool isWon, bool isReady, AIComplexity suitable, AIComplexity lowest, AIComplexity highest)
    {
        if (fought != last) return last;
        if (isWon) return isReady && last < highest ? last + 1 : last;
        if (last <= lowest) return last;
        var lower = suitable < last ? suitable : last - 1;
        return lower < lowest ? lowest : lower;
    }

    /// <summary>Whether a victory was easy at its difficulty.</summary>
    public static bool IsEasy(PlayedMatch match, AIComplexity fought)
    {
        if (match.me is not { army.Count: > 0 } me) return false;
        var others = Array.FindAll(match.players, player => player != me && !match.ArePartners(player, me));
        var share = me.army.Select((own, second) => own / MathF.Max(1, own + FindStrongest(second))).Average();
        return fought == AIComplexity.Easy ? share >= EasyShare : share >= ClearShare && me.values.Get(PlayerStatistic.Key.PointsLost) <= MostLost;

        int FindStrongest(int second) => others.Select(other => other.army.ElementAtOrDefault(second)).DefaultIfEmpty().Max();
    }

    private static AIComplexity Read(string key, AIComplexity otherwise) => (AIComplexity)PlayerPrefs.GetInt(key, (int)otherwise);
}
