using VL2.Gameplay;
using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>The end of a match, as the player's client has seen it. The rewards depend on the server's own result, not on this.</summary>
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
    /// <summary>The player's state before the match. Null if nothing has changed.</summary>
    public StandingTO? before;

    public ChestsTO.BaseTO? slotChest;
    public ChestsTO.GemsChestTO? gemsChest;
    public int adChestId;

    /// <summary>Experience of the player, not only of the hero.</summary>
    public int experience;
    public ProfileResponseTO.BattleDailyTO? daily;
    public DropItemResponseTO[]? bonus;
    public HeroProgressTO heroProgress;
    public BattlePassProgressTO battlePassProgress;
    public RatingTO ratingProgress;
    public HeroLeagueTokenDetailsTO? heroLeagueTokensDetails;
    public int heroId;

    /// <summary>The hero's league after this match; null if the hero doesn't take part in one.</summary>
    public HeroLeagueTO? heroLeague;

    /// <summary>Null if it was no battle of a tournament, or doesn't count there.</summary>
    public TournamentGainTO? tournament;

    /// <summary>Null if no booster was used up, or the battle was won.</summary>
    public BoostersBurnTO? boostersBurn;

    /// <summary>Why there are no rewards, if so.</summary>
    public NoSpoils noSpoils;

    /// <summary>Whether the match has brought no chest, since no slot was free.</summary>
    public bool IsNoSlot() => slotChest is not { id: not 0 };

    public enum NoSpoils : byte
    {
        /// <summary>There were rewards, or an older server doesn't tell.</summary>
        Unknown,

        /// <summary>Somebody has left at once, or hasn't fought.</summary>
        TooLittle,

        /// <summary>The player gives up early too often today.</summary>
        GivenUp,

        /// <summary>The same people have let each other win too often today.</summary>
        Gift,

        /// <summary>The player has fought too many battles of campaigns today that won no new medal.</summary>
        Repeat,
    }

    /// <summary>What has happened to the boosters that were used in the match. Slots count from 0, in the order of the record.</summary>
    public sealed class BoostersBurnTO
    {
        /// <summary>The slot whose booster would have been used up, and is spared.</summary>
        public int protectedSlot;

        /// <summary>No battle uses these up today.</summary>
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

/// <summary>The state of a player and their hero before a match. The game counts up from there to show the rewards.</summary>
public sealed class StandingTO : ModelTO
{
    public int experience;

    /// <summary>The rating of all heroes together.</summary>
    public int rating;

    /// <summary>The best rating of the season. The road depends on it, so a defeat never closes a step.</summary>
    public int bestRating;

    public int passPoints;

    /// <summary>The points in each event that was running.</summary>
    public ChallengePoint[]? eventPoints;

    /// <summary>On the hero's own road.</summary>
    public int heroPoints;

    /// <summary>Null for a hero who doesn't take part in a league this week.</summary>
    public LeagueTO? heroLeague;

    /// <summary>The hero's place in the league of the week.</summary>
    public sealed class LeagueTO : ModelTO
    {
        public int leagueId;

        /// <summary>From 1; 0 as long as there is none.</summary>
        public int position;

        public int tokens;
        public int winStreak;
    }
}

/// <summary>What a battle has changed for the player in today's tournament.</summary>
public sealed class TournamentGainTO : ModelTO
{
    /// <summary>The score of the battle, even if only better ones count.</summary>
    public int score;

    /// <summary>The player's place, from 1, and what they had; both are 0 before their first points of the day.</summary>
    public int placeBefore;
    public int pointsBefore;

    /// <summary>Everybody at the player's table, with their current scores.</summary>
    public DailyTournamentTO.UserScoreTO[]? people;
}

/// <summary>Rating cups earned by one battle, by source.</summary>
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

/// <summary>Trophy points earned by one battle, by source.</summary>
public struct HeroProgressTO
{
    public int tokensBase;
    public int tokensHeroPass;

    /// <summary>What the pass of the hero's rank would have added; 0 for whoever has it.</summary>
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
