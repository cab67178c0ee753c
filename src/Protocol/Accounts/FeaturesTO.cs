namespace VL2.ServerApi;

public sealed class FeaturesTO : ModelTO
{
    public int[]? featureIds;
}
