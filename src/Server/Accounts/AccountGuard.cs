using Server.People;
using Server.Store;

namespace Server.Accounts;

/// <summary>Stands between strangers and what isn't theirs: nobody guesses for long, and nobody else waits for those who try.</summary>
internal sealed class AccountGuard(TimeProvider clock, Everybody people, IStore store)
{
    /// <summary>How often somebody may still try a password.</summary>
    public readonly Tries tries = new(clock, people, store.tries);

    private readonly Workshop passwordsOfStrangers = new(places: 1), passwordsAtHome = new(places: 1);

    /// <summary>People who come from one address enter their passwords one after the other, so that many there hold up only each other.</summary>
    public readonly KeyLocks<string> addresses = new();

    /// <summary>The codes by which people are fetched to other machines.</summary>
    public readonly MovingCodes codes = new(clock);

    /// <summary>
    /// Limits how often somebody can guess a code by which people are fetched. Those who come from one address also share <see cref="Tries"/>.
    /// </summary>
    public readonly Guesses movingGuesses = new(clock, store.guesses, "move", ofPerson: 3);

    /// <summary>Limits how often somebody can guess a code that brings something.</summary>
    public readonly Guesses giftGuesses = new(clock, store.guesses, "gift", ofPerson: 10, ofAddress: 50);

    /// <summary>
    /// Where passwords are made and compared, which takes long on purpose. Whoever comes from where their account was before needn't wait for
    /// strangers, nor strangers for them, however many want to have one.
    /// </summary>
    public async ValueTask<Workshop> FindWorkshop(string account, string address)
        => await people.Find(Key.OfPlace(account, address)) != null ? passwordsAtHome : passwordsOfStrangers;
}
