namespace VL2.ServerApi;

/// <summary>A record with rewards. The first one is sent in its own field, and the others in a list.</summary>
public abstract class RewardedTO : ModelTO
{
    public CargoTO? cargo;

    /// <summary>The other rewards.</summary>
    public CargoTO[]? more;

    public CargoTO[] things
    {
        get => Join(cargo, more);
        set => (cargo, more) = Split(value);
    }

    internal static CargoTO[] Join(CargoTO? first, CargoTO[]? more) => first == null ? [] : [first, .. more ?? []];

    internal static (CargoTO? first, CargoTO[]? more) Split(CargoTO[] things)
        => (things.FirstOrDefault(), things.Length > 1 ? things[1..] : null);
}
