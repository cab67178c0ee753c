using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>It shoots out, and comes back with a soldier who sticks to its end.</summary>
internal sealed class ToadTongue(GameplayComponent root) : Node
{
    private const float Width = 13, Line = 5;

    private static readonly Color pink = Color.Parse("#e27a80"), dark = Color.Parse("#3d2a1e");

    private readonly Quad[] end = new Quad[2];
    private Vector2 mouth, tip;
    private int quads;

    /// <param name="progress">How far it is out, from 0 to 1.</param>
    /// <param name="caught">The index of the player whose soldier sticks to it.</param>
    public void Show(Vector2 mouth, Vector2 target, float progress, bool hasSomebody, int caught)
    {
        active = progress > 0;
        if (!active) return;
        (this.mouth, tip) = (mouth, Vector2.Lerp(mouth, target + new Vector2(0, 20), progress));
        quads = 0;
        if (hasSomebody && root.battle.players.GetByIndex(caught) is { } owner)
        {
            var soldier = root.units.getSoldier(owner).March(orientation: 4, moment: progress, offset: 0, weapon: 0);
            end[quads++] = soldier with
            {
                position = tip,
                angle = progress * 200,
                owner = owner.race.GetColors(owner.info).unitColor,
                color = Color.white,
            };
        }
        end[quads++] = new() { picture = root.pictures.Get("creature/toad/tongue"), position = tip, scale = Vector2.one, color = Color.white };
    }

    protected override void Draw(Painter painter)
    {
        painter.Line([mouth, tip], dark, Width + 2 * Line);
        painter.Line([mouth, tip], pink, Width);
        painter.Draw(end.AsSpan(0, quads));
    }
}
