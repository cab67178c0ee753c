using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Hangs below another player's part of the players bar while their connection is gone, and counts how long they can still come back.
/// </summary>
internal sealed class PlayerConnectionComponent : PendantComponent
{
    private const float Icon = 24, TimeWidth = 32;

    private readonly ImageComponent deadDisconnected = new() { picture = "icon/offline" };
    private readonly Label connectionTimeout = new()
    {
        style = new(20, TextWeight.Black) { outline = 2.5f, outlineColor = Theme.outline }, color = Theme.chalk,
    };

    public PlayerConnectionComponent(Player player) : base(player)
    {
        Add(deadDisconnected);
        Add(connectionTimeout);
    }

    /// <summary>The people here know it by themselves.</summary>
    public bool isNeeded => player.status.timeToReturn != null && !player.isLocalNotBot;

    protected override float FindWidth(float room) => 2 * Edge + Icon + TimeWidth;

    protected override void ArrangeParts()
    {
        deadDisconnected.Arrange(new(Edge, (Height - Line - Icon) / 2, Icon, Icon));
        connectionTimeout.position = new(Edge + Icon + TimeWidth / 2, (Height - Line) / 2);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (player.status.timeToReturn is { } time) connectionTimeout.text = $"{(int)time}";
    }
}
