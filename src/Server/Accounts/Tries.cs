using KX.Engine;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>
/// Limits how often somebody may guess passwords: ten times, then once a minute. Where the owner of an account has come from before, there are tries
/// for this account alone, so that no stranger uses them up. What a whole address shares comes back within minutes: nobody can shut out a school.
/// </summary>
internal sealed class Tries(TimeProvider clock, Everybody people, ITallies tallies)
{
    private const long Minute = 60_000, AtOnce = 10;

    /// <summary>
    /// How many strangers can try the same account at the same time. One alone doesn't lock out an owner who comes from a new place.
    /// </summary>
    private const long Strangers = 10;

    /// <summary>How many accounts can be made at an address while somebody could try one password. A whole school can come at once.</summary>
    private const long Newcomers = 10;

    /// <summary>
    /// How many codes by which people are fetched can be tried at an address while somebody could try one password. There are 64 million of them, and
    /// each holds for minutes.
    /// </summary>
    private const long Codes = 3;

    /// <param name="account">The <see cref="Key"/> of the account.</param>
    /// <returns>Gives the try back, after a right one.</returns>
    /// <exception cref="Refusal">There are none left.</exception>
    public async ValueTask<Action> Take(string account, string address)
    {
        var place = Key.OfPlace(account, address);
        return await people.Find(place) != null ? Take(place, Minute) : Take(address, Minute) + Take(account, Minute / Strangers);
    }

    /// <summary>Counts that somebody makes an account.</summary>
    /// <exception cref="Refusal">Too many have done so at this address.</exception>
    public void TakeNew(string address) => Take("new at " + address, Minute / Newcomers);

    /// <summary>Counts that somebody hears that nobody has a name. It costs them no try: most have only written it wrongly, or are new.</summary>
    /// <exception cref="Refusal">Too many have heard it at this address.</exception>
    public void TakeUnknown(string address) => Take("unknown at " + address, Minute / Newcomers);

    /// <summary>Counts that somebody tries a code by which people are fetched. New guests cost nothing, so all at an address share these.</summary>
    /// <inheritdoc cref="Take(string, string)"/>
    public Action TakeCode(string address) => Take("code at " + address, Minute / Codes);

    /// <summary>Takes tries away. What is counted for somebody is the time when they have all of them again.</summary>
    private Action Take(string who, long cost)
    {
        var now = clock.GetDate();
        var name = tallies.FindName(who, now + (AtOnce + 1) * Minute); // clocks that are right can differ a little
        if (!tallies.TryAdd(name, now, cost, now + AtOnce * Minute))
            throw new Refusal(ErrorCode.WRONG_AUTH, "Too many wrong passwords: try again in a minute", ErrorKey.TooManyTries);
        return () => tallies.TakeBack(name, cost);
    }
}
