using VL2.Database;
using VL2.Database.Skills;

namespace VL2.Views.Ground;

/// <summary>What rises all the time from something on the land, such as smoke or fireflies. Places are those of its picture.</summary>
public sealed class LandSpray : DataAsset
{
    public EffectSpray[] layers = [];
}
