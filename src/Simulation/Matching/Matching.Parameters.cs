using System.Text.Json.Serialization;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

public static partial class Matching
{
    /// <summary>The match or room that a user has requested.</summary>
    public sealed class Parameters
    {
        public int mapId;
        public int matcher;

        /// <summary>The id of the event that the match belongs to; 0 for none.</summary>
        public int conditions;

        /// <summary>Whether the match is played on a server.</summary>
        public bool real;

        /// <summary>Whether the match is played on this machine alone.</summary>
        public bool emulator;
        public BattleFlags localBattleFlags;

        /// <summary>The requested number of players; 0 for any.</summary>
        public int playersCount;

        /// <summary>Whether people play alone or in teams.</summary>
        public Mode mode = Mode.Any;

        /// <summary>All rules for winning that the user accepts.</summary>
        public ModType winMode = ModType.Any;

        /// <summary>
        /// When joining a room: its number, or the name of a user in it. When searching for a match in a team with a friend: the name of their
        /// private conversation, which is the same for both.
        /// </summary>
        public string group = "";

        /// <summary>Whether the user wants to meet the players of their last match again.</summary>
        public bool again;

        /// <summary>Whether the user joins the room as a spectator.</summary>
        public bool watches;

        /// <summary>
        /// A hash of this client's rules and data. Clients with different hashes can't play together, since the match would run differently on each.
        /// </summary>
        public string exact = "";

        /// <summary>Whether to load the match at once, without time to look at the other players.</summary>
        public bool withoutMatchingTimeout;

        /// <summary>Whether to start the match as soon as it is loaded.</summary>
        public bool withoutGameplayTimeout;

        // The user's hero and looks.
        public int heroClientId;
        public int heroLevel = 1;
        public int heroSkinHeroIndex;
        public int heroSkinUnitIndex;
        public int heroSkinBuildingIndex;

        /// <summary>
        /// The card slots that weren't introduced to a new player yet. If no other people take part, these slots stay empty for all players.
        /// </summary>
        public int[]? emptySlots;

        /// <summary>
        /// The client ids of the additional cards that the user wants in this match. The server ignores cards that the user can't use.
        /// </summary>
        public int[]? boosters;

        // The server knows these values itself, so they aren't sent.
        [JsonIgnore] public SkillChoice[]? heroSkills;
        [JsonIgnore] public SkillChoice heroTalent;
        [JsonIgnore] public RaceLook[] heroPeoples = [];

        // The difficulty of the match, including its neutral buildings.
        public AIComplexity aiComplexity = AIComplexity.Easy;

        // The computer players to choose from, and a hero for all of them. Neither is stored, since the result contains what was chosen.
        [JsonIgnore] public BotFriendInfo[]? aiBots;
        [JsonIgnore] public HeroInfo? aiHero;

        // In a battle against troublemakers: the number of their place, and how often the user had won there before. Otherwise both are 0.
        public int skirmish;
        public int skirmishVictories;

        /// <summary>The level of the computer players' heroes; below 1 for their default levels.</summary>
        public int aiHeroLevel;
    }

    /// <summary>Rules of a tournament.</summary>
    public sealed class CustomTournamentConfig
    {
        public int maxGameDurationInSeconds = 360;
        public float winConditionBuildingCountCoefficient = 2;

        /// <summary>The level of all players' cards.</summary>
        public int forcedHeroSkillLevel = 4;

        /// <summary>The level of all players' permanent skills.</summary>
        public int forcedPassiveSkillTier = 3;

        /// <summary>Whether heroes can't use artifacts.</summary>
        public bool areArtifactsDisabled = true;

        public int[] bannedMapIds = [];

        public int[] bannedHeroIds = [];
    }
}
