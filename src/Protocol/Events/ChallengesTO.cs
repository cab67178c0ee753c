namespace VL2.ServerApi;

/// <summary>The player's progress in events and with the season's pass.</summary>
public sealed class ChallengesTO : ModelTO
{
    /// <summary>The id of the season's pass, which is sent as a challenge that always runs.</summary>
    public const int BattlePass = 3;

    public ChallengeTO[]? items;
    public ChallengeDropTO[]? drops;
    public ChallengeRaceResult[]? raceResults;
    public ChallengeStrikeTO? strike;

    /// <summary>The player's progress in one event, or with the season's pass.</summary>
    public sealed class ChallengeTO : ModelTO
    {
        public int id;
        public int clientId;
        public int phase;
        [CountsDown] public int sec;
        public int duration;
        public int seasonId;
        public int tokens;
        public int points;
        public int level;
        public int pointsLevel;
        public int pointsLevelMax;
        public bool haveReward;

        /// <summary>The steps of the road whose rewards the player has taken, counted from 0.</summary>
        public int[]? freeTaken;
        public int[]? passTaken;
        public bool hasPass;

        /// <summary>The heroes who have got the additional points for their first victory.</summary>
        public int[]? winners;

        /// <summary>The player's cards for the event's battle, and how many of each they have.</summary>
        public Gifts.Card[]? boosters;
        public int lockedPoints;
        [CountsDown] public int lockedSecs;
        public int battleCount;
        public ChallengeRaceTO? challengeRace;
        public int pointsPool;
        public int pointsPoolMax;
        public int pointsPerHour;
    }

    public sealed class ChallengeDropTO : ModelTO
    {
        public int clientId;
        public int seasonId;
        public DropItemResponseTO[]? drops;
    }

    public sealed class ChallengeRaceTO : ModelTO
    {
        public RaceRewardTO[]? rewards;
        public RacePlayerTO[]? ladder;

        public sealed class RaceRewardTO : ModelTO
        {
            public CargoTO[]? rewards;
            public int topNumber;
        }

        public sealed class RacePlayerTO : UserInfoBaseTO
        {
            public int position;
            public int progress;
            public int avatarIndex;
            public int avatarBorderIndex;
        }
    }

    /// <summary>The player's result in a race, or on a day of a tournament, and the rewards for it.</summary>
    public sealed class ChallengeRaceResult
    {
        public long challengeId;

        /// <summary>
        /// The event's name in the keys of its texts, such as Meadow in Event|Meadow. It is needed because the event may no longer be listed.
        /// </summary>
        public string? name;
        public string? picture;

        /// <summary>The day of the tournament, from 1; 0 for the race over the whole event.</summary>
        public int day;

        /// <summary>Whether the event has a tournament. The result for <see cref="day"/> 0 then covers all its days.</summary>
        public bool isTournament;
        public int position;
        public DropItemResponseTO[]? drops;
        public ChallengeRaceTO.RaceRewardTO[]? rewards;
        public ChallengeRaceTO.RacePlayerTO[]? topPlayers;
    }

    public sealed class ChallengeStrikeTO : ModelTO
    {
        public StrikeRewardTO[]? rewards;

        public sealed class StrikeRewardTO : ModelTO
        {
            public CargoTO[]? cargoes;
            public bool isCollected;
        }
    }

    public sealed class ChallengeStrike
    {
        public ChallengeStrikeTO.StrikeRewardTO[]? rewards;
    }

    /// <summary>Request for the free rewards at one place in the game.</summary>
    public sealed class RewardPlacementRequestTO : ModelTO
    {
        public string? placementName;
    }
}
