using KX.Engine;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>
/// Limits how often passwords can be guessed from an address: ten times at once, then once a minute. Addresses from which a player has signed in
/// before have separate attempts for that player's account, so that strangers at other addresses can't use them up.
/// </summary>
internal sealed class PasswordAttemptLimit(TimeProvider clock, PlayerRepository players, IAttemptCounters attemptCounters)
{
    private const long Minute = 60_000, AtOnce = 10;

    /// <summary>
    /// How many addresses it takes to use up the attempts of an account. If one were enough, an attacker at a single address could lock out an owner
    /// who signs in from a new address.
    /// </summary>
    private const long AddressesPerAccount = 10;

    /// <summary>
    /// How many accounts can be created at an address per minute. Ten times as many can be created at once, so that a whole school can start
    /// together.
    /// </summary>
    private const long NewAccountsPerMinute = 10;

    /// <summary>
    /// How many wrong codes for moving to another machine can be tried at an address per minute. Ten times as many can be tried at once.
    /// </summary>
    private const long Codes = 3;

    /// <param name="account">The <see cref="Key"/> of the account.</param>
    /// <returns>An action that gives the attempt back.</returns>
    /// <exception cref="RefusedException">There are no attempts left.</exception>
    public async ValueTask<Action> Take(string account, string address)
    {
        var place = Key.OfAddress(account, address);
        return await players.Find(place) != null ? Take(place, Minute) : Take(address, Minute) + Take(account, Minute / AddressesPerAccount);
    }

    /// <summary>Counts a new account.</summary>
    /// <exception cref="RefusedException">Too many accounts were created at this address.</exception>
    public void CountNewAccount(string address) => Take("new at " + address, Minute / NewAccountsPerMinute);

    /// <summary>Counts a sign-in by an unused name. It doesn't count as a wrong password, since the player may just have mistyped the name.</summary>
    /// <exception cref="RefusedException">Too many sign-ins by unused names at this address.</exception>
    public void CountUnknownName(string address) => Take("unknown at " + address, Minute / NewAccountsPerMinute);

    /// <summary>
    /// Counts an attempt to enter a code for moving to another machine. New guest accounts cost nothing, so all clients at an address share this
    /// limit.
    /// </summary>
    /// <inheritdoc cref="Take(string, string)"/>
    public Action CountCodeAttempt(string address) => Take("code at " + address, Minute / Codes);

    /// <summary>Uses up attempts. The stored number is the time when all attempts will be available again.</summary>
    private Action Take(string who, long cost)
    {
        var now = clock.GetUnixTime();
        var name = attemptCounters.FindName(who, now + (AtOnce + 1) * Minute); // one minute more, since the clocks of several servers can differ
        if (!attemptCounters.TryAdd(name, now, cost, now + AtOnce * Minute))
            throw new RefusedException(ErrorCode.WRONG_AUTH, "Too many wrong passwords: try again in a minute", ErrorKey.TooManyTries);
        return () => attemptCounters.Subtract(name, cost);
    }
}
