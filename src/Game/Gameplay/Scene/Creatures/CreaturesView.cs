using Stage.Scene;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The creatures of the map, if it has any.</summary>
public sealed class CreaturesView : Node
{
    public CreaturesView(GameplayComponent root)
    {
        var environment = root.battle.environment;
        if (environment.toad is { } toad) root.layers.standing.Add(new ToadView(root, toad));
        if (environment.worm is { } worm) root.layers.standing.Add(new WormView(root, worm));
        if (environment.gorvak is { } gorvak) root.layers.standing.Add(new GorvakView(root, gorvak));
        if (environment.flyBomb is { } flyBomb) root.layers.above.Add(new FlyBombView(root, flyBomb));
    }
}
