using System.Text.Json.Serialization;
using KX.Content;
using KX.Engine;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.Views;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay.Summary;

/// <summary>The description of a match that has ended or was left.</summary>
public sealed class PlayedMatch
{
    /// <summary>The folder with the replays of local matches.</summary>
    public static string folder => Path.Combine(DataFolder.Path, "Replays");

    /// <summary>The id of the match on the match server; 0 for a match on this machine.</summary>
    public long matchId;
    public BattleType type = BattleType.Unknown;
    public int mapId;

    /// <summary>The hash of the map's pack; null for the game's own maps.</summary>
    public string? pack;
    public Mode mode = Mode.FFA;
    public ModType winMode = ModType.Conquest;

    /// <summary>The look and the special rules of the match. Older matches on this machine have them only in their <see cref="script"/>.</summary>
    public BattleStartParameters? startParameters;

    /// <summary>Whether the match was part of a tournament, or used tournament rules.</summary>
    public bool isTournament;

    // Milliseconds since 1970, in UTC. Pauses aren't included, so the difference is the time played.
    public long startBattleTime;
    public long endBattleTime;

    /// <summary>The hash of the code and records with which the match was played. A replay needs the same ones.</summary>
    public string exact = "";

    /// <summary>Everything that a match on this machine was created from, without the commands.</summary>
    public ReplayData? script;

    /// <summary>The path of the match's files, without the extension; null if the match wasn't loaded from a file.</summary>
    [JsonIgnore] public string? path;

    /// <summary>
    /// The result that was shown to the local players. The match may have continued without them. Of matches from the server, only a draw is
    /// known here.
    /// </summary>
    public LocalStatus told;

    /// <summary>The players in the order of their ranks.</summary>
    public Player[] players = [];

    /// <summary>Whether the time ran out, so that the numbers of buildings were compared.</summary>
    [JsonIgnore] public bool isTimeOver;

    /// <summary>The result for the local players; None if the match has no known result for them.</summary>
    public LocalStatus outcome
    {
        get
        {
            var people = Array.FindAll(players, player => player.isLocal);
            if (Array.Exists(people, player => player.win)) return LocalStatus.Victory;
            if (people.Length > 0 && Array.TrueForAll(people, player => player.defeat != DefeatStatus.None)) return LocalStatus.Defeat;
            if (told is LocalStatus.Defeat or LocalStatus.Draw) return told;
            return Array.Exists(players, player => player.win) || Array.Exists(people, player => player.defeat != DefeatStatus.None)
                ? LocalStatus.Defeat : LocalStatus.None;
        }
    }

    /// <summary>The parameters chosen for the match; null if they weren't recorded.</summary>
    public BattleStartParameters? chosen => startParameters ?? script?.startParameters;

    /// <summary>Whether several players at this machine took part.</summary>
    public bool isLocalMultiplayer => players.Count(player => player.isLocal) > 1;

    /// <summary>Whether the players have ranks. With two players or two teams, there are only winners and losers.</summary>
    public bool hasPlaces => mode != Mode.COOP && players.Length > 2;

    /// <summary>The first local player, or null.</summary>
    public Player? me => Array.Find(players, player => player.isMe);

    /// <summary>The result for any player.</summary>
    public LocalStatus GetOutcome(Player player)
        => player.win ? LocalStatus.Victory
            : player.defeat != DefeatStatus.None || Array.Exists(players, other => other.win) ? LocalStatus.Defeat
            : told == LocalStatus.Draw ? LocalStatus.Draw : LocalStatus.None;

    /// <summary>Whether two players were in the same team.</summary>
    public bool ArePartners(Player one, Player other) => mode == Mode.COOP && one.playerInfo.team == other.playerInfo.team;

    /// <summary>Whether a player was an ally of the only local player.</summary>
    public bool IsAlly(Player player) => !isLocalMultiplayer && me is { } own && player != own && ArePartners(player, own);

    /// <summary>The colours in which the local player saw a side.</summary>
    public PlayerColorPalette? GetPalette(Player side) => GetPalette(side.FindSide());

    /// <inheritdoc cref="GetPalette(Player)"/>
    public PlayerColorPalette? GetPalette(PlayerInfo side)
    {
        var own = me;
        var ally = own == null ? null : Array.Find(players, player => player != own && ArePartners(player, own));
        return SideColors.GetPlayerPalette(side, own?.FindSide(), ally?.FindSide());
    }

