namespace VL2.ServerApi;

/// <summary>Something with rewards, and often with only one. They are sent as the first one, which stands for all, and the rest.</summary>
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
