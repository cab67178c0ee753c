using KX;
using Stage.Drawing;
using VL2.Database;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.Gameplay.Modules.FogOfWar;

/// <summary>The fog of war: covers the areas of the map that the player's side can't see. It isn't part of the simulation.</summary>
public sealed class Module : ModuleBase
{
    /// <summary>The seconds before a match in which the visible area shrinks to its normal size.</summary>
    private const float NarrowingTime = 3;

    /// <summary>The visible radius around the giant, who can be seen even in the dark.</summary>
    private const float GiantRadius = 560;

    /// <summary>How far the fog extends beyond the painted land, because some screens also show the area around it.</summary>
    private const float Beyond = 400;

    /// <summary>The heights above the giant's feet around which the fog is removed, so that his whole figure can be seen.</summary>
    private static readonly float[] giantHeights = [0, 250, 500];

    private readonly GameplayComponent root;
    private readonly BattleParametersInfo.Fow parameters;
    private readonly VisibilityGrid sight;

    public Module(Battle battle, GameplayComponent root) : base(battle)
    {
        (this.root, parameters) = (root, battle.parameters.fow);
        sight = new(root.camera.ground.land.Inset(-Beyond), parameters.defaultFowLifetime);
        root.layers.fog.Add(new FogView(sight, battle.setup.startParameters.mapLight));
    }

    internal static bool IsNeeded(Battle battle)
        => battle.mapHeader.fogOfWar || battle.setup.startParameters.mapLight == MapLight.Night;

    /// <summary>Whether the player sees what happens at a position on the map.</summary>
    public bool IsVisible(Vector2 position) => sight.IsVisible(position);

    /// <summary>Reveals the area around a building or a skill effect if its owner is on the player's side.</summary>
    public void Reveal(Player owner, Vector2 position, float radius)
    {
        if (root.perception.IsOurs(owner)) Draw(position, radius);
    }

    public override void Update(float deltaTime)
    {
        foreach (var point in battle.gameplay.points)
            Reveal(point.owner, point.position, point.parameters.fowRange + GetInitialFow());
        foreach (var group in battle.units.groups)
            if (root.perception.IsOurs(group.owner))
                foreach (var unit in group.units)
                    if (!unit.values.isDead) Draw(unit.values.position, parameters.unitRadius);
        if (battle.environment.gorvak is { } giant)
            foreach (var height in giantHeights) Draw(giant.config.position + new Vector2(0, height), GiantRadius);
        sight.Advance(deltaTime);
    }

    private void Draw(Vector2 position, float radius) => sight.Reveal(position, radius + parameters.textureRadiusAdd);

    /// <summary>The additional visible radius around buildings before the match. It shrinks to 0 in the last seconds before the start.</summary>
    private float GetInitialFow()
        => parameters.startFowSize * float.Clamp(battle.clock.GetSecondsToStartFloat() / NarrowingTime, 0, 1);
}

/// <summary>Draws the fog over the land: mist, or darkness at night.</summary>
internal sealed class FogView(VisibilityGrid sight, MapLight light) : GroundImage(sight.land, Detail)
{
    /// <summary>The resolution of the fog, relative to the screen. It can be low, because the fog is blurred.</summary>
    private const float Detail = 0.09f;

    private static readonly Color night = Color.Parse("#0b0f2a").WithAlpha(0.62f), mist = Color.Parse("#5b6f7d").WithAlpha(0.66f);

    private readonly Color color = light == MapLight.Night ? night : mist;
    private readonly Color[] cells = new Color[sight.seen.Length];

    protected override void Update(float elapsed) => RepaintInTime();

    protected override void Paint(Painter painter)
    {
        for (var i = 0; i < cells.Length; i++)
        {
            var hidden = 1 - sight.seen[i]; // squared below, so that half visible areas are only lightly covered
            cells[i] = color.WithAlpha(color.a * hidden * hidden);
        }
        painter.Blend(cells, sight.width, sight.land);
    }
}
