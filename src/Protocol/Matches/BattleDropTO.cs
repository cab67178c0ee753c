using VL2.Gameplay;
using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>The end of a match, as the player's client has seen it. The rewards don't depend on this, but on the server's own result.</summary>
public sealed class BattleResultsTO : ModelTO
{
    public Battle.Results.LocalStatus localStatus;
    public Battle.Results.DefeatStatus defeatStatus;

    /// <summary>The last tick that the client has played.</summary>
    public long tick;
}

/// <summary>The rewards of a match.</summary>
public sealed class BattleDropTO : ModelTO
{
    /// <summary>The player's state before the match; null if the match doesn't count, such as a match among friends.</summary>
    public BeforeMatchTO? before;

    public ChestsTO.BaseTO? slotChest;
    public ChestsTO.GemsChestTO? gemsChest;
    public int adChestId;

    /// <summary>The experience that the player has gained.</summary>
    public int experience;
    public ProfileResponseTO.BattleDailyTO? daily;
    public DropItemResponseTO[]? bonus;
    public HeroProgressTO heroProgress;
    public BattlePassProgressTO battlePassProgress;
    public RatingTO ratingProgress;
    public HeroLeagueTokenDetailsTO? heroLeagueTokensDetails;
    public int heroId;

    /// <summary>The hero's league after this match; null if the match doesn't count for it.</summary>
    public HeroLeagueTO? heroLeague;

    /// <summary>Null if the match wasn't a battle of a tournament, or doesn't count for it.</summary>
    public TournamentGainTO? tournament;

    /// <summary>Null if no booster was used up, or the battle was won.</summary>
    public BoostersBurnTO? boostersBurn;

    /// <summary>The reason why there are no rewards.</summary>
    public NoRewardReason noSpoils;

    /// <summary>Whether the match has brought no chest.</summary>
    public bool IsNoSlot() => slotChest is not { id: not 0 };

    public enum NoRewardReason : byte
    {
        /// <summary>There were rewards, or no reason is known.</summary>
        Unknown,

        /// <summary>Somebody has left at once, or hasn't fought.</summary>
        TooLittle,

        /// <summary>The player gives up early too often today.</summary>
        GivenUp,

        /// <summary>The same people have let each other win too often today.</summary>
        Gift,

        /// <summary>The player has fought too many campaign battles today that brought no new medal.</summary>
        Repeat,
    }

    /// <summary>
    /// What has happened to the boosters that were used in the match. Slots count from 0, in the order of the player's boosters in the match.
    /// </summary>
    public sealed class BoostersBurnTO
    {
        /// <summary>The slot whose booster would have been used up, and is spared.</summary>
        public int protectedSlot;

        /// <summary>The slots whose boosters weren't used up, or have been given back before.</summary>
        public int[]? immuneSlots;
        public int[]? burntSlots;
    }

    public sealed class HeroLeagueTokenDetailsTO
    {
        public int tokensBase;
        public int tokensWinStreak;

        /// <summary>For a victory over more than one opponent.</summary>
        public int tokensWinMode;
    }
}

/// <summary>The state of a player and their hero before a match. The client counts up from these values when it shows the rewards.</summary>
public sealed class BeforeMatchTO : ModelTO
{
    public int experience;

    /// <summary>The rating of all heroes together.</summary>
    public int rating;

    /// <summary>The player's highest rating in the season. It determines which steps of the rating road are reached.</summary>
    public int bestRating;

    public int passPoints;

    /// <summary>The player's points in each event.</summary>
    public ChallengePoint[]? eventPoints;

    /// <summary>The points on the hero's own road.</summary>
    public int heroPoints;

    /// <summary>Null before the hero's first match in the league of this week.</summary>
    public LeagueTO? heroLeague;

    /// <summary>The hero's place in the league of the week.</summary>
    public sealed class LeagueTO : ModelTO
    {
        public int leagueId;

        /// <summary>The hero's place, from 1.</summary>
        public int position;

        public int tokens;
        public int winStreak;
    }
}

/// <summary>What a battle has changed for the player in today's tournament.</summary>
public sealed class TournamentGainTO : ModelTO
{
    /// <summary>The score of the battle, even if it isn't among the best scores that count.</summary>
    public int score;

    /// <summary>The player's place and points before the battle. Both are 0 before the first points of the day.</summary>
    public int placeBefore;
    public int pointsBefore;

    /// <summary>The day's ranking after the battle, among the players with whom this player competes.</summary>
    public DailyTournamentTO.UserScoreTO[]? people;
}

/// <summary>By how much one battle has changed the player's rating, in total and by source.</summary>
public struct RatingTO
{
    public int totalCups;
    public int heroRateCups;
    public int opponentRateCups;
    public int modeOfTheDayCups;
    public int winStreakCups;
    public int winStreakLength;
    public int placementRatingCups;
}

/// <summary>Points on the hero's road from one battle, by source.</summary>
public struct HeroProgressTO
{
    public int tokensBase;
    public int tokensHeroPass;

    /// <summary>The points that the pass of the hero's rank would have added; 0 if the player has it.</summary>
    public int tokensMissedWithoutPass;
    public int tokensBattlePass;
    public int tokensWinPlayers;

    public readonly int GetTotalTokens() => tokensBase + tokensHeroPass + tokensBattlePass + tokensWinPlayers;
}

/// <summary>Battle-pass tokens earned by one battle.</summary>
public struct BattlePassProgressTO
{
    public int gameOutcomeTokens;
    public int questRewardTokens;

    public readonly int GetTotalTokens() => gameOutcomeTokens + questRewardTokens;
}
