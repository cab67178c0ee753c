using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>A light beside the face of a friend who is there, and can answer.</summary>
internal sealed class PresenceComponent : WindowComponent
{
    public const float Size = 16;

    /// <summary>The friend's number; 0 for nobody.</summary>
    public long userId { get; set; }

    public override string? description => isThere ? "is there" : null;

    private bool isThere => userId != 0 && FriendsManager.GetState(userId) != OnlineState.Offline;

    protected override void Draw(Painter painter)
    {
        if (!isThere) return;
        var light = new Rect(0, 0, size.x, size.y);
        painter.Fill(light, Theme.good, size.x / 2);
        painter.Stroke(light, Theme.outline, Theme.line, size.x / 2);
    }
}
