namespace VL2.ServerApi;

public sealed class PresetArtifactItemTO : ArtifactItemTO
{
    public int clientId;
}
