using Server.People;
using Server.Store;

namespace Server.Accounts;

/// <summary>Protects accounts: limits how often passwords and codes can be guessed, without delaying players who sign in normally.</summary>
internal sealed class AccountGuard(TimeProvider clock, Everybody people, IStore store)
{
    /// <summary>Limits how often a password can be tried.</summary>
    public readonly Tries tries = new(clock, people, store.tries);

    private readonly Workshop passwordsOfStrangers = new(places: 1), passwordsAtHome = new(places: 1);

    /// <summary>Password checks from one address run one after the other, so that many of them delay only each other.</summary>
    public readonly KeyLocks<string> addresses = new();

    /// <summary>The codes by which players move to another machine.</summary>
    public readonly MovingCodes codes = new(clock);

    /// <summary>
    /// Limits guesses of the codes by which players move to another machine. All clients at one address also share <see cref="Tries"/>.
    /// </summary>
    public readonly Guesses movingGuesses = new(clock, store.guesses, "move", ofPerson: 3);

    /// <summary>Limits guesses of gift codes.</summary>
    public readonly Guesses giftGuesses = new(clock, store.guesses, "gift", ofPerson: 10, ofAddress: 50);

    /// <summary>
    /// Where passwords are hashed and compared, which is slow on purpose. Sign-ins from an address that the account has used before have a queue of
    /// their own, so that they don't wait for strangers, nor strangers for them.
    /// </summary>
    public async ValueTask<Workshop> FindWorkshop(string account, string address)
        => await people.Find(Key.OfPlace(account, address)) != null ? passwordsAtHome : passwordsOfStrangers;
}
