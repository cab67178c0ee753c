namespace VL2.ServerApi;

public sealed class CreateArtifactRequestTO : ModelTO
{
    public int type;
    public int rarity;
}
