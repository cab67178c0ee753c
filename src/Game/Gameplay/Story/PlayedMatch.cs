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

namespace VL2.Gameplay.Story;

/// <summary>One match, as it is told when it is over, whoever has led it.</summary>
public sealed class PlayedMatch
{
    /// <summary>The folder in which this machine keeps the matches that were played on it.</summary>
    public static string folder => Path.Combine(DataFolder.Path, "Replays");

    /// <summary>The number by which the match server knows the match; 0 for one on this machine.</summary>
    public long matchId;
    public BattleType type = BattleType.Unknown;
    public int mapId;

    /// <summary>The mark of the map's pack; none for those of the game.</summary>
    public string? pack;
    public Mode mode = Mode.FFA;
    public ModType winMode = ModType.Conquest;

    /// <summary>
    /// The map's time of year, light and weather, and the special rules. Older matches on this machine have them only in their script.
    /// </summary>
    public BattleStartParameters? startParameters;

    /// <summary>Whether the match was played by the rules of tournaments, or in the tournament of an event.</summary>
    public bool isTournament;

    // Milliseconds since 1970, by the clock of the whole world. Pauses don't count, so what lies between them was played.
    public long startBattleTime;
    public long endBattleTime;

    /// <summary>The mark of the rules and records by which the match was played. By any others the same commands lead to another match.</summary>
    public string exact = "";

    /// <summary>All that a match on this machine was made from, but without the commands.</summary>
    public MatchScript? script;

    /// <summary>Where the match lies on this machine, without the files' ending. Players may have renamed both files.</summary>
    [JsonIgnore] public string? path;

    /// <summary>What the people here were told when it was over for them. The others can have fought on.</summary>
    public LocalStatus told;

    /// <summary>The players from the first place to the last.</summary>
    public Player[] players = [];

    /// <summary>Nobody had won when the time was over, so buildings were counted.</summary>
    [JsonIgnore] public bool isTimeOver;

    /// <summary>How it has ended for the people here; none if they have left before.</summary>
    public LocalStatus outcome
    {
        get
        {
            var people = Array.FindAll(players, player => player.isPerson);
            if (Array.Exists(people, player => player.win)) return LocalStatus.Victory;
            if (told is LocalStatus.Defeat or LocalStatus.Draw) return told;
            return Array.Exists(players, player => player.win) || Array.Exists(people, player => player.defeat != DefeatStatus.None)
                ? LocalStatus.Defeat : LocalStatus.None;
        }
    }

    /// <summary>What was chosen for the match; none if nobody has written it down.</summary>
    public BattleStartParameters? chosen => startParameters ?? script?.startParameters;

    /// <summary>Whether several people have played the match at this machine.</summary>
    public bool isSofaMatch => players.Count(player => player.isPerson) > 1;

    /// <summary>Whether there is more than a winner and a loser. Of two players, or of two teams, one wins and the other loses.</summary>
    public bool hasPlaces => mode != Mode.COOP && players.Length > 2;

    /// <summary>The first person here.</summary>
    public Player? me => Array.Find(players, player => player.isMe);

    /// <summary>How the match has ended for somebody else.</summary>
    public LocalStatus GetOutcome(Player player)
        => player.win ? LocalStatus.Victory
            : player.defeat != DefeatStatus.None || Array.Exists(players, other => other.win) ? LocalStatus.Defeat : LocalStatus.None;

    /// <summary>Whether two players have fought for the same team.</summary>
    public bool ArePartners(Player one, Player other) => mode == Mode.COOP && one.playerInfo.team == other.playerInfo.team;

    /// <summary>Whether a player has fought beside the only person here.</summary>
    public bool IsAlly(Player player) => !isSofaMatch && me is { } own && player != own && ArePartners(player, own);

    /// <summary>The colours in which the person here saw a side.</summary>
    public PlayerColorPalette? GetPalette(Player side) => GetPalette(side.FindSide());

    /// <inheritdoc cref="GetPalette(Player)"/>
    public PlayerColorPalette? GetPalette(PlayerInfo side)
    {
        var own = me;
        var ally = own == null ? null : Array.Find(players, player => player != own && ArePartners(player, own));
        return SideColors.GetPlayerPalette(side, own?.FindSide(), ally?.FindSide());
    }

