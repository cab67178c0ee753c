using Server.People;
using Server.Social;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Calls that store data for a player's client, return public profiles, and delete accounts.</summary>
public static class AccountCalls
{
    /// <summary>The maximum length of the text that a client can store for a player.</summary>
    private const int LongestMemory = 200_000;

    /// <summary>
    /// Up to this length, a client can store its text as often as it likes. Longer texts would delay other players if they were stored too often.
    /// </summary>
    private const int UsualMemory = 40_000;

    /// <summary>
    /// How many milliseconds must pass after any text was stored before one longer than <see cref="UsualMemory"/> can be stored. Clients leave more
    /// time between their calls.
    /// </summary>
    private const long ShortestPause = 4000;

    /// <summary>Stores the values that the client keeps for a player, so that all of the player's machines have them.</summary>
    public static void Remember(Turn turn, BinDataTO request)
    {
        if (request.binData is not { Length: <= LongestMemory } text)
            throw new Refusal(ErrorCode.VALIDATION, "Nobody can remember so much");
        var lastTime = turn.person.memoryTime;
        if (request.savedAt is { } known && known != lastTime)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "Another machine has saved a newer text");
        if (text.Length > UsualMemory && turn.now < lastTime + ShortestPause)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody can remember so much in so short a time");
        (turn.person.memory, turn.person.memoryTime) = (text, Math.Max(turn.now, lastTime + 1)); // each text has a time of its own
    }

    public static void SetLanguage(Turn turn, SetLanguageTO request) => turn.person.language = request.appLang;

    /// <summary>Stores a few choices that everybody can see. The client sends them as JSON, of which only known fields are kept.</summary>
    public static void SetSharedData(Turn turn, ProfileSetSharedDataTO request)
    {
        var choices = JSON.Deserialize<SharedChoices>(request.data)
            ?? throw new Refusal(ErrorCode.VALIDATION, "This isn't readable as JSON");
        choices.a = false; // players can't make themselves administrators
        turn.person.sharedData = JSON.Serialize(choices);
    }

    /// <summary>Deletes an account. Guests who play on several machines can also remove only one of these.</summary>
    /// <param name="proof">The password, which guests don't need, or the secret of the machine that a guest leaves.</param>
    public static async Task Delete(Turn turn, Visitor visitor, PasswordTO? proof = null)
    {
        if (turn.person is { password: { } password } person)
        {
            var (guard, account) = (turn.server.guard, person.keys.Find(Key.IsAccount)!);
            var giveBack = await guard.tries.Take(account, visitor.address);
            await (await guard.FindWorkshop(account, visitor.address)).Do(() => password.Check(proof?.password));
            giveBack();
        }
        if (proof?.guid is { } secret)
        {
            turn.person.keys.Remove(Key.OfGuest(secret));
            if (turn.person.keys.Exists(Key.IsGuest)) return;
        }
        Friendships.RemoveAll(turn);
        turn.server.chat.Forget(turn.person.id);
        turn.person.keys.Clear();
        turn.server.guard.codes.End(turn.person.id);
        turn.server.LeaveOthers(turn.person.id);
        await turn.server.history.Forget(turn.person.id);
    }

    /// <summary>Disconnects a player who no longer belongs to this server, and frees their seats in leagues and events.</summary>
    internal static void LeaveOthers(this GameServer server, long person)
    {
        server.matches.SendAway(person);
        server.seats.Forget(person);
    }

    /// <summary>The public profile of a player, with their heroes, trophies and statistics.</summary>
    public static async Task<UserProfileResponseTO> GetOther(Turn turn, IdTO request)
    {
        var other = await turn.FindOther(request.id);
        var person = other.person;
        var profile = new UserProfileResponseTO
        {
            userId = person.id,
            name = person.name,
            premiumFlag = person.premium.until > turn.now,
            exp = person.experience,
            avatarIndex = person.avatar,
            avatarBorderIndex = person.border,
            sharedData = turn.server.ShowChoices(person.id, person.sharedData),
            heroClientId = person.chosenHero,
            heroes = [.. person.heroes.Select(hero => HeroRecords.OfOther(other, hero))],
            stat = StatisticRecords.Of(person, turn.economy.ratings),
            things = TrophyCalls.Show(person),
            socials = SocialCalls.Show(person),
            passiveSkills = new() { skills = person.tree.levels },
        };
        StatisticRecords.FillLeague(turn.server, person, profile);
        TreeCalls.FillTier(turn.economy, person, profile);
        return profile;
    }

    /// <summary>Reads any player, including the caller. Changes to other players aren't saved.</summary>
    internal static async ValueTask<Turn> FindOther(this Turn turn, long id)
    {
        if (id == turn.person.id) return turn;
        if (await turn.server.people.Read(id) is not { keys.Count: > 0 } person)
            throw new Refusal(ErrorCode.NOT_FOUND, "There is nobody with this number", ErrorKey.NoPlayer);
        return turn.server.Begin(person);
    }
}
