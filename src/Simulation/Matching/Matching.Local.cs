/*
 * Builds the participants of a match played on this machine, one per seat and in seat order.
 * FillByDefault first settles the user's seat and hero, then walks the seats and makes a computer
 * player for each other one. Its local functions share one generator made from the seed, so the
 * order of draws matters: the seat if none is given, then for each computer player the bot and the
 * deck. A draw added or skipped shifts all later choices.
 */
using VL2.Database;
using VL2.Gameplay.Modules;

namespace VL2.Managers.Multiplayer;

public static partial class Matching
{
    private const int DefaultHeroId = 1;
    private const int DefaultBotLevel = 2;

    /// <summary>Fills the seats of a local match: one with a user, all others with computer players.</summary>
    /// <param name="userInfo">The user; null for a match of computer players only.</param>
    /// <param name="seat">The user's seat; random if null.</param>
    public static PlayerConnectionInfo[] FillByDefault(Parameters parameters, IReadOnlyList<PlayerData> seats, UserInfo? userInfo,
        long seed, int? seat = null)
    {
        var chance = new RandomGenerator(seed);
        // Without a user, -1 matches no index, so computer players take all seats.
        var own = userInfo == null ? -1 : seat ?? ChooseSeat();
        // Replaces the hero in the caller's own object.
        if (userInfo != null) userInfo.hero = ChooseHero(parameters);
        return [.. seats.Select((seatData, i) => i == own ? new()
        {
            user = userInfo!, info = GetSeat(seatData),
        } : CreateComputerPlayer(i, ChooseBot(seatData), seatData))];

        static PlayerSeat GetSeat(PlayerData seatData) => new() { color = seatData.player!.color, team = seatData.team };

        int ChooseSeat()
        {
            // Draws among indices, not seats: if seat 1 of four is botOnly, the list is 0, 2, 3,
            // and a draw of 1 gives seat 2.
            var free = Enumerable.Range(0, seats.Count).Where(i => !seats[i].botOnly).ToList();
            return free[chance.Next(free.Count)];
        }

        BotFriendInfo? ChooseBot(PlayerData seatData)
            => parameters.aiBots is { Length: > 0 } bots ? bots[chance.Next(bots.Length)] : seatData.botInfo;

        // only computer players from aiBots bring their own cards and algorithm
        PlayerConnectionInfo CreateComputerPlayer(int index, BotFriendInfo? bot, PlayerData seatData)
        {
            var hero = parameters.aiHero ?? bot?.heroInfo ?? seatData.hero;
            // With aiHeroLevel 0 and no bot, the level is 2.
            var choice = new HeroChoice
            {
                clientId = hero?.clientId ?? DefaultHeroId,
                level = parameters.aiHeroLevel >= 1 ? parameters.aiHeroLevel : bot?.defaultHeroLevel ?? DefaultBotLevel,
            };
            if (hero?.decks is { Length: > 0 } decks) decks[chance.Next(decks.Length)].Equip(choice, level: 1);
            var isChosen = parameters.aiBots != null;
            if (isChosen) bot?.Equip(choice);
            // Ids count down from -1, so seat 3 gets -4: unique in the match and negative, which
            // marks computer players.
            return new()
            {
                isBot = true,
                botConfigId = isChosen ? (int)(bot?.aiComplexityInfo?.id ?? 0) : 0,
                user = new() { id = -1 - index, hero = choice },
                info = GetSeat(seatData),
            };
        }
    }

    /// <summary>
    /// An unset heroClientId of 0 is raised to hero 1.
    /// </summary>
    private static HeroChoice ChooseHero(Parameters parameters) => new()
    {
        clientId = int.Max(DefaultHeroId, parameters.heroClientId),
        level = parameters.heroLevel,
        skinHeroIndex = parameters.heroSkinHeroIndex,
        skinUnitIndex = parameters.heroSkinUnitIndex,
        skinBuildingIndex = parameters.heroSkinBuildingIndex,
        peoples = parameters.heroPeoples,
        skills = parameters.heroSkills,
        talent = parameters.heroTalent,
    };
}
