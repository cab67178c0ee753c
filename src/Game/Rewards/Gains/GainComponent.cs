using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>A reward with its amount, which counts up, and its name.</summary>
internal sealed class GainComponent : WindowComponent, ICountedUp
{
    /// <summary>
    /// The minimum height of the number's line, relative to its font size. It keeps the names below aligned when a long number is written smaller.
    /// </summary>
    private const float LineHeight = 1.17f;

    private const float MarkShare = 0.42f;

    private readonly Gain gain;
    private readonly TextComponent number = new()
    {
        role = isRoomy ? TextRole.BigNumber : TextRole.Number, textAlign = TextAlign.Center, maxLines = 1, bestFit = true,
    };
    private readonly Group place;

    public GainComponent(Gain gain)
    {
        this.gain = gain;
        purpose = gain.purpose;
        layout = LineLayout.Column(0, Align.Center);
        place = Add(new Group().Size(PictureSize, PictureSize).Align(Align.Center));
        if (!gain.isRare)
        {
            place.Add(new ImageComponent { picture = gain.picture });
            place.Add(new ImageComponent { picture = gain.mark }.Size(PictureSize * MarkShare, PictureSize * MarkShare).Align(Align.End, Align.End));
        }
        if (gain.amount != 0) Add(number).MinHeight(MathF.Ceiling(Theme.StyleOf(number.role).size * LineHeight));
        var title = Add(new TextComponent { role = captionRole, textAlign = TextAlign.Center, maxLines = 1, bestFit = true });
        title.SetText(gain.title);
        this.MinWidth(Width).MaxWidth(Width).Align(Align.Center);
        Write(isCounting: false); // reserves the room for the number
    }

    /// <summary>Whether the screen has room for rewards in a large size.</summary>
    public static bool isRoomy => isHigh && WindowSystem.screen.width >= 1100;

    /// <summary>Whether the screen is high enough for something large above the rewards.</summary>
    public static bool isHigh => WindowSystem.screen.height >= 660;

    /// <summary>
    /// The text role of the names below rewards. Little room means that the player has chosen a large interface, so the names are larger, too.
    /// </summary>
    public static TextRole captionRole => isRoomy ? TextRole.Small : TextRole.Body;

    public static float Width => isRoomy ? 120 : 104;

    public static float PictureSize => isRoomy ? 72 : 48;

    public GainLesson? lesson => gain.lesson;

    public void CountUp(bool isCounting)
    {
        if (gain.isRare && place.Children.Count == 0) place.AddPart(new SuccessPictureComponent(gain.picture));
        if (isCounting) number.SetValue(0);
        Write(isCounting);
    }

    private void Write(bool isCounting) => number.SetValue(gain.amount, "{0:+#,0;\u2212#,0}", isCounting);
}
