namespace VL2.Database;

/// <summary>One level of one kind of building.</summary>
public sealed partial class BuildingInfo : DatabaseItem<BuildingInfo>
{
    public BuildingParametersInfo? parameters;
}
