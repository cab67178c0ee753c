namespace VL2.ServerApi;

public sealed class DecomposeArtifactResponseTO : ModelTO
{
    public int shardsCount;
    public int shardsRarity;
}
