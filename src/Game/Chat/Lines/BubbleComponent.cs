using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>A speech bubble with a message or a linked object. It is paler while the message is being sent.</summary>
internal sealed class BubbleComponent : WindowComponent, ISurface
{
    private const float PendingAlpha = 0.8f, PictureSize = 44;

    private static readonly Color own = Color.Parse("#ffe08a");

    private BubbleSurface surface = new(Theme.chalk, isOwn: false, isFirst: true);

    private readonly PremiumUsernameComponent speaker = new() { role = TextRole.Small, bestFit = false };
    private readonly TextComponent text = new() { isPlainText = true };
    private readonly ButtonComponent thing = new() { kind = ButtonKind.Bare, layout = LineLayout.Row(Theme.smallGap) };
    private readonly TextComponent caption = new() { role = TextRole.Small }, title = new() { role = TextRole.Strong, isPlainText = true };
    private readonly TextComponent refusal = new() { role = TextRole.Small, color = Theme.badInk };

    public BubbleComponent()
    {
        (layout, padding) = (LineLayout.Column(0), (14, 7, 14, 10));
        Add(speaker);
        Add(text);
        (thing.padding, thing.box.minimum) = ((0, 4, 8, 4), default);
        thing.icon.Size(PictureSize, PictureSize);
        var texts = thing.Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Center));
        texts.Add(caption);
        texts.Add(title);
        Add(thing.Align(Align.Start));
        Add(refusal);
    }

    public Color ink => Theme.ink;
    public Color paleInk => Theme.paleInk;

    public void SetInfo(ChatMessage entry, bool isOwn, bool isFirst)
    {
        var message = entry.message;
        surface = new(isOwn ? own : Theme.chalk, isOwn, isFirst);
        alpha = entry.isPending ? PendingAlpha : 1;
        speaker.active = isFirst && !isOwn && !string.IsNullOrEmpty(message.sender);
        speaker.SetInfo(message.sender ?? "", message.premiumFlag);
        refusal.active = entry.refusal != null;
        refusal.SetText(entry.refusal switch
        {
            ChatRefusal.Silenced => "Chat|Silenced",
            ChatRefusal.NotFriends => "Chat|NotFriends",
            ChatRefusal.NotSaved => "Chat|NotSaved",
            ChatRefusal.NoTeam => "Chat|NoTeam",
            _ => "Chat|Closed",
        });
        var linked = LinkedObject.Find(message);
        (text.active, thing.active) = (linked == null, linked != null);
        if (linked == null) text.SetText(() => ChatMessageText.Summarize(message));
        else Show(linked);
    }

    private void Show(LinkedObject linked)
    {
        thing.SetIcon(linked.picture);
        caption.SetText(linked.kind);
        title.SetValue(linked.title);
        thing.SetCallback(linked.open);
    }

    protected override void Draw(Painter painter) => painter.Draw(surface, rect, Color.white);
}

/// <summary>The shape of a speech bubble. In a group of consecutive bubbles, only the first has a tail.</summary>
internal sealed record BubbleSurface(Color color, bool isOwn, bool isFirst) : IDrawing
{
    private const float Radius = 18, TailTop = 14, TailHeight = 14, TailLength = 11;

    public float margin => TailLength + 4;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var shape = Outline(size);
        using var paint = new SKPaint { IsAntialias = true, Color = Theme.outline.WithAlpha(0.25f).ToSkia() };
        canvas.Save();
        canvas.Translate(0, 4);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
        paint.Color = color.ToSkia();
        canvas.DrawPath(shape, paint);
        paint.IsStroke = true;
        paint.StrokeWidth = Theme.line;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.Color = Theme.outline.ToSkia();
        canvas.DrawPath(shape, paint);
    }

    private SKPath Outline(Vector2 size)
    {
        var radius = MathF.Min(Radius, size.y / 2);
        using var body = new SKPathBuilder();
        body.AddRoundRect(new SKRoundRect(new(0, 0, size.x, size.y), radius));
        var whole = body.Detach();
        if (!isFirst) return whole;
        var (edge, way) = isOwn ? (size.x, 1) : (0f, -1);
        using var builder = new SKPathBuilder();
        builder.MoveTo(edge - way * 4, TailTop);
        builder.LineTo(edge + way * TailLength, TailTop + 2);
        builder.LineTo(edge - way * 4, TailTop + TailHeight);
        builder.Close();
        using (whole)
        using (var tail = builder.Detach())
            return whole.Op(tail, SKPathOp.Union);
    }
}
