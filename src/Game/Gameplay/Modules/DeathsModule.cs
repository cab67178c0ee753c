using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Scene.Effects;
using VL2.Views;

namespace VL2.Gameplay.Modules;

/// <summary>Shows a small ghost that rises where a soldier has died.</summary>
public sealed class DeathsModule(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    private const int MaxGhosts = 250;

    /// <summary>How fast a ghost trembles.</summary>
    private const float Trembling = 140;

    private static readonly GhostKind field = new(life: 1.5f, size: 0.85f);

    /// <summary>The ghosts of soldiers who die in a building. There are many at once, so they are small and disappear quickly.</summary>
    private static readonly GhostKind building = new(life: 0.5f, size: 0.7f);

    private readonly SpriteBatch spriteBatch = root.layers.above.Add(new SpriteBatch());
    private readonly List<Ghost> ghosts = [];

    /// <param name="way">How far the ghost drifts and rises during its lifetime.</param>
    private readonly record struct Ghost(GhostKind kind, GhostLook look, Vector2 position, Vector2 way, Color color, float start);

    /// <param name="life">Seconds for which the ghost is shown.</param>
    private sealed record GhostKind(float life, float size);

    /// <summary>Adds the ghost of a soldier who has died on the road. It drifts to the side to which the soldier was moving.</summary>
    public void RegisterSpaceAreaSoul(Vector2 position, Player player, Vector2 direction, DeathCause effect = DeathCause.None)
        => Add(field, GhostLook.Of(effect), position, player.info.GetPalette()!.soulColor, MathF.Sign(direction.x));

    /// <summary>Adds the ghost of a soldier who has died in a building.</summary>
    public void RegisterBuildingSoul(Vector2 position, Player player)
        => Add(building, GhostLook.Of(DeathCause.None), position, player.race.GetColors(player.info).deathColor, 0);

    public override void Update(float deltaTime)
    {
        spriteBatch.Clear();
        var now = battle.clock.shownTime;
        for (var i = ghosts.Count - 1; i >= 0; i--)
        {
            var age = (now - ghosts[i].start) / ghosts[i].kind.life;
            if (age is >= 0 and < 1) Show(ghosts[i], age);
            else ghosts.RemoveAt(i);
        }
    }

    private void Add(GhostKind kind, GhostLook look, Vector2 position, Color color, int side)
    {
        if (ghosts.Count >= MaxGhosts || !root.perception.IsVisible(position)) return;
        if (side == 0) side = GlobalRandom.Range(0, 2) * 2 - 1;
        var delta = new Vector2(side * GlobalRandom.Range(15f, 55f), GlobalRandom.Range(70f, 130f));
        ghosts.Add(new(kind, look, position, delta, color, battle.time.GetBattleTime()));
    }

    private void Show(in Ghost ghost, float age)
    {
        var sway = new Vector2(MathF.Sin(age * 10) * 5 + MathF.Sin(age * Trembling) * ghost.look.tremble, 10);
        var size = float.Min(1, 0.4f + age * 4) * ghost.kind.size;
        spriteBatch.Add(new Quad
        {
            picture = root.pictures.Get(ghost.look.picture),
            position = ghost.position + sway + ghost.way * (age * (2 - age)),
            scale = new(ghost.way.x > 0 ? -size : size, size),
            color = Color.white.WithAlpha(0.85f * float.Min(1, 2 - 2 * age)),
            owner = ghost.color,
        });
    }
}
