using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Views;
using VL2.Views.Ground;

namespace VL2.Films;

/// <summary>Draws an actor at any moment of a film's shot.</summary>
internal sealed class ActorView : Node
{
    private const float StepLength = 34, Hop = 7, MarchFrames = 8, MarchSpeed = 1.6f, EmotionSize = 62, ShedTime = 1.8f, ShedSize = 40,
        BlinkApart = 2.7f, BlinkTime = 0.14f, BesideHead = 0.25f, Large = 150;
    private const int ShedCount = 3;

    private readonly Pictures pictures;
    private readonly Actor actor;

    /// <summary>Performs the actor's gestures, and hides parts of the picture; null if the actor needs neither.</summary>
    private readonly Puppet? puppet;
    private readonly Color owner;
    private Step last;
    private float time, way;
    private bool isWalking, isMirrored;

    public ActorView(Pictures pictures, Actor actor)
    {
        (this.pictures, this.actor, last) = (pictures, actor, actor.steps[0]);
        if (actor.without.Length > 0 || Array.Exists(actor.steps, step => step.does != null)) puppet = new(pictures, actor.picture);
        owner = actor.owner?.GetPalette()?.flagColor ?? Color.white;
    }

    private Vector2 pictureSize => (puppet?.size ?? pictures.Get(actor.picture).size) * (GroundView.PictureScale * actor.size);

    public void Show(float time)
    {
        this.time = time;
        var index = int.Max(0, Array.FindLastIndex(actor.steps, step => step.at <= time));
        last = actor.steps[index];
        var next = actor.steps[int.Min(index + 1, actor.steps.Length - 1)];
        var part = next.at > last.at ? (time - last.at) / (next.at - last.at) : 0;
        var path = next.place - last.place;
        isWalking = path != Vector2.zero && last.height == 0 && next.height == 0;
        way = path.magnitude * part;
        isMirrored = path.x != 0 ? path.x < 0 : last.turned;
        position = last.place + path * part + new Vector2(0, float.Lerp(last.height, next.height, part));
        depth = (last.place + path * part).y;
        angle = float.Lerp(last.angle, next.angle, part);
        scale = Vector2.one * float.Lerp(last.size, next.size, part);
    }

    protected override void Draw(Painter painter)
    {
        var size = pictureSize;
        var step = isWalking && puppet == null && !isMarching ? MathF.Abs(MathF.Sin(way / StepLength * MathF.PI)) * Hop * actor.size : 0;
        painter.Push(Transform2D.From(new(0, step), new(isMirrored ? -1 : 1, 1), 0));
        var bounds = new Rect(-size.x / 2, -size.y * actor.feet, size.x, size.y);
        if (puppet == null)
            painter.Draw(pictures.Get(actor.picture, new(moment: isMarching && isWalking ? FindMarch() : 0)), bounds, Color.white, owner);
        else
        {
            puppet.ResetPose();
            puppet.Move("lids", default, height: last.feels == "sleeping" || time % BlinkApart < BlinkTime ? 1 : 0);
            foreach (var limb in actor.without) puppet.Move(limb, default, width: 0, height: 0);
            if (last.does != null && puppet.gestures.FirstOrDefault(gesture => gesture.name == last.does) is { } gesture)
                puppet.Do(gesture, (time - last.at) / gesture.seconds % 1);
            painter.Draw(puppet, bounds, Color.white);
        }
        painter.Pop();
        DrawShed(painter, size);
        DrawEmotion(painter, size);
    }

    protected override void OnDestroyed() => puppet?.Dispose();

    private bool isMarching => actor.picture.ToString().StartsWith("unit/", StringComparison.Ordinal);

    private float FindMarch() => MathF.Floor(time * MarchSpeed % 1 * MarchFrames) / MarchFrames;

    /// <summary>Draws the emotion of the actor in a speech bubble: above a small actor, or beside the head of a large one.</summary>
    private void DrawEmotion(Painter painter, Vector2 size)
    {
        if (last.feels == null) return;
        var grown = MathF.Min(1, (time - last.at) * 6);
        var hop = MathF.Abs(MathF.Sin((time - last.at) * 4)) * 10;
        var width = EmotionSize * grown * GroundView.PictureScale;
        var edge = width / 5;
        var (left, height) = size.y < Large ? (-width / 2 - edge, 0.92f) : (size.x * BesideHead, 0.74f);
        var bubble = new Rect(left, size.y * (height - actor.feet) + hop, width + 2 * edge, width + 2.8f * edge);
        painter.Draw(pictures.Get("sign/speech"), bubble, Color.white, actor.owner == null ? Theme.outline : owner);
        painter.Draw(pictures.Get($"emotion/{last.feels}"), new(bubble.x + edge, bubble.y + 1.7f * edge, width, width), Color.white, owner);
    }

    private void DrawShed(Painter painter, Vector2 size)
    {
        if (last.sheds.isEmpty) return;
        for (var i = 0; i < ShedCount; i++)
        {
            var age = (time - last.at) / ShedTime - (float)i / ShedCount;
            if (age < 0) continue;
            age %= 1;
            var width = ShedSize * GroundView.PictureScale * (0.6f + 0.5f * age);
            var side = (isMirrored ? -1 : 1) * (size.x * 0.35f + 70 * age) + 14 * MathF.Sin(9 * age + i);
            painter.Draw(pictures.Get(last.sheds), new(side - width / 2, size.y * 0.6f + 150 * age, width, width),
                Color.white.WithAlpha(MathF.Min(1, 3 - 3 * age)), Color.white);
        }
    }
}
