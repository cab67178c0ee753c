using System.Text.Json.Serialization;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

public static partial class Matching
{
    /// <summary>The match that somebody asked for.</summary>
    public sealed class Parameters
    {
        public int mapId;
        public int matcher;

        /// <summary>The number of the event whose battle it is; 0 for all others.</summary>
        public int conditions;

        /// <summary>A match of a server, with other people.</summary>
        public bool real;

        /// <summary>A match on this machine alone.</summary>
        public bool emulator;
        public BattleFlags localBattleFlags;

        /// <summary>How many players the match shall have; 0 for any number.</summary>
        public int playersCount;

        /// <summary>Whether people fight alone or in teams.</summary>
        public Mode mode = Mode.Any;

        /// <summary>All ways to win that suit whoever asks.</summary>
        public ModType winMode = ModType.Any;

        /// <summary>
        /// The room to which somebody wants to come: its number, or the name of a person there. In a search, the name of the pair that wants to be in
        /// one team.
        /// </summary>
        public string group = "";

        /// <summary>The match shall be with the same people as the last one, if those want it, too.</summary>
        public bool again;

        /// <summary>The person comes to the room only to watch.</summary>
        public bool watches;

        /// <summary>The mark of this client's rules and records. Clients with another mark would play another match.</summary>
        public string exact = "";

        /// <summary>The match is loaded at once: nobody needs a moment to look at the others.</summary>
        public bool withoutMatchingTimeout;

        /// <summary>The match begins as soon as it is loaded.</summary>
        public bool withoutGameplayTimeout;

        // What the person here plays with.
        public int heroClientId;
        public int heroLevel = 1;
        public int heroSkinHeroIndex;
        public int heroSkinUnitIndex;
        public int heroSkinBuildingIndex;

        /// <summary>
        /// The slots of cards that a beginner doesn't know yet. They stay empty in a match with computer players alone, who leave them empty, too.
        /// </summary>
        public int[]? emptySlots;

        /// <summary>Cards for this match alone that the person wants to take along. The server looks whether they have them.</summary>
        public int[]? boosters;

        // A server knows these by itself.
        [JsonIgnore] public SkillChoice[]? heroSkills;
        [JsonIgnore] public SkillChoice heroTalent;
        [JsonIgnore] public PeopleLook[] heroPeoples = [];

        // The computer players of a match on this machine.
        public AIComplexity aiComplexity = AIComplexity.Easy;

        // From whom the computer players are chosen. Who was chosen stands in the result, so these aren't kept.
        [JsonIgnore] public BotFriendInfo[]? aiBots;
        [JsonIgnore] public HeroInfo? aiHero;

        // The place of a campaign where somebody makes trouble, and how often the person had beaten them; 0 for other matches.
        public int skirmish;
        public int skirmishVictories;

        /// <summary>The level of the computer players' heroes; below 1 for the usual level of each.</summary>
        public int aiHeroLevel;
    }

    /// <summary>Rules of a tournament.</summary>
    public sealed class CustomTournamentConfig
    {
        public int maxGameDurationInSeconds = 360;
        public float winConditionBuildingCountCoefficient = 2;

        /// <summary>The level of everybody's cards.</summary>
        public int forcedHeroSkillLevel = 4;

        /// <summary>How far everybody has come in what the player learns for all heroes.</summary>
        public int forcedPassiveSkillTier = 3;

        /// <summary>Heroes bring no artifacts into a tournament.</summary>
        public bool areArtifactsDisabled = true;

        /// <summary>Maps on which there are no tournaments.</summary>
        public int[] bannedMapIds = [];

        /// <summary>Heroes whom nobody can lead in a tournament.</summary>
        public int[] bannedHeroIds = [];
    }
}
