namespace VL2.ServerApi;

/// <summary>
/// Something that brings things, and often only one. So they travel as the first, by which players know it, and the rest.
/// </summary>
public abstract class RewardedTO : ModelTO
{
    public CargoTO? cargo;

    /// <summary>What comes along.</summary>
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
