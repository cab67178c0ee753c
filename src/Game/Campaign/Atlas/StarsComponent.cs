using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map;
using VL2.Managers;

namespace VL2.Campaign;

/// <summary>A medal for each difficulty. Medals that the player hasn't won on the map are hollow.</summary>
internal sealed class StarsComponent : WindowComponent
{
    private const float MedalSize = 22, FirstMedal = 0.5f, MedalsApart = 0.28f;

    private static readonly PictureId won = "icon/medal", hollow = "icon/medal-hollow";

    private readonly ImageComponent[] medals = Array.ConvertAll(MapPointsModule.complexityTypes, _ => new ImageComponent { picture = hollow });
    private readonly TextComponent time = new() { role = TextRole.Badge, valueFormat = ValueFormat.Seconds, active = false };

    public StarsComponent()
    {
        (layout, padding) = (LineLayout.Row(0), (8, 2));
        foreach (var medal in medals) Add(medal.Size(MedalSize, MedalSize).Align(Align.Center));
        Add(time.Margin((Theme.smallGap, 0, 0, 0)).Align(Align.Center));
    }

    public void SetVictory(AIComplexity victory)
    {
        for (var i = 0; i < medals.Length; i++) medals[i].picture = i < (int)victory ? won : hollow;
    }

    /// <param name="seconds">The best time in seconds; 0 to hide it.</param>
    public void SetTime(long seconds)
    {
        time.active = seconds > 0;
        time.SetValue(seconds);
    }

    /// <summary>Lets new medals appear one after the other, each with a higher note.</summary>
    public void AnimateNew(AIComplexity before, AIComplexity victory)
    {
        for (var i = (int)before; i < (int)victory; i++)
        {
            var (medal, note) = (medals[i], i + 1);
            medal.picture = hollow;
            Coroutines.RunWaitSeconds(() =>
            {
                medal.picture = won;
                medal.motion.Hop();
                Sound.Play($"gain/{note}");
            }, FirstMedal + MedalsApart * (i - (int)before), this);
        }
    }

    protected override void Draw(Painter painter) => painter.Fill(rect, Theme.shade, size.y / 2);
}
