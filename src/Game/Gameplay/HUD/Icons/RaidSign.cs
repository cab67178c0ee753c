using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>A mark that warns of an army from outside the map. It shows the number of soldiers and the time until they set out.</summary>
internal sealed class RaidSign : Node
{
    private const float PulseTime = 0.9f, Width = 64, Height = 96;

    /// <summary>The least distance between the middle of the mark and an edge of the free part of the screen.</summary>
    private const float Margin = 50;

    /// <summary>The least distance between the mark and any building, so that the mark hides neither the building nor its number.</summary>
    private const float FromBuilding = 92;

    /// <summary>The horizontal distance between a building and the mark beside it.</summary>
    private const float BesideBuilding = 76;

    /// <summary>The precision of the mark's position, as a share of the whole way.</summary>
    private const float Step = 0.01f;

    private static readonly TextStyle number = new(24, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };
    private static readonly TextStyle small = number with { size = 17 };
    private static readonly Rect bar = new(-26, 32, 52, 11);

    private readonly GameplayComponent root;
    private readonly PointInfo source;
    private readonly PointInfo target;
    private readonly Sprite shield;
    private SmallProgressBar wait = new(Theme.accent, 0);
    private Spring growth = new() { target = 1 };
    private float time;

    /// <param name="turn">The number of this army and the number of all armies, such as "2/5"; empty if the armies never end.</param>
    public RaidSign(GameplayComponent root, PointInfo source, PointInfo target, int count, string turn)
    {
        this.root = root;
        this.source = source;
        this.target = target;
        depth = Layers.AlarmDepth;
        shield = Add(new Sprite(root.pictures.Get("sign/raid")) { owner = source.owner.info.GetPalette()!.flagColor });
        Add(new Label { text = count.ToString(), style = number, color = Theme.chalk, position = new(0, 21) });
        Add(new Label { text = turn, style = small, color = Theme.chalk, position = new(0, -32) });
    }

    /// <summary>How much of the time between the warning and the army's departure has passed, from 0 to 1.</summary>
    public float progress { get; set; }

    /// <summary>The area on the screen.</summary>
    public Rect place => new(position.x - Width / 2, position.y - Height / 2, Width, Height);

    /// <summary>The height of the key labels or gamepad prompts over the panels at the lower edge.</summary>
    private float overPanels => MathF.Max(HUDScreen.KeyHeight * WindowSystem.usualScale, root.camera.signHeight - GameplayHUDComponent.Height);

    /// <summary>Makes the mark shrink and disappear.</summary>
    public void Leave() => growth.target = 0;

    protected override void LateUpdate(float elapsed)
    {
        growth.Step(elapsed, 260, 0.5f);
        time += elapsed;
        scale = Vector2.one * growth.value;
        alpha = float.Clamp(growth.value, 0, 1);
        shield.scale = Vector2.one * (1 + 0.08f * MathF.Sin(time / PulseTime * MathF.Tau));
        position = FindPlace();
        if (growth.target == 0 && growth.value < 0.05f) Destroy();
    }

    protected override void Draw(Painter painter) => painter.Draw(wait = wait.Fill(Theme.accent, progress), bar, Color.white);

    /// <summary>
    /// The position of the mark: the first one on the straight line from the army to its target that is in view and not covered by the interface.
    /// Near a building, the mark moves aside instead of covering it.
    /// </summary>
    private Vector2 FindPlace()
    {
        var camera = root.camera;
        var from = camera.WorldToScreen(source.position);
        var to = camera.WorldToScreen(target.position);
        var area = camera.free.Inset(Margin);
        area = area with { height = area.height - overPanels };
        var along = 0f;
        while (along < 1 && !area.Contains(Vector2.Lerp(from, to, along))) along += Step;
        var position = Vector2.Lerp(from, to, along);
        var building = root.points.Select(point => camera.WorldToScreen(point.position)).MinBy(building => Vector2.Distance(position, building));
        if (Vector2.Distance(position, building) >= FromBuilding) return position;
        return new(building.x + (from.x < to.x ? -BesideBuilding : BesideBuilding), float.Clamp(position.y, area.yMin, area.yMax));
    }
}
