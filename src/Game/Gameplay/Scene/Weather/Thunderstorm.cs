using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Managers;
using static VL2.Gameplay.Modules.Environment.Weather;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>It grows dark, and lightning strikes where the match says. The ground stays burnt for a while.</summary>
internal sealed class Thunderstorm : Node
{
    /// <summary>How fast it grows dark and bright again in a second.</summary>
    private const float Darkening = 0.4f;
    private const float MarkTime = 25;

    private static readonly Color darkness = Color.Parse("#131c3c");

    private readonly GameplayComponent root;
    private readonly Shade ground;
    private readonly Shade sky;
    private readonly Bolt bolt;
    private readonly Swarm marks;
    private readonly List<(Vector2 place, float age)> burns = [];

    private Happening lastStrike;
    private float dark;

    public Thunderstorm(GameplayComponent root)
    {
        this.root = root;
        ground = root.layers.flat.Insert(0, new Shade(root.camera));
        marks = root.layers.flat.Insert(1, new Swarm());
        sky = Add(new Shade(root.camera));
        bolt = Add(new Bolt(root));
    }

    protected override void Update(float elapsed)
    {
        var (battle, values) = (root.battle, root.battle.environment.lightning.values);
        var wanted = values.lightningState == StormState.Blowing ? 1 : 0;
        dark += float.Clamp(wanted - dark, -Darkening * elapsed, Darkening * elapsed);
        ground.color = darkness.WithAlpha(0.14f * dark);
        sky.color = darkness.WithAlpha(0.2f * dark);
        if (lastStrike.IsNew(battle, values.lightningTick)) Strike(values.lightningPosition);
        ShowMarks(elapsed);
    }

    private void Strike(Vector2 place)
    {
        bolt.Strike(place);
        burns.Add((place, 0));
        AudioManager.Play(root.battle.parameters.weather.lightningSfx, null, place);
    }

    private void ShowMarks(float elapsed)
    {
        marks.Clear();
        for (var i = burns.Count - 1; i >= 0; i--)
        {
            var (place, age) = burns[i];
            burns[i] = (place, age + elapsed);
            if (age > MarkTime) burns.RemoveAt(i);
            else
                marks.Add(new Quad
                {
                    picture = root.pictures.Get("effect/scorch"), position = place, scale = Vector2.one,
                    color = Color.white.WithAlpha(float.Min(1, (MarkTime - age) / 8)),
                });
        }
    }
}
