namespace VL2.ServerApi;

public sealed class ArtifactItemTO : ItemTO
{
    public int sprayPrice;
    public int clientId;
}
