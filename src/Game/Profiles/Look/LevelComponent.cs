using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Profiles;

/// <summary>A flag with a player's level.</summary>
public sealed class LevelComponent : WindowComponent
{
    /// <summary>How far the number is below the middle, as a share of the flag's height, since the pole is at the upper edge.</summary>
    private const float Drop = 0.05f;

    /// <summary>The greatest width of the number as a share of the flag's width, so that it doesn't cover the edges.</summary>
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

    /// <summary>Plays the animation for a new level.</summary>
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
