using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

/// <summary>Recorded matches, for example the latest ones of a player.</summary>
public sealed class HistoryListTO : ModelTO
{
    public HistoryItem[]? list;

    public sealed class HistoryItem : ModelTO
    {
        public long matchId;
        public Player[]? players;
        public long startBattleTime;
        public long endBattleTime;
        public int mapId;

        /// <summary>The <see cref="MapPackTO.mark"/> of the map, if a player has made it.</summary>
        public string? pack;
        public int mode;
        public int winMode;
        public int conditions;
        public int matcher;
        public string? clientVersion;
        public string? group;
        public string? exact;
        [NotTruncated] public string? specialParameters;
        public bool isTournament;
        public Matching.CustomTournamentConfig? customTournamentConfig;
        public StorageType storageType;

        /// <summary>Returns the duration in milliseconds, without pauses.</summary>
        public long GetTime() => endBattleTime - startBattleTime;

        public sealed class Player
        {
            public ChangedLeagueAfterGame? changedLeagueAfterGame;
            public UserInfoSocialBaseTO? userInfo;
            public int heroClientId;
            public int heroLevel;
            public int heroRank;
            public int heroLeagueId;
            public string? sharedData;
            public BattleSkillTO[]? battleSkills;
            public BattleSkillTO? heroTalent;

            /// <summary>The event cards that the player took into the match; null if there were none.</summary>
            public BattleSkillTO[]? boosters;
            public int[]? battlePassiveSkills;
            public ProfileResponseTO.PassiveTreeSkills heroPassiveSkills;
            public int botConfigId;
            public Matching.PlayerSeat playerInfo;
            public int[]? emotions;
            public int[]? sharedModifiers;
            public HeroInventoryTO? heroInventory;
            public HeroLeagueTO? heroLeague;
            public float[]? values;
            public int time;
            public int position;
            public int heroScore;
            public int heroScoreTotal;
            public int gold;
            public bool win;

            /// <inheritdoc cref="Matching.PlayerConnectionInfo.isRated"/>
            public bool isRated;
            public int status;
            public int tier;
            public float tierProgress;
            public int skinHeroIndex;
            public int skinUnitIndex;
            public int skinBuildingIndex;

            /// <summary>The id of the match's first special rule; 0 if there was none.</summary>
            public int customRulesId;
            public int profileEloBefore;
            public int profileElo;
            public int profileEloDelta;
            public int userHeroEloBefore;
            public int userHeroElo;
            public int userHeroEloDelta;
        }

        public sealed class ChangedLeagueAfterGame
        {
            public int previousLeagueId;
            public int currentLeagueId;
        }

        public sealed class BattleSkillTO
        {
            public int clientId;
            public int level;
        }
    }

    /// <summary>Where the commands of a match are kept.</summary>
    public enum StorageType : byte
    {
        Local = 0,
        Steam = 1,
        Server = 2,
    }
}
