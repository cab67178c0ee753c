using Stage.Scene;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Lets companies march among what stands on the land.</summary>
internal sealed class Armies(Swarm land, Company[] companies) : Node
{
    private float time;

    protected override void Update(float elapsed)
    {
        time += elapsed;
        land.Clear();
        foreach (var company in companies) company.Show(land, time);
    }
}