    /// <summary>Brings the players into their order. Whoever has lasted longer stands before others, and partners stand together.</summary>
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

    /// <summary>The map of the match; none if this version of the game doesn't have it.</summary>
    public MapHeader? FindMap() => DatabaseManager.instance.matches.FindMap(mapId, pack);

    /// <summary>What the people here call somebody, themselves included.</summary>
    public string GetName(Player player) => player.isPerson ? Sofa.GetName(player.userId, isAlone: !isSofaMatch) : player.GetName();

    public float GetSeconds() => (endBattleTime - startBattleTime) / 1000f;

    public sealed class Player
    {
        public long userId;
        public string name = "";

        /// <summary>The player wanted to be forgotten.</summary>
        public bool hasLeft;

        /// <summary>The player as others see them; none in matches on this machine.</summary>
        public FighterLook? look;
        public Matching.PlayerSeat playerInfo;
        public int heroClientId;
        public int heroLevel = 1;

        /// <summary>The clothes of the player's hero.</summary>
        public int skinHeroIndex;

        /// <summary>The skills that the player brought along; none for the usual ones of their hero.</summary>
        public Matching.SkillChoice[]? skills;
        public Matching.SkillChoice talent;

        /// <summary>The cards that the player had for this match alone.</summary>
        public Matching.SkillChoice[] boosters = [];

        /// <summary>What their hero wore, and those of these pieces that came from their forge.</summary>
        public WornItem[] gear = [];
        public ForgedArtifact[] forged = [];

        /// <summary>The special rules by which they have fought; 0 for the usual ones.</summary>
        public int customRulesId;
        public bool win;

        /// <summary>The player's place, from 1; 0 where nobody was first, second and third.</summary>
        public int position;

        /// <summary>Why the player was out.</summary>
        public DefeatStatus defeat;

        /// <summary>The player's league with this match; -1 for computer players, and in matches on this machine.</summary>
        public int league = -1;

        // The hero's rating after the match, and by how much the match has changed it. Only matches of the kind Rating do.
        public int rating;
        public int ratingChange;

        // What a recorded match tells again as it is played.
        [JsonIgnore] public StatisticValues values;

        /// <summary>How many buildings the player held when the match was over for them.</summary>
        [JsonIgnore] public int buildings;

        /// <summary>How many fighters there were in each second.</summary>
        [JsonIgnore] public IReadOnlyList<int> army = [];

        /// <summary>A match of another version can have heroes and colours that this one doesn't know.</summary>
        public bool isKnown => FindHero() is not null && FindSide() is not null;

        public bool isMe => isPerson && PeopleHere.GetPlace(userId) == 0;

        /// <summary>Whether the player is one of those at this machine.</summary>
        public bool isPerson => hasSatHere || PeopleHere.IsHere(userId);

        /// <summary>
        /// The player was at this machine, whatever the number by which a server knew them then: the one where they play now has another for them.
        /// </summary>
        [JsonIgnore] public bool hasSatHere;

        /// <summary>The last second in which the player had any fighters.</summary>
        public int GetEnd()
        {
            var second = army.Count - 1;
            while (second >= 0 && army[second] == 0) second--;
            return second;
        }

        /// <summary>The player's own name, or that of their hero.</summary>
        public string GetName() => hasLeft ? Localization.Get("Name|Left") : name.Length > 0 ? name : Localization.Get(FindHero().GetTitle());

        public HeroInfo FindHero() => HeroesManager.GetInfo(heroClientId)!;

        /// <summary>The player's hero, as they were dressed then.</summary>
        public SkinHeroInfo GetLook() => FindHero().GetLook(skinHeroIndex);

        /// <inheritdoc cref="FighterFace.Of(long, SkinHeroInfo?, IconSize)"/>
        public PictureId GetFace(IconSize size) => FighterFace.Of(userId, GetLook(), size);

        public PlayerInfo FindSide() => DatabaseManager.GetFilteredFirst<PlayerInfo>(side => side.color == playerInfo.color)!;
    }
}
