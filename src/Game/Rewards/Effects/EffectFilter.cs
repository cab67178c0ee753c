using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Names what should not fly to its counter, since a screen shows it in its own way.</summary>
public sealed class EffectFilter
{
    private readonly HashSet<(ResourceType type, int id)> filterOutList = [];

    public EffectFilter AddFilterOut(ResourceType type, int id = 0)
    {
        filterOutList.Add((type, id));
        return this;
    }

    public bool Accepts(ResourceType type, int id = 0) => !filterOutList.Contains((type, id));
}
