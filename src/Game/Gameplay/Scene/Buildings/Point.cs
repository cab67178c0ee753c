using Stage.Scene;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene.Components;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Scene;

/// <summary>A building on the land, with the signs that belong to it.</summary>
public sealed class Point : Node
{
    private readonly RoofMark? startMark;

    public Point(GameplayComponent root, PointInfo info)
    {
        this.info = info;
        (position, depth) = (info.position, info.position.y);
        visual = Add(new PointVisualComponent(root, info));
        if (info.owner.isLocalNotBot && !root.battle.setup.mapHeader.doNotShowStartArrow)
            startMark = root.layers.signs.Add(new RoofMark(root, this, "sign/start") { isShown = true });
        hud = root.layers.signs.Add(new GameplayHUDComponent(root, this));
    }

    public PointInfo info { get; }

    public PointVisualComponent visual { get; }

    public GameplayHUDComponent hud { get; }

    /// <summary>Whoever has found the building once needs no more help.</summary>
    protected override void Update(float elapsed)
    {
        if (startMark != null && (visual.isSelected || !info.owner.isLocalNotBot)) startMark.isShown = false;
    }
}
