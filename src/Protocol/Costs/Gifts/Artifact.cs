/*
 * Holds one artifact, which a sum never merges with another one.
 */
namespace VL2.ServerApi.Gifts;

public sealed class Artifact : GiftBase
{
    public ArtifactItemTO? artifactData;
    public int clientId;
}
