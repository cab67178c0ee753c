using System.Text.Json.Serialization;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Some of a currency. Prices are made of it, too.</summary>
public abstract class Money(Currency currency) : Belonging
{
    [JsonIgnore] public Currency currency { get; } = currency;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(currency, count);

    internal override void Give(Loot loot, OwnedHero? hero) => Give(loot, count);

    /// <summary>If they get only a part of it.</summary>
    private protected void Give(Loot loot, int count)
    {
        var balance = loot.turn.person.balance;
        balance[currency] = (int)Math.Min(int.MaxValue, (long)balance.GetValueOrDefault(currency) + count);
        loot.Tell(GiftTable.Make(currency, count));
    }
}

public sealed class Gold() : Money(Currency.Gold);

public sealed class Gems() : Money(Currency.Gems);

/// <summary>They pay for gear.</summary>
public sealed class SpareParts() : Money(Currency.SpareParts);

/// <summary>For the wheel of an event.</summary>
public sealed class ActivityTokens() : Money(Currency.LiveActivityToken);
