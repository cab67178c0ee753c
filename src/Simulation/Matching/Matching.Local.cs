using VL2.Database;
using VL2.Gameplay.Modules;

namespace VL2.Managers.Multiplayer;

public static partial class Matching
{
    private const int DefaultHeroId = 1;
    private const int DefaultBotLevel = 2;

    /// <summary>Fills the seats of a local match: one with a user, all others with computer players.</summary>
    /// <param name="person">The user; null for a match of computer players only.</param>
    /// <param name="seat">The user's seat; random if null.</param>
    public static PlayerConnectionInfo[] FillByDefault(Parameters parameters, IReadOnlyList<PlayerData> seats, UserInfo? person,
        long seed, int? seat = null)
    {
        var chance = new RandomGenerator(seed);
        var own = person == null ? -1 : seat ?? ChooseSeat();
        if (person != null) person.hero = ChooseHero(parameters);
        return [.. seats.Select((place, i) => i == own ? new()
        {
            user = person!, info = GetSeat(place),
        } : CreateComputerPlayer(i, ChooseBot(place), place))];

        static PlayerSeat GetSeat(PlayerData place) => new() { color = place.player!.color, team = place.team };

        int ChooseSeat()
        {
            var free = Enumerable.Range(0, seats.Count).Where(i => !seats[i].botOnly).ToList();
            return free[chance.Next(free.Count)];
        }

        BotFriendInfo? ChooseBot(PlayerData place)
            => parameters.aiBots is { Length: > 0 } bots ? bots[chance.Next(bots.Length)] : place.botInfo;

        // only computer players from aiBots bring their own cards and algorithm
        PlayerConnectionInfo CreateComputerPlayer(int index, BotFriendInfo? bot, PlayerData place)
        {
            var hero = parameters.aiHero ?? bot?.heroInfo ?? place.hero;
            var choice = new HeroChoice
            {
                clientId = hero?.clientId ?? DefaultHeroId,
                level = parameters.aiHeroLevel >= 1 ? parameters.aiHeroLevel : bot?.defaultHeroLevel ?? DefaultBotLevel,
            };
            if (hero?.decks is { Length: > 0 } decks) decks[chance.Next(decks.Length)].Equip(choice, level: 1);
            var isChosen = parameters.aiBots != null;
            if (isChosen) bot?.Equip(choice);
            return new()
            {
                isBot = true,
                botConfigId = isChosen ? (int)(bot?.aiComplexityInfo?.id ?? 0) : 0,
                user = new() { id = -1 - index, hero = choice },
                info = GetSeat(place),
            };
        }
    }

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
