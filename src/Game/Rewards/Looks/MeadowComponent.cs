using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Scene;

namespace VL2.Rewards;

/// <summary>A small piece of land, on which soldiers march or a house stands with its flag.</summary>
internal sealed class MeadowComponent : WindowComponent
{
    private const float Width = 380, Height = 168;

    /// <summary>What is seen of the world around it, and its middle.</summary>
    private static readonly Vector2 view = new(410, 400), middle = new(0, 96);

    private readonly Camera camera = new() { center = middle };
    private readonly Node land;
    private readonly BuildingEffects effects;
    private readonly Troop troop = new();
    private PointView? house;

    /// <summary>Makes what stands there, as soon as it is known where pictures come from.</summary>
    private Action<Pictures>? build;

    /// <param name="isOutdoors">There is land behind it already, so it brings none.</param>
    public MeadowComponent(bool isOutdoors)
    {
        var ground = camera.world.Add(new Ground { depth = 1, isBare = isOutdoors });
        land = camera.world.Add(new Node { sortsByDepth = true });
        effects = new(ground, air: camera.world.Add(new Node { depth = -1 }));
        land.Add(troop);
        Add(camera);
    }

    public void ShowSoldiers(UnitInfo unit, Color owner)
    {
        Clear();
        build = pictures => troop.SetInfo(pictures, unit, owner);
    }

    public void ShowHouse(PictureId picture, Color owner)
    {
        var isChange = house != null;
        Clear();
        build = pictures =>
        {
            house = land.Add(new PointView(pictures, picture, effects, Vector2.zero) { owner = owner });
            if (!isChange) return;
            house.Spawn(isCaptured: true);
            effects.Change(Vector2.zero);
        };
    }

    /// <summary>Somebody has touched it.</summary>
    public void Greet()
    {
        house?.OnSelect();
        troop.Turn();
    }

    protected override void ArrangeParts()
    {
        camera.size = size;
        camera.orthographicSize = MathF.Max(view.y, view.x * size.y / size.x) / 2;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        house?.isBusy = !LastDevice.isIdle;
    }

    public override void DrawTree(Painter painter)
    {
        if (!active) return;
        build?.Invoke(painter.pictures);
        build = null;
        painter.BeginPatch(new(position.x, position.y, size.x, size.y));
        base.DrawTree(painter);
        painter.EndPatch();
    }

    private void Clear()
    {
        house?.Destroy();
        house = null;
        troop.Leave();
    }

    private sealed class Ground : Node
    {
        private readonly MeadowSurface surface = new();

        public bool isBare { get; init; }

        protected override void Draw(Painter painter)
        {
            if (!isBare) painter.Draw(surface, new(-Width / 2, -Height / 2, Width, Height), Color.white);
        }
    }
}
