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
    public static void SaveClientData(CallContext context, BinDataTO request)
    {
        if (request.binData is not { Length: <= LongestMemory } text)
            throw new RefusedException(ErrorCode.VALIDATION, "The saved values are too long");
        var lastTime = context.person.memoryTime;
        if (request.savedAt is { } known && known != lastTime)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Another machine has saved newer values");
        if (text.Length > UsualMemory && context.now < lastTime + ShortestPause)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Long values are saved too often");
        (context.person.memory, context.person.memoryTime) = (text, Math.Max(context.now, lastTime + 1)); // each text has a time of its own
    }

    public static void SetLanguage(CallContext context, SetLanguageTO request) => context.person.language = request.appLang;

    /// <summary>Stores a few choices that everybody can see. The client sends them as JSON, of which only known fields are kept.</summary>
    public static void SetSharedData(CallContext context, ProfileSetSharedDataTO request)
    {
        var choices = JSON.Deserialize<SharedDataTO>(request.data) ?? throw new RefusedException(ErrorCode.VALIDATION, "The data isn't valid JSON");
        choices.a = false; // players can't make themselves administrators
        context.person.sharedData = JSON.Serialize(choices);
    }

    /// <summary>Deletes an account. Guests who play on several machines can also remove only one of these.</summary>
    /// <param name="proof">The password, which guests don't need, or the secret of the machine that a guest leaves.</param>
    public static async Task Delete(CallContext context, CallOrigin callOrigin, DeleteAccountTO? proof = null)
    {
        if (context.person is { password: { } password } person)
        {
            var (guard, account) = (context.server.guard, person.keys.Find(Key.IsAccount)!);
            var giveBack = await guard.passwordAttempts.Take(account, callOrigin.address);
            await (await guard.FindQueue(account, callOrigin.address)).Do(() => password.Check(proof?.password));
            giveBack();
        }
        if (proof?.guid is { } secret)
        {
            context.person.keys.Remove(Key.OfGuest(secret));
            if (context.person.keys.Exists(Key.IsGuest)) return;
        }
        Friendships.RemoveAll(context);
        context.server.chat.DeletePlayer(context.person.id);
        context.person.keys.Clear();
        context.server.guard.codes.End(context.person.id);
        context.server.Evict(context.person.id);
        await context.server.history.DeletePlayer(context.person.id);
    }

    /// <summary>Disconnects a player who no longer belongs to this server, and frees their seats in leagues and events.</summary>
    internal static void Evict(this GameServer server, long person)
    {
        server.matches.Disconnect(person);
        server.contestStore.DeletePlayer(person);
    }

    /// <summary>The public profile of a player, with their heroes, trophies and statistics.</summary>
    public static async Task<UserProfileResponseTO> GetOtherPlayer(CallContext context, IdTO request)
    {
        var other = await context.FindOther(request.id);
        var person = other.person;
        var profile = new UserProfileResponseTO
        {
            userId = person.id,
            name = person.name,
            premiumFlag = person.premium.until > context.now,
            exp = person.experience,
            avatarIndex = person.avatar,
            avatarBorderIndex = person.border,
            sharedData = context.server.ShowChoices(person.id, person.sharedData),
            heroClientId = person.chosenHero,
            heroes = [.. person.heroes.Select(hero => HeroMapper.OfOther(other, hero))],
            stat = StatisticMapper.Of(person, context.economy.ratings),
            things = TrophyCalls.Show(person),
            socials = SocialNetworkCalls.Show(person),
            passiveSkills = new() { skills = person.tree.levels },
        };
        StatisticMapper.FillLeague(context.server, person, profile);
        AccountTreeCalls.FillTier(context.economy, person, profile);
        return profile;
    }

    /// <summary>Reads any player, including the caller. Changes to other players aren't saved.</summary>
    internal static async ValueTask<CallContext> FindOther(this CallContext context, long id)
    {
        if (id == context.person.id) return context;
        if (await context.server.players.Read(id) is not { keys.Count: > 0 } person)
            throw new RefusedException(ErrorCode.NOT_FOUND, "There is no player with this number", ErrorKey.NoPlayer);
        return context.server.Begin(person);
    }
}