    /// <summary>Sorts the players by their results, and sets missing ranks.</summary>
    public void Rank()
    {
        players = [.. players.OrderByDescending(player => player.win).ThenBy(player => mode == Mode.COOP ? player.playerInfo.team : default)
            .ThenBy(player => player.position).ThenByDescending(player => player.GetEnd())
            .ThenByDescending(player => player.buildings).ThenByDescending(player => player.army.LastOrDefault())];
        if (!hasPlaces || players.Any(player => player.position > 0)) return;
        for (var i = 0; i < players.Length; i++)
            if (players[i].win) players[i].position = 1;
            else if (players[i].defeat != DefeatStatus.None) players[i].position = i + 1;
    }

    /// <summary>The map of the match; null if the game doesn't have it.</summary>
    public MapHeader? FindMap() => DatabaseManager.instance.matches.FindMap(mapId, pack);

    /// <summary>The displayed name of a player.</summary>
    public string GetName(Player player) => player.isLocal ? LocalPlayers.GetName(player.userId, isAlone: !isLocalMultiplayer) : player.GetName();

    public float GetSeconds() => (endBattleTime - startBattleTime) / 1000f;

    public sealed class Player
    {
        public long userId;
        public string name = "";

        /// <summary>Whether the player has deleted their account.</summary>
        public bool hasLeft;

        /// <summary>The public look of the player; null if they have none.</summary>
        public PlayerLook? look;
        public Matching.PlayerSeat playerInfo;
        public int heroClientId;
        public int heroLevel = 1;

        /// <summary>The index of the skin that the player's hero wore.</summary>
        public int skinHeroIndex;

        /// <summary>The skills that the player had chosen; null for the default ones of their hero.</summary>
        public Matching.SkillChoice[]? skills;
        public Matching.SkillChoice talent;

        /// <summary>The cards that the player had for this match alone.</summary>
        public Matching.SkillChoice[] boosters = [];

        /// <summary>The gear of the player's hero, and the details of forged pieces.</summary>
        public WornItem[] gear = [];
        public ForgedArtifact[] forged = [];

        /// <summary>The id of the first special rule of an online match; 0 for none.</summary>
        public int customRulesId;
        public bool win;

        /// <summary>The player's rank, starting with 1; 0 if they have none.</summary>
        public int position;

        /// <summary>The reason for the player's defeat.</summary>
        public DefeatStatus defeat;

        /// <summary>The player's league at the time of the match; -1 for computer players, and in matches on this machine.</summary>
        public int league = -1;

        // The hero's rating after an online match, and how much the match has changed it.
        public int rating;
        public int ratingChange;

        // Local matches don't store the values, because a replay calculates them again.
        [JsonIgnore] public StatisticValues values;

        /// <summary>The number of the player's buildings when the match was over for them.</summary>
        [JsonIgnore] public int buildings;

        /// <summary>The number of units in each second.</summary>
        [JsonIgnore] public IReadOnlyList<int> army = [];

        /// <summary>Whether this version of the game knows the hero and colour of the player.</summary>
        public bool isKnown => FindHero() is not null && FindSide() is not null;

        public bool isMe => isLocal && LocalPlayerIds.GetIndex(userId) == 0;

        /// <summary>Whether the player was at this machine.</summary>
        public bool isLocal => hasSatHere || LocalPlayerIds.IsLocal(userId);

        /// <summary>Set for human players in a stored local match. Their ids may have changed since then.</summary>
        [JsonIgnore] public bool hasSatHere;

        /// <summary>The last second in which the player had any units.</summary>
        public int GetEnd()
        {
            var second = army.Count - 1;
            while (second >= 0 && army[second] == 0) second--;
            return second;
        }

        /// <summary>The player's name, or the name of their hero if the player has none. Deleted accounts have a general name.</summary>
        public string GetName() => hasLeft ? Localization.Get("Name|Left") : name.Length > 0 ? name : Localization.Get(FindHero().GetTitle());

        public HeroInfo FindHero() => HeroesManager.GetInfo(heroClientId)!;

        /// <summary>The skin that the player's hero wore.</summary>
        public SkinHeroInfo GetLook() => FindHero().GetLook(skinHeroIndex);

        /// <inheritdoc cref="PlayerPortrait.Of(long, SkinHeroInfo?, IconSize)"/>
        public PictureId GetPortrait(IconSize size) => PlayerPortrait.Of(userId, GetLook(), size);

        public PlayerInfo FindSide() => DatabaseManager.GetFilteredFirst<PlayerInfo>(side => side.color == playerInfo.color)!;
    }
}
