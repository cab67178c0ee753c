using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

/// <summary>How people and computer players come together for a match.</summary>
public static partial class Matching
{
    /// <summary>Who plays on which map, and by which rules.</summary>
    public sealed record Result
    {
        public int mapId;

        /// <summary>The mark of the map's pack, if a player has made it: exactly that one counts, whatever its maker has changed since.</summary>
        public string? pack;
        public long gameOwnerId;
        public int matcher;
        public Mode mode = Mode.FFA;
        public ModType winMode = ModType.Conquest;
        public int conditions;
        public int players;

        /// <summary>The match's own number. Its chance follows from it, the same for everybody.</summary>
        public long roomId;
        public PlayerConnectionInfo[] connectedPlayers = [];
        public SpectatorConnectionInfo[] spectators = [];

        /// <summary>What the players have agreed on, instead of what the map usually has.</summary>
        public BattleStartParameters? specialParameters;
        public CustomTournamentConfig? customTournamentConfig;
        public bool useCustomTournamentConfig;

        /// <summary>The room in which people still agree on the match, with the number <see cref="roomId"/>; null as soon as it begins.</summary>
        public RoomInfo? room;

        /// <summary>How strong the computer players are, and what neutral buildings hold.</summary>
        public AIComplexity aiComplexity = AIComplexity.Normal;

        /// <summary>Whether several people play, so that nobody can stop the time.</summary>
        public bool isShared => connectedPlayers.Count(player => !player.isBot) > 1;

        /// <summary>Whether friends have agreed on the match in a room, so that it brings nothing.</summary>
        public bool isAmongFriends => matcher == (int)BattleType.Custom;

        /// <summary>
        /// The parameters of a match that a server leads. They follow from the rest, so that all clients play the same match. As everywhere,
        /// beginners see how many enemies a building holds. Artifacts that a tournament forbids don't count there for one person among
        /// computer players either.
        /// </summary>
        public Parameters CreateParameters() => new()
        {
            real = true, mapId = mapId, matcher = matcher, aiComplexity = aiComplexity,
            localBattleFlags = (aiComplexity == AIComplexity.Easy ? BattleFlags.ShowAllClouds : BattleFlags.None)
                | (useCustomTournamentConfig && customTournamentConfig?.areArtifactsDisabled != false ? BattleFlags.NoArtifacts : BattleFlags.None),
        };

        /// <summary>Whether somebody can lead this hero there.</summary>
        public bool AllowsHero(int clientId) => !useCustomTournamentConfig || customTournamentConfig?.bannedHeroIds.Contains(clientId) != true;

        /// <summary>-1 without a limit.</summary>
        public int GetBattleDurationSeconds()
            => useCustomTournamentConfig && customTournamentConfig != null ? customTournamentConfig.maxGameDurationInSeconds : -1;
    }

    /// <summary>One participant. The colour leads them to their seat on the map.</summary>
    public sealed class PlayerConnectionInfo
    {
        public bool isBot;

        /// <summary>The computer player whose record has that id; 0 for none in particular.</summary>
        public int botConfigId;

        /// <summary>The person or the computer player. In a room the id 0 is that of an empty seat.</summary>
        public UserInfo user = new();
        public PlayerSeat info;

        /// <summary>The player wanted to be surprised, so the match counts for their rating, whatever kind of match it has become.</summary>
        public bool isRated;

        /// <summary>What the room knows of this seat; none outside of rooms.</summary>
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

        /// <summary>Everybody reads their name in gold.</summary>
        public bool premiumFlag;
        public int avatarIndex;
        public int avatarBorderIndex;

        /// <summary>The sign on their picture.</summary>
        public int customIcon;
        public HeroChoice hero = new();
        public int leagueId;

        /// <summary>The levels of what the player has learned for all matches, by <see cref="PassiveSkill"/>.</summary>
        public int[] battlePassiveSkills = [];

        /// <summary>What the levels of all their heroes bring: the special rules by their clientId.</summary>
        public int[] sharedModifiers = [];

        /// <summary>Which of several people at the same machine this is; 0 for whoever has signed in there.</summary>
        public int messageChannelIdx;
    }

    public sealed record HeroChoice
    {
        public int clientId;
        public int level = 1;
        public int rank;

        // How the hero looks, and the soldiers and houses of their people. None of it decides anything.
        public int skinHeroIndex;
        public int skinUnitIndex;
        public int skinBuildingIndex;

        /// <summary>The looks of other peoples, which heroes lead on many maps. Peoples that look as usual are left out.</summary>
        public PeopleLook[] peoples = [];

        /// <summary>The emotions in the hero's slots, 0 for an empty one. If there are no slots, the hero can show all emotions.</summary>
        public int[] emotions = [];

        /// <summary>The cards in the hero's slots, in their order; none for those that the hero brings along.</summary>
        public SkillChoice[]? skills;

        /// <summary>The chosen talent. If neither a talent nor cards are chosen, the hero has their first one.</summary>
        public SkillChoice talent;

        /// <summary>Cards beside those in the slots. They are there for this match alone.</summary>
        public SkillChoice[] boosters = [];

        /// <summary>What the hero has learned.</summary>
        public PassiveLevel[] passiveSkills = [];

        /// <summary>What the hero wears, without what is theirs for good. It counts only for whoever meets no other people.</summary>
        public WornItem[] gear = [];

        /// <summary>The worn artifacts that come from the player's forge.</summary>
        public ForgedArtifact[] forged = [];

        /// <summary>The same choice without what lies in some slots, of which the last is that of the talent.</summary>
        public HeroChoice Leave(int[] slots) => slots.Length == 0 ? this : this with
        {
            skills = skills?.Select((card, slot) => slots.Contains(slot) ? default : card).ToArray(),
            talent = slots.Contains(SkillsModule.TalentSlot) ? default : talent,
        };
    }

    /// <param name="clientId">The number of the <see cref="RaceInfo"/>.</param>
    public readonly record struct PeopleLook(int clientId, int skinUnitIndex, int skinBuildingIndex);

    /// <param name="clientId">0 for an empty slot.</param>
    public readonly record struct SkillChoice(int clientId, int level);

    /// <summary>How far a skill in a hero's own tree has come.</summary>
    public readonly record struct PassiveLevel(int skillId, int level);
}
