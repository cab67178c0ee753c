using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>Returns the field of a cargo that contains the gift of a type.</summary>
internal delegate ref T? GiftFieldGetter<T>(CargoTO cargo) where T : GiftBase;

/// <summary>Returns a number in a gift.</summary>
internal delegate ref int GiftNumberGetter<in T>(T gift);

/// <summary>A type whose gifts have their own field in a cargo.</summary>
internal sealed class FieldGiftKind<T>(GiftType type, GiftFieldGetter<T> part) : GiftKind(type) where T : GiftBase, new()
{
    /// <summary>The id of the hero, chest or other thing in the gift; null for types without a numeric id.</summary>
    public GiftNumberGetter<T>? id { get; init; }

    /// <summary>The number of the variant, such as a skin of a hero.</summary>
    public GiftNumberGetter<T>? variant { get; init; }

    /// <summary>The amount. If null, a sum contains equal gifts only once.</summary>
    public GiftNumberGetter<T>? count { get; init; }

    /// <summary>A further condition for two gifts to be the same, besides their id and variant.</summary>
    public Func<T, T, bool>? isSame { get; init; }

    /// <summary>The result of <see cref="GetValue"/>. If null, GetValue returns the count, or the variant if there is no count.</summary>
    public Func<T, int>? value { get; init; }

    /// <summary>Stores the id in a new gift. If null, the id is stored in the field of <see cref="id"/>.</summary>
    public Action<T, int>? setId { get; init; }

    /// <summary>Resets fields that aren't valid for a sum.</summary>
    public Action<T>? onSum { get; init; }

    public override bool hasAmount { get => field && count != null; init; } = true;

    public override GiftBase? GetGift(CargoTO cargo) => part(cargo);

    public override bool IsSame(CargoTO one, CargoTO other)
        => part(one) is { } gift && part(other) is { } second
            && (Read(id, gift), Read(variant, gift)) == (Read(id, second), Read(variant, second))
            && isSame?.Invoke(gift, second) != false;

    public override void Add(CargoTO sum, CargoTO more)
    {
        if (part(more) is not { } added) return;
        if (part(sum) is not { } gift) part(sum) = gift = (T)added.Copy();
        else if (count != null) count(gift) = AddUp(count(gift), count(added));
        onSum?.Invoke(gift);
    }

    public override int GetId(CargoTO cargo) => part(cargo) is { } gift ? Read(id, gift) : 0;

    public override int GetVariant(CargoTO cargo) => part(cargo) is { } gift ? Read(variant, gift) : 0;

    public override int GetValue(CargoTO cargo)
        => part(cargo) is not { } gift ? 0 : value?.Invoke(gift) ?? Read(count ?? variant, gift);

    public override void Fill(CargoTO cargo, int id, int value, int subId)
    {
        var gift = part(cargo) = new T();
        if ((count ?? variant) is { } number) number(gift) = value;
        if (setId != null) setId(gift, id);
        else if (this.id != null) this.id(gift) = id;
    }

    private static int Read(GiftNumberGetter<T>? number, T gift) => number == null ? 0 : number(gift);
}
