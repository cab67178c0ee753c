namespace VL2.ServerApi;

/// <summary>A step of a road on which things lie for everybody, and others for those who have its pass. They travel as <see cref="RewardedTO"/> do.</summary>
public abstract class TwoSidesTO : ModelTO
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
