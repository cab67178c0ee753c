using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

/// <summary>The data of matches and rooms, and of the requests for them.</summary>
public static partial class Matching
{
    /// <summary>The players, map and rules of a match.</summary>
    public sealed record Result
    {
        public int mapId;

        /// <summary>The hash of the map's pack, which identifies its exact version; null for the game's own maps.</summary>
        public string? pack;
        public long gameOwnerId;
        public int matcher;
        public Mode mode = Mode.FFA;
        public ModType winMode = ModType.Conquest;
        public int conditions;
        public int players;

        /// <summary>The id of the match, which is also its random seed. If this object describes a room, it is the number of the room.</summary>
        public long roomId;
        public PlayerConnectionInfo[] connectedPlayers = [];
        public SpectatorConnectionInfo[] spectators = [];

        /// <summary>The look of the match and its special rules. This look takes precedence over the usual one of the map.</summary>
        public BattleStartParameters? specialParameters;
        public CustomTournamentConfig? customTournamentConfig;
        public bool useCustomTournamentConfig;

        /// <summary>The data of the room that this object describes; null if it describes a match.</summary>
        public RoomInfo? room;

        /// <summary>The difficulty of the match, including its neutral buildings.</summary>
        public AIComplexity aiComplexity = AIComplexity.Normal;

        /// <summary>Whether several people play in this match.</summary>
        public bool isShared => connectedPlayers.Count(player => !player.isBot) > 1;

        /// <summary>Whether the players have arranged the match in a room. Such a match has no rewards.</summary>
        public bool isAmongFriends => matcher == (int)BattleType.Custom;

        /// <summary>The parameters of a match on a server. They depend only on this object, so that all clients play the same match.</summary>
        public Parameters CreateParameters() => new()
        {
            real = true, mapId = mapId, matcher = matcher, aiComplexity = aiComplexity,
            localBattleFlags = (aiComplexity == AIComplexity.Easy ? BattleFlags.ShowAllClouds : BattleFlags.None)
                | (useCustomTournamentConfig && customTournamentConfig?.areArtifactsDisabled != false ? BattleFlags.NoArtifacts : BattleFlags.None),
        };

        /// <summary>Whether players can use this hero in the match.</summary>
        public bool AllowsHero(int clientId) => !useCustomTournamentConfig || customTournamentConfig?.bannedHeroIds.Contains(clientId) != true;

        /// <summary>The time limit of a tournament match in seconds; -1 for other matches.</summary>
        public int GetBattleDurationSeconds()
            => useCustomTournamentConfig && customTournamentConfig != null ? customTournamentConfig.maxGameDurationInSeconds : -1;
    }

    /// <summary>A participant of a match. The colour determines the seat on the map.</summary>
    public sealed class PlayerConnectionInfo
    {
        public bool isBot;

        /// <summary>The id of the computer player's settings; 0 if the map and the difficulty determine them.</summary>
        public int botConfigId;

        /// <summary>The human or computer player. In a room, the id 0 stands for an empty seat.</summary>
        public UserInfo user = new();
        public PlayerSeat info;

        /// <summary>Whether the player searched for a match of any type. Only such matches change the player's rating.</summary>
        public bool isRated;

        /// <summary>The state of the seat in a room; null outside of rooms.</summary>
        public CustomInfo? custom;
    }

    public struct PlayerSeat
    {
        public RaceInfo.PlayerColor color;
        public Team team;
    }

    public sealed class SpectatorConnectionInfo
    {
        public long id;
        public string name = "";
        public bool isReady;
    }

    public sealed record UserInfo
    {
        /// <summary>Negative for computer players.</summary>
        public long id;
        public string name = "";

        /// <summary>Whether the name is shown in gold.</summary>
        public bool premiumFlag;
        public int avatarIndex;
        public int avatarBorderIndex;

        /// <summary>The id of the badge on the avatar; 0 for none.</summary>
        public int customIcon;
        public HeroChoice hero = new();
        public int leagueId;

        /// <summary>The levels of the player's permanent skills, by <see cref="PassiveSkill"/>.</summary>
        public int[] battlePassiveSkills = [];

        /// <summary>
        /// The client ids of special rules that the player brings to the match, such as the bonuses for the levels of their heroes.
        /// </summary>
        public int[] sharedModifiers = [];

        /// <summary>The index among the people at the same machine; 0 for the signed-in user.</summary>
        public int messageChannelIdx;
    }

    public sealed record HeroChoice
    {
        public int clientId;
        public int level = 1;
        public int rank;

        // The looks of the hero, and of their race's units and buildings. They don't affect the match.
        public int skinHeroIndex;
        public int skinUnitIndex;
        public int skinBuildingIndex;

        /// <summary>
        /// The looks of other races' units and buildings, since the hero leads another race on many maps. Races with their default look are omitted.
        /// </summary>
        public RaceLook[] peoples = [];

        /// <summary>
        /// The client ids of the emotions in the hero's slots, 0 for an empty slot. If the array is empty, the hero can show any emotion.
        /// </summary>
        public int[] emotions = [];

        /// <summary>The cards by slot; null for the hero's default cards.</summary>
        public SkillChoice[]? skills;

        /// <summary>The chosen talent. If neither a talent nor cards are chosen, the hero uses their first talent.</summary>
        public SkillChoice talent;

        /// <summary>Additional cards that are only used in this match.</summary>
        public SkillChoice[] boosters = [];

        /// <summary>The skills that the hero has learned.</summary>
        public PassiveLevel[] passiveSkills = [];

        /// <summary>
        /// The gear in the hero's bag, except the piece that always lies in it. In matches between several people, gear only affects looks and
        /// sounds.
        /// </summary>
        public WornItem[] gear = [];

        /// <summary>The equipped artifacts that the player has forged.</summary>
        public ForgedArtifact[] forged = [];

        /// <summary>The same choice with these slots emptied. <see cref="SkillsModule.TalentSlot"/> stands for the talent.</summary>
        public HeroChoice Leave(int[] slots) => slots.Length == 0 ? this : this with
        {
            skills = skills?.Select((card, slot) => slots.Contains(slot) ? default : card).ToArray(),
            talent = slots.Contains(SkillsModule.TalentSlot) ? default : talent,
        };
    }

    /// <param name="clientId">The client id of the <see cref="RaceInfo"/>.</param>
    public readonly record struct RaceLook(int clientId, int skinUnitIndex, int skinBuildingIndex);

    /// <param name="clientId">0 for an empty slot.</param>
    public readonly record struct SkillChoice(int clientId, int level);

    /// <summary>The level of a skill in a hero's own tree.</summary>
    public readonly record struct PassiveLevel(int skillId, int level);
}
