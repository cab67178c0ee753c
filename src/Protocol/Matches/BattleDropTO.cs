using VL2.Gameplay;
using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>
/// The match is over for a player, as their client has seen it. What it brings depends on what the server itself has found, not on this.
/// </summary>
public sealed class BattleResultsTO : ModelTO
{
    public Battle.Results.LocalStatus localStatus;
    public Battle.Results.DefeatStatus defeatStatus;

    /// <summary>The tick that the client had come to.</summary>
    public long tick;
}

/// <summary>What a match has brought.</summary>
public sealed class BattleDropTO : ModelTO
{
    /// <summary>Where somebody stood before. None if nothing has changed.</summary>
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

    /// <summary>The hero's league with this match; none if the hero doesn't take part in one.</summary>
    public HeroLeagueTO? heroLeague;

    /// <summary>None if it was no battle of a tournament, or doesn't count there.</summary>
    public TournamentGainTO? tournament;

    /// <summary>None if no booster was used up, or the battle was won.</summary>
    public BoostersBurnTO? boostersBurn;

    /// <summary>Why it has brought nothing, if so.</summary>
    public NoSpoils noSpoils;

    /// <summary>No chest has found a place among those that wait.</summary>
    public bool IsNoSlot() => slotChest is not { id: not 0 };

    public enum NoSpoils : byte
    {
        /// <summary>There were spoils, or an older server doesn't say it.</summary>
        Unknown,

        /// <summary>Somebody has left at once, or hasn't fought.</summary>
        TooLittle,

        /// <summary>The player gives up early too often today.</summary>
        GivenUp,

        /// <summary>The same people have let each other win too often today.</summary>
        Gift,

        /// <summary>The player has fought too many battles of campaigns today that won no new star.</summary>
        Repeat,
    }

    /// <summary>What has become of the boosters that came along. Slots count from 0, in the order in which they stand in the record.</summary>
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

/// <summary>Where somebody and the hero who led them stood before a match: what it has brought is counted up from there.</summary>
public sealed class StandingTO : ModelTO
{
    public int experience;

    /// <summary>The rating of all heroes together.</summary>
    public int rating;

    /// <summary>The best rating of the season: the road goes by it, so a defeat never closes a step.</summary>
    public int bestRating;

    public int passPoints;

    /// <summary>In each event that was there.</summary>
    public ChallengePoint[]? eventPoints;

    /// <summary>On the hero's own road.</summary>
    public int heroPoints;

    /// <summary>None for a hero who doesn't take part in a league this week.</summary>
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

/// <summary>What a battle has changed for the player in the tournament of its day.</summary>
public sealed class TournamentGainTO : ModelTO
{
    /// <summary>What it was worth, also if better ones count.</summary>
    public int score;

    /// <summary>The player's place, from 1, and what they had; both are 0 before their first points of the day.</summary>
    public int placeBefore;
    public int pointsBefore;

    /// <summary>Everybody at the player's table, as it is now.</summary>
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
