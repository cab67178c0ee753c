using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>The behaviour of one type of gifts. The base class itself is used for unknown types.</summary>
public class GiftKind(GiftType type)
{
    public GiftType type { get; } = type;

    /// <summary>Whether players see an amount.</summary>
    public virtual bool hasAmount { get; init; }

    public virtual GiftBase? GetGift(CargoTO cargo) => null;

    /// <summary>Whether two cargoes of this type contain the same thing, regardless of the amount.</summary>
    public virtual bool IsSame(CargoTO one, CargoTO other) => true;

    public virtual void Add(CargoTO sum, CargoTO more) { }

    /// <summary>The id of the hero, chest or other thing in the gift.</summary>
    public virtual int GetId(CargoTO cargo) => 0;

    /// <summary>The number of the variant, such as a skin of a hero.</summary>
    public virtual int GetVariant(CargoTO cargo) => 0;

    public virtual int GetValue(CargoTO cargo) => 0;

    /// <summary>The sum of two amounts, limited to the range of int.</summary>
    protected static int AddUp(int one, int other) => int.CreateSaturating((long)one + other);

    /// <param name="subId">The id of the event to which activity tokens belong.</param>
    public virtual void Fill(CargoTO cargo, int id, int value, int subId) { }
}

/// <summary>The behaviour of all currencies, which share one type. <see cref="CargoTO.IsTypeEquals"/> distinguishes them.</summary>
internal sealed class CurrencyKind() : GiftKind(GiftType.Currency)
{
    public override bool hasAmount => true;

    public override void Add(CargoTO sum, CargoTO more) => sum.currency.count = AddUp(sum.currency.count, more.currency.count);

    public override int GetId(CargoTO cargo) => cargo.currency.clientId;

    public override int GetValue(CargoTO cargo) => cargo.currency.count;

    public override void Fill(CargoTO cargo, int id, int value, int subId)
        => cargo.currency = new() { clientId = id, count = value, subtype = subId };
}
