namespace VL2.ServerApi;

/// <summary>
/// A step of a road with free rewards, and with other rewards for players who have the pass. Both kinds are stored as in <see cref="RewardedTO"/>.
/// </summary>
public abstract class RoadStepTO : ModelTO
{
    public CargoTO? cargoFree;
    public CargoTO? cargoPass;
    public CargoTO[]? moreFree, morePass;
    public int points;

    public CargoTO[] free
    {
        get => RewardedTO.Join(cargoFree, moreFree);
        set => (cargoFree, moreFree) = RewardedTO.Split(value);
    }

    public CargoTO[] pass
    {
        get => RewardedTO.Join(cargoPass, morePass);
        set => (cargoPass, morePass) = RewardedTO.Split(value);
    }

    public CargoTO[] GetSide(bool withPass) => withPass ? pass : free;
}
