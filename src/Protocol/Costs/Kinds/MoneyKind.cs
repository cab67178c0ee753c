namespace VL2.ServerApi;

/// <summary>All that players pay with. Which currency it is belongs to the type: two different ones never meet here.</summary>
internal sealed class MoneyKind() : GiftKind(GiftType.Currency)
{
    public override bool hasAmount => true;

    public override void Add(CargoTO sum, CargoTO more) => sum.currency.count += more.currency.count;

    public override int GetId(CargoTO cargo) => cargo.currency.clientId;

    public override int GetValue(CargoTO cargo) => cargo.currency.count;

    public override void Fill(CargoTO cargo, int id, int value, int subId)
        => cargo.currency = new() { clientId = id, count = value, subtype = subId };
}
