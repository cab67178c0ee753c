using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Profiles;

/// <summary>A flag with somebody's level.</summary>
public sealed class LevelComponent : WindowComponent
{
    /// <summary>How far the number stands below the middle, as a part of the flag's height: its pole lies at the upper edge.</summary>
    private const float Drop = 0.05f;

    /// <summary>How wide the number may be, as a part of the flag's width: more would hide its edges.</summary>
    private const float Room = 0.6f;

    private readonly ImageComponent flag = new() { picture = "icon/player-level" };
    private readonly TextComponent number;

    public LevelComponent(TextRole role = TextRole.Button)
    {
        number = new() { role = role, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
        Add(flag);
        Add(number);
    }

    public void SetLevel(int level) => number.SetValue(level);

    /// <summary>Celebrates that the level has risen.</summary>
    public void Celebrate()
    {
        flag.motion.Hop();
        number.motion.Hop();
        Sound.Play("reward");
    }

    protected override void ArrangeParts()
    {
        flag.Arrange(rect);
        number.Arrange(new(size.x * (1 - Room) / 2, size.y * Drop, size.x * Room, size.y));
    }
}
