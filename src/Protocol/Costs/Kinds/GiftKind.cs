using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>What sets one type of gifts apart from the others. This is the plainest: all that such a cargo says is its type.</summary>
public class GiftKind(GiftType type)
{
    public GiftType type { get; } = type;

    /// <summary>Whether players are told how many it is.</summary>
    public virtual bool hasAmount { get; init; }

    public virtual GiftBase? GetGift(CargoTO cargo) => null;

    /// <summary>Whether two cargoes of the type bring the same thing. How many of it doesn't matter.</summary>
    public virtual bool IsSame(CargoTO one, CargoTO other) => true;

    public virtual void Add(CargoTO sum, CargoTO more) { }

    /// <summary>The number of the hero, chest or whatever it is.</summary>
    public virtual int GetId(CargoTO cargo) => 0;

    /// <summary>Which one of several it is, such as a skin of a hero.</summary>
    public virtual int GetVariant(CargoTO cargo) => 0;

    public virtual int GetValue(CargoTO cargo) => 0;

    /// <summary>The sum of two amounts, as far as there is a number for it: balances end there, too.</summary>
    protected static int AddUp(int one, int other) => int.CreateSaturating((long)one + other);

    /// <param name="subId">Of which activity tokens are.</param>
    public virtual void Fill(CargoTO cargo, int id, int value, int subId) { }
}

/// <summary>All that players pay with. Which currency it is belongs to the type: two different ones never meet here.</summary>
internal sealed class MoneyKind() : GiftKind(GiftType.Currency)
{
    public override bool hasAmount => true;

    public override void Add(CargoTO sum, CargoTO more) => sum.currency.count = AddUp(sum.currency.count, more.currency.count);

    public override int GetId(CargoTO cargo) => cargo.currency.clientId;

    public override int GetValue(CargoTO cargo) => cargo.currency.count;

    public override void Fill(CargoTO cargo, int id, int value, int subId)
        => cargo.currency = new() { clientId = id, count = value, subtype = subId };
}
