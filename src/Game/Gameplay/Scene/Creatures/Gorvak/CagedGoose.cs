/*
 * Plays the scene of the caged goose as a function of the seconds since the giant's defeat. Update
 * poses two puppets, the cage and the free goose, and Draw paints them by hand, so this node has
 * to dispose of them itself. FindGoose gives the place for both the drawing and the notes of the
 * song. Since nearly everything follows from time, a replay that jumps back shows the cage closed
 * again.
 */
using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The goose in her cage. When the giant has fallen the cage falls open: she sings once more, and flies home.</summary>
internal sealed class CagedGoose : Node
{
    // Seconds after the giant's defeat
    private const float Opens = 3.2f, Sings = 3.9f, Flies = 5.3f;

    private const float CageSize = 1.5f, GooseSize = 2, SongTime = 1.3f, FlapTime = 0.5f, Speed = 420;

    private static readonly Spray notes = new("effect/note")
    {
        maximum = 40, life = (1, 1.7f), speed = (60, 130), direction = (50, 130), scale = (0.9f, 1.5f), angle = (-20, 20), drag = 0.5f,
        colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly GorvakBoss gorvak;
    private readonly Puppet cage, goose;
    private readonly Emitter song;
    private float untilNote;
    private bool hasSung;

    public CagedGoose(GameplayComponent root, GorvakBoss gorvak, Vector2 place)
    {
        (this.gorvak, position) = (gorvak, place);
        cage = new(root.pictures, "nature/goose-cage");
        goose = new(root.pictures, "creature/goose");
        song = root.layers.above.Add(new Emitter(notes) { position = place });
    }

    /// <summary>
    /// Stays 0 until the giant dies, which keeps the cage shut and the goose silent.
    /// </summary>
    private float time => gorvak.values.state == GorvakBoss.State.Die ? gorvak.values.moves.time : 0;

    protected override void Update(float elapsed)
    {
        var open = float.Clamp((time - Opens) / 0.5f, 0, 1);
        cage.ResetPose();
        cage.Move("bars", default, width: 1 + 0.12f * open, height: 1 - 0.9f * open * open);
        // The picture of the cage has a goose of its own. It shrinks to nothing at the very moment
        // when Draw starts to paint the free one, so there is never a second goose.
        cage.Move("goose", default, width: time < Opens ? 1 : 0, height: time < Opens ? 1 : 0);
        goose.ResetPose();
        var (name, moment) = FindGesture();
        foreach (var gesture in goose.gestures)
            if (gesture.name == name) goose.Do(gesture, moment);
        Sing(elapsed);
    }

    protected override void Draw(Painter painter)
    {
        var size = cage.size * CageSize;
        painter.Draw(cage, new(-size.x / 2, -size.y * 0.1f, size.x, size.y), Color.white);
        if (time < Opens) return;
        var body = goose.size * GooseSize;
        painter.Push(Transform2D.From(FindGoose(), new(time < Flies ? 1 : -1, 1), 0));
        painter.Draw(goose, new(-body.x / 2, 0, body.x, body.y), Color.white);
        painter.Pop();
    }

    protected override void OnDestroyed()
    {
        cage.Dispose();
        goose.Dispose();
    }

    private (string name, float moment) FindGesture()
    {
        if (time < Sings) return ("sing", 0);
        // The remainder repeats the gesture: at 4.55 seconds, 0.65 / 1.3 puts the song at its
        // middle.
        return time < Flies ? ("sing", (time - Sings) / SongTime % 1) : ("flee", time / FlapTime % 1);
    }

    private void Sing(float elapsed)
    {
        if (time >= Sings && !hasSung) AudioManager.Play("film/song");
        // Falls back to false when time drops below Sings, so the song plays again after a jump
        // back.
        hasSung = time >= Sings;
        untilNote -= elapsed;
        if (!hasSung || untilNote > 0) return;
        untilNote = 0.2f;
        song.Emit(1, FindGoose() + new Vector2(40, 110));
    }

    /// <summary>The position of the goose relative to the cage: she hops out, and later flies home over the land.</summary>
    private Vector2 FindGoose()
    {
        var (hop, flight) = (float.Clamp((time - Opens) / 0.6f, 0, 1), float.Max(0, time - Flies));
        // The hop takes 0.6 seconds and ends at (-70, -30). The flight gains speed during its
        // first second and is steady afterwards: 0.5 seconds after take-off she is at (-175, 65).
        return new(-70 * hop - Speed * flight * float.Min(1, flight), 20 + 120 * hop * (1 - hop) - 50 * hop + 190 * flight);
    }
}
