/*
 * Draws the souls in the current state of the match as ghosts that fly in an arc from their source
 * to a building. UpdateVisual empties the batch and refills it through Show, so a soul that has
 * left the state disappears with the next call. GhostLook chooses the picture by the cause of
 * death.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Units;
using VL2.Views;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>The souls that fly to buildings.</summary>
public sealed class Souls(GameplayComponent root)
{
    private readonly SpriteBatch spriteBatch = root.layers.above.Add(new SpriteBatch());

    public void UpdateVisual()
    {
        spriteBatch.Clear();
        var state = root.battle.currentState;
        foreach (var slot in state.souls.In(state.lists.value.souls)) Show(state.souls[slot]);
    }

    private void Show(in UnitSoul soul)
    {
        var battle = root.battle;
        // A delayed soul waits at its source. The clamp stops it at the target when the time since
        // the last tick would carry it past the end.
        var progress = soul.delay > 0 ? 0 : float.Clamp((soul.flyTimer + battle.clock.timeSinceTick) / soul.flyDuration, 0, 1);
        var target = battle.gameplay.points[soul.target].position + soul.landing;
        var position = Vector2.Lerp(soul.sourcePosition, target, progress);
        if (!root.perception.IsVisible(position)) return;
        // The arc is 0 at both ends and highest halfway, at a quarter of jumpHeight: 100 gives 100
        // * 0.5 * 0.5 = 25.
        var height = battle.parameters.souls.jumpHeight * progress * (1 - progress);
        spriteBatch.Add(new Quad
        {
            picture = root.pictures.Get(GhostLook.Of(soul.effect).picture),
            position = position + new Vector2(0, height),
            scale = new(target.x < soul.sourcePosition.x ? -1 : 1, 1),
            color = Color.white.WithAlpha(0.9f),
            owner = battle.players.GetByIndex(soul.unitOwner)!.info.GetPalette()!.soulColor,
        });
    }
}

/// <summary>The look of a ghost, which shows how the unit died.</summary>
/// <param name="tremble">How far the ghost is shaken to both sides.</param>
internal sealed record GhostLook(PictureId picture, float tremble = 0)
{
    private static readonly GhostLook usual = new("effect/ghost"), struck = new("effect/ghost-lightning", 2.5f),
        burnt = new("effect/ghost-fire"), frozen = new("effect/ghost-frost", 1.2f);

    /// <summary>
    /// Causes without a look of their own get the usual ghost.
    /// </summary>
    public static GhostLook Of(DeathCause effect) => effect switch
    {
        DeathCause.ElectroShock => struck,
        DeathCause.FireDeath or DeathCause.Burnt => burnt,
        DeathCause.Frozen => frozen,
        _ => usual,
    };
}
