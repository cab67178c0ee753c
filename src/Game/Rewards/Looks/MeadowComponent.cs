using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Scene;
using VL2.Gameplay.Scene.Units;

namespace VL2.Rewards;

/// <summary>A small meadow with marching soldiers or a building with its flag.</summary>
internal sealed class MeadowComponent : WindowComponent
{
    private const float Width = 380, Height = 168;

    /// <summary>The minimum size of the camera's view, and its centre.</summary>
    private static readonly Vector2 view = new(410, 400), middle = new(0, 96);

    private readonly Camera camera = new() { center = middle };
    private readonly Node land;
    private readonly BuildingEffects effects;
    private readonly MarchingSoldiers marchingSoldiers = new();
    private PointView? house;

    /// <summary>Creates the soldiers or the building, as soon as the pictures are available.</summary>
    private Action<Pictures>? build;

    /// <param name="isOutdoors">Whether there is already a landscape behind the meadow. If so, the meadow draws no ground.</param>
    public MeadowComponent(bool isOutdoors)
    {
        var ground = camera.world.Add(new Ground { depth = 1, isBare = isOutdoors });
        land = camera.world.Add(new Node { sortsByDepth = true });
        effects = new(ground, air: camera.world.Add(new Node { depth = -1 }));
        land.Add(marchingSoldiers);
        Add(camera);
    }

    public void ShowSoldiers(UnitInfo unit, Color owner)
    {
        Clear();
        build = pictures => marchingSoldiers.SetInfo(pictures, unit, owner);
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

    /// <summary>Lets the building hop, or turns the soldiers.</summary>
    public void Greet()
    {
        house?.OnSelect();
        marchingSoldiers.Turn();
    }

    protected override void ArrangeParts()
    {
        camera.size = size;
        camera.orthographicSize = MathF.Max(view.y, view.x * size.y / size.x) / 2;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        house?.isBusy = !LastInputDevice.isIdle;
    }

    public override void DrawTree(Painter painter)
    {
        if (!active) return;
        build?.Invoke(painter.pictures);
        build = null;
        painter.BeginRepaintRegion(new(position.x, position.y, size.x, size.y));
        base.DrawTree(painter);
        painter.EndRepaintRegion();
    }

    private void Clear()
    {
        house?.Destroy();
        house = null;
        marchingSoldiers.Leave();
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

/// <summary>Soldiers who march on the spot. They turn regularly, to be seen from all sides.</summary>
internal sealed class MarchingSoldiers : Node
{
    private const float UnitSize = 150, StepsPerSecond = 1.3f, Pause = 3.2f;

    /// <summary>The directions in which the soldiers look, in this order: towards the viewer, to one side, away, and to the other side.</summary>
    private static readonly int[] orientations = [4, 2, 0, 6];

    /// <summary>The positions of the soldiers, from back to front.</summary>
    private static readonly Vector2[] positions = [new(-62, 34), new(62, 34), new(-112, -4), new(112, -4), new(0, -22)];

    private readonly SpriteBatch soldiers;
    private UnitLook? look;
    private Color owner;
    private float time;

    public MarchingSoldiers() => soldiers = Add(new SpriteBatch());

    public void SetInfo(Pictures pictures, UnitInfo unit, Color owner)
    {
        look = new(pictures, unit, UnitSize);
        this.owner = owner;
        time = 0;
        March();
    }

    public void Leave()
    {
        look = null;
        soldiers.Clear();
    }

    /// <summary>Turns the soldiers immediately.</summary>
    public void Turn() => time = (MathF.Floor(time / Pause) + 1) * Pause;

    protected override void Update(float elapsed)
    {
        if (look == null || LastInputDevice.isIdle) return;
        time += elapsed;
        March();
    }

    private void March()
    {
        soldiers.Clear();
        var orientation = orientations[(int)(time / Pause) % orientations.Length];
        foreach (var (index, position) in positions.Index())
        {
            var soldier = look!.GetMarchingFrame(orientation, time * StepsPerSecond % 1, offset: index % 2, weapon: 0);
            soldiers.Add(soldier with { position = soldier.position + position, owner = owner, color = Color.white });
        }
    }
}
