using System.Text.Json.Serialization;
using VL2.ServerApi;

namespace Server.People;

/// <summary>An amount of a currency, as a part of a reward or a price.</summary>
public abstract class Money(Currency currency) : Belonging
{
    [JsonIgnore] public Currency currency { get; } = currency;

    internal override int maxCount => int.MaxValue; // balances can't be higher

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(currency, count);

    internal override void Give(RewardGrant grant, OwnedHero? hero) => Give(grant, count);

    /// <summary>Adds this much of the currency to the player's balance.</summary>
    private protected void Give(RewardGrant grant, int count)
    {
        var balance = grant.context.person.balance;
        balance[currency] = (int)Math.Min(int.MaxValue, (long)balance.GetValueOrDefault(currency) + count);
        grant.AddToAnswer(GiftKinds.Make(currency, count));
    }
}

public sealed class Gold() : Money(Currency.Gold);

public sealed class Gems() : Money(Currency.Gems);

/// <summary>Spare parts pay for gear.</summary>
public sealed class SpareParts() : Money(Currency.SpareParts);

/// <summary>Tokens that turn the wheel of an event.</summary>
public sealed class ActivityTokens() : Money(Currency.LiveActivityToken);
