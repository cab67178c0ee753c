using Server.People;
using Server.Store;

namespace Server.Accounts;

/// <summary>Limits how often passwords and codes can be guessed.</summary>
internal sealed class BruteForceGuard(TimeProvider clock, PlayerRepository players, IStore store)
{
    public readonly PasswordAttemptLimit passwordAttempts = new(clock, players, store.passwordAttempts);

    private readonly WorkQueue passwordsOfStrangers = new(maxParallel: 1), passwordsAtHome = new(maxParallel: 1);

    /// <summary>Makes password sign-ins from the same address wait for each other, so that they hardly delay those from other addresses.</summary>
    public readonly KeyLocks<string> addresses = new();

    /// <summary>The codes by which players move to another machine.</summary>
    public readonly TransferCodes codes = new(clock);

    /// <summary>
    /// Limits the attempts to enter the codes by which players move to another machine. Clients at one address also share the limit of
    /// <see cref="PasswordAttemptLimit.CountCodeAttempt"/>.
    /// </summary>
    public readonly CodeAttemptLimit transferAttempts = new(clock, store.codeAttempts, "move", ofPerson: 3);

    /// <summary>Limits the attempts to enter gift codes.</summary>
    public readonly CodeAttemptLimit giftAttempts = new(clock, store.codeAttempts, "gift", ofPerson: 10, ofAddress: 50);

    /// <summary>
    /// Returns the queue in which the password of a sign-in is checked. The check is slow on purpose. Addresses from which the account's owner has
    /// signed in before have a separate queue, so that the owner doesn't wait for strangers.
    /// </summary>
    public async ValueTask<WorkQueue> FindQueue(string account, string address)
        => await players.Find(Key.OfAddress(account, address)) != null ? passwordsAtHome : passwordsOfStrangers;
}
