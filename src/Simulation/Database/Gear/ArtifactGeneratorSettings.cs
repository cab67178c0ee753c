namespace VL2.Database;

/// <summary>What all artifacts from forges have in common.</summary>
public sealed class ArtifactGeneratorSettings : DatabaseItem<ArtifactGeneratorSettings>
{
    /// <summary>Shape and picture, one for each <see cref="ArtifactSlotType"/>.</summary>
    public ArtifactInfo[] artifactInfoProto = [];
}
