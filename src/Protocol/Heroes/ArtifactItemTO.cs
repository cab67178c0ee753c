namespace VL2.ServerApi;

public class ArtifactItemTO : ItemTO
{
    public int sprayPrice;
}
